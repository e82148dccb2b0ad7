/*
 * Fills a ModeSite with an arena and packs it as a scene. The floor and paints are made once, on
 * loading; small helpers build the star and the cup around the origin, and the main function
 * places them. `addStands` supplies the fence and the crowd, and the loop over `end` repeats the
 * props at both ends of the court.
 */
import { range } from 'es-toolkit';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { lathe, type Point2, type Solid } from '#content/models/kit/Solid';
import type { SceneFiles } from '#content/models/kit/stage';
import { banner } from '../campGear';
import { coats, fade, mark, paintedFloor, ring, stroke } from './floors';
import { ModeSite } from './ModeSite';
import { addSparks, block, pick, strew, tusk } from './props';
import { addStands, chevrons, courtLine } from './stands';

const gold = paint(0xe8b040);
const navy = paint(0x28346c);
const marble = paint(0xc4c4cc);
const confetti = [0xffd040, 0xff6070, 0x60d0ff, 0xffffff].map((color) => paint(color));

/**
 * The angle is cut into 24 wedges of 15 degrees, and the lowest bit of the wedge number picks
 * every second one. `& 1` also gives 1 for odd negative numbers, where `% 2` would give −1.
 * Dividing by 5 and 8 stretches the dark border to roughly the shape of the court.
 */
const floor = paintedFloor(
  'stone',
  (x, z) =>
    coats(
      0x4c5c9c,
      [0x6c80b6, Math.floor(Math.atan2(x, z) / (Math.PI / 12)) & 1],
      [0x2c3468, fade(Math.hypot(x / 5, z / 8), 0.6, 1.1) * 0.8],
    ),
  { edge: 4, across: [-12, 12], ahead: [-12, 12] },
);

/** A flat star whose rays have a light and a dark half. */
const star = (rays: number, radius: number, waist: number, color: Paint, layer = 1): Solid[] =>
  range(rays).flatMap((ray) =>
    [1, -1].map((side) => {
      // Half a ray: centre, tip, and the notch halfway to the next ray. With 4 rays and a waist of
      // 0.7 the notch is at 0.495, 0.495, which the neighbouring ray also reaches, so no gap
      // opens.
      const half: Point2[] = [
        [0, 0],
        [0, radius],
        [side * waist * Math.sin(Math.PI / rays), waist * Math.cos(Math.PI / rays)],
      ];
      return mark(half, color, layer)
        .turn(0, (ray * 360) / rays, 0)
        .lift(side * 0.12);
    }),
  );

const trophy = (): Solid[] => [
  block(1.1, 0.8, 0.9, marble, 0.06),
  lathe(
    [
      [0.36, 0.8],
      [0.1, 1],
      [0.1, 1.25],
      [0.42, 1.5],
      [0.5, 2],
      [0.42, 2],
      [0, 1.7],
    ],
    gold,
    12,
  ).lift(0.3),
  ...[1, -1].map((side) =>
    tusk(0.8, 0.07, gold)
      .turn(0, side * 90, 0)
      .turn(0, 0, side * -25)
      .move(side * 0.34, 1.35, 0)
      .lift(0.3),
  ),
];

/** The stadium of the team finals, in blue and gold, with a cup at each end. */
export function stadium(): SceneFiles {
  const site = new ModeSite({
    sun: [-0.25, 0.94, -0.1],
    sunColor: [0.42, 0.4, 0.36],
    skyColor: [0.52, 0.54, 0.64],
    groundColor: [0.46, 0.44, 0.54],
  });
  // `addStands` also seeds its random numbers with the light colour, so another colour here
  // changes who sits where.
  addStands(site, marble, 0x58d0ff, paint(0x3c4884), [0xe8c050, 0xf0ece0, 0x4890e0, 0xe05848]);
  site.add(ring(1.3, 2.6, navy), ring(2.6, 0.12, gold, 40, 1), ring(2.85, 0.05, glowing(0x80e0ff)), ...chevrons(gold));
  site.add(
    ...star(4, 2.45, 0.7, paint(0x9c8048), 2),
    ...star(4, 1.7, 0.7, paint(0x5868a8)).map((ray) => ray.turn(0, 45, 0)),
  );
  // A negative distance runs inside the court. The marble band, 0.6 wide around −0.3, reaches from
  // the edge to −0.6; the gold line starts at −0.7, which leaves a gap of 0.1.
  site.add(stroke(courtLine(-0.3), 0.6, marble), stroke(courtLine(-0.75), 0.1, gold));
  for (const end of [1, -1]) {
    site.put(trophy(), 0, end * 8.6, 0, 0.85);
    site.lamp([0, 2.5, end * 7.4], 0xffe0a0, 4.5);
    for (const side of [1, -1]) {
      site.put(banner(side > 0 ? 0x2c58b8 : 0xb8352c), side * 2.4, end * 8.5, 90 - end * 90, 0.55, 0.4);
      site.put(
        [block(0.4, 0.24, 0.4, navy, 0.06), block(0.26, 0.28, 0.26, glowing(0xd8f4ff))],
        side * 3.1,
        end * 6.5,
        45,
      );
      site.shine([side * 3.1, 0.5, end * 6.5], 0x70c8ff, 0.9);
    }
  }
  strew(site, 120, (seed) => [block(0.08, 0.024, 0.14, pick(confetti, seed)).filter(({ y }) => y > 0.02)], [-7, 7]);
  site.lamp([0, 5, 0], 0xfff0dc, 11, 0.7);
  addSparks(site, 30, 0xfff0c0, [7, 11]);
  return site.pack({ name: 'stadium', floor, haze: 0x181e40, lit: [0, 22, 24] });
}
