import { bitmapFonts, type Picture, parseBitmapFont } from '#engine';
import { Atlas } from './Atlas';
import { atlasOf, packed } from './atlases';
import type { AtlasFile } from './formats';
import { type Loader, type Reader, readText } from './Loader';

async function readJson(path: string, loader: Loader): Promise<unknown> {
  return JSON.parse(await loader.host.text(loader.urlOf(path)));
}

/** A picture can be requested by its own path even if it is packed into an atlas. */
async function readPicture(path: string, loader: Loader): Promise<Picture> {
  const atlas = atlasOf(path);
  if (atlas) await loader.need(atlas);
  const inAtlas = packed.get(path);
  if (inAtlas) return inAtlas;
  const sheet = loader.urlOf(path);
  const { width, height } = await loader.host.image(sheet);
  return { url: path, width, height, sheet };
}

/** The image of an atlas or a bitmap font has the same path, with ".png". */
const sheetPath = (path: string): string => path.replace(/\.(atlas|fnt)$/, '.png');

const readSheet = (path: string, loader: Loader): Promise<Picture> => loader.need(sheetPath(path)) as Promise<Picture>;

async function readAtlas(path: string, loader: Loader): Promise<Atlas> {
  const [file, sheet] = await Promise.all([readJson(path, loader), readSheet(path, loader)]);
  const atlas = new Atlas(file as AtlasFile, sheet);
  for (const [url, picture] of atlas.pictures) packed.set(url, picture);
  return atlas;
}

/** "uiRes/bmfonts/power.fnt" is the font "power". */
const fontName = (path: string): string => path.split('/').at(-1)!.split('.')[0]!;

async function readFont(path: string, loader: Loader): Promise<unknown> {
  const [text, sheet] = await Promise.all([loader.host.text(loader.urlOf(path)), readSheet(path, loader)]);
  const font = parseBitmapFont(text, sheet);
  bitmapFonts.set(fontName(path), font);
  return font;
}

interface Kind {
  readonly extensions: readonly string[];
  readonly read: Reader;
  /** Frees the resources of a value that is removed from the cache. */
  readonly free?: (path: string, value: unknown, loader: Loader) => void;
}

const kinds: readonly Kind[] = [
  { extensions: ['json', 'scene', 'prefab'], read: readJson },
  { extensions: ['txt', 'glsl', 'vs', 'fs'], read: readText },
  {
    extensions: ['png', 'jpg', 'jpeg', 'webp'],
    read: readPicture,
    free: (_path, value, loader) => {
      const { frame, sheet } = value as Picture;
      if (!frame) loader.host.freeImage(sheet);
    },
  },
  {
    extensions: ['atlas'],
    read: readAtlas,
    free: (path, value, loader) => {
      for (const url of (value as Atlas).pictures.keys()) {
        packed.delete(url);
        loader.clear(url);
      }
      loader.clear(sheetPath(path));
    },
  },
  {
    extensions: ['fnt'],
    read: readFont,
    free: (path, _value, loader) => {
      bitmapFonts.delete(fontName(path));
      loader.clear(sheetPath(path));
    },
  },
];

/** The d3 package adds the readers for 3D files. Unknown file types are read as bytes. */
export function addReaders(loader: Loader): void {
  for (const { extensions, read, free } of kinds) {
    for (const extension of extensions) {
      loader.readers.set(extension, read);
      if (free) loader.freers.set(extension, free);
    }
  }
}
