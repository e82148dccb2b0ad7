import { createHash, randomUUID } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

type Data = string | Uint8Array;

/** The files that a job makes, by their paths below public/. */
export type Made = Record<string, Data>;

export function hashOf(...parts: readonly Data[]): string {
  const hash = createHash('sha1');
  for (const part of parts) hash.update(part);
  return hash.digest('hex').slice(0, 20);
}

/** Writes only what differs, so that a running page reloads only what changed. */
export function write(file: string, data: Data): void {
  if (existsSync(file) && readFileSync(file).equals(Buffer.from(data))) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, data);
}

/** Paths of all files below a folder, relative to it, in a stable order. */
export function filesBelow(folder: string): string[] {
  if (!existsSync(folder)) return [];
  const entries = readdirSync(folder, { recursive: true, withFileTypes: true });
  return entries
    .filter((entry) => entry.isFile())
    .map((entry) =>
      join(entry.parentPath, entry.name)
        .slice(join(folder).length + 1)
        .replaceAll('\\', '/'),
    )
    .sort();
}

/** Removes what an earlier build made of sources that are gone. */
export function prune(folder: string, kept: readonly string[]): void {
  const wanted = new Set(kept);
  for (const file of filesBelow(folder)) if (!wanted.has(file)) rmSync(join(folder, file));
}

/** Returns the cache file of a result. The key must cover everything that the result depends on. */
export const keptFile = (key: string): string => `.cache/content/${key}`;

/** Writes to the cache atomically, even if several processes build the same result. */
export function keep(key: string, data: Data): void {
  const draft = `${keptFile(key)}.${randomUUID()}`;
  write(draft, data);
  renameSync(draft, keptFile(key));
}

/** Returns the cached result for the key, or builds and caches it. */
export async function cached(key: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  if (existsSync(keptFile(key))) return readFileSync(keptFile(key));
  const data = Buffer.from(await make());
  keep(key, data);
  return data;
}

/** Reports what is being built. */
export type Progress = (what: string) => void;

/** Runs a build step and prints its progress every two seconds. */
export async function step(name: string, run: (progress: Progress) => Promise<void>): Promise<void> {
  let current = '';
  let printed = '';
  const timer = setInterval(() => {
    if (current !== printed) console.log(`${name} … ${current}`);
    printed = current;
  }, 2000);
  try {
    await run((what) => {
      current = what;
    });
  } finally {
    clearInterval(timer);
  }
}

/** Folders of content/ that nothing slow imports. */
const QUICK_FOLDERS = ['scenes', 'prefabs', 'kit', 'jsx'];

/**
 * Runs a slow step only when its sources have changed since it last made `product`. Sources are all of content/ but the
 * `unrelated` folders, so a new file or folder counts without being named anywhere.
 */
export async function whenChanged(
  product: string,
  unrelated: readonly string[],
  run: () => Promise<void>,
): Promise<void> {
  const skipped = [...QUICK_FOLDERS, ...unrelated].map((folder) => `content/${folder}/`);
  const files = ['content', 'tools/content', 'src/engine/d3/format']
    .flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`))
    .filter((file) => !skipped.some((folder) => file.startsWith(folder)));
  const sources = hashOf(...files.flatMap((file) => [file, readFileSync(file)]));
  const stamp = `.cache/stamps/${hashOf(product)}`;
  if (existsSync(product) && existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) return;
  // An interrupted run leaves a product that belongs to no sources.
  rmSync(stamp, { force: true });
  await run();
  write(stamp, sources);
}
