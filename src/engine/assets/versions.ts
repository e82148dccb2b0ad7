import type { VersionFile } from './formats';
import { loader } from './Loader';

const files = new Map<string, string>();
loader.resolve = (path) => files.get(path) ?? path;

export const versions = {
  /** From then on a path is fetched from the file that the map names for it. A further map adds to the first. */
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
