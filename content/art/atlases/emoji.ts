/*
 * Draws the chat emojis from the lists in the feature data. A face combines one path from `eyes`
 * with one from `mouths`, and a large face reuses that drawing with an icon in front. `numbered`
 * turns positions in the lists into names, so inserting an emoji in the middle renames those after
 * it.
 */
import { type Face, faces, type LargeFace, largeFaces } from '#content/features/emojis';
import { Canvas, type Drawing } from '../Canvas';
import { icon } from '../icons';

const dark = '#4a2206';
/**
 * Paths on the 44 by 44 canvas of a face, each holding both eyes as mirror images about x 22; only
 * `wink` pairs an open eye with a smiling one. The keys are the first values of `look`.
 */
const eyes: Record<string, string> = {
  open: `M13 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0M25.8 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0`,
  smile: 'M11 18Q15.5 12 20 18L18 18.6Q15.5 15 13 18.6ZM24 18Q28.5 12 33 18L31 18.6Q28.5 15 26 18.6Z',
  flat: 'M11.5 15.5H19.5V18H11.5ZM24.5 15.5H32.5V18H24.5Z',
  closed: 'M11 15H20V17.4H11ZM24 15H33V17.4H24Z',
  heart:
    'M15.5 21L10.5 15.6Q10.5 11.4 13.4 12.2L15.5 14L17.6 12.2Q20.5 11.4 20.5 15.6ZM28.5 21L23.5 15.6Q23.5 11.4 26.4 12.2L28.5 14L30.6 12.2Q33.5 11.4 33.5 15.6Z',
  cross:
    'M11 12.5L13 11L15.5 14L18 11L20 12.5L17.2 16L20 19.5L18 21L15.5 18L13 21L11 19.5L13.8 16ZM24 12.5L26 11L28.5 14L31 11L33 12.5L30.2 16L33 19.5L31 21L28.5 18L26 21L24 19.5L26.8 16Z',
  angry: 'M11 12L20 16.5L18.5 20H14ZM33 12L24 16.5L25.5 20H30Z',
  wink: `M13 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0M24 18Q28.5 12 33 18L31 18.6Q28.5 15 26 18.6Z`,
};
/**
 * The keys are the second values of `look`. `face` adds teeth to `grin` and a tongue to `tongue`,
 * so renaming either key means changing those checks too.
 */
const mouths: Record<string, string> = {
  grin: 'M12 24H32Q30 35 22 35T12 24Z',
  smile: 'M13 25Q22 34 31 25L30 28.4Q22 36 14 28.4Z',
  sad: 'M14 32Q22 24 30 32L29 34Q22 28.5 15 34Z',
  round: 'M18 29a4 5 0 1 0 8 0a4 5 0 1 0 -8 0',
  flat: 'M15 28H29V30.6H15Z',
  tongue: 'M12 26H32V28.6H12Z',
  wave: 'M13 29Q16 25 19 28.5T25 28.5T31 28L31 30.6Q28 33 25 31T19 31T13 31.6Z',
};

const tear = 'M32 20Q37 28 33.5 30.5T29.5 26Q30 23 32 20Z';

/**
 * An emoji without a colour of its own gets the yellow default.
 */
function face({ look: [eye, mouth], color = '#ffb52e', weeps }: Face): Drawing {
  const canvas = new Canvas(44, 44);
  canvas.circle(22, 22, 20.5, { fill: '#5a2c05' });
  canvas.circle(22, 22, 19, { fill: canvas.radial(['#fff3b0', [0.55, color], '#d9760f'], [0.42, 0.32], 0.75) });
  // The `!` hides a missing key from the compiler, so each name in `look` must exist in these
  // tables.
  canvas.path(eyes[eye]!, { fill: dark }).path(mouths[mouth]!, { fill: dark });
  if (mouth === 'grin') canvas.path('M14.5 25H29.5Q29 27.6 22 27.6T14.5 25Z', { fill: '#ffffff' });
  // The tongue begins at y 29, right below the mouth's bar, which ends at 28.6.
  if (mouth === 'tongue') canvas.path('M19 29H29V33Q24 39 19 33Z', { fill: '#ff6f7d', stroke: dark, strokeWidth: 1 });
  // Drawn last so that the tear lies over the mouth.
  if (weeps) canvas.path(tear, { fill: '#5cc8ff', stroke: '#1c6fb0', strokeWidth: 1 });
  return canvas.drawing;
}

/** A face with something that it holds up. */
function largeFace({ sign: [name, tone], ...look }: LargeFace): Drawing {
  const canvas = new Canvas(96, 96);
  // The face is enlarged from 44 to 74 and spans 4 to 78. The icon then covers 44 to 96,
  // overlapping the lower right of the face and ending at the canvas edge.
  canvas.place(face(look), 4, 4, 74);
  return canvas.place(icon(name, tone, 64), 44, 44, 52).drawing;
}

/**
 * Numbers start at 1 and have at least two digits: the first face is `01`, the tenth `10`, and the
 * first large one `vip_01`.
 */
const numbered = <Spec>(prefix: string, specs: readonly Spec[], draw: (spec: Spec) => Drawing) =>
  specs.map((spec, i) => [prefix + String(i + 1).padStart(2, '0'), draw(spec)] as const);

export default Object.fromEntries([...numbered('', faces, face), ...numbered('vip_', largeFaces, largeFace)]);
