import type { ClipPlan, Loose, Pose } from '../kit/clips';
import { packModel } from '../kit/model';
import type { Paint } from '../kit/Paints';
import type { Point, Solid } from '../kit/Solid';
import { type Part, skinned } from '../kit/skinned';
import { arms, type Build, cape, hair, humanRig, legs, onHead } from './human';
import { civilClips, fighterClips, type Temper } from './moves';

export interface HumanLook {
  readonly build: Build;
  readonly body: readonly Part[];
  /** Around the head's joint. */
  readonly head: readonly Solid[];
  /** Above the feet. */
  readonly height?: number;
  readonly gun?: Point;
  readonly moreBones?: readonly (readonly [name: string, parent: string, at: Point])[];
  readonly loose?: readonly Loose[];
  readonly glow?: number;
}

function model(
  name: string,
  look: HumanLook,
  clips: (mover: Parameters<typeof fighterClips>[0]) => ReturnType<typeof fighterClips>,
): string {
  const { build, body, head, height = 1.95, gun, moreBones, loose = [] } = look;
  const mover = { rig: humanRig(build, moreBones), legs, arms, loose: [hair, cape, ...loose] };
  const parts = [...body, ...onHead(build, head)];
  return packModel({
    name,
    mover,
    height,
    ...(gun && { gun }),
    meshes: [skinned('body', parts, { height: 1.1 })],
    clips: clips(mover),
  });
}

export const fighter = (name: string, look: HumanLook, temper: Temper): string =>
  model(name, look, (mover) => fighterClips(mover, temper));

export interface CivilTemper {
  readonly rest: Pose;
  /** What they do now and then while they wait. */
  readonly habit?: ClipPlan;
}

export const civilian = (name: string, look: HumanLook, { rest, habit }: CivilTemper): string =>
  model(name, look, (mover) => civilClips(mover, rest, habit));

export type { Paint };
