/*
 * Turns a prefab into a three.js skinned mesh that stands in the first frame of one clip. `posed`
 * sets the avatar's bones from the clip's tracks, hangs them under a mesh built by `geometryOf`,
 * and only then binds the two. The root needs a `d3Model` child with a bone list.
 */
import { BufferAttribute, BufferGeometry, SkinnedMesh } from 'three';
import { Avatar } from '#src/engine/d3/Avatar';
import { type Numbers, unpack } from '#src/engine/d3/format/packing';
import type { MeshFile, NodeFile, TextureFile, TrackFile } from '#src/engine/d3/format/types';

export interface Prefab {
  readonly root: NodeFile;
  readonly meshes: readonly MeshFile[];
  readonly materials: readonly { readonly values: Readonly<Record<string, { readonly texture: number }>> }[];
  readonly textures: readonly TextureFile[];
  readonly clips: readonly { readonly name: string; readonly tracks: readonly TrackFile[] }[];
}

const childOf = ({ children = [] }: NodeFile, name: string): NodeFile | undefined =>
  children.find((child) => child.name === name);

/** Returns the model at the first frame of `clip`. Falls back to its first clip. */
export function posed({ root, meshes, clips }: Prefab, clip: string): SkinnedMesh {
  const { animator, children = [] } = childOf(root, 'd3Model')!;
  const { skin = [], mesh = 0 } = children[0]!;
  const avatar = new Avatar(animator!.bones!);
  const { tracks } = clips.find(({ name }) => name === clip) ?? clips[0]!;
  // `fromArray` reads only the start of the unpacked values, four numbers for a rotation and three
  // for a position, so later keys have no effect. Tracks of unknown bones are skipped.
  for (const { node, property, values } of tracks) {
    const bone = avatar.bones.get(node);
    const first = unpack(values);
    if (property === 'rotation') bone?.quaternion.fromArray(first);
    if (property === 'position') bone?.position.fromArray(first);
  }
  const figure = new SkinnedMesh(geometryOf(meshes[mesh]!));
  figure.add(avatar.root);
  figure.updateMatrixWorld(true);
  // The matrix must be passed: without it `bind` would recompute the inverse bone matrices from
  // the posed bones, and the mesh would show its undeformed shape.
  figure.bind(avatar.skin(skin), figure.matrixWorld);
  return figure;
}

function geometryOf(file: MeshFile): BufferGeometry {
  const geometry = new BufferGeometry();
  const add = (name: string, values: Numbers, size: number, normalized = false) =>
    geometry.setAttribute(name, new BufferAttribute(values, size, normalized));
  add('position', unpack(file.position), 3);
  add('normal', unpack(file.normal!), 3, true);
  add('uv', unpack(file.uv!), 2);
  add('skinIndex', unpack(file.skinIndex!), 4);
  add('skinWeight', unpack(file.skinWeight!), 4, true);
  geometry.setIndex(new BufferAttribute(unpack(file.index!), 1));
  return geometry;
}
