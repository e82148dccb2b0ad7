import type { Entity } from '#src/ecs/core';
import type { SkillEffect } from './SkillEffect';

/** The caster and targets of a skill that is being shown. */
export interface SkillShow {
  caster: Entity;
  targets: readonly Entity[];
  speed: number;
  /** Whether bullets fly to all targets instead of only the first. */
  bulletToAll: boolean;
}

/** Hooks that skills and buffs use to show their effects. Times are in milliseconds. */
export interface SkillPort {
  /** Returns handles for stopping the effects. */
  playSkillTimeLine(effects: readonly SkillEffect[], show: SkillShow): number[];
  stopSkillTimeLine(handles: readonly number[]): void;
  /** Plays an effect attached to an entity. */
  playBindEffect(entity: Entity, url: string, nodeName: string, duration: number): void;
  /** Plays the cut-in in which the caster of a big skill crosses the screen. */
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
