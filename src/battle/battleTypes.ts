import { type Id, type Pt_WarHeroAtt, StageMsg } from '#src/proto';
import type { SideInfo } from './fighterConfigs';
import type { EnemyDeath } from './rules/fightPort';

/** Reports that a wave of the field is over, and asks for the next one. */
export const PT_ID_FINISH_ONE_BOUT = StageMsg.NextFieldMonsters;
export { FIELD_VIEW_ID } from '#src/config/viewIds';
/** Row of `cfg_functionopen`. */
export const FIELD_FUNC_ID = 380101;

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

/** What a fighter did in a fight. */
export interface BattleStat {
  hurt: number;
  bear: number;
  heal: number;
}

/** Shares of HP by hero. */
export type HpShares = ReadonlyMap<Id, number>;
export type OnHpUpdate = (own: HpShares, enemies: HpShares) => void;

/** What a reported fight is set up with. */
export interface CommandFightConfig {
  mapId: number;
  warHeros: readonly Pt_WarHeroAtt[];
  /** Shown while scene and models load; true unless said otherwise. */
  isShowLoading?: boolean;
  isShowWait?: boolean;
  /** The fight may show full-screen stunts. */
  withFullScreenEffect?: boolean;
  /** Of several places for fights on the map. */
  mapPointIndex?: number;
  /** The teams walk in before the first round. */
  isMoveToStandBeforeReady?: boolean;
  isUseSvrAtt?: boolean;
  /** Plays between the set-up and the start. */
  storyId?: number;
  enemyTeamInfo?: SideInfo;
  selfTeamInfo?: SideInfo;
  /** The player is the one who was attacked. */
  isDefenser?: boolean;
  mids?: unknown;
  mDatas?: unknown;
}
