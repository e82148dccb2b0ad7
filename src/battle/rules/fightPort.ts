import type { ECSWorld, Entity } from '#src/ecs/core';
import type { Id, Pt_c } from '#src/proto';
import type { Point } from './facing';
import type { SkillItem } from './SkillItem';
import { type SkillPort, unseenSkills } from './skillPort';

/** Enemies that have just fallen, each with its place on the screen. */
export interface EnemyDeath {
  /** The first one. */
  mId: Id;
  mIds: Id[];
  mPos: Point[];
}

/** What the steps of a fight ask of the programs around them, beyond what the world does. They run without any. */
export interface FightPort extends SkillPort {
  onEnemyDead(death: EnemyDeath): void;
  getStageCenter(): Point;

  /** The summon of a skill, unless there is none. */
  createCaller(master: Entity, world: ECSWorld, skill: SkillItem): Entity | undefined;
  /** Adds the summon of a report's command to the fighters. */
  createCallerFighterByServer(command: Pt_c, entities: Entity[], world: ECSWorld): void;

  /** Height of the ground under a fighter that is seen, nothing for others. */
  getHeight(entity: Entity, point: Point): number | undefined;
  /** Two effects of a flash: one where it starts, one where it ends. */
  playFlashEf(entity: Entity, effects: readonly string[], nodeName: string): void;
}

const nothing = () => undefined;

export const unseenFights: FightPort = {
  ...unseenSkills,
  onEnemyDead: nothing,
  getStageCenter: () => ({ x: 0, y: 0 }),
  createCaller: nothing,
  createCallerFighterByServer: nothing,
  getHeight: nothing,
  playFlashEf: nothing,
};

export const fightPort: FightPort = { ...unseenFights };
