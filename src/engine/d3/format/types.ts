import type { Curve } from '../AnimationClip3D';
import type { BoneData } from '../Avatar';

// The format of ".lh" (prefab) and ".ls" (scene) files: JSON, with large number arrays in base64.

export type Triple = readonly [number, number, number];
export type Quad = readonly [number, number, number, number];

/** A number array: its element type, its bytes in base64 and, for records, how they were encoded. */
export type Packed = readonly [kind: 'f32' | 'i8' | 'u8' | 'u16' | 'u32', bytes: string, records?: Records];

/** Delta encoding: each record holds the differences from the previous one, which compress well. */
export interface Records {
  /** Numbers per record. */
  readonly size: number;
  /** Quantization of each record component: a stored integer n means `from` + n × `step`. */
  readonly from?: readonly number[];
  readonly step?: readonly number[];
}

/** Vertex channels. Integers without `step` map to 0..1, or to −1..1 if signed, except in `skinIndex` and `index`. */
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

/** A small embedded texture, as RGBA values with the bottom row first. */
export interface TextureFile {
  readonly width: number;
  readonly height: number;
  readonly texels: Packed;
  readonly repeat?: boolean;
  readonly nearest?: boolean;
}

/** A texture reference: the path of a picture, or the index of an embedded texture. */
export type TextureValue = { readonly path: string } | { readonly texture: number };

export type MaterialValue = number | boolean | readonly number[] | TextureValue;

export interface MaterialFile {
  readonly type: string;
  readonly renderQueue?: number;
  /** Values by material property name. */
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
  /** Skeleton for the skins below the animator's node. */
  readonly bones?: BoneData;
  /** Indices of clips in the file. The first is the default state. */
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

/** A fixed value, or a random one between `min` and `max`. */
export type Span = number | readonly [min: number, max: number];

/** Particles are small pictures that face the camera. */
export interface ParticlesFile {
  readonly material: number;
  /** Seconds that the system emits in each cycle. */
  readonly duration?: number;
  readonly looping?: boolean;
  /** Seconds before the first cycle. */
  readonly delay?: number;
  /** `rate` is particles per second; `burst` is the number emitted at the start of each cycle. */
  readonly rate?: number;
  readonly burst?: number;
  readonly max?: number;
  readonly shape?: 'point' | 'sphere' | 'cone' | 'box' | 'ring';
  /** Radius, or the half extents of the box. */
  readonly extent?: number | Triple;
  /** Half angle of the cone, in degrees. */
  readonly angle?: number;
  readonly life?: Span;
  readonly speed?: Span;
  readonly size?: Span;
  /** Initial rotation in degrees, and spin in degrees per second. */
  readonly turn?: Span;
  readonly spin?: Span;
  /** Downward acceleration, in speed per second. */
  readonly gravity?: number;
  /** Fraction of the speed that is lost per second. */
  readonly drag?: number;
  /** RGBA colours at even steps of a particle's life. */
  readonly colors?: readonly Quad[];
  /** Size factors at even steps of a particle's life. */
  readonly sizes?: readonly number[];
  /** Stretches a particle along its direction of flight, by this factor per unit of speed. */
  readonly stretch?: number;
  /** Particles stay in world space when the sprite moves. */
  readonly world?: boolean;
}

export interface NodeFile {
  readonly name: string;
  readonly active?: false;
  readonly layer?: number;
  readonly pos?: Triple;
  /** Rotation in degrees, applied in the order y, x, z. */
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

/** Lighting and atmosphere of a scene. */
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
  /** Present only in scene files. */
  readonly scene?: SceneSettings;
}

/** A prefab that differs from another only in its textures. Their number and order must match. */
export interface RecoloredFile extends Pick<File3D, 'version'> {
  readonly name: string;
  /** Path of the original prefab. */
  readonly like: string;
  readonly textures: readonly TextureFile[];
}
