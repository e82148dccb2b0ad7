import { Component3D, type Sprite3D, Vector3 } from '#d3';
import { stage } from '#engine';
import { AnimModelCtrl } from './AnimModelCtrl';

/** Fraction of the distance that a pet catches up per second. */
const SMOOTH = 1;

const [target, owner, pet, forward, up] = Array.from({ length: 5 }, () => new Vector3());

/** Makes a pet trail behind a sprite. */
export class PetFollowScript extends Component3D {
  /** Offset as [sideways, up, behind]. */
  private backOffset: readonly number[] = [2, 1, 3];
  private followed: Sprite3D | null = null;

  get isFollow(): boolean {
    return this.followed !== null;
  }

  setFollowSp(sprite: Sprite3D): void {
    this.followed = sprite;
  }

  setFollowOffset(offset: readonly number[] | undefined): void {
    if (offset?.length === 3) this.backOffset = offset;
  }

  isFollowTarget(sprite: Sprite3D): boolean {
    return this.followed === sprite;
  }

  unFollowSp(sprite: Sprite3D): void {
    if (this.isFollowTarget(sprite)) this.followed = null;
  }

  updatePet(seconds: number): void {
    const { followed, owner: sprite, backOffset } = this;
    if (!followed || sprite.destroyed) return;
    const [side = 0, height = 0, depth = 0] = backOffset;
    followed.transform.getPosition(owner);
    sprite.transform.getPosition(pet);
    if ((owner.x - pet.x) ** 2 + (owner.z - pet.z) ** 2 <= depth ** 2 + side ** 2) {
      this.play('idle');
      return;
    }
    this.play('run');
    followed.transform.getForward(forward);
    followed.transform.getUp(up).scale(1 + height);
    target
      .set(forward.x * side, forward.y, forward.z * depth)
      .add(owner)
      .add(up);
    // Snap to the target while the page is hidden, because the next frame may be minutes away.
    pet.lerp(target, stage.isVisible ? Math.min(1, SMOOTH * seconds) : 1);
    sprite.transform.setPosition(pet.x, pet.y, pet.z);
    sprite.transform.rotationEuler = target.set(0, followed.transform.rotationEuler.y, 0);
  }

  private play(name: string): void {
    const { ctrl } = this.owner;
    if (ctrl instanceof AnimModelCtrl && !ctrl.isAnimPlaying(name)) ctrl.playAnim(name, null, 1, false);
  }
}
