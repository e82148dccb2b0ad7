import { Bone, type Matrix4 } from 'three';
import { Skin } from './Skin';

export interface BoneData {
  readonly name: string;
  readonly pos?: readonly number[];
  /** A quaternion. */
  readonly rot?: readonly number[];
  readonly children?: readonly BoneData[];
}

/** The skeleton that an animator moves. Skins and sprites are attached to its bones. */
export class Avatar {
  readonly root: Bone;
  readonly bones = new Map<string, Bone>();
  private readonly resting = new Map<string, Matrix4>();

  constructor(data: BoneData) {
    this.root = this.build(data);
    this.root.updateMatrixWorld(true);
    for (const [name, { matrixWorld }] of this.bones) this.resting.set(name, matrixWorld.clone().invert());
  }

  /**
   * Creates a skin for a mesh whose bone indices refer to `names`. Its vertices are in the space of the animator's
   * sprite.
   */
  skin(names: readonly string[]): Skin {
    const known = names.filter((name) => this.bones.has(name));
    return new Skin(
      known.map((name) => this.bones.get(name)!),
      known.map((name) => this.resting.get(name)!),
    );
  }

  /** Returns a bone's height in the pose in which the skins were modelled. */
  restingHeight(name: string): number | undefined {
    return this.resting.get(name)?.clone().invert().elements[13];
  }

  private build({ name, pos, rot, children = [] }: BoneData): Bone {
    const bone = new Bone();
    bone.name = name;
    if (pos) bone.position.fromArray(pos);
    if (rot) bone.quaternion.fromArray(rot);
    this.bones.set(name, bone);
    for (const child of children) bone.add(this.build(child));
    return bone;
  }
}
