/** Packs the pictures of each atlas source into one image and writes the index files: picture → atlas. */
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import sharp from 'sharp';
import type { Drawing } from '../../content/art/Canvas';
import { cached, filesBelow, hashOf, write } from './output';
import { render } from './render';

interface Place {
  x: number;
  y: number;
}

interface Packed {
  width: number;
  height: number;
  places: Place[];
}

/** Atlases that the login screens need, before the game's own index is read. */
const loginAtlases = ['loadingPre', 'loginPre'];
const gap = 4;

export async function makeAtlases(progress: (done: string) => void): Promise<void> {
  const index: Record<string, Record<string, string>> = { fileconfig_login: {}, fileconfig: {} };
  const files = filesBelow('content/art/atlases');
  for (const [i, file] of files.entries()) {
    const name = basename(file, '.ts');
    progress(`${name} (${i + 1} of ${files.length})`);
    const source: { default: Record<string, Drawing> } = await import(
      pathToFileURL(resolve('content/art/atlases', file)).href
    );
    await makeAtlas(name, source.default);
    const config = index[loginAtlases.includes(name) ? 'fileconfig_login' : 'fileconfig']!;
    for (const picture of Object.keys(source.default)) {
      config[`uiRes/${name}/${picture}.png`] = `res/atlas/uiRes/${name}.atlas`;
    }
  }
  for (const [name, pictures] of Object.entries(index)) write(`public/${name}.json`, JSON.stringify(pictures));
}

async function makeAtlas(name: string, pictures: Record<string, Drawing>): Promise<void> {
  const entries = Object.entries(pictures).sort(([, a], [, b]) => b.height - a.height || b.width - a.width);
  const drawings = entries.map(([, drawing]) => drawing);
  const { width, height, places } = pack(drawings);
  const key = hashOf(JSON.stringify(places), ...drawings.map(({ svg }) => svg));
  const image = await cached(`${key}.atlas.png`, () => compose(drawings, places, width, height));
  const frames = entries.map(([file, drawing], i) => {
    const frame = { ...places[i]!, w: drawing.width, h: drawing.height };
    return [
      `${file}.png`,
      { frame, sourceSize: { w: drawing.width, h: drawing.height }, spriteSourceSize: { x: 0, y: 0 } },
    ];
  });
  const meta = { image: `${name}.png`, prefix: `uiRes/${name}/`, size: { w: width, h: height } };
  write(`public/res/atlas/uiRes/${name}.png`, image);
  write(`public/res/atlas/uiRes/${name}.atlas`, JSON.stringify({ meta, frames: Object.fromEntries(frames) }));
}

/** Rows from above to below; the pictures come sorted by height. */
function pack(pictures: readonly Drawing[]): Packed {
  const area = pictures.reduce((sum, { width, height }) => sum + (width + gap) * (height + gap), 0);
  const widest = Math.max(...pictures.map(({ width }) => width)) + 2 * gap;
  const width = Math.max(widest, Math.ceil(Math.sqrt(area * 1.1)));
  const places: Place[] = [];
  let [x, y, row] = [gap, gap, 0];
  for (const picture of pictures) {
    if (x + picture.width + gap > width) {
      [x, y, row] = [gap, y + row + gap, 0];
    }
    places.push({ x, y });
    x += picture.width + gap;
    row = Math.max(row, picture.height);
  }
  return { width, height: y + row + gap, places };
}

/** Every picture's edge is repeated by one point, so that a stretched one shows nothing of its neighbour. */
async function compose(drawings: readonly Drawing[], places: readonly Place[], width: number, height: number) {
  const border = { top: 1, bottom: 1, left: 1, right: 1, extendWith: 'copy' as const };
  const layers = drawings.map(async (drawing, i) => {
    const input = await sharp(await render(drawing))
      .extend(border)
      .png()
      .toBuffer();
    return { input, left: places[i]!.x - 1, top: places[i]!.y - 1 };
  });
  const background = { r: 0, g: 0, b: 0, alpha: 0 };
  const sheet = sharp({ create: { width, height, channels: 4, background } }).composite(await Promise.all(layers));
  return sheet.png({ compressionLevel: 9 }).toBuffer();
}
