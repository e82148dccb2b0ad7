/*
 * Supplies the few pictures of the loading screen: a bar frame and a mask taken from the kit, and
 * a soft oval shade drawn here.
 */
import { Canvas, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { kitPictures } from '../kit';

/** Darkens the screen behind the spinner and its text. */
function shade(): Drawing {
  const [width, height] = [260, 160];
  const canvas = new Canvas(width, height);
  // The alpha falls from `b0` to `00` at the rim, so the oval has no visible edge.
  const fill = canvas.radial([`${ink}b0`, [0.45, `${ink}90`], [0.75, `${ink}3c`], `${ink}00`]);
  return canvas.ellipse(width / 2, height / 2, width / 2, height / 2, { fill }).drawing;
}

export default {
  bar_frame: kitPictures.bar_back,
  black: kitPictures.mask,
  shade: shade(),
};
