import { technologies } from '#content/features/guild';
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';

/** Ground of the first rows of the guild list. */
function rank(tone: Tone): Drawing {
  const [width, height] = [680, 96];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  const shape = cut(2, 2, width - 4, height - 4, 12);
  canvas.path(shape, {
    fill: canvas.linear([`${color}90`, [0.4, `${deep}90`], '#16202dd0'], 0),
    stroke: ink,
    strokeWidth: 3,
  });
  canvas.path(shape, { fill: canvas.linear(['#ffffff30', '#ffffff00', '#00000050']) });
  return canvas.path(cut(4, 4, width - 8, height - 8, 11), { stroke: light, strokeWidth: 1.6, opacity: 0.8 }).drawing;
}

export default {
  icon_chat: badge('conversation', 'cyan'),
  lab_sects_list_01: rank('gold'),
  lab_sects_list_02: rank('silver'),
  lab_sects_list_03: rank('bronze'),
  btn_edit: icon('quill-ink', 'gold', 56),
  emblem: icon('rally-the-troops', 'gold', 150),
  hall: icon('capitol', 'gold', 150),
  research: icon('archive-research', 'cyan', 150),
  store: icon('shop', 'orange', 150),
  box: icon('open-treasure-chest', 'purple', 150),
  task: icon('treasure-map', 'green', 150),
  activity: icon('camping-tent', 'red', 150),
  ...Object.fromEntries(technologies.map(({ icon: name, sign, tone }) => [`tech_${name}`, icon(sign, tone, 110)])),
};
