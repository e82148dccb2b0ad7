import type { Paint } from '#content/models/kit/Paints';
import { plate, type Solid, tube } from '#content/models/kit/Solid';
import { pair } from '../creatures/beastModel';

/** The leading edge, from the root to the tip, and the notched trailing edge. */
const top = [
  [0.2, 0],
  [-0.08, 0.34],
  [-0.72, 0.66],
] as const;
const notches = [
  [-0.5, 0.42],
  [-0.7, 0.34],
  [-0.42, 0.2],
  [-0.52, 0.08],
  [-0.2, -0.02],
] as const;

interface Place {
  readonly y: number;
  readonly z: number;
  /** Degrees that the wings lean outwards. */
  readonly lean: number;
}

/** Bat wings above the tail. They tell a vehicle from the plainer one of the same build, even in grey. */
export const wings = (skin: Paint, edge: Paint, { y, z, lean }: Place): Solid =>
  pair((x) =>
    [
      plate([...top, ...notches], 0.03, skin, 0.01),
      tube(
        top.map(([along, up]) => [along, up, 0]),
        [0.03, 0.026, 0.008],
        edge,
        { sides: 6 },
      ),
    ].map((part) =>
      part
        .turn(0, -90, 0)
        .turn(0, 0, -x * lean)
        .move(x * 0.15, y, z),
    ),
  );
