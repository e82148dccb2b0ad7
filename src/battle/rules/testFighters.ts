/*
 * Builds small fights in memory for tests of the rules. Creating a `TestFight` points the shared
 * table source at fixture rows and resets the shared seed, so the newest instance decides both for
 * the rules. Fighters are added afterwards and collected in the order of their creation.
 */
import { type FixtureRows, tablesOf } from '#src/config/fixture';
import {
  AnimComp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterComp,
  FighterType,
  ROLE_STATE,
  ROLE_TYPE,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import { addWalker, createTestWorld } from '#src/ecs/core/testWorld';
import type { FighterData, SuppressData } from './FighterConfig';
import type { Point } from './facing';
import { fightSources } from './fightTables';
import { MathUtil } from './MathUtil';
import type { AttributeName } from './RoleAttrMap';
import { RoleAttrMap } from './RoleAttrMap';

export interface TestFighter {
  camp?: 1 | 2;
  at?: Point;
  classType?: string;
  skills?: readonly number[];
  passives?: readonly number[];
  fightPower?: number;
  suppressData?: SuppressData;
}

/** Default attributes: every hit lands, with no special outcome. */
const plain: FighterData = { hp: 1000, now_hp: 1000, attack: 100, hit: 1, absolute_hit: 1 };

/** A few fighters on an empty map, for tests of the rules. */
export class TestFight {
  readonly fighters: Entity[] = [];
  readonly world: ECSWorld = createTestWorld();

  constructor(rows: FixtureRows = {}) {
    // The map's keys include numbers as well as names; this keeps keys like `attack` and drops
    // keys like `3`.
    const names = Object.keys(RoleAttrMap).filter((name): name is AttributeName => Number.isNaN(Number(name)));
    const cfg_attribute = names.map((att_name) => ({ id: RoleAttrMap[att_name], att_name, initial: 0 }));
    // `rows` is spread last, so a test that passes its own `cfg_attribute` replaces the generated
    // table as a whole.
    const tables = tablesOf({ cfg_attribute, ...rows });
    fightSources.tables = () => tables;
    // A fixed start makes the random draws of each test repeatable.
    MathUtil.seed = 1;
  }

  /**
   * Attributes replace the defaults one by one: `add({ now_hp: 50 })` still has an `hp` of 1000.
   * Skills and passives are given as ids and all get level 1.
   */
  add(attributes: FighterData = {}, more: TestFighter = {}): Entity {
    const {
      camp = 1,
      at = { x: 0, y: 0 },
      classType = '1',
      skills = [],
      passives = [],
      fightPower,
      suppressData,
    } = more;
    const toEntry = (cfg_skill_id: number) => ({ cfg_skill_id, lvl: 1 });
    const skillState = FighterComp.getSkillState(skills.map(toEntry), passives.map(toEntry));
    const data = { ...plain, ...attributes };
    const fighter = new FighterComp(
      FighterType.Player,
      camp,
      -1,
      data,
      classType,
      skillState,
      fightPower,
      undefined,
      suppressData,
    );
    const info = new RoleInfoComp(ROLE_TYPE.HERO, {});
    info.initFighterUIInfo(fighter);
    const entity = addWalker(this.world, 5, new AnimComp('idle'), new RoleStateComp(ROLE_STATE.FIGHT), fighter, info);
    // Writes the coordinates into the existing transform, so its other fields are kept.
    Object.assign(entity[EAFCompType.Transform]!, at);
    this.fighters.push(entity);
    return entity;
  }
}

/**
 * Relies on the entity having a fighter component, as those made by `add` do.
 */
export const fighterOf = (entity: Entity): FighterComp => entity[EAFCompType.Fighter]!;
export const hpOf = (entity: Entity): number => fighterOf(entity).baseData.now_hp!;
/** Returns the hits queued to float over a fighter. */
export const shownOn = (entity: Entity) => entity[EAFCompType.RoleInfoComp]!.fighterUIInfo!.hurtQueue;
