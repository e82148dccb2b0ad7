import { readFileSync, rmSync } from 'node:fs';
import { join, parse } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import sharp, { type WebpOptions } from 'sharp';
import type { Plugin } from 'vite';
import { EMBEDDED } from '../src/engine/assets/formats.ts';
import { cached, filesBelow, hashOf, write } from './content/output.ts';

const versionFile = /^version.*\.json$/;
/** The game server reads these under their own names. */
const forServer = /^(cfgs|map)\//;
/** Phones get the desktop ".mp3" files instead, which are small and which all browsers support. */
const phoneSound = /^res\/audio\/App\/(.+)\.wav$/;

/** These are inlined in the version file: on a phone a hundred requests take longer than their bytes. */
const texts = /\.(scene|prefab|atlas|fnt|glsl|json|lh)$/;
const LONGEST_TEXT = 20_000;

/** What every first visit loads gets the best compression, which is too slow for the server to do on request. */
const precompressed = /^(version.*\.json|assets\/(.*\.js|jsonData-.*|maincity-.*\.ls))$/;

const packings: readonly (readonly [pictures: RegExp, ...WebpOptions[]])[] = [
  [/\.jpg$/, { quality: 82 }],
  // The two icon atlases are the largest, and their hard edges hide the loss.
  [/\/(headicon|main-view)\.png$/, { quality: 75, alphaQuality: 50, smartSubsample: true, effort: 6 }],
  // More effort would save 2 %, but the first `npm start` waits for it.
  [/\.png$/, { quality: 84, alphaQuality: 90, smartSubsample: true }, { lossless: true }],
];

/**
 * `npm start` sets this: its server compresses texts on request. Pictures are as small as in a release, since others may
 * play on it over a slow line.
 */
const isLocal = process.env.LOCAL_BUILD !== undefined;

/**
 * Copies the content pack into a production build. Each file gets a content-hashed name, so that browsers can cache it
 * forever, and images are compressed. The version files list the names.
 */
export const release = (): Plugin => ({
  name: 'release',
  apply: 'build',
  async writeBundle({ dir = 'dist' }) {
    const files = filesBelow('public');
    const own = files.filter((file) => !versionFile.test(file) && !phoneSound.test(file));
    const released = new Map(await Promise.all(own.map(async (file) => [file, await releaseFile(file, dir)] as const)));
    for (const file of files) {
      const [, sound] = phoneSound.exec(file) ?? [];
      if (sound) released.set(file, released.get(`res/audio/Pc/${sound}.mp3`)!);
    }
    // The login's version file lists everything, so the game's own has nothing to add.
    const names = JSON.stringify(Object.fromEntries(released));
    for (const file of files.filter((name) => versionFile.test(name))) {
      // A running server must not send the last build's compressed copy in place of this one's list.
      rmSync(join(dir, `${file}.br`), { force: true });
      write(join(dir, file), file === 'version.json' ? '{}' : names);
    }
    // The page names its programs by their content, so its text and the list of names cover the whole release.
    const page = join(dir, 'index.html');
    const html = readFileSync(page, 'utf8');
    write(page, html.replace('%RELEASE_ID%', hashOf(html, names)));
    if (isLocal) return;
    const firstLoaded = filesBelow(dir).filter((file) => precompressed.test(file));
    await Promise.all(firstLoaded.map((file) => precompress(join(dir, file))));
  },
});

async function precompress(file: string): Promise<void> {
  const data = readFileSync(file);
  write(`${file}.br`, await cached(`${hashOf(data)}.br`, () => promisify(brotliCompress)(data)));
}

/** Returns the hashed file name, or the text itself if it is small enough to inline. */
async function releaseFile(file: string, folder: string): Promise<string> {
  const data = readFileSync(`public/${file}`);
  if (forServer.test(file)) write(join(folder, file), data);
  if (texts.test(file) && data.length <= LONGEST_TEXT) return EMBEDDED + data;
  const { name, ext } = parse(file);
  const [packed, type] = await pack(file, data);
  const released = `assets/${name}-${hashOf(packed).slice(0, 8)}${type ?? ext}`;
  write(join(folder, released), packed);
  return released;
}

/** Packs a picture. The next way is only tried if the one before has not halved the size. */
async function pack(file: string, data: Buffer): Promise<[data: Buffer, type?: string]> {
  const [, ...ways] = packings.find(([pictures]) => pictures.test(file)) ?? [];
  let best = data;
  for (const way of ways) {
    if (best.length < data.length / 2) break;
    const packed = await cached(`${hashOf(data, JSON.stringify(way))}.webp`, () => sharp(data).webp(way).toBuffer());
    if (packed.length < best.length) best = packed;
  }
  return best === data ? [data] : [best, '.webp'];
}
