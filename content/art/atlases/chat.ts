/*
 * Draws the labels that stand beside chat messages: channel plates, VIP badges and a few icons.
 * Channel plates are numbered by their place in `channels`, and VIP badges run from 1 to
 * `HIGHEST_GRADE`, so raising that constant adds badges without a change here. Both kinds take
 * their shades from `tones`.
 */
import { HIGHEST_GRADE } from '#content/features/shopGoods';
import { Canvas, cut, type Drawing } from '../Canvas';
import { portrait } from '../cells';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';
import { write } from '../popups';

/** Background of the channel name in front of a message. */
function channel(tone: Tone): Drawing {
  const [width, height] = [56, 26];
  const canvas = new Canvas(width, height);
  // The second shade is skipped. The fill runs from the third to the fourth and the edge from the
  // first to the third, so the edge stays lighter than the plate.
  const [light, , color, deep] = tones[tone];
  canvas.path(cut(1, 1, width - 2, height - 2, 6, 2, 6, 2), {
    fill: canvas.linear([color!, deep!]),
    stroke: canvas.linear([light!, color!]),
    strokeWidth: 1.4,
  });
  return canvas.drawing;
}

/** Colours by channel number. */
const channels: readonly Tone[] = ['blue', 'red', 'green', 'pink', 'purple', 'orange'];

/** The VIP badge next to a name. */
function vipBadge(words: string, tone: Tone): Drawing {
  const [width, height] = [66, 28];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  // The corner size shrinks by the same amount as the box, which keeps the nested ink, rim and
  // face evenly spaced around the corners.
  const shape = (inset: number) => cut(inset, inset, width - 2 * inset, height - 2 * inset, 8 - inset);
  canvas.path(shape(0.5), { fill: ink });
  canvas.path(shape(1.5), { fill: canvas.linear([light, color]) });
  canvas.path(shape(3), { fill: canvas.linear([color, deep]) });
  write(canvas, 21, { text: words, size: 20, line: 150, edge: '#1a0d02' });
  return canvas.drawing;
}

/**
 * Four grades share a tone: 1 to 4 are blue, 5 to 8 purple, 9 to 12 orange and 13 to 16 red. Grade
 * 17 gives index 4, which is past the end of the list, so the fallback keeps it and higher grades
 * red.
 */
const toneOf = (grade: number): Tone =>
  (['blue', 'purple', 'orange', 'red'] as const)[Math.floor((grade - 1) / 4)] ?? 'red';
const grades = Array.from({ length: HIGHEST_GRADE }, (_, i) => i + 1);

export default {
  ...Object.fromEntries(channels.map((tone, i) => [`lab_chat_channel_${i + 1}`, channel(tone)])),
  ...Object.fromEntries(grades.map((grade) => [`vip_${grade}`, vipBadge(`VIP${grade}`, toneOf(grade))])),
  fclip_chat_vip4: vipBadge('VIP', 'orange'),
  img_sys_icon: portrait('megaphone', 'gold'),
  icon_vip: icon('crown', 'gold', 56),
  icon_vip_locked: icon('padlock', 'steel', 56),
};
