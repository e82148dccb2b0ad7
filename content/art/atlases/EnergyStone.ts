/*
 * Builds sockets from discs of shrinking radius, so that each leaves a ring of the one beneath it
 * visible. One routine takes three shades and serves all the sockets.
 */
import { Canvas, type Drawing } from '../Canvas';
import { gleam, ink } from '../colors';
import { kitPictures } from '../kit';

const size = 110;
const middle = size / 2;

/** A round socket for a stone of its colour. */
function socket(light: string, color: string, deep: string): Drawing {
  const canvas = new Canvas(size, size);
  canvas.circle(middle, middle + 1, 52, { fill: ink, filter: canvas.shadow(0, 2, 2, '#000000', 0.7) });
  canvas.circle(middle, middle, 51, { fill: canvas.linear([light, color, deep], 60) });
  canvas.circle(middle, middle, 45, { fill: ink });
  // The suffixes add an alpha value, so the colours passed in must have the form `#rrggbb`.
  canvas.circle(middle, middle, 43.5, {
    fill: canvas.radial([`${color}66`, [0.7, `${deep}55`], '#070b12'], [0.5, 0.62], 0.62),
  });
  for (const angle of [45, 135, 225, 315]) {
    // Placed at the top middle, then turned about the centre, which puts the four studs on the
    // diagonals.
    canvas.rect(middle - 5, 2, 10, 9, {
      fill: light,
      stroke: ink,
      strokeWidth: 1.4,
      transform: `rotate(${angle} ${middle} ${middle})`,
    });
  }
  return canvas.ellipse(middle, 32, 30, 13, { fill: canvas.linear(['#ffffff30', '#ffffff00']) }).drawing;
}

function chosen(): Drawing {
  const canvas = new Canvas(126, 126);
  // Without a `fill` the ring stays hollow. This wide, blurred one is the glow under the sharp
  // line that follows.
  canvas.circle(63, 63, 56, { stroke: gleam, strokeWidth: 8, opacity: 0.7, filter: canvas.blur(3) });
  return canvas.circle(63, 63, 56, { stroke: '#fff0b8', strokeWidth: 3 }).drawing;
}

export default {
  socket_fire: socket('#ffe3c2', '#f57d1f', '#7c2c06'),
  socket_ice: socket('#e0f8ff', '#2f98f0', '#0c3a78'),
  socket_fused: socket('#f4e6ff', '#9a5cf2', '#3b1684'),
  chosen: chosen(),
  /** The selected tab. */
  ty_btn_01: kitPictures.tab_on,
};
