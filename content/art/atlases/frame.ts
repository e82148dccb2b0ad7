import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { type Tone, tones } from '../icons';

/** Edge around a player's head. Its middle is open. */
function headFrame(tone: Tone, wings: boolean): Drawing {
  const canvas = new Canvas(128, 128);
  const [light, , color, deep] = tones[tone];
  const ring = (inset: number) => cut(inset, inset, 128 - 2 * inset, 128 - 2 * inset, 24 - inset * 0.55);
  const metal = canvas.linear([light!, color!, deep!], 60);
  canvas.path(ring(12), { stroke: ink, strokeWidth: 11 });
  canvas.path(ring(12), { stroke: metal, strokeWidth: 7.5 });
  canvas.path(ring(17), { stroke: ink, strokeWidth: 1.5 });
  if (!wings) return canvas.drawing;
  for (const turn of [0, 180]) {
    const crest = 'M64 2L78 14L70 24H58L50 14Z';
    canvas.path(crest, { fill: metal, stroke: ink, strokeWidth: 1.8, transform: `rotate(${turn} 64 64)` });
  }
  return canvas.drawing;
}

export default {
  frame_steel: headFrame('steel', false),
  frame_blue: headFrame('blue', false),
  frame_purple: headFrame('purple', true),
  frame_gold: headFrame('gold', true),
};
