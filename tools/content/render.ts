/*
 * Wraps a drawing's markup in an SVG root, which resvg turns into pixels once withShots has
 * processed it.
 */
import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import type { Drawing } from '#content/art/Canvas';
import { cached, hashOf } from './output';
import { keyOfSvg, withShots } from './shots';

/** Renders a drawing as PNG or JPEG. Results are cached. */
export function render({ width, height, svg }: Drawing, type: 'png' | 'jpg' = 'png'): Promise<Buffer> {
  const names = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"';
  const text = `<svg ${names} width="${width}" height="${height}">${svg}</svg>`;
  // The extension keeps the PNG and the JPEG of one drawing apart.
  return cached(`${hashOf(keyOfSvg(text))}.${type}`, async () => {
    const image = await renderAsync(await withShots(text), { font: { loadSystemFonts: false } });
    if (type === 'png') return image.asPng();
    // JPEG has no transparency, so clear areas turn black.
    return sharp(image.asPng()).flatten({ background: '#000000' }).jpeg({ quality: 86, mozjpeg: true }).toBuffer();
  });
}
