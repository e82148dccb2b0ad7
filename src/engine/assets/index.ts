import { type SceneFile, services } from '#engine';
import { type AssetHost, loader } from './Loader';
import { pictures } from './pictures';
import { addReaders } from './readers';

export * from './Atlas';
export { atlases, atlasOf } from './atlases';
export * from './formats';
export * from './Loader';
export { restorePictures } from './pictures';
export * from './versions';

addReaders(loader);

/** Connects the engine's pictures and scenes to the loader, which fetches through `host`. */
export function openAssets(host: AssetHost): void {
  loader.host = host;
  services.pictures = pictures;
  services.sceneFiles = { get: (path) => loader.get<SceneFile>(`${path}.scene`) };
}
