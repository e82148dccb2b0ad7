/*
 * Runs a fight in which monster waves follow each other on one map. init loads everything and
 * places the team, start spawns the first wave and begins the steps, and exitFight cleans up;
 * start does nothing but warn unless init has succeeded. Each step lets AutoFightAI act for all
 * fighters and then uses the counts it returns to spawn a wave or to end the fight. The fight
 * state decides which calls are accepted, and a flag lets the player leave while init is still
 * waiting.
 */
import { partition, uniq } from 'es-toolkit';
import type { Pair } from '#src/config/rows/Row';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { EffectSprite } from '#src/d3/models/EffectSprite';
import {
  AnimComp,
  CampType,
  EAFCompType,
  type Entity,
  FighterComp,
  FighterUIType,
  MovementSystem,
  ROLE_STATE,
  RoleStateComp,
} from '#src/ecs/core';
import { getMonsterResData, getUnLoadModelRes } from '#src/ecs/fighters/fighterResources';
import { LECSNode } from '#src/ecs/LECSNode';
import { MapUtitl } from '#src/map/MapUtitl';
import { CAMERA_LOOK_AT, SELF_TEAM_LOOK_AT, STAND_P_ID1, STAND_P_ID2 } from '#src/map/mapPoints';
import type { HpShares } from '../battleTypes';
import { FieldFightScene } from '../FieldFightScene';
import { FightDataUtil } from '../FightDataUtil';
import { FightSteps } from '../FightSteps';
import { hpSharesOf } from '../hpShares';
import { clearFight, closeFightScene } from '../leaveFight';
import { AutoFightAI } from '../rules/AutoFightAI';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import type { MonsterData } from '../rules/monsterData';
import { lookAtPlace } from './fightCamera';
import { HeroBonuses } from './HeroBonuses';

/**
 * init goes through the two INIT stages, start sets FIGHTING, stopFight sets FIGHT_END, and
 * exitFight or a failed init returns to NONE. The enum has to stay numeric, because the warning in
 * start looks up the state's name by its number.
 */
export enum BrushFightState {
  NONE,
  INIT_FIGHT_START,
  INIT_FIGHT_END,
  FIGHTING,
  FIGHT_END,
}

const { NONE, INIT_FIGHT_START, INIT_FIGHT_END, FIGHTING, FIGHT_END } = BrushFightState;

/**
 * Fallback for points the map does not define. It is one shared object, so its coordinates must
 * not be changed.
 */
const nowhere: Point = { x: 0, y: 0 };

/** Back-to-back monster waves, until the team dies or the caller stops the fight. The last wave repeats. */
export class BrushMonsterBattle {
  private _fightState = NONE;
  private _waveMDatas: readonly MonsterData[] = [];
  /**
   * Stays at the last wave while `wave` keeps counting: with two waves configured, the third spawn
   * has index 1 and wave 3.
   */
  private _curWaveIndex = 0;
  /** Number of waves spawned, including repeats of the last one. */
  wave = 0;
  /** The next wave spawns when at most this many enemies are alive. */
  private _remainEnemyCountLimit = 0;
  /**
   * Collects what inspire adds. It is emptied when a fight stops or is left, so bonuses do not
   * carry over to the next run.
   */
  private readonly inspireCache = new HeroBonuses();
  private onHpUpdate: ((shares: HpShares) => void) | undefined;

  private d3Scene: FieldFightScene | undefined;
  /** The heroes' stand point, which new monsters face. */
  private _heroStandPoint = nowhere;
  private _enemyStandPoints: readonly Point[] = [];
  private _posRangeCircle = { pos: nowhere, radius: 0 };
  private _bornAnimName: string | undefined;

  private readonly steps = new FightSteps();
  private roundIndex = 0;
  /** Set when the team is dead. The next step ends the fight. */
  private isBrushFightEnd = false;
  /**
   * Settles the promise returned by start. Set only while a fight is running.
   */
  private _fightEndResolve: (() => void) | undefined;
  /** Set if the fight is left while it is still being set up. */
  private isCalledOff = false;

  /** Enters the map and places the heroes. Resolves to whether the fight can start. A wave is [monster, count]. */
  async init(
    waves: readonly Pair[],
    mapId: number,
    onHpUpdate?: (shares: HpShares) => void,
    threshold = 2,
  ): Promise<boolean> {
    // Also turns away a new call after an early exitFight, until the set-up that was called off
    // has run to its end. Two set-ups therefore cannot overwrite each other's fields.
    if (this._fightState === INIT_FIGHT_START) return false;
    this._fightState = INIT_FIGHT_START;
    this.isCalledOff = false;
    this.onHpUpdate = onHpUpdate;
    this._remainEnemyCountLimit = threshold;
    this._curWaveIndex = 0;
    this.wave = 0;
    // Waves without monster data are dropped, so the wave index refers to the remaining ones.
    this._waveMDatas = waves
      .map(([id, count]) => FightDataUtil.getMonsterInitData(id, count))
      .filter((data) => data !== undefined);
    const { ecsCtrl, YMain } = m;
    YMain.updateWaitViewContent('正在检查装备...');
    // Has to finish before openMap, which collects the resources to load from the current team.
    await ecsCtrl.updateSelfTeam({ isResetCd: true, isResetNowHp: true, isResetNowPower: true, canShowPet: true });
    YMain.updateWaitViewContent('前往战斗...');
    // The player may be on the way to another map by now.
    const scene = this.isCalledOff ? undefined : await this.openMap(mapId);
    // The player can also leave while the map is loading, so the flag is checked a second time. If
    // the scene did open by then, it has to be closed again here, because exitFight left that to
    // init.
    if (!scene || this.isCalledOff) {
      this._fightState = NONE;
      if (scene) this.clear();
      YMain.hideChangeWait();
      return false;
    }
    YMain.updateWaitViewContent('到达,准备战斗!');
    YMain.hideChangeWait();
    // Must precede placeTeam, which uses the stand points and the circle read here.
    this.readPoints(mapId);
    this.placeTeam(mapId, scene);
    ecsCtrl.showSelfTeam();
    this._fightState = INIT_FIGHT_END;
    return true;
  }

  /** Resolves when the fight stops. */
  async start(): Promise<void> {
    if (this._fightState !== INIT_FIGHT_END) {
      ELog.w(`当前状态: ${BrushFightState[this._fightState]}, 不能进入战斗`);
      return;
    }
    const { ecsCtrl } = m;
    this._fightState = FIGHTING;
    // Must happen before the first step runs. With no enemies to count, that step would move on to
    // the second wave and skip the first.
    this.bornNextWaveMonsters();
    for (const hero of ecsCtrl.getSelfTeam()) RoleStateComp.setEntityStateType(hero, ROLE_STATE.FIGHT);
    FighterComp.onFighterShowDead.add(this.onShowDead, this);
    // clear removes this same function reference, so wrapping it in a new closure here would leave
    // the listener behind.
    AnimComp.onAnimComplete.add(ecsCtrl.onEntityDead);
    MoveAI.posRangeCircle = this._posRangeCircle;
    ecsCtrl.resumeWorld();
    this.roundIndex = 0;
    this.isBrushFightEnd = false;
    this.steps.start(() => this.brushFightLoop());
    await new Promise<void>((done) => {
      this._fightEndResolve = done;
    });
  }

  /** Adds [attribute, value] bonuses, which apply from the next wave on. */
  inspire(bonuses: readonly Pair[]): void {
    this.inspireCache.add(bonuses);
  }

  /**
   * Ends the steps and lets start resolve, but leaves the map and the fighters in place until
   * exitFight. The resolver is taken out of its field before it is called, so a second stop
   * resolves nothing.
   */
  stopFight(): void {
    ELog.i('刷怪战斗结束');
    this.inspireCache.clear();
    this.steps.stop();
    this._fightState = FIGHT_END;
    const { _fightEndResolve: resolve } = this;
    this._fightEndResolve = undefined;
    resolve?.();
  }

  /** Ends the fight if it still runs, and leaves the map. */
  exitFight(): void {
    this.inspireCache.clear();
    if (this._fightState === NONE) {
      ELog.e('刷怪副本重复退出战斗');
      return;
    }
    // init is still waiting for the team or the map, so only the flag is set. init then does the
    // clean-up itself and resolves to false.
    if (this._fightState === INIT_FIGHT_START) {
      this.isCalledOff = true;
      return;
    }
    // After the team's death the loop has already stopped the fight, and only the clean-up
    // remains.
    if (this._fightState !== FIGHT_END) this.stopFight();
    this._fightState = NONE;
    this.clear();
  }

  /**
   * Also runs when the fight was never started, in which case the two listeners were not added.
   */
  private clear(): void {
    const { ecsCtrl } = m;
    FighterComp.onFighterShowDead.remove(this.onShowDead, this);
    AnimComp.onAnimComplete.remove(ecsCtrl.onEntityDead);
    clearFight();
    ecsCtrl.resetSelfTeamState();
    closeFightScene(this.d3Scene);
    this.d3Scene = undefined;
  }

  /** Returns the spawn animation of fighters. */
  getBornAnimName(): string {
    this._bornAnimName ??= m.st.getFightBornAnimName() ?? '';
    return this._bornAnimName;
  }

  // ── The map ──

  /** Also loads all hero and monster resources, so later waves load nothing. */
  private async openMap(mapId: number): Promise<FieldFightScene | undefined> {
    const { ecsCtrl, yd3Mgr } = m;
    const team = ecsCtrl.getSelfTeam();
    const monsters = getMonsterResData(this._waveMDatas);
    // Heroes and monsters can share skills, so duplicates are removed before loading and
    // pre-creating.
    const skills = uniq([...FighterComp.getUnLoadSkillRes(team), ...monsters.skill_ress]);
    const files = [...getUnLoadModelRes(team), ...skills, ...monsters.model_ress];
    const scene = await ecsCtrl.onEnterBattleMap(FieldFightScene, mapId, true, files);
    if (!(scene instanceof FieldFightScene)) return undefined;
    yd3Mgr.preCreateD3Sprite(skills, 1, EffectSprite);
    for (const url of monsters.model_ress) yd3Mgr.createSp3DPool(url, LECSNode);
    // Stored before init checks the flag again, so that clear can close the scene of a set-up that
    // was called off.
    this.d3Scene = scene;
    scene.initHelpPoints(mapId);
    SkillEffectPlayer.setScene(scene);
    return scene;
  }

  private readPoints(mapId: number): void {
    const { ins } = MapUtitl;
    this._heroStandPoint = ins.getPointsById(mapId, STAND_P_ID1)[0] ?? nowhere;
    this._enemyStandPoints = ins.getPointsById(mapId, STAND_P_ID2);
    const center = ins.getPointsById(mapId, CAMERA_LOOK_AT)[0] ?? nowhere;
    this._posRangeCircle = FightDataUtil.getFightRangeCircle(center, m.ecsCtrl.getSelfTeam().length);
  }

  private placeTeam(mapId: number, scene: FieldFightScene): void {
    const team = m.ecsCtrl.getSelfTeam();
    const [enemyPoint = nowhere] = this._enemyStandPoints;
    const interval = MoveAI.getCfgStandInternel();
    const layout = MoveAI.getStandPointsByMapIdAndPId(mapId, enemyPoint, this._heroStandPoint, interval);
    const { front, back } = layout[CampType.Own];
    // Works on the same rows that front and back were taken from, so it has to run before the loop
    // pops places off them.
    MoveAI.centreRows(layout[CampType.Own], team.map(FighterComp.isFrontRow));
    const lookAt = MapUtitl.ins.getPointsById(mapId, SELF_TEAM_LOOK_AT)[0] ?? enemyPoint;
    for (const hero of team) {
      const place = FighterComp.isFrontRow(hero) ? front.pop() : back.pop();
      MovementSystem.resetEntityMotionAndTrans(hero, place);
      this.appear(hero, lookAt);
      const model = hero[EAFCompType.ModelShowComp];
      // The camera does not follow a hero here; it is pointed at the circle's centre after the
      // loop.
      if (model) model.isCamFollow = false;
    }
    lookAtPlace(scene, mapId, this._posRangeCircle.pos, team.length);
  }

  private appear(entity: Entity, lookAt: Point): void {
    AnimComp.setEntityAnimType(entity, this.getBornAnimName() || entity[EAFCompType.Animation]?.idleType);
    const transform = entity[EAFCompType.Transform];
    if (transform) MoveAI.setRotation(transform, lookAt);
  }

  // ── The fight ──

  private bornNextWaveMonsters(): void {
    const data = this._waveMDatas[this._curWaveIndex];
    // Without any usable wave nothing spawns and `wave` stays 0. The index then becomes -1 in the
    // loop, which finds no data either.
    if (!data) return;
    this.wave++;
    const { world, createMonsterFighter } = m.ecsCtrl;
    const points = this.standPointsFor(data);
    const monsters = Array.from({ length: data.num }, (_, i) => {
      // Monsters share positions if there are too few.
      const point = points[i % points.length] ?? nowhere;
      return createMonsterFighter(data, point, world, undefined, FighterUIType.ON_HURT_SHOW);
    }).filter((monster) => monster !== undefined);
    for (const monster of monsters) {
      RoleStateComp.setEntityStateType(monster, ROLE_STATE.FIGHT);
      this.appear(monster, this._heroStandPoint);
    }
    RoleStateComp.enableShowEntity(world, monsters);
    // The wave with index 0 brings no bonuses to the team.
    if (this._curWaveIndex > 0) this.inspireCache.applyTo(m.ecsCtrl.getSelfTeam());
  }

  /** Returns the enemies' stand points, with those last on which somebody stands. */
  private standPointsFor({ baseData }: MonsterData): readonly Point[] {
    const { getSelfTeam, getEnemys } = m.ecsCtrl;
    // Dead fighters do not block a stand point.
    const standing = [...getSelfTeam(), ...getEnemys()].filter((entity) => !entity[EAFCompType.Fighter]?.isDead);
    const radius = baseData?.radius ?? 0;
    // partition splits the points into free and taken ones and keeps their order. With points A, B
    // and C and somebody on B, the result is A, C, B, so a wave of two leaves B alone.
    return partition(this._enemyStandPoints, (pos) => !MoveAI.isTaken({ pos, radius }, standing)).flat();
  }

  private brushFightLoop(): void {
    // The end comes one step after the team's death, so the step that noticed it can still report
    // the final health below.
    if (this.isBrushFightEnd) {
      this.stopFight();
      return;
    }
    const { ecsCtrl } = m;
    const [enemies, team] = [ecsCtrl.getEnemys(), ecsCtrl.getSelfTeam()];
    const { selfTeamAllDead, remainEnemyCount } = AutoFightAI.brushFight(
      [...enemies, ...team],
      team.length,
      enemies.length,
      ecsCtrl.world,
      this.roundIndex,
    );
    this.roundIndex++;
    if (selfTeamAllDead) {
      this.isBrushFightEnd = true;
    } else if (remainEnemyCount <= this._remainEnemyCountLimit) {
      // With two waves the index runs 0, 1, 1 and so on. A dead team is handled first, so it gets
      // no further wave.
      this._curWaveIndex = Math.min(this._curWaveIndex + 1, this._waveMDatas.length - 1);
      this.bornNextWaveMonsters();
    }
    this.onHpUpdate?.(hpSharesOf(team));
  }

  private onShowDead(entityId: number): void {
    const entity = m.ecsCtrl.world.getEntityById(entityId);
    if (entity) RoleStateComp.setFighterShowDead(entity);
  }
}
