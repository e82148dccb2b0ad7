/*
 * Builds the yard as scene files. The floor painter and the paints are made once, and the function
 * then gathers all solids and lights in one ModeSite. There, put sets a group down at x and z with
 * a turn, a scale and a height, while add takes solids that already stand in site coordinates. The
 * tallest pieces stand at high z or out at the sides, which leaves the middle open. pack comes
 * last, because it turns what was gathered into the result.
 */
import { range } from 'es-toolkit';
import { paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { box } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { coats, fade, noise, paintedFloor, puddle, stroke } from './floors';
import { addLeak } from './forest';
import { ModeSite } from './ModeSite';
import { addLantern, block, container, crate, drum, iron, pebble, pick, rod, rust, strew, tyre, white } from './props';
import { chevrons } from './stands';

const yellow = paint(0xe0b030);
const freight = [0xc85038, 0x3888b0, 0xd8a038, 0x58946c];

/**
 * The rust coat samples the noise 20 metres further along x, so its patches do not copy the dark
 * ones. The added Math.abs(x) * 0.06 makes rust more likely towards the sides: at x = 6 it gives
 * 0.36, so noise of 0.39 already reaches the lower bound of 0.75.
 */
const floor = paintedFloor(
  'stone',
  (x, z) =>
    coats(
      0x8c8c8c,
      [0x60646c, fade(noise(x, z, 2.4), 0.4, 0.7)],
      [0x80583c, fade(noise(x + 20, z, 1.2) + Math.abs(x) * 0.06, 0.75, 0.95) * 0.8],
    ),
  { edge: 6 },
);

/** The exploration's factory: a yard between stacked containers, under a gantry crane. */
export function loadingYard(): SceneFiles {
  const site = new ModeSite({
    sun: [0.4, 0.82, -0.38],
    sunColor: [0.52, 0.44, 0.32],
    skyColor: [0.5, 0.54, 0.6],
    groundColor: [0.46, 0.42, 0.4],
  });
  for (const bay of range(-4, 5)) site.put([textured(block(4, 8, 1, white), 'hall')], bay * 4, 14);
  // Each row is x, z, yaw and level. A container's frames are 1.96 high, so level 1 rests on the
  // one below, which needs a level 0 row at nearly the same place.
  for (const [index, [x, z, yaw, level]] of (
    [
      [-2.5, 10.6, 6, 0],
      [2.4, 11.4, -8, 0],
      [2, 11.5, 3, 1],
      [5.6, 6.4, 80, 0],
      [-5.7, 5.8, 98, 0],
      [-6, 6.2, 92, 1],
      [5.7, 1.4, 92, 0],
      [-5.7, 0.6, 88, 0],
      [5.9, -3.6, 86, 0],
      [-5.8, -4.4, 94, 0],
      [-7, 11, 30, 0],
      [7, 11.4, -20, 0],
    ] as const
  ).entries()) {
    site.put(container(pick(freight, index)), x, z, yaw, 1, level * 1.96);
  }
  // The beam's underside is at 3.25 and the legs below are 3.5 high, so they end inside it. The
  // rope likewise ends at 2, just under the top of the hanging crate at 2.1.
  site.add(box(9, 0.5, 0.5, yellow, 0.05).move(0, 3.5, 8.6), box(0.9, 0.7, 0.8, iron, 0.06).move(-1.4, 3.4, 8.6));
  site.add(
    rod([-1.4, 3.2, 8.6], [-1.4, 2, 8.6], 0.03, iron),
    textured(box(0.9, 0.8, 0.9, white), 'wood')
      .turn(0, 25, 0)
      .move(-1.4, 1.7, 8.6),
  );
  for (const side of [1, -1]) {
    site.put([block(0.44, 3.5, 0.44, yellow), textured(block(0.6, 0.7, 1.2, white), 'hazard')], side * 4, 8.6);
    site.add(
      stroke(
        [
          [side * 3, -9],
          [side * 3, 8],
        ],
        0.12,
        yellow,
      ),
    );
    addLantern(site, side * 4.3, 3.4, 0xffa040);
  }
  for (const x of range(-5, 6)) site.put([textured(block(0.6, 0.025, 0.6, white), 'grate')], x * 0.6, -1.6);
  // Eight plates run from -4 to 3, so half a plate, about 0.37, is added to centre the row on x =
  // 0.
  for (const x of range(-4, 4)) site.put([textured(block(0.75, 0.02, 0.6, white), 'hazard')], x * 0.75 + 0.37, 7.2);
  site.put(chevrons(paint(0xd8d8d0)).slice(0, 3), 0, 1.6);
  site.put([puddle(3, 0.8, paint(0x30343c), 1), puddle(4, 0.3, paint(0x30343c), 1).move(1.1, 0, 0.5)], 1.4, 3);
  addLeak(site, -3.2, 6, -30, 0.8);
  site.put(crate('wood'), 2.5, -5.6, 15);
  site.put(crate(), 3.4, 7.2, -20);
  site.put(drum(paint(0x3888b0)), -2.9, -5.2);
  site.put(tyre(), -2.2, -5.8);
  strew(site, 40, (seed) => [pebble(pick([iron, rust], seed), seed, 0.08)]);
  return site.pack({ name: 'loadingYard', floor, haze: 0x7c7868 });
}
