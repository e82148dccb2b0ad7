/*
 * Draws the pictures for choosing a class when a role is created. Each entry of `heroes` yields a
 * lettered title, a type emblem and a light, all in the tone of its class. Titles and emblems are
 * named by the key, but lights by position, so the order of `heroes` is part of the data. The
 * frames, dial and arrow come from `roleFrames`.
 */
import { Canvas, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { emblem, type Tone, tones } from '../icons';
import { lettering } from '../lettering';
import { arrivalLight, chevron, chosenName, classFrame, classLight, dial } from '../roleFrames';

/** Listed in class order. */
export const heroes: Record<string, readonly [name: string, tone: Tone, sign: string]> = {
  zhanshi: ['磐岩战士', 'bronze', 'shield'],
  zhaohuanshi: ['蜂巢召唤', 'gold', 'beehive'],
  cike: ['夜魅刺客', 'purple', 'cloak-dagger'],
  quanshou: ['霾隙铁拳', 'red', 'fist'],
  kongzhi: ['触手控制', 'cyan', 'curled-tentacle'],
  yiliao: ['曙光医师', 'green', 'healing'],
  nvqiang: ['猎鹰枪手', 'orange', 'crosshair'],
  fashi: ['脉冲术士', 'blue', 'focused-lightning'],
};

function title(text: string, tone: Tone): Drawing {
  const canvas = new Canvas(330, 92);
  const { letters } = lettering(text, 74, 12, 72);
  // These coordinates and the stroke width of 130 are in the letters' own units, before
  // `transform` scales them down; that is why they exceed the canvas height of 92.
  const face = canvas.between([0, -860], [0, 120], tones[tone]);
  // All outlines are drawn before the first face. In a single loop, the wide outline of a letter
  // could cover part of the face before it.
  for (const { path, transform } of letters) canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 130, transform });
  for (const { path, transform } of letters) canvas.path(path, { fill: face, transform });
  return canvas.drawing;
}

/** The lights are named after the ids of their classes. */
const signs = Object.entries(heroes).flatMap(([key, [name, tone, sign]], i) => [
  [`title_${key}`, title(name, tone)],
  [`type_${key}`, emblem(sign, tone, 72)],
  [`light_${i + 1}`, classLight(sign, tone)],
]);

export default {
  ...Object.fromEntries(signs),
  lab_create_head: classFrame(),
  lab_create_head_02: chosenName(),
  arrival: arrivalLight(),
  dial: dial(),
  arrow: chevron(),
  dice: emblem('perspective-dice-six-faces-random', 'gold', 80),
};
