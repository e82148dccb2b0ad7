/** Parts shared by the three zones of the barrier. */
import { range } from 'es-toolkit';
import { Quaternion, Vector3 } from 'three';
import { chance } from '#content/models/kit/chance';
import { beam } from '#content/models/kit/light';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, type Point2, type Solid } from '#content/models/kit/Solid';
import { mark } from './floors';
import type { ModeSite } from './ModeSite';
import { block } from './props';

export const alloy = paint(0xa8b4c8);
export const casing = paint(0x3c4660);

/** Returns the middles of hexagons with a corner upwards, in rows that are centred on x = 0. */
const honeycomb = (radius: number, halfColumns: number, rows: readonly number[]): Point2[] =>
  rows.flatMap((row) =>
    range(-halfColumns, halfColumns + 1).map(
      (column): Point2 => [(column + (row & 1) / 2) * radius * Math.sqrt(3), row * radius * 1.5],
    ),
  );

/** Hexagonal floor plates. The floor below shows in their joints. */
export const hexPlates = (paintAt: (x: number, z: number) => Paint | undefined): Solid[] => {
  const random = chance(5);
  const outline = range(6).map(
    (side): Point2 => [0.76 * Math.sin((side * Math.PI) / 3), 0.76 * Math.cos((side * Math.PI) / 3)],
  );
  return honeycomb(0.8, 6, range(-9, 13)).flatMap(([x, z]) => {
    const color = paintAt(x, z);
    return color
      ? mark(outline, color)
          .move(x, 0, z)
          .lift(random() * 0.16 - 0.08)
      : [];
  });
};

/** Adds a wall of light across the site. It fades out towards its top. */
export function addForceField(site: ModeSite, z: number, color: number): void {
  const random = chance(z);
  for (const [x, y] of honeycomb(0.6, 8, range(9))) {
    const bright = (1 - y / 9) * (0.6 + random() * 0.4);
    const rings = [
      [0, 0, bright * (random() < 0.15 ? 0.6 : 0.16)],
      [0.48, 0, bright * 0.3],
      [0.59, 0, bright],
    ] as const;
    site.glow(
      beam(rings, color, 6)
        .rotateX(-Math.PI / 2)
        .translate(x, y + 0.5, z),
    );
  }
  site.add(block(22, 0.3, 0.9, casing).move(0, 0, z), block(22, 0.34, 0.2, glowing(color)).move(0, 0, z).lift(0.5));
  for (const x of [-5, -1.7, 1.7, 5]) site.lamp([x, 1.6, z - 1], color, 6.5, 0.7);
}

/** Adds a ray of light between two points. */
export function addRay(site: ModeSite, from: Point, to: Point, color: number): void {
  const way = new Vector3(...to).sub(new Vector3(...from));
  const turn = new Quaternion().setFromUnitVectors(new Vector3(0, 1, 0), way.clone().normalize());
  for (const [radius, bright] of [
    [0.03, 0.9],
    [0.1, 0.16],
  ] as const) {
    const ends = [0, way.length()].map((y) => [radius, y, bright] as const);
    site.glow(
      beam(ends, color, 5)
        .applyQuaternion(turn)
        .translate(...from),
    );
  }
}

/** Adds a coil that feeds the barrier. It is 3 metres high at size 1. */
export function addCoil(site: ModeSite, x: number, z: number, color: number, size = 1): void {
  const body = lathe(
    [
      [0.75, 0],
      [0.7, 0.35],
      [0.4, 0.6],
      [0.22, 2.5],
    ],
    [casing, alloy, casing],
    6,
    { crease: 20 },
  );
  const turns = range(4).map((turn) =>
    lathe(
      [
        [0.5 - turn * 0.05, 0],
        [0.5 - turn * 0.05, 0.1],
      ],
      glowing(color),
      8,
    ).move(0, 0.9 + turn * 0.38, 0),
  );
  const fins = range(3).map((fin) =>
    box(0.12, 1.1, 0.26, alloy)
      .turn(12, 0, 0)
      .move(0, 2.6, 0.38)
      .turn(0, fin * 120, 0),
  );
  site.put([body, ...turns, ...fins, ball(0.26, glowing(0xffffff), 8).move(0, 2.9, 0)], x, z, 0, size);
  site.shine([x, 2.9 * size, z], color, 0.5 + size * 0.5);
}
