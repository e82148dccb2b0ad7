import type { Entity } from '../../ecs/core';

/** Effects of fights on the whole screen and on the camera. */
export class BattleStunt {
  static readonly STUNTID = { BLACKSCREEN: 1, HIGHTLIGHT: 2, MOTIONBLUR: 3, SCREENVIBRATE: 4, TIMESCALE: 5 } as const;

  /** Files to load before fights. */
  get preload(): readonly string[] {
    return ['d3Res/d3Effects/black_ground.lh'];
  }

  play(_id: 1 | 2, duration: number, entity?: Entity): void;
  play(_id: 3, duration: number, entity: Entity, level?: number, radius?: number): void;
  play(_id: 4, duration: number, amplitude?: number, interval?: number): void;
  play(_id: 5, tweenTime: number, scale?: number, hold?: number): void;
  play(): void {}

  openRotateAround(_entity: Entity, _maxDegrees = 35, _backTime = 500): void {}
  closeRotateAround(): void {}
}
