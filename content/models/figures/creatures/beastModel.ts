/*
 * Assembles a complete beast from its look: the shared body plus its own head and gear become one
 * skinned mesh, packed with the rig and clips. Heads and gear are modelled at a hound's leg
 * length, and `partsOf` lowers them together with the body, using the same `legs` value that the
 * rig receives. The small builders at the end make mirrored pairs, eyes and skulls for such heads.
 */
import type { Loose } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import type { Paint } from '#content/models/kit/Paints';
import { ball, type Point, Solid } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';
import { type BeastBuild, beastBody, beastLegs, beastRig, hull, lowered, raised, tailSwing } from './beast';
import { beastClips } from './beastMoves';

export interface Look {
  readonly build: BeastBuild;
  readonly head: readonly Part[];
  readonly gear?: readonly Part[];
  readonly size: number;
  /** Leg length relative to a hound's. */
  readonly legs?: number;
  readonly long?: number;
  readonly bones?: readonly (readonly [string, string, Point])[];
  readonly loose?: readonly Loose[];
}

function partsOf({ build, head, gear = [], legs = 1 }: Look): Part[] {
  const lower = lowered(legs);
  return [...beastBody(build), ...head, ...gear].map(({ solid, bones: carriers }): Part => {
    // Weight functions compare heights with unlowered cut-offs, so each corner is raised back
    // first. With legs 0.5, the knee ring at 0.235 is looked up at 0.47. The clone matters because
    // `setY` changes the vector it is called on.
    const carried: Part['bones'] =
      typeof carriers === 'string' ? carriers : (corner) => carriers(corner.clone().setY(raised(corner.y, legs)));
    return { solid: solid.map((corner) => corner.setY(lower(corner.y))), bones: carried };
  });
}

export const beastSolid = (look: Look): Solid => Solid.join(...partsOf(look).map(({ solid }) => solid));

export function beast(name: string, look: Look): string {
  // A list passed as `loose` replaces the tail's swing, so include `tailSwing` in it to keep that
  // motion.
  const { size, legs = 1, long = 1, bones, loose = [tailSwing] } = look;
  const mover = { rig: beastRig(bones, legs), legs: beastLegs, loose };
  return packModel({
    name,
    mover,
    height: 1.8 * size * (0.5 + legs / 2),
    size,
    long,
    meshes: [skinned('body', partsOf(look), { height: 0.9 })],
    clips: beastClips(mover),
  });
}

/**
 * `make` runs for 1 and then -1, and must mirror its own result by that sign.
 */
export const pair = (make: (x: 1 | -1) => Solid | readonly Solid[]): Solid =>
  Solid.join(...([1, -1] as const).flatMap(make));

export const eyeOf = (x: 1 | -1, at: Point, size: number, color: Paint): Solid =>
  ball(size, color, 6)
    .scale(0.6, 1, 1.3)
    .turn(0, x * 24, 0)
    .move(x * at[0], at[1], at[2]);

/** Skull and muzzle: `[z, y, half width, half height]` from the nape to the nose. */
export const skull = (color: Paint, nose: Paint, long = 1): Solid =>
  Solid.join(
    hull(
      [
        [0.64, 1.24, 0.07, 0.08],
        [0.7, 1.26, 0.125, 0.12],
        [0.8, 1.26, 0.13, 0.115],
        [0.88, 1.23, 0.09, 0.08],
        [0.9 + 0.1 * long, 1.2, 0.066, 0.056],
        [0.9 + 0.19 * long, 1.19, 0.05, 0.042],
      ],
      color,
      10,
    ),
    ball(0.032, nose, 7).move(0, 1.215, 0.91 + 0.19 * long),
  );
