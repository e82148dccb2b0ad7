import type { Entity } from '#src/ecs/core';
import type { SkillEffect } from './SkillEffect';

/** Who uses a skill on whom. */
export interface SkillShow {
  caster: Entity;
  targets: readonly Entity[];
  speed: number;
  /** Bullets fly to all targets, not only to the first. */
  bulletToAll: boolean;
}

/** What skills and buffs ask of the programs around them, to be seen. Times are in milliseconds. */
export interface SkillPort {
  /** Answers handles by which it can be stopped. */
  playSkillTimeLine(effects: readonly SkillEffect[], show: SkillShow): number[];
  stopSkillTimeLine(handles: readonly number[]): void;
  /** On a figure. */
  playBindEffect(entity: Entity, url: string, nodeName: string, duration: number): void;
  /** Lets the caster of a big skill cross the screen. */
  startBigSkill(clasId: number, picture: string | undefined, camp: number): void;

  blackScreen(duration: number, caster: Entity): void;
  motionBlur(caster: Entity, duration: number, level: number, radius: number): void;
  screenVibrate(duration: number, amplitude: number, interval: number): void;
  timeScale(tweenTime: number, scale: number, hold: number): void;

  isBuffLogOn(): boolean;
}

const nothing = () => {};

export const unseenSkills: SkillPort = {
  playSkillTimeLine: () => [],
  stopSkillTimeLine: nothing,
  playBindEffect: nothing,
  startBigSkill: nothing,
  blackScreen: nothing,
  motionBlur: nothing,
  screenVibrate: nothing,
  timeScale: nothing,
  isBuffLogOn: () => false,
};
