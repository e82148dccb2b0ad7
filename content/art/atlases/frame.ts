/*
 * Draws the avatar frames and chat bubbles that share the tones and signs of the icons. A frame is
 * made of strokes alone, which keeps its middle transparent, whereas a bubble is filled to carry
 * text. Both put ink under a narrower line of metal to get a dark outline.
 */
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';

/** Avatar frame with a transparent middle. */
function headFrame(tone: Tone, sign?: string): Drawing {
  const canvas = new Canvas(128, 128);
  const [light, , color, deep] = tones[tone];
  const ring = (inset: number) => cut(inset, inset, 128 - 2 * inset, 128 - 2 * inset, 16 - inset * 0.55);
  const metal = canvas.linear([light!, color!, deep!], 60);
  // The ink covers insets 6.5 to 17.5 and the metal 8.25 to 15.75, so a dark border remains on
  // both sides.
  canvas.path(ring(12), { stroke: ink, strokeWidth: 11 });
  canvas.path(ring(12), { stroke: metal, strokeWidth: 7.5 });
  canvas.path(ring(17), { stroke: ink, strokeWidth: 1.5 });
  // Without a sign the frame is finished here, as for `frame_steel`, and gets neither crests nor
  // emblems.
  if (!sign) return canvas.drawing;
  // The crest is drawn at the top and turned by 180 degrees about the centre for the bottom one.
  for (const turn of [0, 180]) {
    const crest = 'M64 2L78 14L70 24H58L50 14Z';
    canvas.path(crest, { fill: metal, stroke: ink, strokeWidth: 1.8, transform: `rotate(${turn} 64 64)` });
  }
  // The emblems sit in two corners so that they don't cover the avatar.
  for (const at of [-2, 90]) canvas.place(icon(sign, tone, 60), at, at, 40);
  return canvas.drawing;
}

/** A chat bubble. Its emblems are in the ends, which do not stretch. */
function bubble(tone: Tone, sign: string): Drawing {
  const canvas = new Canvas(121, 70);
  const [light, , color, deep] = tones[tone];
  // The body spans x 4 to 106, and the tail points right to x 118 at y 25. The remaining margin of
  // 3 holds the outer half of the 4.5 stroke.
  const shape = 'M16 3H96Q106 3 106 14V18L118 25L106 33V56Q106 67 96 67H16Q4 67 4 56V14Q4 3 16 3Z';
  canvas.path(shape, { fill: canvas.linear([`${deep}`, '#151c28']), stroke: ink, strokeWidth: 4.5 });
  canvas.path(shape, { stroke: canvas.linear([light!, color!, deep!]), strokeWidth: 2.4 });
  // The emblem is scaled to 28 and ends at y 70, in the lower left corner of the canvas.
  canvas.place(icon(sign, tone, 60), 0, 42, 28);
  return canvas.drawing;
}

export default {
  frame_steel: headFrame('steel'),
  frame_blue: headFrame('blue', 'wind-hole'),
  frame_purple: headFrame('purple', 'lightning-trio'),
  frame_gold: headFrame('gold', 'crown'),
  bubble_neon: bubble('pink', 'sonic-shout'),
  bubble_leaf: bubble('green', 'three-leaves'),
  bubble_gold: bubble('gold', 'crown'),
};
