import { tactics } from '#content/features/tactics';
import { badge } from '../badges';
import { Canvas, type Drawing } from '../Canvas';

/** The table on which formations are laid out, seen from above. A short phone shows the middle 416 points. */
function field(): Drawing {
  const [width, height] = [680, 516];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#0d2233', '#0a1622', '#0d1f2c']) });
  canvas.rect(0, 0, width, height, { fill: canvas.radial(['#2a8fc455', '#0d223300'], [0.5, 0.47], 0.6) });
  const lines = [
    ...Array.from({ length: 16 }, (_, i) => `M${20 + i * 43} 0V${height}`),
    ...Array.from({ length: 12 }, (_, i) => `M0 ${21 + i * 43}H${width}`),
  ];
  canvas.path(lines.join(''), { stroke: '#4fd8ff', strokeWidth: 1, opacity: 0.13 });
  for (const radius of [70, 140, 210]) {
    canvas.circle(340, 244, radius, { stroke: '#4fd8ff', strokeWidth: 1.5, opacity: 0.22 });
  }
  // Lines that connect the centre position with the front, flanks and rear.
  return canvas.path('M340 110L142 198L340 378L538 198ZM142 198L340 244L538 198M340 110V378', {
    stroke: '#ffb943',
    strokeWidth: 3,
    opacity: 0.5,
  }).drawing;
}

export default {
  ...Object.fromEntries(tactics.map(({ art: [name, sign, tone] }) => [name, badge(sign, tone, 128)])),
  field: field(),
};
