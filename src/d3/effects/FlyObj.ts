import { Vector3 } from '#d3';
import type { AnimModelCtrl } from '../models/AnimModelCtrl';
import type { EffectSprite } from '../models/EffectSprite';
import { SpriteUse } from '../models/SpriteUse';

/** Metres per second at speed 1. */
const PACE = 2;

const at = new Vector3();
const way = new Vector3();

/** A bullet. It flies straight to where its target was at the start. */
export class FlyObj {
  private readonly bullet: SpriteUse<EffectSprite>;
  private readonly target: SpriteUse<AnimModelCtrl>;
  private readonly targetPos = new Vector3();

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

  /** Starts the flight from the bullet's current position. */
  calculateLerp(targetPoint: Vector3): void {
    this.bullet.sprite.active = true;
    this.targetPos.copy(targetPoint);
  }

  /** Moves the bullet. Returns false once it has arrived or was removed. */
  fly(seconds: number): boolean {
    if (this.bullet.isOver) return false;
    const { sprite } = this.bullet;
    way.copy(this.targetPos).sub(sprite.sp.transform.getPosition(at));
    const step = PACE * (this.speed || 1) * seconds;
    if (way.lengthSq() > step ** 2) {
      at.add(way.normalize().scale(step));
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
