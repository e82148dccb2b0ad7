import type { Vector3 } from '#d3';
import { timer } from '#engine';
import { rareDropEffect } from '#src/config/quality';
import { EffectSprite } from '../models/EffectSprite';
import { SceneEvent } from '../sceneEvents';
import type { BaseShowScene } from './BaseShowScene';

const CHEST = 'baoxiang_pinzhi_white';
const SPEED_UP = 10;
const GRAVITY = 8;
/** Width of the range from which horizontal speeds are picked at random. */
const SCATTER = 6;

interface Drop {
  readonly chest: EffectSprite;
  readonly item: EffectSprite;
  readonly floor: number;
  readonly speedX: number;
  readonly speedZ: number;
  speedUp: number;
  seconds: number;
}

const scattered = (): number => SCATTER * (Math.random() - 0.5);

/** Chests with an item's model in them. They jump up, fall, rest for a while and emit an event when they disappear. */
export class FallingDrops {
  private readonly drops = new Set<Drop>();

  constructor(private readonly scene: BaseShowScene) {}

  drop(from: Vector3, rare: number, modelUrl: string, duration: number): void {
    const chestUrl = m.yd3Mgr.getEffectUrl(CHEST);
    const start = (): void => {
      const [chest, item] = [chestUrl, modelUrl].map((url) => m.gPoolMgr.get<EffectSprite>(url));
      if (chest && item) {
        this.start({ chest, item, from, rare, duration });
        return;
      }
      chest?.remove();
      item?.remove();
    };
    const missing = [chestUrl, modelUrl].filter((url) => !m.gPoolMgr.hasCreateFunc(url));
    if (missing.length === 0) {
      start();
      return;
    }
    m.yd3Mgr.loadD3(missing, () => {
      if (this.scene.isDestroyed) return;
      m.yd3Mgr.preCreateD3Sprite(missing, 0, EffectSprite);
      start();
    });
  }

  /** Moves each chest until it reaches its floor. */
  fall(seconds: number): void {
    for (const drop of this.drops) {
      const { x, y, z } = drop.chest.Pos;
      if (y <= drop.floor) continue;
      drop.seconds += seconds;
      // This uses the total time since the drop started, not the frame time.
      drop.speedUp -= GRAVITY * drop.seconds;
      drop.chest.setPos(x + drop.speedX * seconds, y + drop.speedUp * seconds, z + drop.speedZ * seconds);
    }
  }

  clear(): void {
    for (const drop of this.drops) this.free(drop);
  }

  private start({ chest, item, from, rare, duration }: DropStart): void {
    const drop: Drop = {
      chest,
      item,
      floor: from.y,
      speedX: scattered(),
      speedZ: scattered(),
      speedUp: SPEED_UP,
      seconds: 0,
    };
    this.drops.add(drop);
    this.scene.addToScene(chest.sp);
    chest.active = true;
    chest.setPos(from.x, from.y + 0.1, from.z);
    item.add(chest.sp);
    item.setLocalPos(0, 0, 0);
    chest.sp.getChildByName('b')?.animator?.play(rareDropEffect[rare]);
    timer.once(duration, chest, () => this.end(drop, rare));
  }

  private end(drop: Drop, rare: number): void {
    const pos = this.scene.covertD3PointToD2Point(drop.chest.Pos);
    this.free(drop);
    m.gEventMgr.event(SceneEvent.DROP_END, { pos, rare });
  }

  private free(drop: Drop): void {
    this.drops.delete(drop);
    drop.item.remove();
    drop.chest.remove();
  }
}

interface DropStart {
  readonly chest: EffectSprite;
  readonly item: EffectSprite;
  readonly from: Vector3;
  readonly rare: number;
  readonly duration: number;
}
