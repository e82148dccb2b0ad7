import { Vector3 } from '#d3';
import type { AnimModelCtrl } from '../models/AnimModelCtrl';
import type { EffectSprite } from '../models/EffectSprite';
import { SpriteUse } from '../models/SpriteUse';

/** Distance per frame at speed 1. */
const STEP = 0.033;

const at = new Vector3();

/** A bullet. It flies straight to where its target was at the start. */
export class FlyObj {
  private readonly bullet: SpriteUse<EffectSprite>;
  private readonly target: SpriteUse<AnimModelCtrl>;
  private readonly lerp = new Vector3();
  private readonly targetPos = new Vector3();
  /** Squared length of the whole flight. `minDistance` is that of one step. */
  private maxDistance = 0;
  private minDistance = 0;

  constructor(
    bullet: EffectSprite,
    target: AnimModelCtrl,
    private readonly speed: number,
    /** Called with null if the target has died meanwhile. */
    private readonly onEnd: (target: AnimModelCtrl | null) => void,
  ) {
    this.bullet = new SpriteUse(bullet);
    this.target = new SpriteUse(target);
  }

  /** Computes the flight from the bullet's current position. */
  calculateLerp(targetPoint: Vector3): void {
    const { sprite } = this.bullet;
    sprite.active = true;
    this.targetPos.copy(targetPoint);
    this.lerp.copy(targetPoint).sub(sprite.sp.transform.getPosition(at));
    this.maxDistance = this.lerp.lengthSq();
    this.lerp.normalize().scale(STEP * (this.speed || 1));
    this.minDistance = this.lerp.lengthSq();
  }

  /** Advances one frame. Returns false once the bullet has arrived or was removed. */
  fly(): boolean {
    if (this.bullet.isOver) return false;
    const { sprite } = this.bullet;
    const distance = sprite.sp.transform.getPosition(at).distanceToSquared(this.targetPos);
    if (distance > this.minDistance && distance <= this.maxDistance) {
      at.add(this.lerp);
      sprite.setPos(at.x, at.y, at.z);
      return true;
    }
    this.end(this.target.isOver);
    return false;
  }

  end(isTargetDead: boolean): void {
    this.onEnd(isTargetDead ? null : this.target.sprite);
    this.bullet.end();
  }
}
