/*
 * Paints the banner of the city and supplies the icons for ranks and membership. The banner is
 * built back to front inside a clipped group: sky, sun, two rows of houses, hill, flag and finally
 * a shade for the text. Changing the order of these steps changes what covers what. The first
 * three places get medals, the wider brackets get plain icons.
 */
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon } from '../icons';
import { medal } from '../medal';
import { randomOf } from '../random';

/** The city at dawn, with the conquerors' flag. Its left half is dark enough for text. */
function banner(): Drawing {
  const [width, height] = [680, 300];
  const canvas = new Canvas(width, height);
  // Both rows of houses draw their numbers from this one generator, so an extra call in the loop
  // changes all the houses after it.
  const random = randomOf(5);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.rect(0, 0, width, height, { fill: canvas.linear(['#2a1c48', '#b8483c', '#ffb860']) });
    canvas.circle(520, 170, 200, { fill: canvas.radial(['#fff2c4', [0.4, '#ffd07acc'], '#ffb86000']) });
    for (const [row, fill] of ['#8a3c44', '#52283e'].entries()) {
      for (let x = 0; x < width; x += 30) {
        // The back row is 50 to 130 tall. The front row is 30 lower, 20 to 100, so the roofs
        // behind it can still be seen.
        const tall = random(50, 130) - 30 * row;
        canvas.rect(x, height - tall, random(22, 31), tall, { fill });
      }
    }
    canvas.path('M330 300L410 262L452 250L486 222L540 216L574 244L630 258L680 280V300Z', { fill: '#1c1226' });
    // The pole ends at y 222, slightly below the hill's outline at that point, so no gap appears
    // under it. The cloth starts at x 514, the pole's right edge.
    canvas.rect(508, 44, 6, 178, { fill: '#1c1226' }).circle(511, 42, 7, { fill: '#ffd65e' });
    const cloth = canvas.linear(['#f0503a', '#a81c1c', '#e2402e'], 0);
    canvas.path('M514 54Q548 42 578 60T640 66L618 98L644 132Q606 142 576 126T514 126Z', {
      fill: cloth,
      stroke: '#4a0f0a',
      strokeWidth: 2,
    });
    canvas.place(icon('winged-shield', 'gold', 58), 532, 62);
    // Drawn last in the group so that it darkens the scenery. It is clear from 75% of the width, x
    // 510, which leaves the flag in full colour.
    canvas.rect(0, 0, width, height, { fill: canvas.linear([`${ink}ee`, [0.45, `${ink}aa`], [0.75, `${ink}00`]], 0) });
  });
  // The rim is stroked outside the group, because the clip along the same shape would cut off its
  // outer half.
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff99', '#d8452f', '#1a2432']), strokeWidth: 2 }).drawing;
}

export default {
  img_banner: banner(),
  icon_no1: medal(1, 'gold'),
  icon_no2: medal(2, 'silver'),
  icon_no3: medal(3, 'bronze'),
  icon_top10: icon('rank-3', 'purple', 84),
  icon_top30: icon('rank-2', 'blue', 84),
  icon_joined: icon('rank-1', 'steel', 84),
};
