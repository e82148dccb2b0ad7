import { Canvas, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';

/** The online indicator. */
function lamp(tone: Tone): Drawing {
  const canvas = new Canvas(20, 20);
  const [light, bright, color, deep] = tones[tone];
  canvas.circle(10, 10, 9, { fill: ink });
  canvas.circle(10, 10, 7.4, { fill: canvas.radial([light, [0.4, bright], [0.8, color], deep], [0.4, 0.32], 0.7) });
  return canvas.drawing;
}

/**
 * The player's chat bubble, mirrored for other players. It stretches horizontally in the middle and vertically as a
 * whole.
 */
function bubble(): Drawing {
  const canvas = new Canvas(121, 70);
  const shape = 'M16 3H96Q106 3 106 14V18L118 25L106 33V56Q106 67 96 67H16Q4 67 4 56V14Q4 3 16 3Z';
  canvas.path(shape, { fill: canvas.linear(['#33475d', '#243345']), stroke: ink, strokeWidth: 4.5 });
  return canvas.path(shape, { stroke: canvas.linear(['#7f9ab5', '#46607a']), strokeWidth: 1.8 }).drawing;
}

export default {
  ty_hslid_round_02: lamp('green'),
  ty_hslid_round_03: lamp('dark'),
  lab_friend_chat_bg: bubble(),
  img_nobody: icon('three-friends', 'dark', 160),
  icon_search: icon('magnifying-glass', 'silver', 48),
};
