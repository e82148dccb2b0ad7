/** Pictures of the figures for talks, drawn from their models: "hero_pics/<name>.png". */
import { readFileSync } from 'node:fs';
import { uniqBy } from 'es-toolkit';
import sharp from 'sharp';
import { Box3, BufferAttribute, BufferGeometry, PerspectiveCamera, SkinnedMesh, Vector3 } from 'three';
import models from '#content/tables/cfg_mode';
import { Avatar } from '#src/engine/d3/Avatar';
import { type Numbers, unpack } from '#src/engine/d3/format/packing';
import type { MeshFile, NodeFile, TextureFile, TrackFile } from '#src/engine/d3/format/types';
import { hashOf, type Made, type Progress } from './output';
import { inParallel, type Job } from './parallel';
import { Texels, Toon } from './Toon';

const MODELS = 'public/d3Res/d3Models';
const [width, height] = [740, 860];
/** Every point is drawn as so many by so many, for smooth edges. */
const fine = 2;

interface Prefab {
  readonly root: NodeFile;
  readonly meshes: readonly MeshFile[];
  readonly materials: readonly { readonly values: Readonly<Record<string, { readonly texture: number }>> }[];
  readonly textures: readonly TextureFile[];
  readonly clips: readonly { readonly tracks: readonly TrackFile[] }[];
}

/** Whoever stands on the player's side looks to the right, all others to the left. */
const yawOf = (name: string): number => (/^(npc|mon)_/.test(name) ? -0.42 : 0.42);

const portrayed = models.flatMap((model) =>
  'bodyTextureUrl' in model ? { url: model.url, picture: String(model.bodyTextureUrl) } : [],
);

export async function makePortrait(picture: string): Promise<Made> {
  const { url } = portrayed.find((model) => model.picture === picture)!;
  const prefab: Prefab = JSON.parse(readFileSync(`${MODELS}/${url}`, 'utf8'));
  return { [`hero_pics/${picture}`]: await portrait(prefab, yawOf(url)) };
}

export async function makePortraits(progress: Progress): Promise<void> {
  const jobs = uniqBy(portrayed, ({ picture }) => picture).map(
    ({ url, picture }): Job => [picture, hashOf(readFileSync(`${MODELS}/${url}`))],
  );
  await inParallel('portraits', jobs, progress);
}

const childOf = ({ children = [] }: NodeFile, name: string): NodeFile | undefined =>
  children.find((child) => child.name === name);

/** Height at which a figure carries its name. */
const headOf = ({ root }: Prefab): number => childOf(childOf(root, 'helpers')!, 'head')!.pos![1];

function portrait(prefab: Prefab, yaw: number): Promise<Buffer> {
  const mesh = posed(prefab);
  mesh.rotation.y = yaw;
  mesh.updateMatrixWorld(true);
  const texels = (name: string) => new Texels(prefab.textures[prefab.materials[0]!.values[name]!.texture]!);
  const picture = new Toon(width * fine, height * fine);
  picture.draw(mesh, cameraFor(mesh, headOf(prefab)), { color: texels('_MainTex'), surface: texels('_MetalRough') });
  picture.outline();
  return sharp(picture.pixels, { raw: { width: picture.width, height: picture.height, channels: 4 } })
    .resize(width, height)
    .png({ palette: true, quality: 92, effort: 7 })
    .toBuffer();
}

/** People from the waist up; other creatures as a whole. */
function cameraFor(mesh: SkinnedMesh, head: number): PerspectiveCamera {
  const camera = new PerspectiveCamera(18, width / height, 0.1, 50);
  const isPerson = head > 1.7 && head < 2.3;
  const body = new Box3().setFromObject(mesh, true);
  const size = body.getSize(new Vector3());
  const shown = isPerson ? 1.16 : 1.12 * Math.max(size.y, (size.x * height) / width);
  const middle = isPerson ? head + 0.06 - shown / 2 : (body.min.y + body.max.y) / 2;
  const depth = isPerson ? 0 : body.max.z * 0.6;
  camera.position.set(0, middle + 0.08 * shown, depth + shown / 2 / Math.tan((9 * Math.PI) / 180));
  camera.lookAt(0, middle, 0);
  camera.updateMatrixWorld(true);
  return camera;
}

/** The figure in the first moment of the clip that it plays when nothing happens. */
function posed({ root, meshes, clips }: Prefab): SkinnedMesh {
  const { animator, children = [] } = childOf(root, 'd3Model')!;
  const { skin = [], mesh = 0 } = children[0]!;
  const avatar = new Avatar(animator!.bones!);
  for (const { node, property, values } of clips[0]!.tracks) {
    const bone = avatar.bones.get(node);
    const first = unpack(values);
    if (property === 'rotation') bone?.quaternion.fromArray(first);
    if (property === 'position') bone?.position.fromArray(first);
  }
  const figure = new SkinnedMesh(geometryOf(meshes[mesh]!));
  figure.add(avatar.root);
  figure.updateMatrixWorld(true);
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
