import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

type Data = string | Uint8Array;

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

/** Where a result is kept for the next build. The key tells all that it depends on. */
export const keptFile = (key: string): string => `.cache/content/${key}`;

/** Answers the kept result for the same key, or makes and keeps it. */
export async function cached(key: string, make: () => Promise<Uint8Array>): Promise<Buffer> {
  const file = keptFile(key);
  if (existsSync(file)) return readFileSync(file);
  const data = Buffer.from(await make());
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, data);
  return data;
}

/** Tells what is being made. */
export type Progress = (what: string) => void;

/** Runs a step of the build and tells every two seconds what it has come to. */
export async function step(name: string, run: (progress: Progress) => Promise<void>): Promise<void> {
  let current = '';
  let told = '';
  const timer = setInterval(() => {
    if (current !== told) console.log(`${name} … ${current}`);
    told = current;
  }, 2000);
  try {
    await run((what) => {
      current = what;
    });
  } finally {
    clearInterval(timer);
  }
}

/** Runs the steps only when a file below `folders` has changed since they last made `product`. */
export async function whenChanged(
  folders: readonly string[],
  product: string,
  run: () => Promise<void>,
): Promise<void> {
  const files = [...folders, 'tools/content'].flatMap((folder) =>
    filesBelow(folder).map((file) => `${folder}/${file}`),
  );
  const sources = hashOf(...files.flatMap((file) => [file, readFileSync(file)]));
  const stamp = `.cache/content/${hashOf(product)}.stamp`;
  if (existsSync(product) && existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) return;
  await run();
  write(stamp, sources);
}
