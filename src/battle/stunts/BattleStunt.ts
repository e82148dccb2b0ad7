/*
 * Gives fights one entry point to their visual stunts, each of which is carried out by a helper. A
 * stunt can be started by id through `play` or by calling its member directly; both ways reach the
 * same helper. The helpers keep their own timers and nodes, so one `BattleStunt` should be kept
 * for as long as its effects run.
 */
import type { Entity } from '#src/ecs/core';
import { BlackScreen } from './BlackScreen';
import { DragRotation } from './DragRotation';
import { LightUp } from './LightUp';
import { MotionBlur } from './MotionBlur';
import { timeScale } from './slowMotion';
import { Vibration } from './Vibration';

const STUNTID = { BLACKSCREEN: 1, HIGHTLIGHT: 2, MOTIONBLUR: 3, SCREENVIBRATE: 4, TIMESCALE: 5 } as const;

/** Each stunt's arguments. Times are in milliseconds. */
interface Stunts {
  [STUNTID.BLACKSCREEN]: [duration: number, entity?: Entity];
  [STUNTID.HIGHTLIGHT]: [duration: number, entity?: Entity];
  [STUNTID.MOTIONBLUR]: [duration: number, entity: Entity, level?: number, radius?: number];
  [STUNTID.SCREENVIBRATE]: [duration: number, amplitude?: number, interval?: number];
  [STUNTID.TIMESCALE]: [tweenTime: number, scale?: number, hold?: number];
}

/** Full-screen, camera and time effects for fights. */
export class BattleStunt {
  static readonly STUNTID = STUNTID;

  private readonly light = new LightUp();
  private readonly black = new BlackScreen();
  private readonly blur = new MotionBlur();
  private readonly vibration = new Vibration();
  private readonly rotation = new DragRotation();

  /**
   * The arrow functions read the members only when called, so the table can stand above the fields
   * it uses. Omitted arguments arrive as undefined and get the helper's defaults, such as level 10
   * and radius 0.5 for a blur.
   */
  private readonly stunts: { readonly [Id in keyof Stunts]: (...args: Stunts[Id]) => void } = {
    [STUNTID.BLACKSCREEN]: (duration, entity) => this.blackScreen(duration, entity),
    [STUNTID.HIGHTLIGHT]: (duration, entity) => this.hightLight(duration, entity),
    [STUNTID.MOTIONBLUR]: (duration, entity, level, radius) => this.motionBlur(duration, entity, level, radius),
    [STUNTID.SCREENVIBRATE]: (duration, amplitude, interval) => this.screenVibrate(duration, amplitude, interval),
    [STUNTID.TIMESCALE]: (tweenTime, scale, hold) => this.timeScale(tweenTime, scale, hold),
  };

  /** Files to load before fights. */
  get preload(): readonly string[] {
    return BlackScreen.files;
  }

  /** Unknown ids are ignored. */
  play<Id extends keyof Stunts>(id: Id, ...args: Stunts[Id]): void {
    this.stunts[id]?.(...args);
  }

  /** Darkens everything except the fighter. */
  blackScreen(duration: number, entity?: Entity): void {
    this.black.show(duration);
    // Both effects get the same duration, so the fighter stops glowing when the darkness ends.
    // Without an entity, only the darkness is shown.
    this.hightLight(duration, entity);
  }
  /**
   * Field initializers run in order, so the helpers must stay declared above the members taken
   * from them.
   */
  readonly hightLight = this.light.show;
  readonly motionBlur = this.blur.show;
  readonly screenVibrate = this.vibration.start;
  readonly timeScale = timeScale;

  /** Lets the player rotate the camera around the fighter that it follows. */
  readonly openRotateAround = this.rotation.open;
  readonly closeRotateAround = this.rotation.close;
}
