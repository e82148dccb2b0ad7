import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { modelPicture } from './rendered';

const [width, height] = [680, 500];
/** The heroes on the left, back to front, as [centre x, feet y, size]. The right side mirrors them. */
const places = [
  [190, 320, 260],
  [78, 400, 290],
  [222, 486, 330],
] as const;
const sides = [
  { heroes: ['fashi', 'nvqiang', 'zhanshi'], light: '#2f98f0', isLeft: true },
  { heroes: ['kongzhi', 'cike', 'quanshou'], light: '#f0502f', isLeft: false },
];

/** Three heroes against three, each side in its own light. */
export function groupClash(): Drawing {
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.path(shape, { fill: canvas.linear(['#0a1018', [0.5, '#182536'], ink]) });
  canvas.group({ clip: canvas.clip(shape) }, () => {
    for (const { light, isLeft } of sides) {
      const x = isLeft ? 130 : width - 130;
      canvas.circle(x, 230, 330, { fill: canvas.radial([`${light}99`, `${light}00`]) });
      canvas.ellipse(x, 410, 250, 120, { fill: canvas.radial([`${light}66`, `${light}00`]) });
      canvas.ellipse(x, 400, 196, 104, { stroke: light, strokeWidth: 3, opacity: 0.6 });
    }
    const bolt = 'M372 -10L330 150L358 160L322 330L348 338L308 510';
    canvas.path(bolt, { stroke: '#ffd76a', strokeWidth: 16, opacity: 0.6, filter: canvas.blur(12) });
    canvas.path(bolt, { stroke: '#fff6cf', strokeWidth: 3 });
    for (const { heroes, isLeft } of sides) {
      for (const [index, [middle, feet, size]] of places.entries()) {
        const x = isLeft ? middle : width - middle;
        canvas.ellipse(x, feet - 16, size / 4, 16, { fill: '#000000', opacity: 0.5, filter: canvas.blur(5) });
        canvas.place(modelPicture(heroes[index]!, [size, size], { yaw: isLeft ? 35 : -35 }), x - size / 2, feet - size);
      }
    }
  });
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff77', '#33465a']), strokeWidth: 2 }).drawing;
}
