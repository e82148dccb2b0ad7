/*
 * Keeps a list of fighters for each side in step with the entity world, and applies team and boss
 * data from the server to them. Once listen has run, creating a fighter is enough to put it in the
 * list for its camp, and destroying it takes it out again. updateSelfTeam builds on this: it
 * reuses, adds and reorders heroes until the list follows the configs, then revives or destroys
 * what is left over. Callers receive the live arrays, so code that destroys entities must loop
 * over a copy.
 */
import { set } from '#engine';
import { titlePathOf, warHeroAtt2FighterCfg } from '#src/battle/fighterConfigs';
import type { FighterConfig } from '#src/battle/rules/FighterConfig';
import { type Point, setRotation } from '#src/battle/rules/facing';
import { ask } from '#src/framework/network/replies';
import { type Id, StageMsg } from '#src/proto';
import {
  CampType,
  EAFCompType,
  ECSWorld,
  type Entity,
  FighterComp,
  FighterUIType,
  RoleInfoComp,
  RoleStateComp,
  TransformComp,
  type UpdateOptions,
} from '../core';
import { createHeroFighter } from '../fighters/heroFighters';
import { ModelShowComp } from '../ModelShowComp';
import { destroyFigure } from './destroyFigure';

const TEAM_SIZE = 5;
/** Multiplier for the server's boss HP, so that local hits cannot use it up. */
const BOSS_HP_UNIT = 10_000;

/** Options for what a new fight or wave resets in the player's team. */
export interface TeamOptions extends UpdateOptions {
  /**
   * Applies to the leader's pet; if omitted, it counts as false.
   */
  canShowPet?: boolean;
  /** If set, living summons are kept. */
  autoFight?: boolean;
}

/** A boss's HP as reported by the server. */
export interface BossHp {
  boss_id: Id;
  now_hp: Id;
  init_hp: Id;
}

/** The fighters of both sides. The lists track the world and are returned without copying. */
export class Teams {
  readonly selfTeam: Entity[] = [];
  readonly enemys: Entity[] = [];
  /** The player's team as last fetched, with the leader first. */
  selfTeamCfgs: readonly FighterConfig[] = [];

  /**
   * Must run before the first fighter is created, since onAdded is what fills the lists and
   * updateSelfTeam looks up each new hero there.
   */
  listen(): void {
    ECSWorld.onEntityAdded.add(this.onAdded, this);
    ECSWorld.onEntityDestroy.add(this.onDestroyed, this);
  }

  readonly getSelfTeam = (): Entity[] => this.selfTeam;
  readonly getEnemys = (): Entity[] => this.enemys;
  /**
   * The leader's config comes first and updateSelfTeam keeps the list in config order, so slot 0
   * is the leader. If the leader's figure could not be created, the next hero is there instead.
   */
  readonly getFightLeader = (): Entity | undefined => this.selfTeam[0];
  readonly getMonsterEnemy = (clasId: number): Entity | undefined =>
    this.enemys.find((entity) => entity[EAFCompType.RoleInfoComp]?.clasId === clasId);

  // ── The player's team ──

  readonly getSelfTeamCfg = async (): Promise<FighterConfig[]> => {
    const reply = await ask(StageMsg.getWarHeroAtt, { id: 1 });
    // A missing reply counts as a team without heroes.
    return warHeroAtt2FighterCfg((reply?.war_heros ?? []).slice(0, TEAM_SIZE));
  };

  readonly updatePlayerTeamCfgs = async (): Promise<void> => {
    this.selfTeamCfgs = await this.getSelfTeamCfg();
  };

  /** Updates the player's team to match the configs. Existing heroes keep their entities. */
  readonly updateSelfTeam = async (
    options: TeamOptions = {},
    configs?: readonly FighterConfig[] | null,
    position: Point = { x: 0, y: 0 },
  ): Promise<void> => {
    // Given configs replace the stored ones, while null or undefined fetches the team. Nothing
    // after this is awaited, so the list is never left half sorted while other code runs.
    if (configs) this.selfTeamCfgs = configs;
    else await this.updatePlayerTeamCfgs();
    const title = titlePathOf(m.epithet.wear?.displayid);
    const { selfTeam } = this;
    // Slots before count hold the heroes already matched, in config order. Whatever is at count or
    // later once the loop ends belongs to no config.
    let count = 0;
    for (const config of this.selfTeamCfgs) {
      // Written into the config itself, and before update or addHero reads it.
      if (config.isLeader && title) config.title = title;
      let at = selfTeam.findIndex((entity) => holdsHero(entity, config.heroId));
      if (at >= 0) {
        update(selfTeam[at]!, config, options);
      } else {
        const entity = this.addHero(config, options, position);
        // Without a figure the config takes no slot: count stays, and the next hero moves up.
        if (!entity) continue;
        // Adding the entity to the world has already made onAdded push it to the list.
        at = selfTeam.indexOf(entity);
      }
      const entity = selfTeam[at]!;
      if (config.isLeader) RoleInfoComp.updatePet(entity, config.petId, options.canShowPet ?? false);
      entity.unDead = !options.isUnReLife;
      // Swaps the hero into slot count. With [11, 12] and configs 12, 13, 11, hero 12 swaps to the
      // front, giving [12, 11]. Hero 13 is pushed to index 2 and swaps with 11, giving [12, 13,
      // 11], and 11 is then already in place.
      selfTeam[at] = selfTeam[count]!;
      selfTeam[count] = entity;
      count++;
    }
    // slice makes a copy, which is needed because destroying an entity makes onDestroyed splice
    // selfTeam during the loop.
    for (const entity of selfTeam.slice(count).reverse()) {
      const fighter = entity[EAFCompType.Fighter];
      if (options.autoFight && fighter?.isSummonMonster && !fighter.isDead) RoleStateComp.resurgenceFighter(entity);
      else destroyFigure(entity);
    }
  };

  readonly showSelfTeam = (): void => {
    RoleStateComp.enableShowEntity(m.ecsCtrl.world, this.selfTeam);
    for (const entity of this.selfTeam) RoleInfoComp.refreshLooks(entity);
  };
  readonly hideSelfTeam = (): void => RoleStateComp.unableShowEntity(m.ecsCtrl.world, this.selfTeam);
  readonly clearSelfTeam = (): void => clear(this.selfTeam);
  readonly resetSelfTeamState = (): void => {
    for (const entity of this.selfTeam) RoleStateComp.resurgenceFighter(entity, true);
  };

  // ── Enemies ──

  readonly showEnemys = (): void => RoleStateComp.enableShowEntity(m.ecsCtrl.world, this.enemys);
  readonly hideEnemys = (): void => RoleStateComp.unableShowEntity(m.ecsCtrl.world, this.enemys);
  readonly clearEnemys = (): void => clear(this.enemys);
  readonly initEnemysRotation = (point: Point): void => {
    for (const { [EAFCompType.Transform]: transform } of this.enemys) if (transform) setRotation(transform, point);
  };

  /**
   * Refills the boss's local HP, and kills it when the server reports none left. The modes update the HP bar
   * themselves.
   */
  readonly updateBossHp = ({ boss_id, now_hp, init_hp }: BossHp): void => {
    // The comparison is strict, so boss_id must match in type as well as value. A report that
    // matches no enemy is ignored.
    const boss = this.enemys.find((entity) => entity[EAFCompType.RoleInfoComp]?.info.heroId === boss_id);
    const fighter = boss?.[EAFCompType.Fighter];
    if (!boss || !fighter) return;
    // An init_hp of 5 gives 50,000, used as both current and maximum HP.
    const hp = BOSS_HP_UNIT * Number(init_hp);
    set(fighter.baseData, { now_hp: hp, hp });
    RoleInfoComp.updateHp(boss, hp, hp);
    if (Number(now_hp) <= 0) RoleStateComp.setFighterDeadAndShowDead(boss);
  };

  // ── All fighters ──

  /** While locked, the entities' HP comes from the server. */
  readonly lockEntities = (entities?: readonly Entity[]): void => setLock(entities, true);
  readonly unlockEntites = (entities?: readonly Entity[]): void => setLock(entities, false);

  /**
   * Listener for `AnimComp.onAnimComplete`. Dead enemies and summons disappear; the player's heroes stay where they
   * fell.
   */
  readonly onEntityDead = ([entityId, animName]: [entityId: number, animName: string]): void => {
    const entity = animName === 'dead' ? m.ecsCtrl.world.getEntityById(entityId) : undefined;
    const fighter = entity?.[EAFCompType.Fighter];
    if (!entity || !fighter) return;
    const model = entity[EAFCompType.ModelShowComp];
    // The player's summons share the camp of the heroes, so masterEntityId tells them apart.
    if (fighter.campType !== CampType.Own || fighter.masterEntityId) {
      // The entity is not destroyed here, so it keeps its place in the list until it is cleared or
      // updated away.
      if (model instanceof ModelShowComp) model.disable();
    } else {
      entity[EAFCompType.RoleHUDComp]?.uiCtrl?.hideHud();
    }
  };

  /**
   * Every camp other than Own counts as the enemy side. Entities without a Fighter component
   * belong to neither list.
   */
  private listOf(entity: Entity): Entity[] | undefined {
    const camp = entity[EAFCompType.Fighter]?.campType;
    if (camp === undefined) return undefined;
    return camp === CampType.Own ? this.selfTeam : this.enemys;
  }

  private onAdded(entity: Entity): void {
    this.listOf(entity)?.push(entity);
  }

  /**
   * Finds the list through the camp, so an entity's camp must not change after it was added. The
   * splice is in place, which keeps arrays already handed out valid.
   */
  private onDestroyed([entity]: [entity: Entity, type: string[]]): void {
    const list = this.listOf(entity);
    const at = list?.indexOf(entity) ?? -1;
    if (at >= 0) list!.splice(at, 1);
  }

  private addHero(config: FighterConfig, options: TeamOptions, position: Point): Entity | undefined {
    const { world } = m.ecsCtrl;
    const entity = createHeroFighter(CampType.Own, config, world, FighterUIType.NORMAL, options.isUseSvrNowAtt);
    if (!entity) return undefined;
    RoleStateComp.enableShowEntity(world, [entity]);
    TransformComp.setTransPos(entity, position);
    const ctrl = entity[EAFCompType.MotionCtrl];
    // Each field gets its own copy, because all heroes added in one update share the same position
    // object.
    if (ctrl) set(ctrl, { targetPos: { ...position }, lastTarPos: { ...position } });
    return entity;
  }
}

function holdsHero(entity: Entity, heroId: Id): boolean {
  const info = entity[EAFCompType.RoleInfoComp]?.info;
  return info?.heroId === heroId || info?.heroInfo?.heroId === heroId;
}

function update(entity: Entity, config: FighterConfig, options: TeamOptions): void {
  FighterComp.updateFighter(entity, config, options);
  RoleInfoComp.updateShowInfo(entity, config);
  ModelShowComp.updateModel(entity, config);
}

/**
 * Without a list, no entity is touched.
 */
function setLock(entities: readonly Entity[] = [], lock: boolean): void {
  for (const entity of entities) entity.lock = lock;
}

function clear(entities: Entity[]): void {
  // Loops over a copy because onDestroyed removes each entity from the original array meanwhile.
  for (const entity of [...entities].reverse()) destroyFigure(entity);
  entities.length = 0;
}
