import type { ECSWorld, Entity } from '#src/ecs/core';
import type { Id, Pt_c } from '#src/proto';
import type { Point } from './facing';
import type { SkillItem } from './SkillItem';
import { type SkillPort, unseenSkills } from './skillPort';

/** Enemies that have just died, each with its screen position. */
export interface EnemyDeath {
  /** Id of the first enemy. */
  mId: Id;
  mIds: Id[];
  mPos: Point[];
}

/** Hooks that the fight steps need from the host, in addition to the world's. Fights also run with the defaults. */
export interface FightPort extends SkillPort {
  onEnemyDead(death: EnemyDeath): void;
  getStageCenter(): Point;

  /** Creates a skill's summon, if it has one. */
  createCaller(master: Entity, world: ECSWorld, skill: SkillItem): Entity | undefined;
  /** Adds the summon of a report's command to the fighters. */
  createCallerFighterByServer(command: Pt_c, entities: Entity[], world: ECSWorld): void;

  /** Returns the ground height at the point for a visible fighter, otherwise undefined. */
  getHeight(entity: Entity, point: Point): number | undefined;
  /** Plays the two effects of a teleport, one at its start and one at its end. */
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
