/*
 * Combines fixed wardrobe pictures with ones derived from the feature's data. The names come from
 * fields of that data, so a new fashion, footprint or dye gets a picture without a change here.
 * Where two names are equal, the later entry wins.
 */
import { type Dye, fashions, footprints } from '#content/features/wardrobe';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';
import { gainBanner } from '../popups';
import { bustPicture } from '../rendered';

/** A bolt of cloth in a dye's colour. */
function swatch(color: string): Drawing {
  const size = 64;
  const canvas = new Canvas(size, size);
  const shape = cut(5, 5, size - 10, size - 10, 12);
  canvas.path(shape, { fill: ink, stroke: ink, strokeWidth: 6 });
  canvas.path(shape, { fill: color });
  // Light falls on one corner and shade on the other. Both middle stops are clear, so white turns
  // to black unseen and the plain dye shows between 0.45 and 0.55.
  canvas.path(shape, { fill: canvas.linear(['#ffffff66', [0.45, '#ffffff00'], [0.55, '#00000000'], '#00000077'], 60) });
  return canvas.path(shape, { stroke: canvas.linear(['#eaf3fc', '#5d748c']), strokeWidth: 2.4 }).drawing;
}

/** Frame of a wardrobe cell. */
function hangerFrame(tone: Tone): Drawing {
  const [width, height] = [156, 206];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  // The corner cuts shrink by half the inset, which keeps nested outlines almost parallel: an
  // inset of 3 gives 150 by 200 with cuts of 16.5.
  const shape = (inset: number) => cut(inset, inset, width - 2 * inset, height - 2 * inset, 18 - inset * 0.5);
  canvas.path(shape(1), { fill: ink });
  canvas.path(shape(3), { fill: canvas.linear(['#2b3c50', '#141d29']) });
  const glow = canvas.radial([`${color}88`, `${color}00`], [0.5, 0.42], 0.6);
  canvas.path(shape(3), { fill: glow });
  return canvas.path(shape(3), { stroke: canvas.linear([light!, color!, deep!]), strokeWidth: 3 }).drawing;
}

/**
 * Keyed by plate, so dyes that share a plate give one swatch, in the tone of the last of them.
 */
const dyes = new Map(fashions.flatMap((fashion) => fashion.dyes.map((dye): [string, Dye] => [dye.plate, dye])));

export default {
  fclip_fashion_01: gainBanner('新装解锁'),
  ...Object.fromEntries(
    fashions.map(({ id, art: [picture] }) => [`fashion_${picture}`, bustPicture(`nvqiang_${id}_1`, [100, 100])]),
  ),
  ...Object.fromEntries(footprints.map(({ art: [picture, sign, tone] }) => [`foot_${picture}`, icon(sign, tone)])),
  ...Object.fromEntries(Array.from(dyes, ([plate, { tone }]) => [`img_fashion_${plate}`, swatch(tone)])),
  img_wardrobe_01: hangerFrame('dark'),
  img_wardrobe_02: hangerFrame('gold'),
};
