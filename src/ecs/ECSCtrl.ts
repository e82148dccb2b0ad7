/*
 * Joins the parts of the battle world into one module and offers their functions under one name.
 * The parts are built in order of dependency and share the same `Teams`, `Leader`, `LeaderWalk`
 * and `EntitySync` objects, so a change made by a map entry is seen by the functions for the
 * leader and for other players. Most calls go straight to the part that holds the state. `initECS`
 * and `updateLeader` add steps of their own: the first opens the world and loads its views, the
 * second dresses the leader after an exchange.
 */
import type { Sprite } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { connectWorld } from './connectWorld';
import { BattleWorld } from './control/BattleWorld';
import { Leader } from './control/Leader';
import { LeaderControl } from './control/LeaderControl';
import { LeaderWalk } from './control/LeaderWalk';
import { MapNpcs } from './control/MapNpcs';
import { Maps } from './control/Maps';
import { buildPlayerEntity } from './control/playerFigure';
import { Teams } from './control/Teams';
import { clearSummonMonster, type ECSWorld, HUD_TYPE } from './core';
import { EntitySync } from './EntitySync';
import * as resources from './fighters/fighterResources';
import * as heroes from './fighters/heroFighters';
import * as monsters from './fighters/monsterFighters';
import * as summons from './fighters/summons';

declare global {
  interface Modules {
    ecsCtrl: ECSCtrl;
  }
}

/**
 * `open` waits for these views, so they are loaded by the time `initECS` resolves.
 */
const HUD_KINDS: ViewName[] = [HUD_TYPE.PLAYER, HUD_TYPE.BOSS_INFO, HUD_TYPE.NB_MONSTER];

/**
 * Manages the battle world and everything in it, apart from the combat rules. A facade over the classes in `control/`.
 */
@Injectable(moduleInjector)
export class ECSCtrl extends Module {
  static override readonly _name = 'ecsCtrl';

  /**
   * Field initializers run from top to bottom. Each part must stand below the parts it receives,
   * and the forwarded functions further down must stand below all of them; moving a line up would
   * hand over undefined.
   */
  private readonly battle = new BattleWorld();
  private readonly teams = new Teams();
  private readonly leader = new Leader(this.teams);
  private readonly eSSync = new EntitySync(this.leader);
  private readonly walk = new LeaderWalk(this.leader, this.eSSync);
  /**
   * The click check is wrapped in a function, so `hudSys` is looked up when a tap is checked and
   * not while the controller is being built.
   */
  private readonly control = new LeaderControl(this.leader, this.walk, this.eSSync, () =>
    this.battle.hudSys.checkClickEntity(),
  );
  private readonly npcs = new MapNpcs();
  /**
   * `Maps` receives the very objects used here, not its own. The leader it places on a map is
   * therefore the one that `getLeader` returns.
   */
  private readonly maps = new Maps({
    battle: this.battle,
    leader: this.leader,
    walk: this.walk,
    control: this.control,
    npcs: this.npcs,
    sync: this.eSSync,
  });

  /**
   * Undefined until the first `initECS`. Afterwards it holds the promise of that one opening,
   * whether it is still running or done.
   */
  private opening: Promise<void> | undefined;

  override start(): void {
    connectWorld();
  }

  override afterStart(): void {
    // The handler is a function of the leader, so the leader is passed along with it.
    m.role_m.onRoleUpGrade.add(this.leader.onRoleUpGrade, this.leader);
  }

  // ── The world ──

  get world(): ECSWorld {
    // Read on every access, so callers get the world that `battle` holds at that moment.
    return this.battle.world;
  }

  /** Creates the world once. It stays paused until a map is entered. */
  readonly initECS = (): Promise<void> => {
    ELog.d('initECS');
    // Storing the promise and not a finished flag makes callers who arrive during the opening wait
    // for the same run. `open` would otherwise register its listeners twice.
    this.opening ??= this.open();
    return this.opening;
  };

  /**
   * The functions are copied from their parts without binding. Called through the controller, an
   * ordinary method would get the controller as `this`, so a function forwarded this way must be
   * an arrow function or otherwise independent of its caller.
   */
  readonly startECS = this.battle.startECS;
  readonly stopECS = this.battle.stopECS;
  readonly pauseWorld = this.battle.pauseWorld;
  readonly resumeWorld = this.battle.resumeWorld;
  readonly getCurScene = this.battle.getCurScene;
  /**
   * A function of its own, because `hudUIRoot` is a value: it has to be read at the time of the
   * call.
   */
  readonly getCurHudRoot = (): Sprite => this.battle.hudUIRoot;
  readonly hideHud = this.battle.hideHud;
  readonly showHud = this.battle.showHud;
  readonly figureAtPointer = this.battle.figureAtPointer;
  readonly isColliderByRoleType = this.battle.isColliderByRoleType;
  readonly refreshEntity = this.eSSync.refreshEntity;

  // ── Maps ──

  /** The current map id, or 0 before a map is entered. */
  get curMapId(): number {
    return this.maps.curMapId;
  }
  get isInSafeMap(): boolean {
    return this.maps.isInSafeMap;
  }
  get isInMutiSafeMap(): boolean {
    // Narrower than `isInSafeMap`: after `onEnterSingleMap` that one is true and this one false,
    // because the server was not asked.
    return this.maps.isInMutiSafeMap;
  }
  readonly onEnterSafeMap = this.maps.onEnterSafeMap;
  readonly onEnterSingleMap = this.maps.onEnterSingleMap;
  readonly onEnterBattleMap = this.maps.onEnterBattleMap;
  readonly onEnterSkarnMap = this.maps.onEnterSkarnMap;
  readonly onEnterOtherMap = this.maps.onEnterOtherMap;
  readonly onLeaveSafeMap = this.maps.onLeaveSafeMap;
  /**
   * Pass the result to `onEnterSafeMap` as the born position to put the leader back where he last
   * stood on that map.
   */
  readonly getLastSafePos = this.maps.getLastSafePos;

  readonly initMapNPC = this.npcs.initMapNPC;
  readonly clearMapNPCShow = this.npcs.clearMapNPCShow;
  readonly getCurMapNpcMap = this.npcs.getCurMapNpcMap;
  readonly setNpcLifeType = this.npcs.setNpcLifeType;

  // ── The leader ──

  readonly showLeader = this.leader.showLeader;
  readonly hideLeader = this.leader.hideLeader;
  /**
   * The order matters. `dressLeader` applies the mount and pet that the server sent earlier, so it
   * has to wait until the new figure has replaced the old one.
   */
  readonly updateLeader = async (): Promise<void> => {
    await this.leader.updateLeader();
    this.eSSync.dressLeader();
  };
  readonly getLeader = this.leader.getLeader;
  readonly getLeaderNode = this.leader.getLeaderNode;
  readonly getLeaderPos = this.leader.getLeaderPos;
  readonly getLeaderModelRes = this.leader.getLeaderModelRes;
  readonly buildPlayerEntity = buildPlayerEntity;

  readonly onClickMove = this.walk.onClickMove;
  readonly moveTo = this.walk.moveTo;
  readonly gotoTarPos = this.walk.gotoTarPos;
  readonly gotoNPC = this.walk.gotoNPC;
  readonly ifStopped = this.walk.ifStopped;
  readonly stopGoto = this.walk.stopGoto;
  readonly stopLeaderMove = this.walk.stopLeaderMove;
  readonly startLeaderCtrl = this.control.startLeaderCtrl;
  readonly stopLeaderCtrl = this.control.stopLeaderCtrl;

  /** True while the player moves the leader by tap or joystick. */
  get isInPlayerCtrl(): boolean {
    return this.walk.isInPlayerCtrl;
  }
  /** Whether taps on the ground move the leader. */
  get canClickMove(): boolean {
    return this.control.canClickMove;
  }
  set canClickMove(canMove: boolean) {
    // Written through to `control`, which keeps the only copy of the flag; there is none here that
    // could differ from it.
    this.control.canClickMove = canMove;
  }

  // ── Teams ──

  readonly getSelfTeamCfg = this.teams.getSelfTeamCfg;
  readonly updatePlayerTeamCfgs = this.teams.updatePlayerTeamCfgs;
  readonly updateSelfTeam = this.teams.updateSelfTeam;
  /** These return the live lists, so copy them before creating or destroying fighters. */
  readonly getSelfTeam = this.teams.getSelfTeam;
  readonly getEnemys = this.teams.getEnemys;
  readonly getFightLeader = this.teams.getFightLeader;
  readonly getMonsterEnemy = this.teams.getMonsterEnemy;
  readonly showSelfTeam = this.teams.showSelfTeam;
  readonly hideSelfTeam = this.teams.hideSelfTeam;
  readonly clearSelfTeam = this.teams.clearSelfTeam;
  readonly resetSelfTeamState = this.teams.resetSelfTeamState;
  readonly showEnemys = this.teams.showEnemys;
  readonly hideEnemys = this.teams.hideEnemys;
  readonly clearEnemys = this.teams.clearEnemys;
  readonly initEnemysRotation = this.teams.initEnemysRotation;
  readonly updateBossHp = this.teams.updateBossHp;
  readonly lockEntities = this.teams.lockEntities;
  readonly unlockEntites = this.teams.unlockEntites;
  readonly onEntityDead = this.teams.onEntityDead;
  readonly clearSummonMonster = clearSummonMonster;

  // ── Fighters ──

  readonly createHeroFighter = heroes.createHeroFighter;
  readonly createEnemyFighter = heroes.createEnemyFighter;
  readonly createMonsterFighter = monsters.createMonsterFighter;
  readonly createMonsterFighterByFighterCfg = monsters.createMonsterFighterByFighterCfg;
  readonly createMonsterFighterByServer = monsters.createMonsterFighterByServer;
  readonly createCaller = summons.createCaller;
  readonly createCallerFighterByServer = summons.createCallerFighterByServer;
  readonly createCallerEntity = summons.createCallerEntity;

  private async open(): Promise<void> {
    const { battle, control } = this;
    // Opens the battle first, because `listenTaps` below is given its HUD root.
    battle.open();
    this.teams.listen();
    control.listenTaps(battle.hudUIRoot);
    // Both loads run side by side. The opening is finished when the slower one is, and fails if
    // either fails.
    await Promise.all([battle.hudSys.preloadHuds(HUD_KINDS), control.loadRocker()]);
  }

  /**
   * Static, so the resources of a fighter can be looked up through the class without a controller.
   */
  static readonly getFighterEntityResData = resources.getFighterEntityResData;
  static readonly getFighterResData = resources.getFighterResData;
  static readonly getMonsterResData = resources.getMonsterResData;
  static readonly getUnLoadModelRes = resources.getUnLoadModelRes;
  static readonly preloadSkillResV2 = resources.preloadSkillResV2;
}
