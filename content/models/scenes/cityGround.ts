/*
 * Lays the city's ground as flat faces at slightly different heights. floor covers a square grid,
 * leaves out the tiles near the plaza and closes that hole with rings, then puts a practice circle
 * and hazard stripes on top. glowRing makes a thin lit band around the same plaza, and farFloor
 * supplies large plain areas below the grid. The small steps in y decide which layer is seen, so a
 * new layer needs a height of its own.
 */
import { Vector3 } from 'three';
import { plaza } from '#content/maps/mainCity';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { type Face, lathe, type Solid } from '../kit/Solid';
import type { Module } from '../textures/trim';
import { cyan } from './landmarks';
import { tile } from './walls';

/** Ground tiles of two metres, and a round pavement in the middle. */
export function floor(): Face[] {
  const faces: Face[] = [];
  // One sequence serves both the turning and the tint. Some tiles skip a draw, so changing a
  // condition below also changes the look of the tiles after it.
  const random = chance(7);
  const tints = [0xffffff, 0xf6f0e6, 0xeceef2].map((color) => paint(color));
  const border = paint(0xb8ae9c);
  for (let x = -72; x < 4; x += 2) {
    for (let z = -8; z < 68; z += 2) {
      const outside = x < -60 || z < 0;
      const street = x >= -14 || z >= 48;
      const [dx, dz] = [x + 1 - plaza.x, z + 1 - plaza.z];
      // Measured at the tile's centre. A skipped tile can reach about 1.41 farther, to 9.81, which
      // the rings still cover because they extend to 10.2.
      if (Math.hypot(dx, dz) < 8.4) continue;
      const path = Math.abs(dx) < 2.2 || Math.abs(dz) < 2.2;
      const garden = x >= -56 && x < -44 && z >= 6 && z < 18;
      // The first match wins: lawn goes before street, street before path, and stone is what
      // remains.
      const module: Module = outside || garden ? 'lawn' : street ? 'street' : path ? 'plates' : 'stone';
      const turned = !path && !street && random() < 0.5;
      // Both forms cover the same square and face upward. Turning exchanges the two edges, so the
      // corner must move from x + 2 to x; otherwise the tile would land beside its place.
      const [right, ahead] = turned
        ? [new Vector3(0, 0, 2), new Vector3(2, 0, 0)]
        : [new Vector3(-2, 0, 0), new Vector3(0, 0, 2)];
      const corner = turned ? new Vector3(x, 0.02, z) : new Vector3(x + 2, 0.02, z);
      // Draws a border on every sixth tile, since 12 is six tiles of two metres. In x this hits
      // −52, −40 and −28, for example, but just where the tile is stone.
      const line = module === 'stone' && ((x + 76) % 12 === 0 || (z + 16) % 12 === 0);
      faces.push(tile(corner, right, ahead, module, line ? border : tints[Math.floor(random() * 3)]));
    }
  }
  const sectors = 48;
  const at = (radius: number, sector: number, y: number): Vector3 => {
    const angle = (sector / sectors) * Math.PI * 2;
    return new Vector3(plaza.x + Math.sin(angle) * radius, y, plaza.z + Math.cos(angle) * radius);
  };
  // A step of 2 gives 24 faces per ring. The step has to divide the 48 sectors, or the last face
  // would run past the start.
  const ring = (
    from: number,
    to: number,
    y: number,
    step: number,
    face: (corners: Vector3[], sector: number) => Face,
  ): void => {
    for (let sector = 0; sector < sectors; sector += step)
      faces.push(
        face([at(from, sector, y), at(to, sector, y), at(to, sector + step, y), at(from, sector + step, y)], sector),
      );
  };
  // The texture coordinates come from a throwaway unit tile, so each ring piece shows the whole
  // module, bent to its four corners.
  const paved =
    (module: Module, color: Paint) =>
    (corners: Vector3[]): Face => {
      const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
      return { corners, paint: color, lift: 0, uv: uv! };
    };
  ring(4, 6.2, 0.026, 2, paved('stone', paint(0xfff2dc)));
  ring(6.2, 6.9, 0.026, 2, paved('plates', paint(0xd8dce4)));
  ring(6.9, 9.4, 0.026, 2, paved('stone', paint(0xffffff)));
  ring(9.4, 10.2, 0.027, 2, paved('street', paint(0xe0d6c6)));
  const practice = { x: -24, z: 9.5 };
  // The circle is a single face with 28 corners. All of them use one texture point, since a tile's
  // four coordinates would not fit.
  const circle = (radius: number, y: number, color: Paint): void => {
    const corners = Array.from({ length: 28 }, (_, index) => {
      const angle = (index / 28) * Math.PI * 2;
      return new Vector3(practice.x + Math.sin(angle) * radius, y, practice.z + Math.cos(angle) * radius);
    });
    const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain');
    faces.push({ corners, paint: color, lift: 0, uv: corners.map(() => uv![0]!) });
  };
  // Circles are stacked rather than cut: each smaller one lies 0.003 higher. What stays visible is
  // a light rim of 0.3, a brown band down to 3.6, a light line of 0.15 and a brown centre.
  for (const [index, radius] of [5.4, 5.1, 3.6, 3.45].entries())
    circle(radius, 0.028 + index * 0.003, paint(index % 2 ? 0xc7a27c : 0xf2ead8));
  // Hazard stripes around the old machine that is being repaired.
  const [left, front] = [-51, 46.6];
  // A tile extends toward −x from its corner, hence the + 1. The row covers x from −51 to −43.
  for (let index = 0; index < 8; index++)
    faces.push(
      tile(new Vector3(left + index + 1, 0.03, front), new Vector3(-1, 0, 0), new Vector3(0, 0, 0.5), 'hazard'),
    );
  return faces;
}

export const glowRing = (from: number, to: number): Solid =>
  lathe(
    [
      [to, 0.03],
      [from, 0.034],
    ],
    cyan,
    48,
    { caps: 'none' },
  ).move(plaza.x, 0, plaza.z);

/** Streets that only show between the houses. */
export function farFloor(): Face[] {
  const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain');
  const rect = (x: number, z: number, width: number, depth: number): Face => ({
    corners: [
      new Vector3(x, -0.04, z),
      new Vector3(x, -0.04, z + depth),
      new Vector3(x + width, -0.04, z + depth),
      new Vector3(x + width, -0.04, z),
    ],
    paint: paint(0x8f949e),
    lift: 0,
    uv: uv!.map(() => uv![0]!),
  });
  // The rectangles reach under the grid's edges by 2 to 8 metres, so no gap opens along the
  // border. At −0.04 they stay hidden wherever the grid lies above them.
  return [rect(-170, 60, 330, 150), rect(-4, -90, 164, 160), rect(-170, -90, 170, 84), rect(-170, -8, 100, 70)];
}
