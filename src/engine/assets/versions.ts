import type { VersionFile } from './formats';
import { loader } from './Loader';

const files = new Map<string, string>();
loader.resolve = (path) => files.get(path) ?? path;

export const versions = {
  /** Loads a version map; paths are then fetched from the files that it lists. Further maps are merged in. */
  enable(file: string, done?: (ok: boolean) => void): void {
    loader.need(file, 'json').then(
      (map) => {
        for (const [path, name] of Object.entries(map as VersionFile)) files.set(path, name);
        done?.(true);
      },
      () => done?.(false),
    );
  },
};
