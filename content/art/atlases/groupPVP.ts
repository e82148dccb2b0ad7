import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { type Tone, tones } from '../icons';

/** The flag of a place in the order of fighting. */
function flag(tone: Tone): Drawing {
  const canvas = new Canvas(72, 40);
  const [light, , color, deep] = tones[tone];
  canvas.path(cut(1, 1, 70, 38, 0, 14, 0, 8), { fill: ink });
  canvas.path(cut(2.5, 2.5, 67, 35, 0, 13, 0, 7), { fill: canvas.linear([light, color, deep]) });
  return canvas.path(cut(4.5, 4.5, 63, 31, 0, 12, 0, 6), { fill: canvas.linear([color, deep]) }).drawing;
}

export default { tab_roleIndex_0: flag('gold'), tab_roleIndex_1: flag('blue'), tab_roleIndex_2: flag('purple') };
