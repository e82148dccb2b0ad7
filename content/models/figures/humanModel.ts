/*
 * Turns a character's look into a packed model string. One shared builder makes the rig, joins the
 * body and head parts, and hands the same mover to both the clip maker and the packer, so the
 * clips and the mesh refer to the same bones. The fighter and civilian entry points differ only in
 * the clip maker they pass in.
 */
import type { ClipSource } from '#src/engine/d3/format/index';
import type { ClipPlan, Loose, Mover, Pose } from '../kit/clips';
import { packModel } from '../kit/model';
import type { Point, Solid } from '../kit/Solid';
import { type Part, skinned } from '../kit/skinned';
import { onHead } from './head';
import { arms, type Build, cape, hair, humanRig, legs } from './human';
import { civilClips, fighterClips, type Temper } from './moves';
import { reshaped, reshapedRig, type Stature } from './stature';

export interface HumanLook {
  readonly build: Build;
  readonly body: readonly Part[];
  /** Modelled relative to the head joint. */
  readonly head: readonly Solid[];
  /** Height above the feet. */
  readonly height?: number;
  readonly gun?: Point;
  /**
   * Multiplies `height` when the model is packed: the default 1.95 at size 1.2 becomes 2.34.
   */
  readonly size?: number;
  readonly moreBones?: readonly (readonly [name: string, parent: string, at: Point])[];
  readonly loose?: readonly Loose[];
  readonly stature?: Stature;
  /** A motion that is added to every clip. */
  readonly always?: Mover['always'];
}

export const partsOf = ({ build, body, head }: HumanLook): Part[] => [...body, ...onHead(build, head)];

function model(name: string, look: HumanLook, clips: (mover: Mover) => ClipSource[]): string {
  const { build, height = 1.95, gun, size = 1, moreBones, loose = [], stature, always } = look;
  const rig = humanRig(build, moreBones);
  const parts = partsOf(look);
  // A stature has to reshape the rig here and the parts below alike, or the mesh would no longer
  // fit its bones. Its `legs` value is also the mover's stride.
  const mover = {
    rig: stature ? reshapedRig(rig, stature) : rig,
    legs,
    arms,
    loose: [hair, cape, ...loose],
    ...(stature && { stride: stature.legs }),
    ...(always && { always }),
  };
  return packModel({
    name,
    mover,
    height: height * size,
    size,
    ...(gun && { gun }),
    meshes: [skinned('body', stature ? reshaped(parts, stature) : parts, { height: 1.1 })],
    clips: clips(mover),
  });
}

export const fighter = (name: string, look: HumanLook, temper: Temper): string =>
  model(name, look, (mover) => fighterClips(mover, temper));

export interface CivilTemper {
  readonly rest: Pose;
  /** An occasional idle animation. */
  readonly habit?: ClipPlan;
}

export const civilian = (name: string, look: HumanLook, { rest, habit }: CivilTemper): string =>
  model(name, look, (mover) => civilClips(mover, rest, habit));
