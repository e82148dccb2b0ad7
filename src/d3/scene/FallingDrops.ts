import type { Vector3 } from '#d3';
import { timer } from '#engine';
import { rareDropEffect } from '#src/config/quality';
import { EffectSprite } from '../models/EffectSprite';
import { SceneEvent } from '../sceneEvents';
import type { BaseShowScene } from './BaseShowScene';

const CHEST = 'baoxiang_pinzhi_white';
/** Metres per second. */
const SPEED_UP = 10;
/** Metres that a chest falls in its first second. The way grows by the cube of the time. */
const FALL = 80;
/** Seconds until a chest is back on the floor. */
const FLIGHT = Math.sqrt(SPEED_UP / FALL);
/** Width of the range from which horizontal speeds are picked at random. */
const SCATTER = 6;

interface Drop {
  readonly chest: EffectSprite;
  readonly item: EffectSprite;
  readonly start: Vector3;
  readonly speedX: number;
  readonly speedZ: number;
  /** Time since the start. */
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

  /** Moves each chest until it is back on the floor. */
  fall(seconds: number): void {
    for (const drop of this.drops) {
      if (drop.seconds >= FLIGHT) continue;
      drop.seconds = Math.min(FLIGHT, drop.seconds + seconds);
      const { chest, start, speedX, speedZ, seconds: time } = drop;
      const height = SPEED_UP * time - FALL * time ** 3;
      chest.setPos(start.x + speedX * time, start.y + height, start.z + speedZ * time);
    }
  }

  clear(): void {
    for (const drop of this.drops) this.free(drop);
  }

  private start({ chest, item, from, rare, duration }: DropStart): void {
    const drop: Drop = {
      chest,
      item,
      start: from.clone(),
      speedX: scattered(),
      speedZ: scattered(),
      seconds: 0,
    };
    this.drops.add(drop);
    this.scene.addToScene(chest.sp);
    chest.active = true;
    chest.setPos(from.x, from.y, from.z);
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
