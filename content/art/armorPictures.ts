/*
 * Maps picture paths to functions, so a picture is drawn when its entry is called and not on load.
 * The rack is composed here, while parts come from rendered models and suits from badges. If two
 * paths were equal, the later entry would replace the earlier one.
 */
import { armorParts, armorSuits, suitIcon } from '#content/features/boosterArmor';
import { badge } from './badges';
import { Canvas, type Drawing } from './Canvas';
import { modelPicture } from './rendered';

/** The circuit board behind a hero's nine slots. Its traces join the middles of the cells. */
function rack(): Drawing {
  const [width, height] = [680, 570];
  const light = '#4fd8ff';
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#0d2233', '#0a1622', '#0d1f2c']), radius: 14 });
  canvas.rect(0, 0, width, height, { fill: canvas.radial(['#2a8fc466', '#0d223300'], [0.5, 0.48], 0.6), radius: 14 });
  for (const radius of [120, 260]) canvas.circle(340, 274, radius, { stroke: light, strokeWidth: 1.5, opacity: 0.16 });
  for (const y of [92, 274, 456]) {
    for (const [shift, strokeWidth] of [
      [-22, 1.5],
      [0, 4],
      [22, 1.5],
    ] as const) {
      // The outer traces spread towards their ends: for y = 92 and a shift of -22, `near` is 70
      // and `far` is 52.4. A shift of 0 keeps the middle trace straight.
      const [near, far] = [y + shift, y + shift * 1.8];
      const trace = `M24 ${far}H44L60 ${near}H620L636 ${far}H656`;
      canvas.path(trace, { stroke: shift ? light : '#ffb943', strokeWidth, opacity: 0.45 });
      for (const x of [24, 656]) canvas.circle(x, far, 5, { fill: shift ? light : '#ffb943', opacity: 0.7 });
    }
  }
  // Inset by 1 so that the outer half of the stroke, 0.75, stays on the canvas.
  return canvas.rect(1, 1, width - 2, height - 2, { stroke: light, strokeWidth: 1.5, opacity: 0.35, radius: 14 })
    .drawing;
}

/** Each picture is a separate file, because the shop and tooltips show them too. */
export const armorPictures: Record<string, () => Drawing> = Object.fromEntries([
  ['uiRes/armorParts/rack.png', rack],
  ...armorParts.map(({ icon, model }) => [icon, () => modelPicture(model, [128, 128], { yaw: -18 })]),
  ...armorSuits.map(({ type, art }) => [suitIcon(type), () => badge(...art)]),
]);
