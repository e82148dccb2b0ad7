/*
 * Packs drawings into one sheet and, for an atlas, lists where each one lies. makeSheet has pack
 * choose the positions first, since they are part of the cache key, and hands the drawing of the
 * sheet to cached as a function. Places keep the order of the drawings, by which atlasOf matches
 * them to names.
 */
import sharp from 'sharp';
import type { Drawing } from '#content/art/Canvas';
import type { AtlasFile, AtlasFrame } from '#src/engine/assets/formats';
import { cached, hashOf, type Made } from './output';
import { render } from './render';
import { keyOfSvg } from './shots';

interface Place {
  x: number;
  y: number;
}

/**
 * Pixels between neighbours and along the sheet's edge. The copied borders take one on each side,
 * which leaves two clear ones between images.
 */
const gap = 4;

/** Packs drawings into one image and returns their positions. A palette cuts the file to a quarter of its size. */
export async function makeSheet(
  drawings: readonly Drawing[],
  palette = false,
): Promise<{ image: Buffer; places: readonly Place[] }> {
  const { width, height, places } = pack(drawings);
  const key = hashOf(
    JSON.stringify(places),
    ...drawings.map(({ width, height, svg }) => `${width}×${height}${keyOfSvg(svg)}`),
  );
  const compose = async () => {
    const sheet = await composed(drawings, places, width, height);
    return sheet.png(palette ? { palette, quality: 95, effort: 8 } : { compressionLevel: 9 }).toBuffer();
  };
  return { image: await cached(`${key}.${palette ? 'palette' : 'sheet'}.png`, compose), places };
}

/** Builds an atlas: its texture and the file that lists each image's position. */
export async function atlasOf(
  atlas: string,
  prefix: string,
  pictures: Record<string, Drawing>,
  palette = false,
): Promise<Made> {
  const { image, places } = await makeSheet(Object.values(pictures), palette);
  const frames = Object.entries(pictures).map(([name, picture], i): [string, AtlasFrame] => {
    const { x, y } = places[i]!;
    return [`${name}.png`, [x, y, picture.width, picture.height]];
  });
  const file: AtlasFile = { prefix, frames: Object.fromEntries(frames) };
  return { [`${atlas}.png`]: image, [`${atlas}.atlas`]: JSON.stringify(file) };
}

/** Packs rows from top to bottom, tall images first. */
function pack(pictures: readonly Drawing[]): { width: number; height: number; places: Place[] } {
  const area = pictures.reduce((sum, { width, height }) => sum + (width + gap) * (height + gap), 0);
  const widest = Math.max(...pictures.map(({ width }) => width)) + 2 * gap;
  // Four pictures of 100×100 have an area of 4 × 104 × 104 = 43264, which gives a width of 219.
  // Two fit in a row, at x = 4 and 108, and the next row starts at y = 108, so the height is 212.
  const width = Math.max(widest, Math.ceil(Math.sqrt(area * 1.1)));
  const places: Place[] = [];
  let [x, y, row] = [gap, gap, 0];
  // Sorts indices instead of pictures, so that places[i] still belongs to pictures[i].
  const order = [...pictures.keys()].sort((a, b) => pictures[b]!.height - pictures[a]!.height);
  for (const i of order) {
    const picture = pictures[i]!;
    if (x + picture.width + gap > width) [x, y, row] = [gap, y + row + gap, 0];
    places[i] = { x, y };
    x += picture.width + gap;
    row = Math.max(row, picture.height);
  }
  return { width, height: y + row + gap, places };
}

/** Extends each image's edge by one pixel, so that its neighbour doesn't bleed in when it is stretched. */
async function composed(drawings: readonly Drawing[], places: readonly Place[], width: number, height: number) {
  const border = { top: 1, bottom: 1, left: 1, right: 1, extendWith: 'copy' as const };
  const layers = drawings.map(async (drawing, i) => {
    const picture = sharp(await render(drawing)).extend(border);
    const { data: input, info: raw } = await picture.raw().toBuffer({ resolveWithObject: true });
    // The border moves the picture by one pixel within its layer, so the layer starts one pixel
    // earlier and the picture itself lands on its place.
    return { input, raw, left: places[i]!.x - 1, top: places[i]!.y - 1 };
  });
  const background = { r: 0, g: 0, b: 0, alpha: 0 };
  return sharp({ create: { width, height, channels: 4, background } }).composite(await Promise.all(layers));
}
