import { readFileSync } from 'node:fs';
import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import type { Drawing } from '../../content/art/Canvas';
import { pictures } from '../../content/art/pictures';
import { cached, filesBelow, hashOf, type Progress, write } from './output';

/** A drawing as PNG, or as JPEG where the file's name says so. The same drawing is rasterised only once. */
export function render({ width, height, svg }: Drawing, type: 'png' | 'jpg' = 'png'): Promise<Buffer> {
  const names = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"';
  const text = `<svg ${names} width="${width}" height="${height}">${svg}</svg>`;
  return cached(`${hashOf(text)}.${type}`, async () => {
    const image = await renderAsync(text, { font: { loadSystemFonts: false } });
    if (type === 'png') return image.asPng();
    return sharp(image.asPng()).flatten({ background: '#000000' }).jpeg({ quality: 86, mozjpeg: true }).toBuffer();
  });
}

/** Pictures that have a file of their own. While no source of the art has changed, they are not even drawn. */
export async function makePictures(progress: Progress): Promise<void> {
  const sources = hashOf(...filesBelow('content/art').map((file) => readFileSync(`content/art/${file}`)));
  const files = Object.entries(pictures).map(async ([path, draw]) => {
    const type = path.endsWith('.jpg') ? 'jpg' : 'png';
    const image = await cached(`${hashOf(sources, path)}.${type}`, () => render(draw(), type));
    progress(path);
    write(`public/${path}`, image);
  });
  await Promise.all(files);
}
