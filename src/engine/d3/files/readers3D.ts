/*
 * Connects the loader to the 3D formats. A reader fetches JSON by path, waits for the pictures and
 * meshes it refers to, and only then builds the prefab, scene, material or mesh in one go. Prefabs
 * and scenes hold their shared contents until they are destroyed, which the registered freers
 * trigger when a value leaves the cache.
 */
import type { Loader, Reader } from '#assets';
import { set } from '#engine';
import type { File3D, MaterialFile, MeshFile, RecoloredFile, SceneSettings } from '../format/types';
import type { Mesh3D } from '../Mesh3D';
import type { Material3D } from '../materials/Material3D';
import { Color, Vector3 } from '../math';
import { Scene3D } from '../Scene3D';
import { colliderMeshes } from '../SimpleCollider';
import { Contents3D, loadPictures, readMaterial, readMesh } from './Contents3D';
import { Prefab3D } from './Prefab3D';

/** Called between the meshes of a file, since those of a whole map take many frames. Set by the browser package. */
export const reading = { rest: async (): Promise<void> => {} };

/**
 * Plain numbers and embedded textures may be among the values, since `loadPictures` picks out
 * those with a path.
 */
async function readContents(url: string, file: File3D): Promise<Contents3D> {
  const values = (file.materials ?? []).flatMap((material) => Object.values(material.values));
  const [pictures, meshes] = await Promise.all([
    loadPictures([...values, ...(file.scene?.lightMaps ?? [])]),
    readMeshes(file.meshes),
  ]);
  return new Contents3D(file, url, pictures, meshes);
}

/**
 * Reads one mesh after another, so that `rest` can give way in between. The order must stay, as
 * nodes refer to meshes by index.
 */
async function readMeshes(files: readonly MeshFile[] = []): Promise<Mesh3D[]> {
  const meshes: Mesh3D[] = [];
  for (const file of files) {
    await reading.rest();
    meshes.push(readMesh(file));
  }
  return meshes;
}

export const readPrefab = async (url: string, file: File3D): Promise<Prefab3D> =>
  new Prefab3D(await readContents(url, file));

export async function readScene(url: string, file: File3D): Promise<Scene3D> {
  const contents = await readContents(url, file);
  const scene = new Scene3D(file.root.name);
  // Held once for the scene's whole life and released when it is destroyed, as Prefab3D does for
  // itself.
  contents.hold();
  scene.onDestroyed.add(() => contents.letGo());
  if (file.scene) applySettings(scene, file.scene, contents);
  // Keep the scene inactive, so that no component wakes before the whole tree is built.
  scene.active = false;
  contents.fill(scene, file.root);
  scene.active = true;
  return scene;
}

function applySettings(scene: Scene3D, { ambient, light, fog, lightMaps }: SceneSettings, contents: Contents3D): void {
  if (ambient) scene.ambientColor = new Color(...ambient);
  if (light) {
    scene.light.color = new Color(...light.color);
    scene.light.intensity = light.intensity ?? 1;
    scene.light.direction = new Vector3(...light.direction);
  }
  // The mere presence of fog turns it on. `color` follows the spread, so that it replaces the
  // plain numbers.
  if (fog) set(scene.fog, { ...fog, enable: true, color: new Color(...fog.color) });
  for (const value of lightMaps ?? []) {
    const lightMap = contents.pictureOf(value);
    // `hold` doesn't cover pictures loaded by path, so the light map gets a reference of its own
    // here.
    lightMap?.addReference();
    if (lightMap) scene.lightMaps.push(lightMap);
  }
}

async function readMaterialFile(url: string, file: MaterialFile): Promise<Material3D> {
  const pictures = await loadPictures(Object.values(file.values));
  // A material file has no embedded textures, so a reference by index gives null.
  const material = readMaterial(file, (value) => ('path' in value ? (pictures.get(value.path) ?? null) : null));
  material.url = url;
  return material;
}

async function readMeshFile(url: string, file: MeshFile): Promise<Mesh3D> {
  const mesh = readMesh(file);
  mesh.url = url;
  return mesh;
}

/** The content build writes these files, so their format is not validated. */
const load = async <File>(path: string, loader: Loader): Promise<File> =>
  JSON.parse(await loader.host.text(loader.urlOf(path))) as File;

/**
 * `read` gets the path, not the address it was fetched from, so resources carry the path as their
 * `url`.
 */
const fromJson =
  <File>(read: (url: string, file: File) => Promise<unknown>): Reader =>
  async (path, loader) =>
    read(path, await load<File>(path, loader));

const readAnyPrefab: Reader = async (path, loader) => {
  const file = await load<File3D | RecoloredFile>(path, loader);
  if (!('like' in file)) return readPrefab(path, file);
  const { name, like, textures } = file;
  const whole = await load<File3D>(like, loader);
  // Materials refer to textures by index, so the new list must have the order of the old one:
  // texture 0 of this file takes the place of texture 0 in `like`.
  return readPrefab(path, { ...whole, textures, root: { ...whole.root, name } });
};

const readers = {
  lh: readAnyPrefab,
  ls: fromJson(readScene),
  lmat: fromJson(readMaterialFile),
  lm: fromJson(readMeshFile),
};

/** Registers the readers for 3D files. Values removed from the loader's cache are destroyed. */
export function addReaders3D(loader: Loader): void {
  for (const [extension, read] of Object.entries(readers)) {
    loader.readers.set(extension, read);
    loader.freers.set(extension, (_path, value) => (value as { destroy(): void }).destroy());
  }
  colliderMeshes.get = (path) => loader.get<Mesh3D>(path);
}
