/** The city at night, seen from high up. */
import { range } from 'es-toolkit';
import { Vector3 } from 'three';
import { chance } from '#content/models/kit/chance';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, Solid } from '#content/models/kit/Solid';
import { tile } from '../walls';
import { block } from './props';

/** A grid of windows that faces −z and hangs down from y = 0. */
export function windows(columns: number, rows: number, seed: number, edge: number): Solid {
  const random = chance(seed);
  const faces = range(columns * rows).map((index) => {
    const corner = new Vector3((columns / 2 - (index % columns)) * edge, -(Math.floor(index / columns) + 1) * edge, 0);
    const isLit = random() < 0.3;
    const look = isLit ? glowing(0xffffff) : glowing(0x586488);
    return tile(corner, new Vector3(-edge, 0, 0), new Vector3(0, edge, 0), isLit ? 'glassLit' : 'glassDim', look);
  });
  return new Solid(faces, 5);
}

/** A neighbouring tower with its roof at y = 0. */
export const neighbour = (seed: number): Solid[] => [
  ...[0, -90].map((yaw) =>
    windows(4, 12, seed + yaw, 0.8)
      .move(0, 0, -1.6)
      .turn(0, yaw, 0),
  ),
  box(3.3, 0.2, 3.3, paint(0x4c5470)),
  block(1, 0.6, 1.2, paint(0x606884)).move(0.5, 0, 0.4),
  ball(0.1, glowing(0xff4a40), 5).move(-1.3, 0.3, -1.3),
];
