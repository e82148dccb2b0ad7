import { Canvas, type Drawing } from '../Canvas';
import { kitPictures } from '../kit';

/** Lets what turns and the text below it stand out from any screen. */
function shade(): Drawing {
  const [width, height] = [260, 160];
  const canvas = new Canvas(width, height);
  const fill = canvas.radial(['#04070bb0', [0.45, '#04070b90'], [0.75, '#04070b3c'], '#04070b00']);
  return canvas.ellipse(width / 2, height / 2, width / 2, height / 2, { fill }).drawing;
}

export default {
  bar_frame: kitPictures.bar_back,
  black: kitPictures.mask,
  shade: shade(),
};
