/*
 * Turns the parsed data of a prefab or scene into live objects in two stages. Meshes and the
 * pictures named by path are prepared first, since the class itself works synchronously. The
 * constructor then builds the embedded textures, the materials and the clips once, and `fill`
 * walks the node tree as often as needed, making sprites that find those shared resources by
 * index. Whoever builds sprites this way pairs one `hold` with one `letGo`, so that the resources
 * outlive a single instance.
 */
import { BufferAttribute, BufferGeometry } from 'three';
import { services } from '#engine';
import { AnimationClip3D } from '../AnimationClip3D';
import { Animator } from '../Animator';
import { AnimatorState } from '../AnimatorLayer';
import { Avatar } from '../Avatar';
import { Camera3D } from '../Camera3D';
import { components3D } from '../Component3D';
import { unpack } from '../format/packing';
import type { AnimatorFile, CameraFile, File3D, MaterialFile, MeshFile, NodeFile, TextureValue } from '../format/types';
import { Mesh3D } from '../Mesh3D';
import { unlit } from '../materials/builtin';
import type { Material3D } from '../materials/Material3D';
import { materialTypes } from '../materials/PropertyMaterial';
import { Color, Vector3, Vector4 } from '../math';
import { ParticleSystem } from '../ParticleSystem';
import { Renderer } from '../Renderer';
import type { Resource3D } from '../Resource3D';
import { Sprite3D } from '../Sprite3D';
import { Texture3D } from '../Texture3D';
import { textures3D } from './textures3D';

/**
 * Numbers per vertex. They split the flat arrays, so 24 vertices need 72 numbers for positions but
 * 48 for uv.
 */
const channels = { position: 3, normal: 3, tangent: 4, uv: 2, uv1: 2, color: 4, skinIndex: 4, skinWeight: 4 } as const;
const channelNames = Object.keys(channels) as (keyof typeof channels)[];

/**
 * Integer channels are marked as normalized, so a byte of 255 is read as 1 and a signed byte of
 * −127 as −1. Bone indices are the exception, since index 3 has to stay 3. Fractions were already
 * scaled by `unpack`.
 */
export function readMesh(file: MeshFile): Mesh3D {
  const geometry = new BufferGeometry();
  for (const name of channelNames) {
    const packed = file[name];
    if (!packed) continue;
    const numbers = unpack(packed);
    const normalized = !(numbers instanceof Float32Array) && name !== 'skinIndex';
    geometry.setAttribute(name, new BufferAttribute(numbers, channels[name], normalized));
  }
  if (file.index) geometry.setIndex(new BufferAttribute(unpack(file.index), 1));
  return new Mesh3D(geometry);
}

type PictureOf = (value: TextureValue) => Texture3D | null;

/**
 * An unknown type gives an unlit material and a warning instead of failing the whole file. A value
 * without a matching property is skipped with a warning, too.
 */
export function readMaterial({ type, renderQueue, values }: MaterialFile, pictureOf: PictureOf): Material3D {
  const known = materialTypes.get(type);
  if (!known) {
    services.log.warn(`Unknown 3D material "${type}"`);
    return unlit();
  }
  const material = new known();
  if (renderQueue !== undefined) material.renderQueue = renderQueue;
  for (const [name, value] of Object.entries(values)) {
    // Arrays are objects as well, so they are tested before `typeof`. Otherwise [1, 0, 0, 1] would
    // go to `pictureOf`.
    if (!(name in material)) services.log.warn(`3D material "${type}" has no "${name}"`);
    else if (Array.isArray(value)) Reflect.set(material, name, new Vector4(...value));
    else Reflect.set(material, name, typeof value === 'object' ? pictureOf(value as TextureValue) : value);
  }
  return material;
}

/** Loads the textures that the values refer to by path. */
export async function loadPictures(values: readonly unknown[]): Promise<Map<string, Texture3D>> {
  // Materials that share a picture ask for it once. A single failed load rejects the whole map,
  // and with it the file.
  const paths = [...new Set(values.filter(isPicture).map(({ path }) => path))];
  return new Map(await Promise.all(paths.map(async (path) => [path, await textures3D.load(path)] as const)));
}

const isPicture = (value: unknown): value is { path: string } =>
  typeof value === 'object' && value !== null && 'path' in value && typeof value.path === 'string';

/**
 * The contents of a prefab or scene file: the meshes, materials and clips that all instances share, and the node tree.
 */
export class Contents3D {
  readonly root: NodeFile;
  private readonly lightMaps: readonly TextureValue[];
  private readonly textures: readonly Texture3D[];
  private readonly materials: readonly Material3D[];
  private readonly clips: readonly AnimationClip3D[];

  constructor(
    // Not kept: its packed numbers are several megabytes in a fight, and the resources below hold them unpacked.
    file: File3D,
    url: string,
    private readonly pictures: ReadonlyMap<string, Texture3D>,
    private readonly meshes: readonly Mesh3D[],
  ) {
    this.root = file.root;
    this.lightMaps = file.scene?.lightMaps ?? [];
    this.textures = (file.textures ?? []).map(({ width, height, texels, ...options }) =>
      Texture3D.fromTexels(width, height, Uint8Array.from(unpack(texels)), options),
    );
    // Has to follow the textures, because `pictureOf` reads them. `pictureOf` itself is a field,
    // so it is set before this body runs.
    this.materials = (file.materials ?? []).map((material) => readMaterial(material, this.pictureOf));
    this.clips = (file.clips ?? []).map(
      ({ name, duration, looping, tracks }) =>
        new AnimationClip3D(
          name,
          duration,
          looping,
          tracks.map((track) => ({
            ...track,
            times: Float32Array.from(unpack(track.times)),
            values: Float32Array.from(unpack(track.values)),
          })),
        ),
    );
    // Lets a sweep find what belongs to this file. Pictures loaded by path keep their own URL, as
    // other files can share them.
    for (const resource of this.resources) resource.url = url;
  }

  /**
   * An arrow function, since it is handed to `readMaterial` without its object. An unknown path or
   * index gives null.
   */
  readonly pictureOf: PictureOf = (value) =>
    ('path' in value ? this.pictures.get(value.path) : this.textures[value.texture]) ?? null;

  /** Retains the resources, so that no sweep destroys what later instances need. */
  hold(): void {
    for (const resource of this.resources) resource.addReference();
  }

  /**
   * Undoes one `hold`. A second call would drop references that others still count on.
   */
  letGo(): void {
    for (const resource of this.resources) resource.removeReference();
  }

  /** Applies a node's data to a sprite and builds its children. */
  fill<T extends Sprite3D>(sprite: T, node: NodeFile, avatar: Avatar | null = null): T {
    const { transform } = sprite;
    if (node.pos) transform.setLocalPosition(...node.pos);
    if (node.rot) transform.setLocalEuler(...node.rot);
    if (node.scale) transform.localScale = new Vector3(...node.scale);
    sprite.layer = node.layer ?? 0;
    if (node.active === false) sprite.active = false;
    // Bones start a new skeleton for everything below this node. It is made anew in each `fill`,
    // so clones move independently.
    const skeleton = node.animator?.bones ? new Avatar(node.animator.bones) : avatar;
    this.draw(sprite, node, skeleton);
    for (const child of node.children ?? []) {
      const made = child.camera ? readCamera(new Camera3D(child.name), child.camera) : new Sprite3D(child.name);
      sprite.addChild(this.fill(made, child, skeleton));
    }
    // The children exist by now. An animator without bones of its own gets null, even if its skins
    // use a skeleton from above.
    if (node.animator) this.animate(sprite, node.animator, skeleton === avatar ? null : skeleton);
    for (const { type, ...data } of node.components ?? []) {
      const known = components3D.get(type);
      if (known) sprite.addComponent(known, data);
      else services.log.warn(`Unknown 3D component "${type}"`);
    }
    return sprite;
  }

  private get resources(): readonly Resource3D[] {
    return [...this.textures, ...this.materials, ...this.meshes];
  }

  /**
   * A missing index becomes −1, which finds nothing in an array, while index 0 stays valid. A
   * renderer needs both mesh and material, but particles are added without either.
   */
  private draw(sprite: Sprite3D, node: NodeFile, avatar: Avatar | null): void {
    const material = this.materials[node.material ?? -1];
    const mesh = this.meshes[node.mesh ?? -1];
    if (mesh && material) {
      sprite.renderer = new Renderer(mesh, material, node.skin && avatar ? avatar.skin(node.skin) : undefined);
      const lightMap = this.lightMaps[node.lightMap ?? -1];
      if (lightMap) sprite.renderer.lightMap = this.pictureOf(lightMap);
      if (node.lightMapPart) sprite.renderer.lightMapPart.set(...node.lightMapPart);
    }
    if (!node.particles) return;
    const smoke = this.materials[node.particles.material];
    if (smoke) sprite.addComponent(ParticleSystem, { ...node.particles, material: smoke });
  }

  /**
   * The states are new for each animator, while the clips inside them are shared. The first clip
   * found becomes the default state.
   */
  private animate(sprite: Sprite3D, { clips, playOnWake = true }: AnimatorFile, avatar: Avatar | null): void {
    const animator = sprite.addComponent(Animator);
    const [layer] = animator.layers;
    if (!layer) return;
    for (const index of clips) {
      const clip = this.clips[index];
      if (clip) layer.states.push(new AnimatorState(clip.name, clip));
    }
    layer.defaultState = layer.states[0] ?? null;
    layer.playOnWake = playOnWake;
    animator.avatar = avatar;
  }
}

/**
 * A missing lens value or mask keeps what the camera has, but a missing clear colour becomes null
 * and a missing order 0. `orthographicSize` alone selects the projection, so `{}` gives a
 * perspective camera.
 */
function readCamera(camera: Camera3D, file: CameraFile): Camera3D {
  const { fieldOfView, near, far, orthographicSize, clearColor, cullingMask, renderingOrder } = file;
  camera.fieldOfView = fieldOfView ?? camera.fieldOfView;
  camera.nearPlane = near ?? camera.nearPlane;
  camera.farPlane = far ?? camera.farPlane;
  camera.orthographic = orthographicSize !== undefined;
  camera.orthographicVerticalSize = orthographicSize ?? camera.orthographicVerticalSize;
  camera.clearColor = clearColor ? new Color(...clearColor) : null;
  camera.cullingMask = cullingMask ?? camera.cullingMask;
  camera.renderingOrder = renderingOrder ?? 0;
  return camera;
}
