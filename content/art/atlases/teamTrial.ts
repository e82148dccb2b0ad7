/*
 * Paints the backdrop of the team trial and gathers the smaller pictures that go with it under
 * their file names. The backdrop is built from back to front: wall, floor, pipes, then one tank
 * after another, so the order of `tanks` decides which tank overlaps which. Two pictures per trial
 * layer are derived from `trialLayers`, while the bars are taken from the shared kit as they are.
 */
import { trialLayers } from '#content/features/teamTrial';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { lettering } from '../lettering';
import { headPicture, modelPicture } from '../rendered';

/**
 * The scene without its extra margins. `gallery` adds `beyond` at the top and bottom, which makes
 * its canvas 440 + 2 * 90 = 620 high.
 */
const [width, height] = [680, 440];
/** More of the hall above and below, which tall phones show. */
const beyond = 90;

/** The middle of each tank, its width, its occupant and the colour of its fluid. The last one stands in front. */
const tanks = [
  [112, 190, 'boss_bloodVine', '#b6f050', 25],
  [568, 190, 'boss_hellHound', '#ff9a50', -35],
  [340, 290, 'boss_frostApe', '#4fe6f0', -15],
] as const;

/** Three bosses in their tanks. */
function gallery(): Drawing {
  const tall = height + 2 * beyond;
  const canvas = new Canvas(width, tall);
  canvas.rect(0, 0, width, tall, { fill: canvas.linear(['#06121a', '#0f3440', '#071820']) });
  // Inside this group y = 0 is the top of the plain scene, so shapes that must reach the canvas
  // edge start at `-beyond`. The floor starts at 300 and is 140 + 90 high, which ends it at 530,
  // or 620 on the canvas.
  canvas.group({ transform: `translate(0 ${beyond})` }, () => {
    for (let x = 20; x < width; x += 64) canvas.rect(x, -beyond, 3, tall, { fill: '#4fe6f0', opacity: 0.08 });
    canvas.rect(0, 300, width, 140 + beyond, { fill: canvas.linear(['#1b4552', '#08161e']) });
    // The gaps between the floor lines grow from 50 to 70 and the lines get stronger, which makes
    // the floor seem to come nearer.
    for (const [y, opacity] of [
      [330, 0.1],
      [380, 0.14],
      [450, 0.18],
    ] as const) {
      canvas.rect(0, y, width, 3, { fill: '#4fe6f0', opacity });
    }
    // Pipes get a loop of their own so that they lie behind the tanks, including neighbouring
    // ones. Here `top` equals the top of the glass computed below, since 0.42 - 1.12 = -0.7;
    // change these factors together or the pipes will miss the tanks.
    for (const [middle, side, , fluid] of tanks) {
      const top = 230 - side * 0.7;
      for (const x of [middle - side * 0.3, middle + side * 0.3 - 14]) {
        canvas.rect(x, -beyond, 14, top + beyond, { fill: canvas.linear(['#1b2c36', '#6f8592']), stroke: ink });
        canvas.rect(x + 4, -beyond, 3, top + beyond, { fill: fluid, opacity: 0.5 });
      }
    }
    for (const [middle, side, model, fluid, yaw] of tanks) {
      // A side of 190 around 112 gives left 17, foot 309.8 and top 97. A wider tank also stands
      // lower, at 351.8 for a side of 290, and so looks closer.
      const [left, foot] = [middle - side / 2, 230 + side * 0.42];
      const top = foot - side * 1.12;
      // Two alpha digits are appended to `fluid`, so the colours in `tanks` must be written with
      // six hex digits.
      canvas.ellipse(middle, foot + 16, side * 0.8, 40, { fill: canvas.radial([`${fluid}99`, `${fluid}00`]) });
      canvas.rect(left, top, side, foot - top, { fill: canvas.linear([`${fluid}66`, `${fluid}22`, `${fluid}aa`]) });
      canvas.place(modelPicture(model, [side - 10, side], { yaw }), left + 5, foot - side - 2);
      // The pale streak comes after the model and crosses it, so that the boss appears to be
      // behind glass.
      canvas.rect(left + side * 0.08, top, side * 0.06, foot - top, { fill: '#ffffff', opacity: 0.16 });
      for (const x of [left, left + side - 2]) canvas.rect(x, top, 2, foot - top, { fill: fluid });
      for (const y of [top - 24, foot]) {
        const metal = canvas.linear(['#e4f0f4', '#6f8592', '#26343e']);
        canvas.path(cut(left - 10, y, side + 20, 24, 8), { fill: metal, stroke: ink, strokeWidth: 2 });
        canvas.rect(left + 20, y + 10, side - 40, 4, { fill: fluid });
      }
    }
  });
  return canvas.drawing;
}

/** The dark band behind the page's motto. */
function band(): Drawing {
  const canvas = new Canvas(width, 52);
  const fill = canvas.between([0, 0], [width, 0], ['#04101800', '#041018ee', '#041018ee', '#04101800']);
  return canvas.rect(0, 0, width, 52, { fill }).drawing;
}

function numeral(layer: number): Drawing {
  const canvas = new Canvas(48, 44);
  const { letters } = lettering(String(layer), 40, 14, 36);
  // The dark outlines of the whole number are finished before the first face is filled; otherwise
  // the outline of one digit could cover the face of the digit before it.
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 220, transform });
  for (const { path, transform } of letters) canvas.path(path, { fill: '#ffd76a', transform });
  return canvas.drawing;
}

/**
 * A layer with id 3 yields `icon_layer_3` and `title_layer_3`. Its `body` must name a model once
 * `boss_` is put in front.
 */
export default {
  img_trial_big: gallery(),
  lab_trial_big: band(),
  progress_team_b: kitPictures.bar_red,
  m_jy: kitPictures.bar_blue,
  icon_fighting: icon('crossed-swords', 'orange', 32),
  ...Object.fromEntries(
    trialLayers.flatMap(({ id, body }) => [
      [`icon_layer_${id}`, headPicture(`boss_${body}`, 'cyan')],
      [`title_layer_${id}`, numeral(id)],
    ]),
  ),
};
