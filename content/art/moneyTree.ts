/*
 * Draws the background, reward plate and multiplier banners of one screen, and lists them by file
 * path along with a rendered model. The table holds functions, so a picture is drawn only when its
 * entry is called. The sizes at the top belong to the background alone; the other pictures set
 * their own.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { gleam, ink } from './colors';
import { goldFace, redFace, write } from './popups';
import { randomOf } from './random';
import { modelPicture } from './rendered';

const [width, height] = [680, 640];

/** The hill in the moonlight on which the tree stands. */
function hill(): Drawing {
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.path(shape, { fill: canvas.linear(['#0b1420', '#16283a', '#3a3a2c', '#6b4a1c']) });
  // The clip is needed because the glow and the ground are wider than the plate: the ground
  // reaches from -130 to 810 on a canvas of 680.
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.circle(340, 250, 330, { fill: canvas.radial([`${gleam}99`, [0.5, `${gleam}33`], `${gleam}00`]) });
    const random = randomOf(7);
    for (let i = 0; i < 90; i++) {
      const fill = i % 3 === 0 ? '#fff3c4' : gleam;
      canvas.circle(random(10, 670), random(10, 480), random(0.8, 3), { fill, opacity: random(0.15, 0.8) });
    }
    canvas.ellipse(340, 640, 470, 130, { fill: canvas.linear(['#4c6b2a', '#1e3018', '#0c160c']) });
    canvas.ellipse(344, 552, 210, 26, { fill: '#000000', opacity: 0.45, filter: canvas.blur(9) });
  });
  // The rim is stroked after the group, so the scenery cannot paint over it.
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff88', gleam, '#1a2432']), strokeWidth: 2 }).drawing;
}

/** The plate behind a shake's reward. */
function plate(): Drawing {
  const canvas = new Canvas(500, 92);
  const shape = cut(3, 3, 494, 86, 26);
  canvas.path(shape, { fill: canvas.linear(['#2c2114', '#140f0a']), stroke: ink, strokeWidth: 5 });
  return canvas.path(shape, { stroke: canvas.linear(['#ffe9a8', '#b8721c']), strokeWidth: 2 }).drawing;
}

/** The banner for a shake with a reward multiplier. */
function multiple(times: number): Drawing {
  const canvas = new Canvas(520, 180);
  canvas.ellipse(260, 90, 250, 84, { fill: canvas.radial([`${gleam}cc`, [0.6, `${gleam}44`], `${gleam}00`]) });
  // Multipliers 2 and 3 get the gold face, 5 and 10 the red one.
  write(canvas, 128, { text: `暴击×${times}`, size: 110, face: times < 5 ? goldFace : redFace, spacing: 4 });
  return canvas.drawing;
}

export const moneyTreePictures: Record<string, () => Drawing> = {
  'uiRes/cashew/img_cash_cow_bg.png': hill,
  'uiRes/cashew/img_cash_cow_1.png': () => modelPicture('moneyTree', [600, 570], { yaw: 0 }),
  'uiRes/cashew/lab_cash_cow_frame3.png': plate,
  ...Object.fromEntries(
    [2, 3, 5, 10].map((times) => [`uiRes/cashew/fclip_award_crit_${times}.png`, () => multiple(times)]),
  ),
};
