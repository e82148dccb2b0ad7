/*
 * Assembles a fighter from the shared human parts and packs its mesh, rig and animation clips
 * under the given name. The rig and the body parts take the same build, so joints and surfaces
 * keep matching proportions. A relaxed pose, a ready stance and a single swing feed the clips.
 */
import { between } from '../kit/clips';
import { packModel } from '../kit/model';
import { paint } from '../kit/Paints';
import { skinned } from '../kit/skinned';
import {
  arm,
  arms,
  type Build,
  boot,
  cape,
  hair,
  hairCap,
  hand,
  head,
  humanRig,
  leg,
  legs,
  man,
  neck,
  onHead,
  sides,
  torso,
} from './human';
import { fighterClips, relaxed } from './moves';

const build: Build = { ...man };
const skin = paint(0xd9a47c);
const cloth = paint(0x3a4250);
const metal = paint(0x6b7686, { metal: 0.8, rough: 0.35 });

export function warrior(name: string): string {
  const mover = { rig: humanRig(build), legs, arms, loose: [hair, cape] };
  const parts = [
    torso(build, cloth),
    neck(build, skin),
    ...sides.flatMap(([side]) => [
      arm(build, side, cloth),
      hand(build, side, skin),
      leg(build, side, cloth),
      ...boot(build, side, { sole: paint(0x1d1f24), top: metal }),
    ]),
    ...onHead(build, [...head({ skin, eyes: paint(0x3a6ea8), brows: paint(0x2a1c14) }), hairCap(paint(0x3a2417))]),
  ];
  // Keys written after the spread win, so this is the relaxed pose with one foot ahead, the other
  // behind and the arms raised.
  const ready = {
    ...relaxed,
    footL: [0.06, 0, 0.14, 0, 8],
    footR: [-0.06, 0, -0.12, 0, -30],
    hips: [0, -0.05, 0],
    armR: [-30, 0, -14],
    foreR: [-60, 0, 0],
    armL: [-16, 0, 16],
    foreL: [-50, 0, 0],
  };
  // Starts and ends in the ready stance, so the strike joins it without a jump. The arm goes from
  // -30 to -170 by 0.35, then down to -50 by 0.5, which is twice as fast as it rose.
  const swing = between(
    [
      [0, ready],
      [0.35, { armR: [-170, 0, -20], foreR: [-50, 0, 0], spine: [-10, -24, 0], hips: [0, -0.02, -0.05] }],
      [0.5, { armR: [-50, 0, 10], foreR: [-10, 0, 0], spine: [24, 26, 0], hips: [0, -0.12, 0.1] }],
      [0.66, { armR: [-40, 0, 14], foreR: [-14, 0, 0], spine: [26, 30, 0], hips: [0, -0.12, 0.1] }],
      [1, ready],
    ],
    ready,
  );
  return packModel({
    name,
    mover,
    height: 1.95,
    meshes: [skinned('body', parts, { height: 1.2 })],
    clips: fighterClips(mover, {
      rest: relaxed,
      ready,
      attack: { name: 'attack', duration: 0.8, pose: swing },
      skill: { name: 'skill', duration: 1.1, pose: swing },
    }),
  });
}
