import { Canvas, cut, type Drawing } from '../Canvas';
import { city, dawn } from '../city';
import { ink } from '../colors';
import { icon } from '../icons';
import { medal } from '../medal';

/** The city at dawn, with the conquerors' flag. Its left half is dark enough for text. */
function banner(): Drawing {
  const [width, height] = [680, 300];
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.place(city(dawn), 0, -440, 914);
    canvas.rect(0, 0, width, height, { fill: canvas.linear([`${ink}ee`, [0.45, `${ink}aa`], [0.75, `${ink}00`]], 0) });
    canvas.place(icon('tower-flag', 'gold', 230), 430, 70);
  });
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
