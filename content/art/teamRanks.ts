/*
 * Draws one shared badge and five team level names, all when the module loads. The badge is an
 * icon outline in blue and the names are letters in the tone of their level; both lay a dark
 * outline beneath a gradient of the tone's four colours.
 */
import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { outline, type Tone, tones } from './icons';
import { lettering } from './lettering';

/** A winged shield, the badge of every team. Its blue enamel belongs to no metal, so it fits every level. */
function badge(): Drawing {
  const size = 190;
  const canvas = new Canvas(size, size);
  const [light, bright, color, deep] = tones.blue;
  const transform = `translate(7 5) scale(${(size - 14) / 512})`;
  const path = outline('winged-shield');
  canvas.circle(size / 2, size / 2, 88, { fill: canvas.radial(['#82d9ff55', '#2f98f022', '#2f98f000']) });
  canvas.path(path, {
    fill: ink,
    stroke: ink,
    strokeWidth: 22,
    filter: canvas.shadow(0, 8, 8, '#000000', 0.8),
    transform,
  });
  canvas.path(path, { fill: canvas.linear([light, bright, color, deep]), transform });
  // Limits the white gloss to the upper part, cut on a slope from y 114 at the left to about 80 at
  // the right.
  const lit = canvas.clip(`M0 0H${size}V${size * 0.42}L0 ${size * 0.6}Z`);
  canvas.group({ clip: lit }, () => canvas.path(path, { fill: '#ffffff', opacity: 0.28, transform }));
  return canvas.drawing;
}

/** A team level's name, in the metal that it is named after. */
function name(text: string, tone: Tone): Drawing {
  const [width, height, size] = [190, 52, 38];
  const canvas = new Canvas(width, height);
  // Measures the text first, since centring it needs its width.
  const { width: long } = lettering(text, size, 0, 0, 3);
  const { letters } = lettering(text, size, (width - long) / 2, 39, 3);
  const [light, bright, color, deep] = tones[tone];
  // All outlines go down before the fills, so that one letter's thick border cannot cover its
  // neighbour's face.
  for (const { path, transform } of letters) {
    canvas.path(path, { stroke: ink, strokeWidth: 190, fill: ink, transform });
  }
  for (const { path, transform } of letters) {
    canvas.path(path, { fill: canvas.linear([light, bright, color, deep]), transform });
  }
  return canvas.drawing;
}

export const teamPictures = {
  'icon_Silver team': badge(),
  img_team_rank0: name('青铜战队', 'bronze'),
  img_team_rank: name('白银战队', 'silver'),
  img_team_rank2: name('黄金战队', 'gold'),
  img_team_rank3: name('铂金战队', 'cyan'),
  img_team_rank4: name('钻石战队', 'purple'),
};
