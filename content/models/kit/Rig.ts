/*
 * Describes a skeleton at rest and works out where its bones go in a pose. The rig keeps rest
 * positions, and a stance combines them with local rotations and shifts, passing each parent's
 * result down to its children. After a bone is set, its descendants are stale until they are
 * followed. The limb solver does this itself for the lower bone.
 */
import { Euler, MathUtils, Matrix4, Quaternion, Vector3 } from 'three';
import type { BoneData } from '#d3';
import type { Point } from './Solid';

interface Joint {
  readonly parent: string | null;
  /** Position in the rest pose, relative to the feet. */
  readonly at: Vector3;
}

/** A skeleton. Bones have no rotation at rest, so each needs only a position. */
export class Rig {
  /**
   * The order matters: a parent must come before its children for a stance, and the first joint is
   * the default root of the exported data.
   */
  readonly joints = new Map<string, Joint>();

  constructor(joints: readonly (readonly [name: string, parent: string | null, at: Point])[]) {
    for (const [name, parent, at] of joints) this.joints.set(name, { parent, at: new Vector3(...at) });
  }

  /**
   * Returns the stored vector itself, so clone it before changing it.
   */
  at(name: string): Vector3 {
    const joint = this.joints.get(name);
    if (!joint) throw new Error(`No bone "${name}"`);
    return joint.at;
  }

  /** Returns a bone's offset from its parent. */
  offset(name: string): Vector3 {
    const { parent, at } = this.joints.get(name)!;
    return parent ? at.clone().sub(this.at(parent)) : at.clone();
  }

  data(name = [...this.joints.keys()][0]!): BoneData {
    const children = [...this.joints].filter(([, { parent }]) => parent === name).map(([child]) => this.data(child));
    return { name, pos: this.offset(name).toArray(), children };
  }
}

/**
 * Takes degrees. In this order the turn about z acts first and the one about y last.
 */
export const quaternion = ([x, y, z]: readonly number[]): Quaternion =>
  new Quaternion().setFromEuler(
    new Euler(MathUtils.degToRad(x!), MathUtils.degToRad(y!), MathUtils.degToRad(z!), 'YXZ'),
  );

/**
 * Needs the same order as the conversion above. The angles may differ from those put in, as x
 * comes back between -90 and 90, but the rotation is the same.
 */
export const degrees = (turn: Quaternion): Point => {
  const { x, y, z } = new Euler().setFromQuaternion(turn, 'YXZ');
  return [x, y, z].map(MathUtils.radToDeg) as [number, number, number];
};

/** Bone positions and rotations at one moment. */
export class Stance {
  readonly places = new Map<string, Vector3>();
  readonly turns = new Map<string, Quaternion>();
  /**
   * Rotations relative to the parent, kept so that a bone can be placed again after its parent
   * moves.
   */
  readonly own = new Map<string, Quaternion>();

  constructor(
    readonly rig: Rig,
    private readonly local: (bone: string) => Quaternion,
    private readonly shift: (bone: string) => Vector3 | undefined,
  ) {
    for (const bone of rig.joints.keys()) this.update(bone);
  }

  private update(bone: string): void {
    this.set(bone, this.local(bone));
  }

  /** Rotates a bone. Set its children afterwards. */
  set(bone: string, turn: Quaternion): void {
    const { parent } = this.rig.joints.get(bone)!;
    this.own.set(bone, turn);
    // The offset is a fresh copy, so adding to it leaves the rig unchanged.
    const offset = this.rig.offset(bone).add(this.shift(bone) ?? new Vector3());
    if (!parent) {
      this.places.set(bone, offset);
      this.turns.set(bone, turn.clone());
      return;
    }
    const above = this.turns.get(parent)!;
    // Only the parent's rotation moves a bone. Its own turn affects just what hangs below it.
    this.places.set(bone, offset.applyQuaternion(above).add(this.places.get(parent)!));
    this.turns.set(bone, above.clone().multiply(turn));
  }

  /** Updates all descendants of a bone. */
  follow(bone: string): void {
    for (const [child, { parent }] of this.rig.joints) {
      if (parent !== bone) continue;
      this.set(child, this.own.get(child)!);
      this.follow(child);
    }
  }

  point(bone: string, at: Point): Vector3 {
    return new Vector3(...at).applyQuaternion(this.turns.get(bone)!).add(this.places.get(bone)!);
  }

  /** Two-bone IK for a limb that hangs down at rest: moves its end to `target` and bends the joint towards `pole`. */
  reach(upper: string, lower: string, end: string, target: Vector3, pole: Vector3): void {
    const start = this.places.get(upper)!;
    const one = this.rig.offset(lower).length();
    const two = this.rig.offset(end).length();
    const way = target.clone().sub(start);
    // Keeps the triangle solvable and the limb slightly bent. Two bones of 0.45 reach at most
    // 0.89955, and a farther target is only pointed at.
    const distance = MathUtils.clamp(way.length(), Math.abs(one - two) + 1e-3, (one + two) * 0.9995);
    way.normalize();
    // The part of the pole across the limb. The pole must not be parallel to the limb, or no
    // bending direction remains.
    const side = pole.clone().addScaledVector(way, -pole.dot(way)).normalize();
    // The law of cosines gives the angle at the upper joint. With both bones and the distance at
    // 0.5, the cosine is 0.5 and the angle 60 degrees.
    const angle = Math.acos(
      MathUtils.clamp((one * one + distance * distance - two * two) / (2 * one * distance), -1, 1),
    );
    const joint = start
      .clone()
      .addScaledVector(way, Math.cos(angle) * one)
      .addScaledVector(side, Math.sin(angle) * one);
    const goal = start.clone().addScaledVector(way, distance);
    const aim = (bone: string, down: Vector3): void => {
      const world = basis(down, side);
      const above = this.turns.get(this.rig.joints.get(bone)!.parent!)!;
      // Removes the parent's rotation, as bones are set in local terms. The upper bone must be
      // aimed first, because the lower one builds on its result.
      this.set(bone, above.clone().invert().multiply(world));
    };
    aim(upper, joint.clone().sub(start).normalize());
    aim(lower, goal.sub(joint).normalize());
    this.follow(lower);
  }
}

/** Returns the rotation that points a hanging bone along `down`, with its front towards `front`. */
function basis(down: Vector3, front: Vector3): Quaternion {
  // A hanging bone points along -y, so its y axis is the reverse of its direction.
  const y = down.clone().negate();
  const z = front.clone().addScaledVector(y, -front.dot(y)).normalize();
  return new Quaternion().setFromRotationMatrix(new Matrix4().makeBasis(y.clone().cross(z), y, z));
}
