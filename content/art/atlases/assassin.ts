/*
 * Builds one picture per drone and the plates for six weapon tabs, all while the module loads. A
 * drone's entry supplies the picture name through its id and the emblem through its sign. The
 * plates take their colours from `slotColors` by position, so reordering that table recolours the
 * tabs.
 */
import { drones } from '#content/features/drones';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone } from '../icons';
import { modelPicture } from '../rendered';

const SIDE = 160;

/** All drones share one model, so the emblem of the skill tells them apart. */
function droneIcon(sign: string, tone: Tone, yaw: number): Drawing {
  // The emblem is placed second so that it lies over the model. It covers 78 to 156 across and 80
  // to 158 down, just inside the 160 square.
  return new Canvas(SIDE, SIDE)
    .place(modelPicture('UAV_prefab', [SIDE, 120], { yaw }), 0, 0)
    .place(icon(sign, tone, 78), 78, 80).drawing;
}

/** The colours of the three slots, light and dark. */
const slotColors = [
  ['#f0a63a', '#8a4a10'],
  ['#a868e8', '#4e2486'],
  ['#46a8f0', '#174e8c'],
] as const;

function slotPlate(width: number, height: number, colors: readonly string[]): Drawing {
  const canvas = new Canvas(width, height);
  canvas.path(cut(1, 1, width - 2, height - 2, 8, 2), { fill: canvas.linear(colors), stroke: ink, strokeWidth: 2 });
  return canvas.path(cut(4, 4, width - 8, height - 8, 6, 1), { stroke: '#ffffff', opacity: 0.35 }).drawing;
}

/**
 * Odd ids turn the model by 20 and even ids by -20. Colour row 0 gives the small plate 01 and the
 * wide plate 04, row 2 gives 03 and 06.
 */
export default {
  ...Object.fromEntries(drones.map(({ id, sign }) => [`drone_${id}`, droneIcon(...sign, id % 2 ? 20 : -20)])),
  ...Object.fromEntries(
    slotColors.flatMap((colors, index) => [
      [`tab_weapon_0${index + 1}`, slotPlate(32, 32, colors)],
      [`tab_weapon_0${index + 4}`, slotPlate(170, 44, colors)],
    ]),
  ),
};
