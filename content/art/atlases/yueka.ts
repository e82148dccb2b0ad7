/*
 * Combines the backgrounds of two card offers with the icons that belong to them. Both backgrounds
 * come from `offer` and differ in model and light colour; that colour must have six hex digits
 * because alpha digits are appended to it.
 */
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { icon, outline } from '../icons';
import { modelPicture } from '../rendered';

/** Background of a card offer, with space for its name at the top. */
function offer(model: string, light: string): Drawing {
  const [width, height] = [680, 480];
  const canvas = new Canvas(width, height);
  const shape = cut(2, 2, width - 4, height - 4, 18);
  canvas.path(shape, { fill: canvas.between([0, 0], [width, height], ['#1a2635', '#101824', '#0b111a']) });
  // The strip, the light and the laurels run past the card, the circle for example to x = 770, so
  // they are clipped to its cut corners. The border follows outside the group, where it keeps its
  // full width and covers the clipped edge.
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.rect(0, 0, width, 150, {
      fill: canvas.between([0, 0], [width, 0], [`${light}88`, `${light}33`, `${light}99`]),
    });
    canvas.circle(580, 70, 190, { fill: canvas.radial([`${light}bb`, `${light}00`]) });
    const pale = { fill: '#ffffff', opacity: 0.07, transform: 'translate(330 -90) scale(0.6)' };
    canvas.path(outline('laurels'), pale);
    canvas.rect(0, 149, width, 2, { fill: light, opacity: 0.7 });
  });
  canvas.path(shape, { stroke: canvas.linear(['#ffffffaa', light, '#2b3a4c']), strokeWidth: 3 });
  // The model ends at y = 138, above the dividing line at 149.
  canvas.place(modelPicture(model, [132, 124], { yaw: -18 }), 20, 14);
  return canvas.drawing;
}

export default {
  icon_sys_yueka: badge('id-card', 'gold'),
  icon_honourable_privilege: icon('tied-scroll', 'silver', 72),
  icon_honourable_privilege_2: icon('tied-scroll', 'gold', 72),
  lab_weekcard_advertisement: offer('blueCards', '#2f9fd6'),
  lab_monthcard_advertisement: offer('goldCards', '#d68a2a'),
};
