import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { modelPicture } from './rendered';

const [width, height] = [680, 500];
/** More of the hall above the teams, which tall phones show. */
const above = 220;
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
  const tall = height + above;
  const canvas = new Canvas(width, tall);
  canvas.rect(0, 0, width, tall, { fill: canvas.linear(['#0a1018', [0.6, '#182536'], ink]) });
  for (const { light, isLeft } of sides) banner(canvas, isLeft ? 150 : width - 150, light);
  canvas.group({ transform: `translate(0 ${above})` }, () => {
    for (const { light, isLeft } of sides) {
      const x = isLeft ? 130 : width - 130;
      canvas.circle(x, 230, 330, { fill: canvas.radial([`${light}99`, `${light}00`]) });
      canvas.ellipse(x, 410, 250, 120, { fill: canvas.radial([`${light}66`, `${light}00`]) });
      canvas.ellipse(x, 400, 196, 104, { stroke: light, strokeWidth: 3, opacity: 0.6 });
    }
    const bolt = 'M420 -240L380 -90L402 -80L330 150L358 160L322 330L348 338L308 510';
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
  return canvas.drawing;
}

/** A side's flag, hanging from the ceiling in a beam of its light. */
function banner(canvas: Canvas, x: number, light: string): void {
  canvas.path(`M${x - 40} 0H${x + 40}L${x + 190} 560H${x - 190}Z`, {
    fill: canvas.linear([`${light}66`, `${light}00`]),
    filter: canvas.blur(10),
  });
  const cloth = `M${x - 62} 0H${x + 62}V168L${x} 204L${x - 62} 168Z`;
  canvas.path(cloth, { fill: canvas.linear([ink, light, ink]), stroke: light, strokeWidth: 3 });
  const scale = 84 / 512;
  canvas.path(outline('crossed-swords'), {
    fill: '#ffffff',
    opacity: 0.75,
    transform: `translate(${x - 42} 70) scale(${scale})`,
  });
}
