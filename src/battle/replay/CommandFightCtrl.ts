/*
 * Sets up, plays back and ends one fight at a time. Setup loads or reuses the map scene, rebuilds
 * the player's team, creates the enemies and places both sides by the map's points. Starting hands
 * one fighter array to the walk-in, if the config asks for it, and then to the round player, whose
 * end moves the fight to its final state. State changes go through `changeState`, which can refuse
 * them and which also carries out an exit that was requested while setup was still waiting.
 * Setting up the next fight and leaving share one cleanup, but the former keeps the scene.
 */
import { uniq } from 'es-toolkit';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { resetSpecialEfConfig } from '#src/d3/effects/specialEfBudget';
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
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import { getFighterResData } from '#src/ecs/fighters/fighterResources';
import { LECSNode } from '#src/ecs/LECSNode';
import type { Pt_WarHeroAtt, Pt_war_command } from '#src/proto';
import type { CommandFightConfig, OnHpUpdate } from '../battleTypes';
import { FieldFightScene } from '../FieldFightScene';
import { FightDataUtil } from '../FightDataUtil';
import { lookAtPlace } from '../field/fightCamera';
import { clearFight, closeFightScene } from '../leaveFight';
import type { FighterConfig } from '../rules/FighterConfig';
import { setRotation } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import { CommandFightState } from './CommandFightState';
import { type FightPoints, readFightPoints } from './fightPoints';
import { RoundPlayer } from './RoundPlayer';
import { type FighterPlace, TeamPlaces } from './TeamPlaces';
import { WalkIn } from './WalkIn';

const { NONE, INIT_FIGHT_START, INIT_FIGHT_END, FIGHTING, FIGHT_END } = CommandFightState;
const EFFECTS_AHEAD = 2;
/** Index of the map's fight camera offset that is used for the defender. */
const DEFENDER_VIEW = 1;

type Callback = () => void;

/**
 * `own` becomes the self team and takes its places, `enemies` are created as new fighters,
 * whatever camp their configs are marked with. For a defending player the marks are the reverse of
 * the field names.
 */
interface Sides {
  readonly own: readonly FighterConfig[];
  readonly enemies: readonly FighterConfig[];
}

/**
 * What setup leaves behind for `startFight`. It is set once the scene has loaded and dropped on
 * exit.
 */
interface Fight {
  readonly config: CommandFightConfig;
  readonly isPvp: boolean;
  readonly points: FightPoints;
}

/**
 * Replays fights computed by the server. Call a setup method, then `startFight`, then `exitFight`. The scene and its
 * fighters persist between these calls.
 */
export class CommandFightCtrl {
  /**
   * Undefined before the first setup and NONE after an exit. NONE is 0, so a plain truth test
   * covers both.
   */
  fightState: CommandFightState | undefined;
  private d3Scene: FieldFightScene | undefined;
  /**
   * Map of `d3Scene`. The two are compared together to decide whether the scene can be reused.
   */
  private curMapId = 0;
  private fight: Fight | undefined;
  private readonly walk = new WalkIn();
  private readonly rounds = new RoundPlayer();
  /**
   * The locked fighters, kept so that cleanup can unlock them. This is the same array that the
   * round player extends, so late joiners are included.
   */
  private allEntities: readonly Entity[] = [];
  /** Set if the fight was exited during setup, which has to finish first. */
  private isStoped = false;
  /**
   * Callback of a pending exit. It waits here until the cleanup has run.
   */
  private onStop: Callback | undefined;

  /**
   * Also true when there is no fight at all, that is before the first setup and after an exit.
   */
  get isFightEnd(): boolean {
    return !this.fightState || this.fightState === FIGHT_END;
  }

  /** True once setup has succeeded and the fight can start. */
  get isReady(): boolean {
    return this.fightState === INIT_FIGHT_END;
  }

  // ── Set-up ──

  /**
   * Sets up a fight against monsters. Resolves when both teams are ready, or immediately if another fight is running.
   */
  readonly initPveFight = (config: CommandFightConfig): Promise<void> => this.setUp(config, false);
  /** Sets up a fight against another player's heroes. */
  readonly initFightForPvp = (config: CommandFightConfig): Promise<void> => this.setUp(config, true);

  /**
   * Runs the whole setup between two state changes. The first claims the controller, so that a
   * second setup is turned away while this one awaits. The last one either makes the fight ready
   * or cleans up.
   */
  private async setUp(config: CommandFightConfig, isPvp: boolean): Promise<void> {
    if (!this.changeState(INIT_FIGHT_START)) return;
    const { YMain, battle_m } = m;
    if (config.withFullScreenEffect) resetSpecialEfConfig(battle_m.specialEfConfig);
    // PvP shows the waiting view whatever `isShowWait` says. PvE shows it unless the flag is
    // explicitly false.
    const showsWait = isPvp || (config.isShowWait ?? true);
    if (showsWait) await YMain.showChangeWait();
    YMain.updateWaitViewContent('正在前往目的地...');
    const sides = isPvp ? pvpSides(config) : pveSides(config.warHeros);
    const isReady = await this.enter(config, sides, isPvp);
    YMain.updateWaitViewContent('检查完毕!');
    if (showsWait) YMain.hideChangeWait();
    // If `exitFight` was called during the awaits above, this change performs that exit instead,
    // and `isReady` stays false.
    if (isReady) {
      this.changeState(INIT_FIGHT_END);
    } else {
      // A failed setup takes the same route as a requested exit: with the flag set, `changeState`
      // cleans up and calls the callback of an exit that came in meanwhile.
      this.isStoped = true;
      this.changeState(NONE);
    }
  }

  /**
   * Builds the fight in dependency order: files and scene, then the self team, then places, camera
   * and visibility. Returns false if no usable scene came back, before any fighter has been
   * touched.
   */
  private async enter(config: CommandFightConfig, { own, enemies }: Sides, isPvp: boolean): Promise<boolean> {
    const { ecsCtrl, YMain, yd3Mgr } = m;
    const { mapId, mapPointIndex = 0, isMoveToStandBeforeReady = false, storyId } = config;
    const enemyFiles = getFighterResData(enemies, !isPvp);
    const ownFiles = getFighterResData(own);
    // Both teams may use the same skills and models, so duplicates are removed before loading.
    // Effects are kept apart as well because they are also created ahead below.
    const effects = uniq([...enemyFiles.skill_ress, ...ownFiles.skill_ress]);
    const files = uniq([...enemyFiles.model_ress, ...ownFiles.model_ress, ...effects]);
    YMain.updateWaitViewContent('正在检查通讯设备...');
    const scene = await this.loadBattleScene(mapId, files);
    if (!scene) return false;
    this.d3Scene = scene;
    this.curMapId = mapId;
    scene.startupLoop();
    scene.initHelpPoints(mapId);
    // Has to finish before `placeTeam`, which reads the self team's entities back from `ecsCtrl`.
    await ecsCtrl.updateSelfTeam({ isUnReLife: true, isResetCd: true, isUseSvrNowAtt: true }, own);
    YMain.updateWaitViewContent('正在检查装备...');
    for (const url of enemyFiles.model_ress) yd3Mgr.createSp3DPool(url, LECSNode);
    yd3Mgr.preCreateD3Sprite(effects, EFFECTS_AHEAD, EffectSprite);
    SkillEffectPlayer.setScene(scene);

    // PvP uses the map's first fight location and ignores `mapPointIndex`.
    const points = readFightPoints(mapId, isPvp ? 0 : mapPointIndex);
    // `placeEnemies`, `placeTeam` and the camera read `this.fight`, so it must be set before they
    // run.
    this.fight = { config, isPvp, points };
    const places = new TeamPlaces(mapId, points, isMoveToStandBeforeReady);
    this.placeEnemies(enemies, places);
    this.placeTeam(places);
    this.lookAtFight();
    if (storyId) {
      // A story starts with the team and its bars hidden.
      m.ecsCtrl.hideSelfTeam();
      m.ecsCtrl.hideEnemys();
    } else {
      this.showTeams();
    }
    return true;
  }

  /** Consecutive fights on the same map reuse its scene. */
  private async loadBattleScene(mapId: number, files: readonly string[]): Promise<FieldFightScene | undefined> {
    const { ecsCtrl, yd3Mgr } = m;
    const { d3Scene } = this;
    // All three conditions matter: a destroyed scene or one of another map cannot be reused. On a
    // match just the files are loaded, and the callback of `loadD3` resolves the promise.
    if (d3Scene && !d3Scene.isDestroyed && this.curMapId === mapId) {
      await new Promise<void>((done) => yd3Mgr.loadD3(files, done));
      return d3Scene;
    }
    const scene = await ecsCtrl.onEnterBattleMap(FieldFightScene, mapId, true, files);
    // Any other result counts as a failed load and makes `enter` return false.
    return scene instanceof FieldFightScene ? scene : undefined;
  }

  private placeEnemies(enemies: readonly FighterConfig[], places: TeamPlaces): void {
    const { isPvp, config, points } = this.fight!;
    const { ecsCtrl } = m;
    // A single monster stands in the front row even if its config says otherwise. With two or
    // more, each config decides.
    const isAlone = !isPvp && enemies.length === 1;
    const areInFront = enemies.map((enemy) => isAlone || FighterComp.isFrontRowFighterCfg(enemy));
    // `takeAll` returns the places in the order of its input, so the index pairs each place with
    // its enemy.
    for (const [index, { position, standPos }] of places.takeAll(CampType.Enemy, areInFront).entries()) {
      const enemy = enemies[index]!;
      if (isPvp) ecsCtrl.createEnemyFighter(enemy, position, standPos, config.isUseSvrAtt);
      else
        ecsCtrl.createMonsterFighterByFighterCfg(
          enemy,
          position,
          ecsCtrl.world,
          standPos,
          FighterUIType.NORMAL,
          config.isUseSvrAtt,
        );
    }
    // The state is set in a second pass over the created entities. Without a spawn animation, PvP
    // fighters are put into their standing pose, while monsters of a story fight are left to the
    // story.
    for (const entity of ecsCtrl.getEnemys()) {
      RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
      if (this.bornAnimation) AnimComp.setEntityAnimType(entity, this.bornAnimation);
      else if (isPvp) RoleStateComp.setStand(entity);
    }
    ecsCtrl.initEnemysRotation(points.bornMiddle);
  }

  /**
   * The self team already exists as entities, so its fighters are moved here rather than created.
   * A team of one stands in front, as a lone monster does.
   */
  private placeTeam(places: TeamPlaces): void {
    const { isPvp, points } = this.fight!;
    const team = m.ecsCtrl.getSelfTeam();
    const isAlone = !isPvp && team.length < 2;
    const areInFront = team.map((entity) => isAlone || FighterComp.isFrontRow(entity));
    for (const [index, place] of places.takeAll(CampType.Own, areInFront).entries()) {
      const entity = team[index]!;
      this.place(entity, place);
      RoleStateComp.checkHpSetState(entity, ROLE_STATE.FIGHT, FighterUIType.NORMAL, this.bornAnimation);
      const { [EAFCompType.Transform]: transform, [EAFCompType.ModelShowComp]: model } = entity;
      if (transform) setRotation(transform, points.bornMiddle);
      // The camera is aimed at the fight by `lookAtFight` and should not follow a fighter.
      if (model) model.isCamFollow = false;
    }
  }

  /**
   * Clears leftover movement along with setting the position. `standPos` is present just when the
   * teams walk in, and `WalkIn` later reads it from the fighter.
   */
  private place(entity: Entity, { position, standPos }: FighterPlace): void {
    MovementSystem.resetEntityMotionAndTrans(entity, position);
    if (standPos) FighterComp.setStandPos(entity, standPos);
  }

  /** Undefined before a story, which animates the fighters itself. */
  private get bornAnimation(): string | undefined {
    return this.fight?.config.storyId ? undefined : m.st.getFightBornAnimName();
  }

  private lookAtFight(): void {
    const { d3Scene, fight } = this;
    if (!d3Scene || !fight) return;
    const { config, isPvp, points } = fight;
    // PvP picks a view by role: index 1 for the defender, none for the attacker. PvE uses the
    // index of the fight location, so location 2 gets view 2.
    const view = isPvp ? (config.isDefenser ? DEFENDER_VIEW : undefined) : (config.mapPointIndex ?? 0);
    const place = isPvp ? points.bornMiddle : points.middle;
    lookAtPlace(d3Scene, this.curMapId, place, m.ecsCtrl.getSelfTeam().length, view);
  }

  private showTeams(): void {
    m.ecsCtrl.showSelfTeam();
    m.ecsCtrl.showEnemys();
  }

  // ── The fight ──

  /** `onReady` is called when the teams have walked in, `onHpUpdate` after every round. */
  readonly startFight = (
    report: Pt_war_command | null | undefined,
    onEnd?: Callback,
    onReady?: Callback,
    onHpUpdate?: OnHpUpdate,
  ): void => {
    // The report is checked first, so a missing or empty one leaves the state as it was and the
    // fight can still be started.
    if (!report?.bs.length || !this.changeState(FIGHTING)) return;
    const { fight } = this;
    if (!fight) return;
    const { ecsCtrl, battle_m } = m;
    const { config, points } = fight;
    battle_m.initBattleStat();
    ecsCtrl.resumeWorld();
    // `clearBattle` removes both listeners and must pass the same function and context as here.
    FighterComp.onFighterShowDead.add(this.onShowDead, this);
    AnimComp.onAnimComplete.add(ecsCtrl.onEntityDead);
    const team = ecsCtrl.getSelfTeam();
    for (const entity of team) RoleInfoComp.updateUIInfo(entity);
    MoveAI.posRangeCircle = FightDataUtil.getFightRangeCircle(points.middle);
    // `enter` left the teams hidden for the story. They are shown again now, after the camera has
    // been aimed at the fight.
    if (config.storyId) {
      this.lookAtFight();
      this.showTeams();
    }
    // The order is the index order of the report: living team members first, then enemies. With
    // three members, one of them dead, and two enemies, the team has indexes 0 and 1 and the
    // enemies 2 and 3.
    const entities = [...team.filter((entity) => !entity[EAFCompType.Fighter]?.isDead), ...ecsCtrl.getEnemys()];
    // Runs directly or after the walk-in. Fighters are locked before the first round can play.
    const begin = (): void => {
      this.allEntities = entities;
      ecsCtrl.lockEntities(entities);
      const budget = config.withFullScreenEffect ? battle_m.specialEfConfig : undefined;
      this.rounds.start({ rounds: report.bs, entities, budget, onHpUpdate, onEnd: () => this.end(onEnd) });
    };
    // Without a walk-in the fighters were already placed on their stand points. `onReady` is not
    // called in this case.
    if (!config.isMoveToStandBeforeReady) {
      begin();
      return;
    }
    this.walk.moveToStandPos(entities, points.middle, () => {
      begin();
      onReady?.();
    });
  };
  readonly startPvpFight = this.startFight;

  /**
   * The state changes before `onEnd` runs, so the callback may set up the next fight straight
   * away. Scene and fighters stay until then or until `exitFight`.
   */
  private end(onEnd: Callback | undefined): void {
    if (this.changeState(FIGHT_END)) onEnd?.();
  }

  /**
   * An arrow property, so that adding and removing the listener refer to the same function.
   */
  private readonly onShowDead = (entityId: number): void => {
    const entity = m.ecsCtrl.world.getEntityById(entityId);
    if (!entity) return;
    RoleStateComp.setFighterShowDead(entity);
    if (this.fight?.isPvp) RoleInfoComp.setFighterUIShowType(entity, FighterUIType.UN_SHOW);
  };

  // ── The end ──

  /** `done` is called once the fight is fully cleaned up. */
  readonly exitFight = (done?: Callback): void => {
    // Setup cannot be interrupted, so the request is just recorded and `changeState` fulfils it
    // when setup ends. A further call meanwhile gets its callback at once and does not replace the
    // first one.
    if (this.fightState === INIT_FIGHT_START) {
      if (this.isStoped) {
        done?.();
        return;
      }
      this.isStoped = true;
      this.onStop = done;
      MoveAI.resetPosRangeCircle();
      return;
    }
    // Nothing has been set up, or it has been left already.
    if (!this.d3Scene || !this.fightState) {
      done?.();
      return;
    }
    // Undoes an earlier `hideScene`. It must come before the scene is dropped, since `showScene`
    // does nothing without one.
    this.showScene();
    this.onStop = done;
    this.fightState = NONE;
    this.exitCommandFight();
  };

  showScene(): void {
    if (!this.d3Scene) return;
    this.d3Scene.node.visible = true;
    m.ecsCtrl.showHud();
  }
  hideScene(): void {
    if (!this.d3Scene) return;
    this.d3Scene.node.visible = false;
    m.ecsCtrl.hideHud();
  }

  /**
   * Tears everything down and resets the fields. The scene and callback are read first because the
   * fields are cleared before they are used. The callback runs last, so it can begin a new setup
   * without its state being overwritten.
   */
  private exitCommandFight(): void {
    const { d3Scene, onStop } = this;
    this.clearBattle();
    this.d3Scene = undefined;
    this.fight = undefined;
    this.curMapId = 0;
    this.isStoped = false;
    this.onStop = undefined;
    closeFightScene(d3Scene);
    onStop?.();
  }

  /**
   * Ends the fight but keeps the scene. Stopping the rounds and the walk keeps their callbacks
   * from reaching a fight that is over. It also runs before the next setup, so listeners are not
   * registered twice.
   */
  private clearBattle(): void {
    const { ecsCtrl } = m;
    ecsCtrl.unlockEntites(this.allEntities);
    this.allEntities = [];
    this.rounds.stop();
    this.walk.stop();
    AnimComp.onAnimComplete.remove(ecsCtrl.onEntityDead);
    FighterComp.onFighterShowDead.remove(this.onShowDead, this);
    clearFight();
    ecsCtrl.resetSelfTeamState();
  }

  /** Returns whether the fight may move on to the next state. */
  private changeState(next: CommandFightState): boolean {
    const { fightState: now } = this;
    // A pending exit wins over whatever state was asked for. `exitCommandFight` clears the flag,
    // so the next setup starts normally.
    if (this.isStoped) {
      this.fightState = NONE;
      this.exitCommandFight();
      return false;
    }
    // A new setup may replace a fight that is ready or has ended, but not one that is being set up
    // or played. From NONE or undefined there is nothing to clear.
    if (now && next === INIT_FIGHT_START) {
      if (now !== INIT_FIGHT_END && now !== FIGHT_END) return false;
      this.clearBattle();
    }
    if (now && next === FIGHTING && now !== INIT_FIGHT_END) {
      ELog.e(`不能开始战斗，当前处于${CommandFightState[now]}`);
      return false;
    }
    this.fightState = next;
    return true;
  }
}

const campOf = (heroes: readonly Pt_WarHeroAtt[], camp: CampType): Pt_WarHeroAtt[] =>
  heroes.filter(({ camp_type }) => camp_type === camp);

const pveSides = (heroes: readonly Pt_WarHeroAtt[]): Sides => ({
  own: FightDataUtil.warHeroAtt2FighterCfg(campOf(heroes, CampType.Own)),
  enemies: FightDataUtil.getFighterCfgs(campOf(heroes, CampType.Enemy)),
});

/**
 * The report's first side takes the position of the player's team. A defending player is the second side: their heroes
 * are built as enemies but keep the markings of the player's camp.
 */
function pvpSides({ warHeros, isDefenser, enemyTeamInfo, selfTeamInfo }: CommandFightConfig): Sides {
  // For a defender, heroes with `camp_type` Enemy are the player's. They are collected as
  // `ownTeam` and marked Own, and the other side is marked Enemy.
  const [ownCamp, enemyCamp] = isDefenser ? [CampType.Enemy, CampType.Own] : [CampType.Own, CampType.Enemy];
  const ownHeroes = campOf(warHeros, ownCamp);
  const ownTeam = selfTeamInfo
    ? FightDataUtil.getFighterCfgs(ownHeroes, selfTeamInfo)
    : FightDataUtil.warHeroAtt2FighterCfg(ownHeroes);
  const enemyTeam = FightDataUtil.getFighterCfgs(campOf(warHeros, enemyCamp), enemyTeamInfo);
  const own = ownTeam.map((config) => ({ ...config, campType: CampType.Own }));
  const enemies = enemyTeam.map((config) => ({ ...config, campType: CampType.Enemy }));
  // The defender's sides are swapped only after marking. `own` then holds the opponents, marked
  // Enemy, and `enemies` the player's heroes, marked Own, which matches the order of the report.
  return isDefenser ? { own: enemies, enemies: own } : { own, enemies };
}
