import type { Curve } from '../AnimationClip3D';
import type { BoneData } from '../Avatar';

// What stands in ".lh" (prefab) and ".ls" (scene) files: JSON, with numbers in bulk as base64.

export type Triple = readonly [number, number, number];
export type Quad = readonly [number, number, number, number];

/** The kind of its numbers, their bytes in base64, and for numbers in records how these were made small. */
export type Packed = readonly [kind: 'f32' | 'i8' | 'u8' | 'u16' | 'u32', bytes: string, records?: Records];

/** Each record holds the differences to the one before: they are small and alike, so that lines compress them well. */
export interface Records {
  /** Numbers in a record. */
  readonly size: number;
  /** For each place in a record: whole numbers stand for this one and what lies so many steps above it. */
  readonly from?: readonly number[];
  readonly step?: readonly number[];
}

/** Vertex channels. Whole numbers without steps stand for 0..1, or −1..1 for signed ones, except `skinIndex` and `index`. */
export interface MeshFile {
  readonly position: Packed;
  readonly normal?: Packed;
  readonly tangent?: Packed;
  readonly uv?: Packed;
  /** Texture coordinates in the light map. */
  readonly uv1?: Packed;
  readonly color?: Packed;
  readonly skinIndex?: Packed;
  readonly skinWeight?: Packed;
  readonly index?: Packed;
}

/** A small picture inside the file, as red, green, blue, alpha from the lowest row up. */
export interface TextureFile {
  readonly width: number;
  readonly height: number;
  readonly texels: Packed;
  readonly repeat?: boolean;
  readonly nearest?: boolean;
}

/** A texture value: the path of a picture, or the number of one in the file. */
export type TextureValue = { readonly path: string } | { readonly texture: number };

export type MaterialValue = number | boolean | readonly number[] | TextureValue;

export interface MaterialFile {
  readonly type: string;
  readonly renderQueue?: number;
  /** By the names of the material's properties. */
  readonly values: Readonly<Record<string, MaterialValue>>;
}

export interface TrackFile {
  readonly node: string;
  readonly property: string;
  readonly curve: Curve;
  readonly times: Packed;
  readonly values: Packed;
}

export interface ClipFile {
  readonly name: string;
  readonly duration: number;
  readonly looping: boolean;
  readonly tracks: readonly TrackFile[];
}

export interface AnimatorFile {
  /** Skins below the animator's node hang on these. */
  readonly bones?: BoneData;
  /** Numbers of clips in the file; the first is the default state. */
  readonly clips: readonly number[];
  readonly playOnWake?: boolean;
}

export interface CameraFile {
  readonly fieldOfView?: number;
  readonly near?: number;
  readonly far?: number;
  readonly orthographicSize?: number;
  readonly clearColor?: Triple;
  readonly cullingMask?: number;
  readonly renderingOrder?: number;
}

/** From `min` to `max`, by chance. */
export type Span = number | readonly [min: number, max: number];

/** Particles are small pictures that face the camera. */
export interface ParticlesFile {
  readonly material: number;
  /** Seconds that the system emits in each round. */
  readonly duration?: number;
  readonly looping?: boolean;
  /** Waits so long before its first round. */
  readonly delay?: number;
  /** Particles each second, and those that come at once at the start of each round. */
  readonly rate?: number;
  readonly burst?: number;
  readonly max?: number;
  readonly shape?: 'point' | 'sphere' | 'cone' | 'box' | 'ring';
  /** Radius, or half the edges of the box. */
  readonly extent?: number | Triple;
  /** Half the opening of the cone, in degrees. */
  readonly angle?: number;
  readonly life?: Span;
  readonly speed?: Span;
  readonly size?: Span;
  /** Degrees at the start, and degrees each second. */
  readonly turn?: Span;
  readonly spin?: Span;
  /** Speed gained downwards each second. */
  readonly gravity?: number;
  /** Share of the speed that is lost each second. */
  readonly drag?: number;
  /** Red, green, blue, alpha at even steps of a particle's life. */
  readonly colors?: readonly Quad[];
  /** Factors of the size at even steps of a particle's life. */
  readonly sizes?: readonly number[];
  /** Longer than wide along its flight, by this factor for each unit of speed. */
  readonly stretch?: number;
  /** Stay where they are when the sprite moves on. */
  readonly world?: boolean;
}

export interface NodeFile {
  readonly name: string;
  readonly active?: false;
  readonly layer?: number;
  readonly pos?: Triple;
  /** Degrees, applied as y, x, z. */
  readonly rot?: Triple;
  readonly scale?: Triple;
  readonly mesh?: number;
  readonly material?: number;
  /** Names of the animator's bones, in the order of the mesh's bone indices. */
  readonly skin?: readonly string[];
  readonly lightMap?: number;
  /** Scale x, y and offset x, y in the light map. */
  readonly lightMapPart?: Quad;
  readonly animator?: AnimatorFile;
  readonly camera?: CameraFile;
  readonly particles?: ParticlesFile;
  /** Registered components by name, with the values of each. */
  readonly components?: readonly ({ readonly type: string } & Readonly<Record<string, unknown>>)[];
  readonly children?: readonly NodeFile[];
}

/** Light and air of a scene. */
export interface SceneSettings {
  readonly ambient?: Triple;
  readonly light?: { readonly color: Triple; readonly intensity?: number; readonly direction: Triple };
  readonly fog?: { readonly start: number; readonly range: number; readonly color: Triple };
  readonly lightMaps?: readonly TextureValue[];
}

export interface File3D {
  readonly version: 1;
  readonly textures?: readonly TextureFile[];
  readonly materials?: readonly MaterialFile[];
  readonly meshes?: readonly MeshFile[];
  readonly clips?: readonly ClipFile[];
  readonly root: NodeFile;
  /** Only in scenes. */
  readonly scene?: SceneSettings;
}

/** A prefab that only its textures tell from another one. They are as many, in the same order. */
export interface RecoloredFile extends Pick<File3D, 'version'> {
  readonly name: string;
  /** The other one's path. */
  readonly like: string;
  readonly textures: readonly TextureFile[];
}
