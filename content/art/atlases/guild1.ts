import { Canvas, cut, type Drawing } from '../Canvas';
import { gilt, gleam, ink } from '../colors';
import { kitPictures } from '../kit';

/** The line between two rewards on the track. */
function connector(): Drawing {
  const canvas = new Canvas(124, 110);
  const way = 'M18 98H50L90 14H122';
  canvas.path(way, { stroke: ink, strokeWidth: 13 });
  return canvas.path(way, { stroke: canvas.linear(['#fff1b0', ...gilt]), strokeWidth: 7 }).drawing;
}

/** Glow around a claimable reward. The middle stretches. */
function glow(): Drawing {
  const canvas = new Canvas(64, 64);
  const shape = cut(12, 12, 40, 40, 7);
  canvas.path(shape, { stroke: gleam, strokeWidth: 8, filter: canvas.blur(4) });
  return canvas.path(shape, { stroke: '#fff6d0', strokeWidth: 2.4 }).drawing;
}

/** Tab buttons and the box reward track. */
export default {
  ty_btn_02: kitPictures.tab_on,
  ty_btn_02_bg: kitPictures.tab,
  clip_feat_02: connector(),
  clip_feat_03: glow(),
};
