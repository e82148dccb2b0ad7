/*
 * Fills a ModeSite with a walled court on a roof and packs it as a scene. The floor and the bolt
 * are made once, when the module loads. In the loops `end` is the sign of z and `side` the sign of
 * x, so signs, lamps and vents stand in all four corners.
 */
import { glowing, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import type { SceneFiles } from '#content/models/kit/stage';
import { board } from '../walls';
import { coats, fade, mark, noise, paintedFloor, ring, stroke } from './floors';
import { ModeSite } from './ModeSite';
import { block, iron, white } from './props';
import { neighbour } from './skyline';
import { chevrons, courtLine, courtWall } from './stands';

const [PINK, TEAL] = [0xff58c8, 0x40e8e0];

/** One half of the lightning bolt in the middle. */
const bolt = mark(
  [
    [-0.5, 1.7],
    [0.95, -0.25],
    [-0.1, -0.25],
  ],
  paint(0x6870a0),
);

const floor = paintedFloor(
  'stone',
  (x, z) =>
    coats(0x565a74, [0x383c58, fade(noise(x, z, 2), 0.45, 0.7) * 0.6], [0x30304c, fade(Math.hypot(x, z), 2.5, 2.4)]),
  { edge: 4, across: [-6, 6], ahead: [-8, 8] },
);

/** The rating matches are fought on a roof, between the city's neon signs. */
export function rooftop(): SceneFiles {
  const site = new ModeSite({
    sun: [0.4, 0.88, -0.1],
    sunColor: [0.32, 0.34, 0.42],
    skyColor: [0.52, 0.52, 0.66],
    groundColor: [0.42, 0.36, 0.52],
  });
  // Five points make four strips, one for each paint below: inner face, lit lip 0.12 wide, grey
  // top, and an outer face that drops to −9.
  const parapet = [
    [0, 0],
    [0, 0.3],
    [0.12, 0.3],
    [1.3, 0.3],
    [1.3, -9],
  ] as const;
  site.add(courtWall(parapet, [iron, glowing(TEAL), paint(0x70748c), iron]));
  site.add(ring(2.45, 0.09, glowing(PINK)), ring(2.2, 0.03, glowing(PINK)), bolt, bolt.turn(0, 180, 0));
  site.add(stroke(courtLine(-0.9), 0.05, glowing(0x30a0a8)), ...chevrons(glowing(0x30a0a8)));
  for (const end of [1, -1]) {
    for (const side of [1, -1]) {
      // Corners on the same diagonal share a colour, so the scene looks alike to both teams after
      // a half turn.
      const color = side * end > 0 ? PINK : TEAL;
      site.add(...board(side * 3.5, 1.3, end * 7.7, side * end * 25, 1, 2, color === PINK ? 'signNight' : 'signGun'));
      site.lamp([side * 3.6, 1.6, end * 6.4], color, 8, 1.3);
      site.halo([side * 3.5, 1.3, end * 7.7], color, 1.6, 0.25);
      site.put([textured(block(1.1, 0.5, 0.7, white), 'vent').lift(0.4)], side * 2.1, end * 8.2, 0, 1, 0.3);
    }
    // The index is the seed and also sets the place: seed 1 stands at 16.5 with its roof at −2.5,
    // seed 2 at 14.5 and −3.5.
    for (const [seed, x] of [-8, -4, 0.2, 4.4, 8.4].entries()) {
      site.put(neighbour(seed), x, end * (14.5 + (seed % 2) * 2), 90 - end * 90, 1, -1.5 - (seed % 3));
    }
  }
  site.lamp([0, 5, 0], 0xe8e8ff, 11, 0.8);
  return site.pack({ name: 'rooftop', floor, haze: 0x1c1c40, lit: [0, 20, 20] });
}
