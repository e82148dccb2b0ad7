/*
 * Turns a tree of node sources into the JSON text of a prefab or scene. The tree is walked
 * recursively, and each geometry, material, clip or embedded picture it meets goes into a shared
 * list, while nodes keep only the index. Meshes that need their vertex colours as a texture feed a
 * common palette, whose picture and coordinates are filled in after the walk. Because the lists
 * and the palette accumulate, each file gets its own writer.
 */
import { type BufferGeometry, Euler, MathUtils, Quaternion } from 'three';
import { eulerOrder } from '../math';
import { Palette } from './Palette';
import { pack, packFractions, packRecords, packShares, packSigned } from './packing';
import type {
  ClipSource,
  Key,
  MaterialSource,
  NodeSource,
  PictureSource,
  RecoloredSource,
  SceneSource,
  TextureSource,
  TrackSource,
} from './sources';
import type {
  ClipFile,
  File3D,
  MaterialFile,
  MaterialValue,
  MeshFile,
  NodeFile,
  Packed,
  RecoloredFile,
  SceneSettings,
  TextureFile,
  TextureValue,
  TrackFile,
} from './types';

/** Shaders that receive vertex colours. All others get them as a texture. */
const readsColors =
  /^(Lit|Unlit|AdditiveEffect|AlphaBlendEffect|AlphaBlend_Mask|Additive_Mask|Alpha Blended_TestOff|UVSmokeEffect)$/;

/** Default render queues by material type. */
const queues: readonly (readonly [RegExp, number])[] = [
  // Characters are drawn after the scenery, so that their hidden parts can show through it.
  [/^MatCap/, 2450],
  [/Transparent|Effect|Blend|Mask$|ShadowRec|ImageSequence|Water/, 3000],
  [/./, 2000],
];

/**
 * The first matching pattern wins, so the catch-all must stay last. The two exact names end in
 * "Mask" and would otherwise land in queue 3000. The type must not be empty, since even the last
 * pattern needs one character.
 */
const queueOf = (type: string): number =>
  type === 'T3M FakeSpecMask' || type === 'Metal_NoMask' ? 2000 : queues.find(([types]) => types.test(type))![1];

/** Serializes nodes and collects the resources that they share. */
class Writer {
  private readonly textures: TextureFile[] = [];
  private readonly materials: MaterialFile[] = [];
  private readonly meshes: MeshFile[] = [];
  private readonly clips: ClipFile[] = [];
  /**
   * Index of each written source, keyed by object identity. One map serves all four lists, and two
   * equal but distinct objects get separate entries.
   */
  private readonly numbers = new Map<object, number>();
  private readonly palette = new Palette();
  /** Deferred steps: the palette can only be drawn once all meshes have added their colours. */
  private readonly unfinished: (() => void)[] = [];

  /**
   * The order matters: nodes and light maps add their textures first, the palette's picture goes
   * last, and only then do the deferred steps run, since they take the last texture for the
   * palette. They change objects that are already in the lists, so the text must be made at the
   * very end.
   */
  write(root: NodeSource, settings?: SceneSource): string {
    const tree = this.node(root);
    const lightMaps = settings?.lightMaps?.map((source) => this.texture(source));
    const scene: SceneSettings | undefined = settings && { ...settings, lightMaps };
    if (!this.palette.isEmpty) this.textures.push(this.palette.toFile());
    for (const finish of this.unfinished) finish();
    const { textures, materials, meshes, clips } = this;
    const file: File3D = { version: 1, textures, materials, meshes, clips, root: tree, ...(scene && { scene }) };
    return JSON.stringify(file);
  }

  private node({ geometry, material, animator, particles, children, ...rest }: NodeSource): NodeFile {
    // Vertex colours count only where there are no texture coordinates, because the palette needs
    // `uv` for itself. A geometry or material that several nodes share keeps the choice made at
    // its first use.
    const colored = !!geometry && !!material && !geometry.attributes.uv && !!geometry.attributes.color;
    const byPalette = colored && !readsColors.test(material.type);
    return {
      ...rest,
      ...(geometry && { mesh: this.once(geometry, this.meshes, () => this.mesh(geometry, byPalette)) }),
      ...(material && { material: this.once(material, this.materials, () => this.material(material, byPalette)) }),
      ...(animator && {
        animator: {
          ...animator,
          clips: animator.clips.map((clip) => this.once(clip, this.clips, () => clipFile(clip))),
        },
      }),
      ...(particles && {
        particles: {
          ...particles,
          material: this.once(particles.material, this.materials, () => this.material(particles.material, false)),
        },
      }),
      ...(children && { children: children.map((child) => this.node(child)) }),
    };
  }

  /** Returns the source's index in `list`. Each source is written only once. */
  private once<T>(source: object, list: T[], write: () => T): number {
    const known = this.numbers.get(source);
    if (known !== undefined) return known;
    const written = write();
    // The index is taken after `write` has run and before the push. With 3 entries in the list, 3
    // is stored, the push returns 4, and the result is 3 again.
    this.numbers.set(source, list.length);
    return list.push(written) - 1;
  }

  private mesh(geometry: BufferGeometry, byPalette: boolean): MeshFile {
    const { position, normal, tangent, uv, uv1, color, skinIndex, skinWeight } = geometry.attributes;
    const { index } = geometry;
    // The mapped type lifts `readonly`, because `uv` may be assigned long after this method has
    // returned.
    const file: { -readonly [K in keyof MeshFile]: MeshFile[K] } = { position: packFractions(position!.array, 3) };
    if (normal) file.normal = packSigned(normal.array, 3);
    if (tangent) file.tangent = packSigned(tangent.array, 4);
    if (uv) file.uv = packFractions(uv.array, 2);
    if (uv1) file.uv1 = packFractions(uv1.array, 2);
    if (skinIndex) file.skinIndex = packRecords('u8', skinIndex.array, 4);
    if (skinWeight) file.skinWeight = packShares(skinWeight.array, 4);
    // 65535 vertices still get 16-bit indices, with 65534 as the highest; from 65536 vertices on,
    // indices take 32 bits.
    if (index) file.index = packRecords(position!.count > 65535 ? 'u32' : 'u16', index.array, 1);
    if (byPalette) {
      // The colours join the palette now, but their final coordinates depend on the finished
      // palette and are therefore fitted in a deferred step.
      const coordinates = this.palette.coordinates(geometry);
      this.unfinished.push(() => {
        file.uv = packFractions(this.palette.fit(coordinates), 2);
      });
    } else if (color) {
      // Colours without an alpha component get alpha 1, so the file holds four numbers per vertex
      // in either case.
      const alpha = (vertex: number): number => (color.itemSize === 4 ? color.getW(vertex) : 1);
      file.color = packShares(
        Array.from({ length: color.count }, (_, at) => [
          color.getX(at),
          color.getY(at),
          color.getZ(at),
          alpha(at),
        ]).flat(),
        4,
      );
    }
    return file;
  }

  private material({ type, renderQueue, values = {} }: MaterialSource, byPalette: boolean): MaterialFile {
    const written: Record<string, MaterialValue> = {};
    for (const [name, value] of Object.entries(values)) {
      written[name] = typeof value === 'object' && 'picture' in value ? this.texture(value) : (value as MaterialValue);
    }
    // A material with its own main texture keeps it. Otherwise the deferred step points to the
    // last texture: with five in the list, including the palette, that is index 4.
    if (byPalette && !written._MainTex) {
      this.unfinished.push(() => {
        written._MainTex = { texture: this.textures.length - 1 };
      });
    }
    // An explicit queue of 0 is kept; only a missing one is derived from the type.
    return { type, renderQueue: renderQueue ?? queueOf(type), values: written };
  }

  private texture(source: TextureSource): TextureValue {
    if ('path' in source) return source;
    // The picture itself is the key, so different sources that share a picture also share one
    // embedded texture.
    return { texture: this.once(source.picture, this.textures, () => textureFile(source.picture)) };
  }
}

const textureFile = ({ texels, ...picture }: PictureSource): TextureFile => ({
  ...picture,
  texels: pack('u8', texels),
});

const clipFile = ({ name, duration, looping = false, tracks }: ClipSource): ClipFile => ({
  name,
  duration,
  looping,
  tracks: tracks.map(trackFile),
});

/**
 * Drops the time at the head of each key and joins the rest: [0, 1, 2] and [0.5, 3, 4] become 1,
 * 2, 3, 4.
 */
const packValues = (keys: readonly Key[]): Packed =>
  pack(
    'f32',
    keys.flatMap(([, ...value]) => value),
  );

/**
 * Stores four quaternion components per key. Those of a unit quaternion lie within −1..1, so the
 * range can be fixed.
 */
const packTurns = (keys: readonly Key[]): Packed =>
  packFractions(
    keys.flatMap(([, ...degrees]) => turn(degrees)),
    4,
    [-1, 1],
  );

const trackFile = ({ node, property, keys, curve = 'smooth' }: TrackSource): TrackFile => ({
  node,
  property,
  curve: property === 'active' ? 'step' : curve,
  times: pack(
    'f32',
    keys.map(([seconds]) => seconds),
  ),
  values: property === 'rotation' ? packTurns(keys) : packValues(keys),
});

/** Converts Euler angles in degrees to a quaternion, using the sprites' rotation order. */
export function turn([x = 0, y = 0, z = 0]: readonly number[]): number[] {
  // Missing angles count as 0: [0, 90] is a quarter turn about y and gives about [0, 0.707, 0,
  // 0.707].
  const [pitch, yaw, roll] = [x, y, z].map(MathUtils.degToRad) as [number, number, number];
  return new Quaternion().setFromEuler(new Euler(pitch, yaw, roll, eulerOrder)).toArray();
}

/** Returns the text of a ".lh" file. */
export const packPrefab = (root: NodeSource): string => new Writer().write(root);

/** Returns the text of a ".lh" file that takes everything except its pictures from another one. */
export function packRecolored({ name, like, pictures }: RecoloredSource): string {
  // Pictures are written in the given order and without merging repeats, because each position
  // replaces the texture with the same index in the other file.
  const file: RecoloredFile = { version: 1, name, like, textures: pictures.map(textureFile) };
  return JSON.stringify(file);
}

/** Returns the text of a ".ls" file. The root's children become the scene's children. */
export const packScene = (root: NodeSource, settings: SceneSource = {}): string => new Writer().write(root, settings);
