import type { BufferGeometry } from 'three';
import type { Curve } from '../AnimationClip3D';
import type { BoneData } from '../Avatar';
import type { MaterialValue, NodeFile, ParticlesFile, SceneSettings, TextureFile } from './types';

// What generators write down. The writer numbers and packs it.

/** A picture of the pack by its path, or a small one that goes into the file. */
export type TextureSource = { readonly path: string } | { readonly picture: PictureSource };

/** Red, green, blue, alpha for each texel (0..255), from the lowest row up. */
export type PictureSource = Omit<TextureFile, 'texels'> & { readonly texels: ArrayLike<number> };

export interface MaterialSource {
  /** "MatCapPBR", "Metal", "AdditiveEffect", "Lit", "Unlit" … */
  readonly type: string;
  /** Below 3000 opaque. Left out: 2000, for figures that show through walls 2450, for what blends 3000. */
  readonly renderQueue?: number;
  readonly values?: Readonly<Record<string, MaterialValue | TextureSource>>;
}

/** `[seconds, ...value]`, rising. Rotations are degrees about x, y, z; "active" is 0 or 1. */
export type Key = readonly [seconds: number, ...value: number[]];

export interface TrackSource {
  /** Name of a bone or sprite below the animator. */
  readonly node: string;
  /** "position", "rotation", "scale", "active", or a number of the node's material such as "_ColorA". */
  readonly property: string;
  readonly keys: readonly Key[];
  /** Through the keys in a soft line, which is what is left out; straight; or from key to key at once. */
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
  /** Channels position, normal, uv, uv1, color, shade, skinIndex, skinWeight. Colours without uv make a palette. */
  readonly geometry?: BufferGeometry;
  readonly material?: MaterialSource;
  readonly animator?: {
    /** Bones of the skins below; a skinned mesh's vertices lie in the animator's own space. */
    readonly bones?: BoneData;
    /** The first one plays by itself. */
    readonly clips: readonly ClipSource[];
    readonly playOnWake?: boolean;
  };
  readonly particles?: Omit<ParticlesFile, 'material'> & { readonly material: MaterialSource };
  /** Number in the scene's light maps. */
  readonly lightMap?: number;
  readonly children?: readonly NodeSource[];
}

export interface SceneSource extends Omit<SceneSettings, 'lightMaps'> {
  readonly lightMaps?: readonly TextureSource[];
}

/** A prefab that has everything but its pictures from the file at `like`. */
export interface RecoloredSource {
  readonly name: string;
  readonly like: string;
  readonly pictures: readonly PictureSource[];
}
