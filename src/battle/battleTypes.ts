import { type Id, type Pt_WarHeroAtt, StageMsg } from '#src/proto';
import type { SideInfo } from './fighterConfigs';
import type { EnemyDeath } from './rules/fightPort';

/** Reports that a wave of the field is over, and asks for the next one. */
export const PT_ID_FINISH_ONE_BOUT = StageMsg.NextFieldMonsters;
export { FIELD_VIEW_ID } from '#src/config/viewIds';
/** Row of `cfg_functionopen`. */
export const FIELD_FUNC_ID: FuncId = 380101;

/** Keys of `cfg_instance`. */
export enum EBattleCopyType {
  NONE = 0,
  EXP_COPY = 1,
  WORLD_BB = 2,
  PERSON_BB = 3,
  VIP_COPY = 4,
  RADJUNGLE_COPY = 7,
  MAIN_LINE_COPY = 8,
  MISSION_COPY = 9,
  ARENA_COPY = 101,
}

/** Events on `gEventMgr`. */
export const BattleEvent = {
  ON_MAIN_BATTLE_END: 'ON_MAIN_BATTLE_END',
  ON_ENEMY_DEAD: 'ON_ENEMY_DEAD',
} as const;

declare global {
  interface GameEvents {
    [BattleEvent.ON_MAIN_BATTLE_END]: [isWon: boolean];
    [BattleEvent.ON_ENEMY_DEAD]: [EnemyDeath];
  }
}

export enum WarResult {
  WON = 1,
  LOST = 2,
}

/** A fighter's damage dealt, damage taken and healing in one fight. */
export interface BattleStat {
  hurt: number;
  bear: number;
  heal: number;
}

/** HP fractions (0 to 1) by hero id. */
export type HpShares = ReadonlyMap<Id, number>;
export type OnHpUpdate = (own: HpShares, enemies: HpShares) => void;

/** Setup of a replayed fight. */
export interface CommandFightConfig {
  mapId: number;
  warHeros: readonly Pt_WarHeroAtt[];
  /** Has no effect: the scene always loads without the loading screen. */
  isShowLoading?: boolean;
  isShowWait?: boolean;
  /** Whether the fight may show full-screen stunts. */
  withFullScreenEffect?: boolean;
  /** Index of the fight location, on maps that have several. */
  mapPointIndex?: number;
  /** Whether the teams walk in before the first round. */
  isMoveToStandBeforeReady?: boolean;
  isUseSvrAtt?: boolean;
  /** Story to play between setup and start. */
  storyId?: number;
  enemyTeamInfo?: SideInfo;
  selfTeamInfo?: SideInfo;
  /** True if the player is the defender. */
  isDefenser?: boolean;
  mids?: unknown;
  mDatas?: unknown;
}
