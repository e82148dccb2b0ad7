/*
 * Plays the waves in the foreground. `start` loads the scene, places both sides and begins a step
 * loop that runs the fight AI until no enemy remains. After a pause, the loop stops itself and
 * `onWaveEnd` asks the server for the next wave, creates it at the next point and restarts the
 * loop while the heroes run there. The first arrival activates the waiting enemies. As `start` and
 * `onWaveEnd` wait for loading and the network, they remember the run number and give up once it
 * has changed.
 */
import { timer } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { EffectSprite } from '#src/d3/models/EffectSprite';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { destroyFigure } from '#src/ecs/control/destroyFigure';
import {
  AnimComp,
  EAFCompType,
  type Entity,
  FighterComp,
  FighterUIType,
  MovementSystem,
  ROLE_STATE,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import { getFighterResData, preloadSkillResV2 } from '#src/ecs/fighters/fighterResources';
import { ask } from '#src/framework/network/replies';
import { MapUtitl } from '#src/map/MapUtitl';
import type { DrawAward, Pt_hangup_bout } from '#src/proto';
import { PT_ID_FINISH_ONE_BOUT } from '../battleTypes';
import { FieldFightScene } from '../FieldFightScene';
import { FightDataUtil } from '../FightDataUtil';
import { FightSteps } from '../FightSteps';
import { clearFight, closeFightScene } from '../leaveFight';
import { AutoFightAI } from '../rules/AutoFightAI';
import type { FighterConfig } from '../rules/FighterConfig';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import { Advance } from './Advance';
import { showDrop } from './drops';
import type { FieldStage } from './FieldStage';
import { FrontFieldState } from './fieldStates';
import { followTeam, keepInView, lookAtPlace, startCamera } from './fightCamera';
import { monsterPlaces, shareAward } from './waves';

const { INITING, FIGHTING, FIGHTEND, RUNING } = FrontFieldState;

/** Steps between the last enemy's death and the run to the next wave, so that the drops can be seen. */
const PAUSE_STEPS = 10;
/** A hero whose model doesn't arrive must not keep the screen covered. */
const MOST_FRAMES = 10;
const FOUGHT_OUT = 2;
const FIELD_SIZE = 56;
/** Type of the rows of `cfg_monster` that mark where teams begin. */
const HERO_POINT = 6;

/** Effects and models for deaths and drops. */
const commonRes = [
  ...['baoxiang_pinzhi_white', 'baoxiang_pinzhiqiu_green'].map((name) => `d3Res/d3Effects/${name}.lh`),
  ...['gold_dna_01', 'gold_jinbidui_01', 'gold_mubaoxiang_01', 'gold_yinsebaoxiang_01', 'die_small', 'die_big'].map(
    (name) => `d3Res/d3Models/${name}.lh`,
  ),
];

/** The server's data for one wave. */
interface WaveReply {
  /**
   * Gives the kind of monster (`m_type`) and how many of it to create (`num`).
   */
  readonly hb?: Pt_hangup_bout | null;
  /**
   * Divided by `shareAward`, so that each monster gets the share at its own index.
   */
  readonly award?: DrawAward | null;
}

/** The visible field fight. The team fights a wave, runs to the next one and fights on. */
export class FrontField {
  /**
   * Goes from INITING to FIGHTING, then through FIGHTEND and RUNING back to FIGHTING for a further
   * wave.
   */
  phase = FrontFieldState.NONE;
  onWaveStart: ((wave: number) => void) | undefined;

  private d3Scene: FieldFightScene | undefined;
  private _curWave = 0;
  /** Run counter, used to ignore late results of an earlier run. */
  private run = 0;

  /**
   * Both sides of the current wave. Replaced by a new array for the next wave, so don't keep a
   * reference to it.
   */
  private allEntities: Entity[] = [];
  /** The previous wave's enemies, kept until the heroes reach the next wave. */
  private _prevEmeny: Entity[] = [];
  private _cameraFollowEntity: Entity | undefined;
  private readonly _posRangeCircle = { pos: { x: 0, y: 0 }, radius: 0 };
  /**
   * Takes functions instead of lists, because `allEntities` is replaced between waves.
   */
  private readonly advance = new Advance(
    () => ({ all: this.allEntities, enemies: m.ecsCtrl.getEnemys() }),
    () => this.activeEnemyStates(),
  );

  private readonly steps = new FightSteps();
  private roundIndex = 0;
  /**
   * Set as soon as no enemy remains, whereas `phase` becomes FIGHTEND only after the pause.
   */
  private isFieldFightEnd = false;
  private endCount = 0;
  private isActiveEnemys = false;

  constructor(private readonly stage: FieldStage) {}

  // ── Start and end ──

  /**
   * Resolves to whether the fight is running. The caller has asked for the player's team together with the first wave.
   */
  async start(first: WaveReply, ownTeam: Promise<FighterConfig[]>): Promise<boolean> {
    const { ecsCtrl, YMain } = m;
    const run = ++this.run;
    this.phase = INITING;
    this._curWave = 0;
    await YMain.showChangeWait();
    // May reset the wave index, so it must come before the places and monsters below are chosen by
    // that index.
    this.leaveOtherMap();
    this.countWave();
    const configs = await ownTeam;
    const heroRes = getFighterResData(configs);
    const { fieldRes } = this.stage;
    const skills = [...heroRes.skill_ress, ...fieldRes.skill_ress];
    const files = [...skills, ...heroRes.model_ress, ...commonRes, ...fieldRes.model_ress];
    const mapId = this.stage.row?.map_afk ?? 0;
    // A superseded run skips the loading, and its null takes the same exit as a failed load.
    const scene = run === this.run ? await ecsCtrl.onEnterBattleMap(FieldFightScene, mapId, true, files) : null;
    // The scene is not in `d3Scene` yet, so `stop` could not have closed it. After the assignment
    // below, the later exits leave that to `stop`.
    if (run !== this.run || !(scene instanceof FieldFightScene)) {
      closeFightScene(scene);
      YMain.hideChangeWait();
      return false;
    }
    this.d3Scene = scene;
    scene.startupLoop();
    scene.initHelpPoints(mapId);
    const place = this.placeOfWave(scene);
    // The index is not wrapped here. Without a hero point for it, the team starts from the
    // monsters' place.
    const heroPoint = MapUtitl.ins.getPointsByType(mapId, HERO_POINT)[this.stage.index]?.poss[0] ?? place;
    this.bornNextMonsters(first, place, heroPoint);
    const places = this.advance.gather(heroPoint);
    const options = { isResetCd: true, isResetNowHp: true, isResetNowPower: true, canShowPet: true };
    await ecsCtrl.updateSelfTeam(options, configs);
    if (run !== this.run) return false;

    const team = ecsCtrl.getSelfTeam();
    lookAtPlace(scene, mapId, places[0]!, team.length);
    m.yd3Mgr.preCreateD3Sprite(skills, 1, EffectSprite);
    YMain.updateWaitViewContent('检查完毕!');
    YMain.hideChangeWait();
    SkillEffectPlayer.setScene(scene);
    this.placeTeam(team);
    this.beginFight(team, heroPoint);
    await untilFollowing(scene);
    if (run !== this.run) return false;
    m.battle_m.hideTransMask();
    return true;
  }

  /** `freesScene` frees the scene immediately instead of after a delay. */
  stop(freesScene: boolean): void {
    const { ecsCtrl } = m;
    // Makes a `start` or `onWaveEnd` that is still waiting give up at its next check, instead of
    // continuing a fight that has ended.
    this.run++;
    this._curWave = 0;
    this.destroyPrevious();
    this.steps.stop();
    // Undoes the three registrations of `beginFight`. Callbacks and callers must match those used
    // there, or the handlers would outlive the run.
    FighterComp.onFighterShowDead.remove(this.onShowDead, this);
    AnimComp.onAnimComplete.remove(ecsCtrl.onEntityDead);
    MovementSystem.onEntityNavEnd.remove(this.onArriveSpecialPoint, this);
    clearFight();
    closeFightScene(this.d3Scene, freesScene);
    this.d3Scene = undefined;
  }

  /** Stops all fighters until the stage fight starts. */
  freeze(): void {
    // In this phase the steps have already been stopped, by the end of a wave or by an earlier
    // freeze.
    if (this.phase === FIGHTEND) return;
    // A freeze during a run to the next wave leaves the phase at RUNING.
    if (this.phase !== RUNING) {
      this.isFieldFightEnd = false;
      this.phase = FIGHTEND;
      this.roundIndex = 0;
    }
    this.steps.stop();
    m.ecsCtrl.hideEnemys();
  }

  /** A stage on a different map than the previous stage starts at the first wave point. */
  private leaveOtherMap(): void {
    const { cfg_instanceplot, cfg_map } = m.st.table;
    // Compares with the stage whose id is one lower, not with the one last shown. If that has no
    // row or no `map_afk`, the wave point is kept.
    const before = cfg_instanceplot.row(this.stage.id - 1)?.map_afk;
    if (!before || before === this.stage.row?.map_afk) return;
    const url = cfg_map.row(before)?.mapUrl;
    if (url) m.yd3Mgr.destroySceneCtrl(m.yd3Mgr.getD3SceneKey(FieldFightScene, url));
    this.stage.restart();
  }

  private placeTeam(team: readonly Entity[]): void {
    for (const entity of team) {
      m.ecsCtrl.world.enableComp(entity, EAFCompType.SpecialMotion);
      RoleInfoComp.setFighterUIShowType(entity, FighterUIType.NORMAL);
      MovementSystem.resetEntityMotionAndTrans(entity, this.advance.takePlace());
    }
    // Must come first, as it sets the entity used below, which is undefined for an empty team.
    this.follow(team);
    if (this._cameraFollowEntity) m.battle_m.open_cameraAround(this._cameraFollowEntity);
  }

  /**
   * Runs once per start. Later waves keep these handlers and only restart the steps, and their
   * enemies get the FIGHT state when a hero arrives.
   */
  private beginFight(team: readonly Entity[], heroPoint: Point): void {
    const { ecsCtrl } = m;
    ecsCtrl.showSelfTeam();
    ecsCtrl.showEnemys();
    this.allEntities = [...ecsCtrl.getEnemys(), ...team];
    for (const entity of this.allEntities) RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
    ecsCtrl.initEnemysRotation(heroPoint);
    startCamera();
    FighterComp.onFighterShowDead.add(this.onShowDead, this);
    AnimComp.onAnimComplete.add(ecsCtrl.onEntityDead);
    MovementSystem.onEntityNavEnd.add(this.onArriveSpecialPoint, this);
    this.phase = FIGHTING;
    this.startSteps();
    this.isFieldFightEnd = false;
    m.map.canBattleFight = true;
  }

  // ── A wave ──

  private countWave(): void {
    this._curWave++;
    this.onWaveStart?.(this._curWave);
  }

  /** Wraps around if the map has fewer wave points than the stage has monsters. */
  private placeOfWave(scene: FieldFightScene): Point {
    const { monsterPoints } = scene;
    // With 4 points, index 5 uses point 1. Without points the remainder is NaN, so the lookup
    // fails and the origin is used.
    return monsterPoints[this.stage.index % monsterPoints.length] ?? { x: 0, y: 0 };
  }

  /**
   * Creates nothing if the reply has no `hb` or the stage has no monster of that kind. Without an
   * award, the monsters get no drop.
   */
  private bornNextMonsters({ hb, award }: WaveReply, place: Point, heroPoint: Point): void {
    const monster = hb && this.stage.monsterOf(hb.m_type);
    if (!monster) return;
    const drops = award ? shareAward(award, hb.num) : [];
    monsterPlaces(hb.num, place, heroPoint).forEach((point, i) => {
      const { world, createMonsterFighter } = m.ecsCtrl;
      createMonsterFighter(monster, point, world, undefined, FighterUIType.ON_HURT_SHOW, drops[i]);
    });
  }

  /**
   * `endCount` must be reset along with the rounds. If it stayed at 10, the pause after the next
   * wave would be over at its first step.
   */
  private startSteps(): void {
    this.roundIndex = 0;
    this.endCount = 0;
    this.steps.start(() => this.fieldFightLoop());
  }

  /**
   * If step 40 finds no enemy left, steps 41 to 49 only count and step 50 ends the wave.
   */
  private fieldFightLoop(): void {
    // Holds up the fight as well as the pause after it, as neither counter moves.
    if (m.map.tweenChapter) return;
    if (this.isFieldFightEnd) {
      this.endCount++;
      if (this.endCount < PAUSE_STEPS) return;
      this.isFieldFightEnd = false;
      this.phase = FIGHTEND;
      this.steps.stop();
      void this.onWaveEnd();
      return;
    }
    const followed = this._cameraFollowEntity?.[EAFCompType.Transform];
    if (followed) this._posRangeCircle.pos = { x: followed.x, y: followed.y };
    // During a run the new enemies already stand at the next point. Including them would pull the
    // view away from the heroes.
    const enemies = this.phase === RUNING ? [] : m.ecsCtrl.getEnemys();
    if (this.d3Scene) keepInView(this.d3Scene, m.ecsCtrl.getSelfTeam(), enemies);
    MoveAI.posRangeCircle = this._posRangeCircle;
    const { remainEnemyCount } = AutoFightAI.fieldFight(this.allEntities, m.ecsCtrl.world, this.roundIndex);
    this.roundIndex++;
    if (remainEnemyCount <= 0) this.isFieldFightEnd = true;
  }

  /**
   * An arrow function in a field keeps its `this` and stays the same object, so `stop` can remove
   * exactly what was added.
   */
  private readonly onShowDead = (entityId: number): void => {
    const entity = m.ecsCtrl.world.getEntityById(entityId);
    if (!entity) return;
    if (this.d3Scene) showDrop(this.d3Scene, entity);
    RoleStateComp.setFighterDeadAndShowDead(entity);
  };

  // ── To the next wave ──

  private async onWaveEnd(): Promise<void> {
    const { ecsCtrl } = m;
    const { run, stage, d3Scene: scene } = this;
    this._prevEmeny.push(...ecsCtrl.getEnemys().splice(0));
    const from = stage.index;
    // Must precede the creation of the monsters, which takes both monster and place from the
    // index. With 3 points, index 2 is followed by 0.
    stage.advance();
    const reply = await ask(PT_ID_FINISH_ONE_BOUT, { type: FOUGHT_OUT });
    if (run !== this.run || !scene || !reply?.hb) return;
    this.countWave();
    const heroPoint = this.advance.takePlace() ?? positionOf(ecsCtrl.getFightLeader());
    this.bornNextMonsters(reply, this.placeOfWave(scene), heroPoint);
    ecsCtrl.initEnemysRotation(heroPoint);
    ecsCtrl.showEnemys();
    // Unlike in `start`, no reset of cooldowns or power is requested here, only of health.
    await ecsCtrl.updateSelfTeam({ autoFight: true, isResetNowHp: true, canShowPet: true }, null, heroPoint);
    const team = ecsCtrl.getSelfTeam();
    if (run === this.run) await preloadSkillResV2(team);
    if (run !== this.run) return;
    // Must be false before the heroes set out, or their arrival would not activate the new
    // enemies.
    this.isActiveEnemys = false;
    this.phase = RUNING;
    this.allEntities = [...team, ...ecsCtrl.getEnemys()];
    this.follow(team);
    this.startSteps();
    this.advance.setOut(team, scene, from, stage.index);
  }

  private onArriveSpecialPoint(entityId?: number): void {
    // Ids outside the player's team are ignored, so only its members count as arriving.
    const entity = m.ecsCtrl.getSelfTeam().find(({ id }) => id === entityId);
    if (entity) this.advance.arrive(entity);
    ELog.d('导航移动结束');
  }

  /** Activates the enemies when the first hero arrives. */
  private activeEnemyStates(): void {
    if (this.isActiveEnemys) return;
    this.isActiveEnemys = true;
    this.destroyPrevious();
    for (const enemy of m.ecsCtrl.getEnemys()) RoleStateComp.setEntityStateType(enemy, ROLE_STATE.FIGHT);
    // From now on, the loop keeps the enemies in view too.
    this.phase = FIGHTING;
  }

  private destroyPrevious(): void {
    // Emptying the list keeps a later call, such as the one in `stop`, from destroying a figure
    // twice.
    for (const entity of this._prevEmeny.splice(0)) destroyFigure(entity);
  }

  /**
   * Repeated for each wave, because the radius depends on the team's size, which an update may
   * change.
   */
  private follow(team: readonly Entity[]): void {
    this._cameraFollowEntity = followTeam(team);
    this._posRangeCircle.radius = FightDataUtil.getFightRange(team.length, FIELD_SIZE);
  }
}

/** The camera reaches its hero a few frames after the models are shown. Until then it looks past the team. */
async function untilFollowing(scene: BaseShowScene): Promise<void> {
  const script = scene.getCamera()?.getComponent(CameraFollowScript);
  // Without a camera or follow script there is nothing to wait for, so the loop ends at once.
  for (let frame = 0; frame < MOST_FRAMES && script && !script.isFollow; frame++)
    await new Promise<void>((done) => timer.frameOnce(1, {}, () => done()));
}

function positionOf(entity: Entity | undefined): Point {
  const { x = 0, y = 0 } = entity?.[EAFCompType.Transform] ?? {};
  return { x, y };
}
