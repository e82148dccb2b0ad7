/*
 * Assembles a human body in its base clothes, and supplies the skin paints and a fighting stance
 * that characters share. The torso and neck are made once and the limbs once per side, all from
 * the same build, so further garments made from that build can be layered on top.
 */
import type { Pose } from '../kit/clips';
import { type Paint, paint } from '../kit/Paints';
import type { Part } from '../kit/skinned';
import { onBoth } from './gear';
import { arm, type Boots, type Build, boot, hand, leg, neck, torso } from './human';

export interface Basics {
  readonly skin: Paint;
  readonly trunk: Paint | readonly Paint[];
  /**
   * Bare skin if left out, and the same goes for `hands`.
   */
  readonly arms?: Paint | readonly Paint[];
  readonly hands?: Paint;
  readonly legs: Paint | readonly Paint[];
  readonly boots: Boots;
}

/** Builds the body with its base layer of clothes. */
export const dressed = (build: Build, { skin, trunk, arms = skin, hands = skin, legs, boots }: Basics): Part[] => [
  torso(build, trunk),
  neck(build, skin),
  ...onBoth((side) => [
    arm(build, side, arms),
    hand(build, side, hands),
    leg(build, side, legs),
    ...boot(build, side, boots),
  ]),
];

export const skins = {
  fair: paint(0xf0c4a0),
  pale: paint(0xf4d2b8),
  tan: paint(0xd79f74),
  dark: paint(0xa86e4a),
};

/** Weight on both feet, knees soft. */
export const guard = (front: number, back: number): Pose => ({
  hipsAt: [0, -0.06, 0],
  stepL: [0.05, 0, front, 0, 8],
  stepR: [-0.06, 0, -back, 0, -36],
});
