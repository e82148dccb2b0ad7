import { tactics } from '#content/features/tactics';
import { badge } from '../badges';
import { Canvas, type Drawing } from '../Canvas';

/** The table on which formations are laid out, seen from above. */
function field(): Drawing {
  const [width, height] = [680, 416];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#0d2233', '#0a1622', '#0d1f2c']), radius: 14 });
  canvas.rect(0, 0, width, height, { fill: canvas.radial(['#2a8fc455', '#0d223300'], [0.5, 0.45], 0.6), radius: 14 });
  const lines = [
    ...Array.from({ length: 16 }, (_, i) => `M${20 + i * 43} 8V${height - 8}`),
    ...Array.from({ length: 10 }, (_, i) => `M8 ${14 + i * 43}H${width - 8}`),
  ];
  canvas.path(lines.join(''), { stroke: '#4fd8ff', strokeWidth: 1, opacity: 0.13 });
  for (const radius of [70, 140, 210]) {
    canvas.circle(340, 194, radius, { stroke: '#4fd8ff', strokeWidth: 1.5, opacity: 0.22 });
  }
  // Lines that connect the centre position with the front, flanks and rear.
  canvas.path('M340 60L142 148L340 328L538 148ZM142 148L340 194L538 148M340 60V328', {
    stroke: '#ffb943',
    strokeWidth: 3,
    opacity: 0.5,
  });
  return canvas.rect(1, 1, width - 2, height - 2, { stroke: '#4fd8ff', strokeWidth: 1.5, opacity: 0.35, radius: 14 })
    .drawing;
}

export default {
  ...Object.fromEntries(tactics.map(({ art: [name, sign, tone] }) => [name, badge(sign, tone, 128)])),
  field: field(),
};
