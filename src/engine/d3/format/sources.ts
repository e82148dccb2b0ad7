import type { BufferGeometry } from 'three';
import type { Curve } from '../AnimationClip3D';
import type { BoneData } from '../Avatar';
import type { MaterialValue, NodeFile, ParticlesFile, SceneSettings, TextureFile } from './types';

// Input types for the model generators. The writer indexes and packs them.

/** A picture of the pack by its path, or a small one that is embedded in the file. */
export type TextureSource = { readonly path: string } | { readonly picture: PictureSource };

/** `texels` are RGBA values (0..255), bottom row first. */
export type PictureSource = Omit<TextureFile, 'texels'> & { readonly texels: ArrayLike<number> };

export interface MaterialSource {
  /** "MatCapPBR", "Metal", "AdditiveEffect", "Lit", "Unlit" … */
  readonly type: string;
  /**
   * Queues below 3000 are opaque. Defaults to 2000, to 2450 for models that show through walls, and to 3000 for blended
   * materials.
   */
  readonly renderQueue?: number;
  readonly values?: Readonly<Record<string, MaterialValue | TextureSource>>;
}

/** Keys must be in ascending time order. Rotations are degrees about x, y, z; "active" is 0 or 1. */
export type Key = readonly [seconds: number, ...value: number[]];

export interface TrackSource {
  /** Name of a bone or sprite below the animator. */
  readonly node: string;
  /** "position", "rotation", "scale", "active", or a number of the node's material such as "_ColorA". */
  readonly property: string;
  readonly keys: readonly Key[];
  /** Interpolation between the keys. Defaults to 'smooth'. */
  readonly curve?: Curve;
}

export interface ClipSource {
  readonly name: string;
  readonly duration: number;
  readonly looping?: boolean;
  readonly tracks: readonly TrackSource[];
}

export interface NodeSource
  extends Omit<NodeFile, 'mesh' | 'material' | 'animator' | 'particles' | 'lightMap' | 'children'> {
  /**
   * Supported channels: position, normal, uv, uv1, color, shade, skinIndex, skinWeight. Colours without uv are baked
   * into a palette.
   */
  readonly geometry?: BufferGeometry;
  readonly material?: MaterialSource;
  readonly animator?: {
    /** Skeleton for the skins below this node. A skinned mesh's vertices are in the animator's space. */
    readonly bones?: BoneData;
    /** The first clip plays automatically. */
    readonly clips: readonly ClipSource[];
    readonly playOnWake?: boolean;
  };
  readonly particles?: Omit<ParticlesFile, 'material'> & { readonly material: MaterialSource };
  /** Index into the scene's light maps. */
  readonly lightMap?: number;
  readonly children?: readonly NodeSource[];
}

export interface SceneSource extends Omit<SceneSettings, 'lightMaps'> {
  readonly lightMaps?: readonly TextureSource[];
}

/** A prefab that takes everything except its pictures from the file at `like`. */
export interface RecoloredSource {
  readonly name: string;
  readonly like: string;
  readonly pictures: readonly PictureSource[];
}
