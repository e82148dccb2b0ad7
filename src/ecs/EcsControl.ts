/*
 * Describes the controller as a type alone, so that code which calls it need not import the class
 * and its parts. The imports are types too and disappear when compiled. Map entries report their
 * outcome through the promise, while the lookups for the leader, the NPCs and the enemies return
 * undefined when there is nothing to find.
 */
import type { DisplayNode, Timer } from '#engine';
import type { FighterConfig } from '../battle/rules/FighterConfig';
import type { Point } from '../battle/rules/facing';
import type { BaseShowScene, ShowSceneClass } from '../d3/scene/BaseShowScene';
import type { Id } from '../proto';
import type { ECSWorld, Entity, ROLE_TYPE } from './core';
import type { LECSNode } from './LECSNode';

declare global {
  interface Modules {
    ecsCtrl: EcsControl;
  }
}

/** What others call of the battle world's controller. */
export interface EcsControl {
  readonly world: ECSWorld;
  readonly timer: Timer;
  /** 0 before a map is entered. */
  readonly curMapId: number;
  readonly isInSafeMap: boolean;
  /**
   * False on a single-player map, although `isInSafeMap` is true there.
   */
  readonly isInMutiSafeMap: boolean;
  /** The player walks the leader by tap or joystick. */
  readonly isInPlayerCtrl: boolean;
  canClickMove: boolean;

  initECS(): Promise<void>;
  startECS(scene: BaseShowScene): void;
  stopECS(): void;
  pauseWorld(): void;
  resumeWorld(): void;
  getCurScene(): BaseShowScene | null;
  getCurHudRoot(): DisplayNode;
  hideHud(): void;
  showHud(): void;
  isColliderByRoleType(roleType: ROLE_TYPE): boolean;
  refreshEntity(): void;

  /**
   * Resolves to true once the map is entered. It is false if the player is already there, the
   * server refuses, or the map or its scene cannot be loaded; he then stays on the current map.
   */
  onEnterSafeMap(
    mapId: number,
    skipLeaveNotice?: boolean,
    resources?: readonly string[] | null,
    bornPosition?: Point | null,
    isQuiet?: boolean,
  ): Promise<boolean>;
  /**
   * Enters without asking the server. `bornPosition` is a world position, so x is negative: -8, 9
   * stands for column 8, row 9.
   */
  onEnterSingleMap(mapId: number, bornPosition?: Point | null): Promise<boolean>;
  /**
   * Null means that the map is missing or its scene failed to load, and that the previous map is
   * still the current one.
   */
  onEnterBattleMap(
    type: ShowSceneClass,
    mapId: number,
    showLoading?: boolean,
    resources?: readonly string[] | null,
  ): Promise<BaseShowScene | null>;
  onEnterSkarnMap(): Promise<BaseShowScene | null>;
  /**
   * Returns at once. A shared map entry that is still loading is given up.
   */
  onEnterOtherMap(mapId: number): void;
  onLeaveSafeMap(): void;

  initMapNPC(): Promise<void>;
  clearMapNPCShow(): void;
  /**
   * Keyed by the id of the NPC's table row, with a list for each id.
   */
  getCurMapNpcMap(): ReadonlyMap<number, Entity[]> | undefined;
  setNpcLifeType(entity: Entity, isDead: boolean): void;

  showLeader(): Promise<void>;
  hideLeader(): void;
  updateLeader(): Promise<void>;
  /**
   * Undefined for an account without heroes, even on a map that was entered successfully.
   */
  getLeader(): Entity | undefined;
  getLeaderNode(): LECSNode | undefined;
  getLeaderPos(): Point | undefined;
  getLeaderModelRes(): string | undefined;
  getFightLeader(): Entity | undefined;
  getLastSafePos(mapId: number): Point | undefined;
  onClickMove(): void;
  moveTo(position: Point | undefined): void;
  gotoTarPos(position: Point | undefined, onArrive?: () => void): void;
  gotoNPC(npcId: number, onArrive?: () => void): void;
  stopLeaderMove(): void;

  getSelfTeamCfg(): Promise<FighterConfig[]>;
  /** The live lists: copy them before building or destroying fighters. */
  getSelfTeam(): Entity[];
  getEnemys(): Entity[];
  getMonsterEnemy(clasId: number): Entity | undefined;
  showSelfTeam(): void;
  hideSelfTeam(): void;
  clearSelfTeam(): void;
  updateBossHp(boss: { boss_id: Id; now_hp: number; init_hp: number }): void;
}
