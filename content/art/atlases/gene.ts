import { Canvas, type Drawing, type Point, polygon } from '../Canvas';
import { qualities } from '../cells';
import { gleam, ink } from '../colors';
import { icon, type Tone } from '../icons';
import { hexFrame, write } from '../popups';

/** A star of a gene, lit or grey. */
function star(lit: boolean): Drawing {
  const canvas = new Canvas(36, 36);
  const points = Array.from({ length: 10 }, (_, i): Point => {
    const angle = (Math.PI / 5) * i - Math.PI / 2;
    const radius = i % 2 ? 7 : 15.5;
    return [18 + Math.cos(angle) * radius, 18.5 + Math.sin(angle) * radius];
  });
  if (lit) canvas.path(polygon(points), { fill: gleam, opacity: 0.7, filter: canvas.blur(2.5) });
  canvas.path(polygon(points), {
    fill: canvas.linear(lit ? ['#fff8d6', '#ffd65e', '#f08a1c'] : ['#b9c5d2', '#74869a', '#465464']),
    stroke: ink,
    strokeWidth: 2,
  });
  return canvas.drawing;
}

/** Highlight around the selected gene. */
function chosen(): Drawing {
  const canvas = new Canvas(98, 114);
  const edge = polygon([
    [49, 3],
    [94, 30],
    [94, 84],
    [49, 111],
    [4, 84],
    [4, 30],
  ]);
  canvas.path(edge, { stroke: gleam, strokeWidth: 6, opacity: 0.8, filter: canvas.blur(2.5) });
  return canvas.path(edge, { stroke: '#fff0b8', strokeWidth: 3 }).drawing;
}

/** Banner above the popup that announces new slots. */
function unlocked(): Drawing {
  const canvas = new Canvas(280, 84);
  write(canvas, 62, { text: '解锁完成', size: 54, spacing: 2 });
  return canvas.drawing;
}

const frames = Object.values(qualities).slice(0, 6);

/** Colours of a hero's gene stages. */
const stages: readonly Tone[] = ['steel', 'green', 'cyan', 'blue', 'purple', 'orange', 'red'];

/** Gene frames by quality (numbered from 04), and gene stars. */
export default {
  ...Object.fromEntries(frames.map((look, i) => [`lab_genes_0${i + 4}`, hexFrame(look)])),
  lab_genes_02: chosen(),
  unlock_tips: unlocked(),
  star: star(false),
  star_on: star(true),
  /** Marks a gene that a hero has absorbed. */
  mark: icon('checked-shield', 'cyan', 40),
  ty_icon_add: icon('health-normal', 'gold', 60),
  ty_icon_lock: icon('padlock', 'steel', 56),
  ...Object.fromEntries(stages.map((tone, i) => [`stage_${i + 1}`, icon('helix', tone, 100)])),
};
