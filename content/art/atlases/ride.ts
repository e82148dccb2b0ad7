/*
 * Builds the pictures of the mount screen: rendered mounts, a tag for the one in use, part icons
 * with arrows between them, rank emblems and rank digits. A mount's model id is looked up in the
 * mode table, whose file name selects the function that builds the solid. This runs while the
 * module loads, so a mount without a model stops the whole atlas with an error instead of leaving
 * a gap.
 */
import { mounts, vehicleParts } from '#content/features/mounts';
import { warCatSolid } from '#content/models/figures/creatures/warCat';
import { standing } from '#content/models/figures/vehicles/vehicle';
import { vehicles } from '#content/models/figures/vehicles/vehicles';
import modes from '#content/tables/cfg_mode';
import { Canvas, cut, type Drawing, polygon } from '../Canvas';
import { gilt, ink } from '../colors';
import { icon, type Tone } from '../icons';
import { lettering } from '../lettering';
import { solidPicture } from '../solidPicture';

/**
 * Maps model file names to builders and not to finished solids, so a vehicle is built only when a
 * mount asks for it. Vehicles pass through `standing` first; the war cat is used as it comes.
 */
const solids: Readonly<Record<string, () => Parameters<typeof solidPicture>[0]>> = {
  'ride_zhanbao.lh': warCatSolid,
  ...Object.fromEntries(Object.entries(vehicles).map(([file, build]) => [`${file}.lh`, () => standing(build())])),
};

function mountPicture(model: number): Drawing {
  // An id without a row in the table and a file without a builder both end up undefined here and
  // lead to the same error, which names the id.
  const make = solids[modes.find(({ id }) => id === model)?.url ?? ''];
  if (!make) throw new Error(`there is no picture of model ${model}`);
  return solidPicture(make(), [150, 116]);
}

/** Tag on the mount in use. */
function drivingTag(): Drawing {
  const canvas = new Canvas(78, 30);
  canvas.path(cut(1, 1, 76, 28, 0, 0, 10, 0), { fill: canvas.linear(['#7af06a', '#2fae3a', '#16702a']), stroke: ink });
  const { width } = lettering('驾驶中', 19);
  // The text is measured first and then laid out from 38 minus half its width, which centres it on
  // the tag. For a width of 58 it would begin at 9.
  for (const { path, transform } of lettering('驾驶中', 19, 38 - width / 2, 21.5).letters) {
    canvas.path(path, { fill: ink, stroke: ink, strokeWidth: 120, transform });
    canvas.path(path, { fill: '#ffffff', transform });
  }
  return canvas.drawing;
}

/** A digit of the mastery rank. */
function digit(value: number): Drawing {
  const canvas = new Canvas(44, 62);
  const { width } = lettering(String(value), 62);
  const fill = canvas.between([0, -760], [0, 40], ['#ffffff', ...gilt]);
  for (const { path, transform } of lettering(String(value), 62, 21 - width / 2, 53).letters) {
    // The dark outline must come before the fill, or its inner half would cover the edge of the
    // digit.
    canvas.path(path, { fill: '#3d1a06', stroke: '#3d1a06', strokeWidth: 90, transform });
    canvas.path(path, { fill, transform });
  }
  return canvas.drawing;
}

/** Arrow between two vehicle parts. */
function arrow(isLit: boolean): Drawing {
  const canvas = new Canvas(40, 34);
  // One arrowhead, 17 wide with a notch 9 deep. The two start at 2 and 19, so the second begins
  // where the tip of the first ends.
  const chevron = (x: number) =>
    polygon([
      [x, 3],
      [x + 8, 3],
      [x + 17, 17],
      [x + 8, 31],
      [x, 31],
      [x + 9, 17],
    ]);
  const fill = isLit ? canvas.linear(['#fff1b0', ...gilt]) : '#51606f';
  // Both arrowheads form one path, so a single gradient runs across the pair.
  return canvas.path(chevron(2) + chevron(19), { fill, stroke: ink, strokeWidth: 1.5 }).drawing;
}

/** Emblem colour of each rank. The colours repeat every ten ranks. */
const wheels: readonly Tone[] = [
  ...(['gold', 'bronze', 'steel', 'green', 'cyan'] as const),
  ...(['blue', 'purple', 'pink', 'orange', 'red'] as const),
];

/**
 * The numbering differs between groups: parts count from 1, while rank emblems and digits count
 * from 0. `axis_0` is therefore gold, and `zj_part_1` is the first vehicle part.
 */
export default {
  ...Object.fromEntries(mounts.map(({ id, model }) => [`img_car_${id}`, mountPicture(model)])),
  img_car_icon01: icon('aero-bike', 'steel', 116),
  lab_drivingtag: drivingTag(),
  ty_a06: icon('round-star', 'dark', 52),
  ty_a07: icon('round-star', 'gold', 52),
  zj_a08: arrow(true),
  zj_a09: arrow(false),
  ...Object.fromEntries(vehicleParts.map(({ sign, tone }, index) => [`zj_part_${index + 1}`, icon(sign, tone, 100)])),
  ...Object.fromEntries(wheels.map((tone, rank) => [`axis_${rank}`, icon('steering-wheel', tone, 280)])),
  ...Object.fromEntries(Array.from({ length: 10 }, (_, value) => [`img_carfont_lv${value}`, digit(value)])),
};
