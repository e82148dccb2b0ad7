/*
 * Composes two night scenes of the guild camp, a feast and a sharing, and adds the row backgrounds
 * and icons used beside them. Both scenes go through one painter that lays down sky, stars, ground
 * and a coloured glow, then stands rendered models on top. The scenes differ in glow colour and in
 * their list of pieces, and they share one row of trees at the back.
 */
import { Solid } from '#content/models/kit/Solid';
import { banner, bonfire, kitchen, logBench, pine, pylon, tent } from '#content/models/scenes/campGear';
import { badge } from '../badges';
import { Canvas, type Drawing } from '../Canvas';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { randomOf } from '../random';
import { solidPicture } from '../solidPicture';

/**
 * `x` is the middle of the piece and `y` its lower edge, both in canvas units. `size` is the side
 * of its square picture.
 */
type Piece = readonly [solids: readonly Solid[], x: number, y: number, size: number, yaw: number];

const [width, height] = [604, 220];

/** Pieces of the camp under the night sky, the farthest first. `x` and `y` are where each one stands. */
function nightPicture(glow: string, pieces: readonly Piece[]): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(7);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#0a1030', '#22305c', '#1c1a24']) });
  for (let star = 0; star < 60; star++) {
    const size = random(0.5, 1.5);
    // The random numbers are drawn in a fixed order: size, x, y, opacity. An extra draw in this
    // loop would change the stars that follow.
    canvas.ellipse(random(0, width), random(0, 110), size, size, { fill: '#dfe8ff', opacity: random(0.3, 1) });
  }
  canvas.ellipse(width / 2, height + 10, 460, 90, { fill: '#2a2624' });
  // The glow goes over sky and ground but under the pieces, so it lights the scene without washing
  // out the models. `glow` must be a six-digit hex colour, as alpha digits are appended.
  canvas.ellipse(width / 2, 165, 280, 120, {
    fill: canvas.radial([`${glow}d0`, [0.4, `${glow}50`], `${glow}00`]),
    blend: 'screen',
  });
  for (const [solids, x, y, size, yaw] of pieces) {
    // A piece may consist of several solids. Their faces are joined into one solid because they
    // have to be rendered together as one picture.
    const whole = new Solid(solids.flatMap(({ faces }) => faces));
    // Converts the standing point to the top left corner: the bonfire at 302, 216 with size 140 is
    // placed at 232, 76. A `y` above 220, such as the kitchen's 238, lets the picture run past the
    // lower edge.
    canvas.place(solidPicture(whole, [size, size], yaw), x - size / 2, y - size);
  }
  return canvas.drawing;
}

/**
 * The sizes cycle through 105, 125 and 145. The trees stand higher up than the other pieces, at
 * 158, and must stay first in both lists to remain behind them.
 */
const trees = [30, 95, 200, 410, 505, 575].map((x, seed): Piece => [pine(seed), x, 158, 105 + 20 * (seed % 3), 0]);

export default {
  feast: nightPicture('#ff9a3c', [
    ...trees,
    [tent(0), 115, 215, 175, 215],
    [tent(1), 495, 205, 155, 145],
    [banner(), 385, 175, 140, 170],
    [kitchen(), 420, 238, 100, 170],
    [logBench(), 205, 238, 76, 20],
    [bonfire(), 302, 216, 140, 0],
  ]),
  sharing: nightPicture('#4fd8ff', [
    ...trees,
    [banner(), 190, 200, 160, 190],
    [banner(0x2f6fae), 414, 200, 160, 170],
    [logBench(), 110, 235, 96, 20],
    [logBench(), 494, 235, 96, -20],
    [pylon(), 302, 214, 200, 20],
  ]),
  /** Rows of the quiz. The names are swapped: "unselected" marks the chosen row. */
  btn_expedition_unselected: kitPictures.row_on,
  btn_expedition_selected: kitPictures.row,
  icon_question: badge('open-book', 'cyan'),
  icon_cheer: badge('campfire', 'orange'),
  dice: icon('rolling-dices', 'gold', 200),
};
