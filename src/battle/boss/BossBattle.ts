import { uniq } from 'es-toolkit';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { EffectSprite } from '#src/d3/models/EffectSprite';
import {
  AnimComp,
  EAFCompType,
  type Entity,
  FighterComp,
  FighterUIType,
  MOTION_STATE,
  MovementSystem,
  ROLE_STATE,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import { getFighterResData, getMonsterResData } from '#src/ecs/fighters/fighterResources';
import { MapUtitl } from '#src/map/MapUtitl';
import { CAMERA_LOOK_AT } from '#src/map/mapPoints';
import type { Pt_HeroBaseInfo } from '#src/proto';
import { FightDataUtil } from '../FightDataUtil';
import { FightSteps } from '../FightSteps';
import { lookAtPlace } from '../field/fightCamera';
import { clearFight, closeFightScene } from '../leaveFight';
import { sleep } from '../manager/sleep';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import type { MonsterData } from '../rules/monsterData';
import { BossFightScene } from './BossFightScene';

/** Height from which fighters are dropped to the ground. */
export const DROP_HEIGHT = 2.85;
/** Pause after the boss's death before anything else happens. */
const DEATH_MS = 1500;

type HeroRecord = Pick<Pt_HeroBaseInfo, 'index' | 'hero_now_hp' | 'hero_init_hp'>;

/** The server's HP values for the player's heroes. */
export interface TeamRecord {
  readonly hero_info_list: readonly HeroRecord[];
}

/**
 * Base of all boss fights: entering the map, placing both sides and ending the fight. The server decides who wins; the
 * client's fight is only for show.
 */
export abstract class BossBattle {
  curMapId = 0;
  isStop = false;
  /** True while the fight is starting. Ending it waits for the start to finish. */
  isStarting = false;
  /** True if the fight was ended while it was starting. If it has not entered its map yet, it no longer does. */
  private isCalledOff = false;
  d3Scene: BossFightScene | undefined;
  bossEntity: Entity | undefined;
  heroBornPos: Point = { x: 0, y: 0 };
  /** Arrival callbacks by entity id. */
  protected readonly listenerMap = new Map<number, () => void>();
  protected readonly steps = new FightSteps();
  private stands = false;

  /** True once the fight is set up and can be ended. */
  get isReady(): boolean {
    return this.stands;
  }
  set isReady(isReady: boolean) {
    this.stands = isReady;
  }

  protected abstract startFightLoop(team: readonly Entity[]): void;

  // ── Start ──

  /** Call this before configuring the new fight, because ending the old one resets the settings. */
  protected endLast(): void {
    if (this.isReady) this.end();
  }

  /** Resolves to whether the fight was set up. */
  protected async enter(mapId: number, monsterId: number): Promise<boolean> {
    this.isStop = false;
    this.isStarting = true;
    const { YMain } = m;
    await YMain.showChangeWait();
    try {
      YMain.updateWaitViewContent('正在前往目的地...');
      const boss = FightDataUtil.getMonsterData(monsterId);
      const scene = boss && (await this.openMap(mapId, boss));
      if (!scene) return false;
      this.placeBoss(boss, scene);
      this.initSelfTeam(FighterUIType.NORMAL, scene.getBossBornPoint());
      YMain.updateWaitViewContent('检查完毕!');
      this.show(scene);
      return true;
    } finally {
      this.isStarting = false;
      this.isCalledOff = false;
      YMain.hideChangeWait();
    }
  }

  private async openMap(mapId: number, boss: MonsterData): Promise<BossFightScene | undefined> {
    const { ecsCtrl, YMain, yd3Mgr } = m;
    const configs = await ecsCtrl.getSelfTeamCfg();
    // After a lost connection the player may already be on the way to another map.
    if (this.isCalledOff) return undefined;
    const [team, enemy] = [getFighterResData(configs), getMonsterResData([boss])];
    const effects = uniq([...team.skill_ress, ...enemy.skill_ress]);
    const files = uniq([...team.model_ress, ...enemy.model_ress, ...effects]);
    const scene = await ecsCtrl.onEnterBattleMap(BossFightScene, mapId, true, files);
    if (!(scene instanceof BossFightScene)) return undefined;
    this.d3Scene = scene;
    this.curMapId = mapId;
    YMain.updateWaitViewContent('正在检查装备...');
    await ecsCtrl.updateSelfTeam({ isResetNowHp: true, isResetCd: true, isResetNowPower: true }, configs);
    yd3Mgr.preCreateD3Sprite(effects, 1, EffectSprite);
    scene.initHelpPoints(mapId);
    SkillEffectPlayer.setScene(scene);
    return scene;
  }

  private placeBoss(data: MonsterData, scene: BossFightScene): void {
    const { createMonsterFighter, world } = m.ecsCtrl;
    // The game modes show the boss's HP at the top of the screen.
    const boss = createMonsterFighter(data, scene.getBossBornPoint(), world, undefined, FighterUIType.UN_SHOW);
    this.bossEntity = boss;
    if (!boss) return;
    MovementSystem.setMotionState(boss, MOTION_STATE.STAY);
    RoleStateComp.setEntityStateType(boss, ROLE_STATE.FIGHT);
  }

  /** Spawns the heroes and walks them to their stand points. A hero without one stays put. */
  initSelfTeam(showType: FighterUIType, lookAt: Point): void {
    const points = this.d3Scene?.getStandPoints() ?? [];
    this.walkIn(showType, lookAt, points);
  }

  protected walkIn(
    showType: FighterUIType,
    lookAt: Point,
    points: readonly Point[],
    onArrive?: (hero: Entity) => void,
  ): void {
    MovementSystem.onEntityMoveEnd.add(this.onEntityMoveEnd, this);
    this.heroBornPos = this.d3Scene?.getSelfBornPoint() ?? this.heroBornPos;
    for (const [i, hero] of m.ecsCtrl.getSelfTeam().entries()) {
      const point = points[i];
      if (!point) break;
      RoleInfoComp.setFighterUIShowType(hero, showType);
      MovementSystem.resetEntityMotionAndTrans(hero, this.heroBornPos, DROP_HEIGHT);
      MovementSystem.setLookTarMove(hero, point, lookAt);
      RoleStateComp.setEntityStateType(hero, ROLE_STATE.NONE);
      if (onArrive) this.listenEntityMoveEnd(hero.id, () => onArrive(hero));
    }
  }

  private show(scene: BossFightScene): void {
    const { ecsCtrl, battle_m } = m;
    ecsCtrl.showSelfTeam();
    ecsCtrl.showEnemys();
    ecsCtrl.initEnemysRotation(this.heroBornPos);
    FighterComp.onFighterShowDead.add(this.onShowDead, this);
    AnimComp.onAnimComplete.add(ecsCtrl.onEntityDead);
    const team = ecsCtrl.getSelfTeam();
    const lookAt = this.getCameraLookAtPos() ?? middleOf(scene.getBossBornPoint(), this.heroBornPos);
    lookAtPlace(scene, this.curMapId, lookAt, team.length);
    MoveAI.posRangeCircle = FightDataUtil.getFightRangeCircle(lookAt, team.length);
    this.startFightLoop(team);
    battle_m.initBattleStat();
  }

  getCameraLookAtPos(): Point | undefined {
    return MapUtitl.ins.getPointsById(this.curMapId, CAMERA_LOOK_AT)[0];
  }

  // ── During the fight ──

  /** Replaces any earlier callback for the same entity. */
  listenEntityMoveEnd(entityId: number, callback: () => void): void {
    this.listenerMap.set(entityId, callback);
  }

  onEntityMoveEnd(entityId: number): void {
    this.listenerMap.get(entityId)?.();
  }

  private onShowDead(entityId: number): void {
    const entity = m.ecsCtrl.world.getEntityById(entityId);
    if (!entity) return;
    RoleStateComp.setFighterShowDead(entity);
    RoleInfoComp.setFighterUIShowType(entity, FighterUIType.UN_SHOW);
  }

  /** Applies the server's HP, deaths and revivals to the player's heroes. */
  onSelfTeamUpdate({ hero_info_list }: TeamRecord): void {
    const team = m.ecsCtrl.getSelfTeam();
    const heroes = hero_info_list.map((info) => ({ ...hpOf(info), hero: team[info.index - 1] }));
    for (const { hero, hp, maxHp } of heroes) {
      const fighter = hero?.[EAFCompType.Fighter];
      if (!hero || !fighter) continue;
      if (hero[EAFCompType.RoleState]?.stateTypes.includes(ROLE_STATE.DEAD)) {
        if (hp > 0) RoleStateComp.setFighterLife(hero, ROLE_STATE.FIGHT);
        continue;
      }
      const { baseData } = fighter;
      const lost = maxHp > 0 ? ((baseData.now_hp ?? 0) - hp) / maxHp : 0;
      baseData.hp = maxHp;
      showHp(hero, hp);
      if (hp <= 0) RoleStateComp.setFighterDeadAndShowDead(hero);
      if (fighter.isSummoner) hurtSummons(team, hero.id, lost);
    }
  }

  // ── End ──

  stopFightLoop(): void {
    this.steps.stop();
    this.listenerMap.clear();
    MovementSystem.onEntityMoveEnd.remove(this.onEntityMoveEnd, this);
    FighterComp.onFighterShowDead.removeAll();
    AnimComp.onAnimComplete.removeAll();
  }

  /** Plays the boss's death. Resolves once it has been shown. */
  readonly onBossDead = async (): Promise<void> => {
    await this.whileStarting(100);
    if (!this.isReady) return;
    this.stopFightLoop();
    if (this.bossEntity) RoleStateComp.setFighterDeadAndShowDead(this.bossEntity);
    await sleep(DEATH_MS);
  };

  /** Leaves the boss map after `delay` milliseconds. */
  readonly stopFight = async (delay = 0): Promise<void> => {
    this.isCalledOff = this.isStarting;
    await this.whileStarting(1000);
    const { d3Scene } = this;
    if (delay > 0) await sleep(delay);
    // The next fight may have started meanwhile.
    if (this.isReady && this.d3Scene === d3Scene) this.end();
  };

  private async whileStarting(interval: number): Promise<void> {
    while (this.isStarting) await sleep(interval);
  }

  protected end(): void {
    this.isStop = true;
    this.clearScene();
    closeFightScene(this.d3Scene);
    this.d3Scene = undefined;
    this.isReady = false;
  }

  clearScene(): void {
    this.stopFightLoop();
    this.bossEntity = undefined;
    clearFight();
  }
}

const middleOf = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

const hpOf = ({ hero_now_hp, hero_init_hp }: HeroRecord) => ({
  hp: Number(hero_now_hp),
  maxHp: Number(hero_init_hp),
});

function showHp(entity: Entity, hp: number): void {
  const fighter = entity[EAFCompType.Fighter]!;
  fighter.baseData.now_hp = hp;
  RoleInfoComp.updateHp(entity, hp, fighter.baseData.hp ?? 0);
  entity[EAFCompType.RoleHUDComp]?.uiCtrl?.refreshPowerBar(fighter);
}

/** The server does not track summons, so they lose or gain the same fraction of HP as their master. */
function hurtSummons(team: readonly Entity[], masterId: number, share: number): void {
  for (const entity of team) {
    const fighter = entity[EAFCompType.Fighter];
    if (fighter?.masterEntityId !== masterId) continue;
    const { now_hp = 0, hp = 0 } = fighter.baseData;
    showHp(entity, now_hp - Math.floor(hp * share));
  }
}
