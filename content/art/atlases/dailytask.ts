/*
 * Draws the pictures for daily tasks and sign-in: reward backgrounds, the ring around the points,
 * the marker on the progress bar and the gift banners. The drawing functions share one method,
 * stacking ever smaller shapes so that each leaves a border of the one below. The unlit background
 * serves under two names.
 */
import { Canvas, cut, type Drawing, polygon } from '../Canvas';
import { gilt, gleam, ink } from '../colors';
import { giftBanner } from '../giftBanner';
import { icon } from '../icons';

/** Background of a reward in a row, lit while it can be claimed. */
function ground(isLit: boolean): Drawing {
  const side = 100;
  const canvas = new Canvas(side, side);
  // Corners tighten with the inset: 14.8 at inset 2 and 11.8 at inset 7.
  const shape = (inset: number) => cut(inset, inset, side - 2 * inset, side - 2 * inset, 16 - inset * 0.6);
  canvas.path(shape(2), { fill: ink });
  // The metal stays visible only between insets 4 and 7, because the next fill covers the rest.
  canvas.path(shape(4), { fill: canvas.linear(isLit ? gilt : ['#8fa5bd', '#45596e']) });
  canvas.path(shape(7), { fill: canvas.linear(isLit ? ['#6b4a1c', '#2e1c0b'] : ['#243243', '#101822']) });
  const glow = isLit ? gleam : '#4f6a87';
  // The same shape is filled again with a glow from slightly above the middle. It starts at 80%
  // opacity (cc) when lit and 33% (55) when not, and fades out in both cases.
  canvas.path(shape(7), { fill: canvas.radial([`${glow}${isLit ? 'cc' : '55'}`, `${glow}00`], [0.5, 0.45], 0.62) });
  return canvas.drawing;
}

/** Ring around the daily points. */
function points(): Drawing {
  const canvas = new Canvas(112, 112);
  canvas.circle(56, 56, 54, { fill: ink, filter: canvas.shadow(0, 2, 2, '#000000', 0.7) });
  // The next disc, with radius 45, covers the middle of this one and leaves a golden band 7 wide.
  canvas.circle(56, 56, 52, { fill: canvas.linear(['#fff1c4', '#e8a23a', '#7c4410']) });
  canvas.circle(56, 56, 45, { fill: ink });
  canvas.circle(56, 56, 43.5, { fill: canvas.radial(['#5a3a12', '#241609'], [0.5, 0.35], 0.7) });
  // Twelve ticks at steps of 30 degrees. The tick is drawn at the top, between radius 46 and 50.5,
  // and turned about the centre, so it stays within the golden band of 45 to 52.
  for (let i = 0; i < 12; i++) {
    const transform = `rotate(${30 * i} 56 56)`;
    canvas.rect(55, 5.5, 2, 4.5, { fill: '#5c2a06', transform });
  }
  return canvas.drawing;
}

/** Marker on a progress bar. */
function pin(): Drawing {
  const canvas = new Canvas(20, 20);
  // Radius 10 reaches all four edges of the 20 by 20 canvas; the smaller diamond of 8 leaves an
  // ink border.
  const diamond = (radius: number) =>
    polygon([
      [10, 10 - radius],
      [10 + radius, 10],
      [10, 10 + radius],
      [10 - radius, 10],
    ]);
  canvas.path(diamond(10), { fill: ink });
  canvas.path(diamond(8), { fill: canvas.linear(['#fff1c4', '#e8a23a', '#8a4c12']) });
  return canvas.drawing;
}

/** Pictures for daily tasks and sign-in. */
export default {
  'qd_lab_icon_black(1)': ground(false),
  qd_lab_icon_light: ground(true),
  box_plate: ground(false),
  points: points(),
  icon_retrieve: icon('recycle', 'green', 64),
  pin: pin(),
  banner_pray: giftBanner(['wishMachine', 'amethyst', 'coins', 'diamond'], '#3f8fe0', 212),
  banner_code: giftBanner(['purplePresent', 'coins', 'redPresent', 'diamond'], '#8a55d8'),
};
