/*
 * Draws the frames for a won, lost or drawn battle and puts them beside the matching banners and
 * rating letters. One function builds the three frames, which differ only in rim and glow colours.
 * Banners and ratings are drawn elsewhere and only get their names here.
 */
import { Canvas, cut, type Drawing, type Stop } from '../Canvas';
import { gleam, ink } from '../colors';
import { stillBanners } from '../effects/banners';
import { icon } from '../icons';
import { ratings } from '../ratings';

/** Frame of a battle's result; its middle can be stretched. */
function resultFrame(rim: readonly Stop[], glow: string): Drawing {
  const [width, height] = [220, 260];
  const canvas = new Canvas(width, height);
  // Larger insets give a smaller box with tighter corners: the corner size is 30 at inset 0 and
  // 23.4 at inset 12. The box ends 9 above the bottom edge, which leaves room for the shadow.
  const shape = (inset: number): string =>
    cut(6 + inset, 5 + inset, width - 12 - 2 * inset, height - 14 - 2 * inset, 30 - inset * 0.55);
  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 4, 4, '#000000', 0.75) });
  // Each fill covers the middle of the one before, so only bands remain: the rim shows from inset
  // 2 to 6 and the ink from 6 to 7.5.
  canvas.path(shape(2), { fill: canvas.linear(rim) });
  canvas.path(shape(6), { fill: ink });
  canvas.path(shape(7.5), { fill: canvas.linear(['#223040', '#141d28', '#0f1620']) });
  // The two digits appended to `glow` are its opacity, so it must be a six-digit hex colour. Here
  // it fades from 40% (66) to nothing at y 110.
  const light = canvas.between([0, 8], [0, 110], [`${glow}66`, `${glow}00`]);
  canvas.path(shape(7.5), { fill: light });
  canvas.path(shape(12), { stroke: `${glow}44`, strokeWidth: 1.5 });
  return canvas.drawing;
}

const steel = resultFrame(['#e3eefa', '#7c96b1', '#33465a'], '#9dc4ea');

export default {
  ty_flat_win: resultFrame(['#fff6cf', '#ffc04b', '#a85a0a'], gleam),
  ty_flat_lose: resultFrame(['#b9c9da', '#566e87', '#26364a'], '#5b88b5'),
  ty_flat_draw: steel,
  img_win_01: stillBanners.win,
  img_lose_01: stillBanners.lose,
  img_draw_01: stillBanners.draw,
  ...Object.fromEntries(
    (['S', 'A', 'B', 'C', 'D'] as const).map((code) => [`img_flatfont_score_${code}`, ratings[code]]),
  ),
  fclip_draw_01: icon('shaking-hands', 'silver', 120),
};
