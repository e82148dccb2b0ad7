/*
 * Turns rows of the monster table into the data from which monsters are built. A monster's
 * profession leads to a hero row, which supplies its class and model, and the fighter attributes
 * are calculated from both rows and the monster's level. If a row or the attributes are missing,
 * the result is undefined and not an exception, so callers must handle that case. Missing monster
 * and hero rows are also logged.
 */
import type { Cell, Pair } from '#src/config/rows/Row';
import { buildMonsterAttData } from './attributes';
import type { FighterData, SuppressData } from './FighterConfig';
import { fightSources, rowOf } from './fightTables';

/** Everything needed to build one monster. */
export interface MonsterData {
  /** Row of the monster table. */
  mid: number;
  clasType: number;
  /** 1 small, 2 elite, 3 boss. */
  mType: number;
  clasId: number;
  modelId?: number;
  /**
   * Absent only in data from getMonsterDataNoFighterData; the other builders return undefined if
   * they have no attributes.
   */
  baseData?: FighterData;
  num: number;
  name: string;
  range_hate?: number;
  suppressData: SuppressData;
}

/** The monsters of a stage's idle fight. */
export interface AFKMonsterDatas {
  /**
   * This is the stage row itself and not a copy, so changing it would change the table's data.
   */
  copyItem: Tables['cfg_instanceplot'];
  bossMonsterBData?: MonsterData;
  eliteMonsterBData?: MonsterData;
  /**
   * Monsters that could not be built are left out, so positions may differ from those in the
   * stage's afk_monster.
   */
  normalMonsterBDatas: MonsterData[];
}

type ExcludedSkills = readonly number[];

export function getMonsterData(id: number, excludedSkills?: ExcludedSkills): MonsterData | undefined {
  return buildMonsterData([id, 1], excludedSkills);
}

/**
 * Skips the attributes, so it also works for a monster whose level has no attribute row.
 */
export function getMonsterDataNoFighterData(id: number): MonsterData | undefined {
  const monster = monsterRow(id);
  const hero = monster && heroRow(monster, '构建怪物数据出错:怪物id:');
  return hero && toMonsterData(monster, hero, 1);
}

export function buildMonsterData([id, num]: Pair, excludedSkills?: ExcludedSkills): MonsterData | undefined {
  const monster = monsterRow(id);
  const hero = monster && heroRow(monster, '构建怪物数据出错:怪物id:');
  return hero && withAttributes(monster, hero, num, excludedSkills);
}

/**
 * Differs from buildMonsterData in its default count of 0 and its log text, and it cannot exclude
 * skills.
 */
export function getMonsterInitData(id: number, num = 0): MonsterData | undefined {
  const monster = monsterRow(id);
  const hero = monster && heroRow(monster, '获取怪物初始化数据出错:怪物id:');
  return hero && withAttributes(monster, hero, num);
}

export function getAFKMonsterDatas(stage: Tables['cfg_instanceplot']): AFKMonsterDatas {
  const { afk_boss, afk_elitemonster, afk_monster = [] } = stage;
  return {
    copyItem: stage,
    bossMonsterBData: afk_boss && buildMonsterData(afk_boss),
    eliteMonsterBData: afk_elitemonster && buildMonsterData(afk_elitemonster),
    normalMonsterBDatas: afk_monster.map((pair) => buildMonsterData(pair)).filter((data) => data !== undefined),
  };
}

function monsterRow(id: number): Tables['cfg_monster'] | undefined {
  const monster = rowOf('cfg_monster', id);
  if (!monster) fightSources.log.w(`怪物数据不存在  id：${id}`);
  return monster;
}

/**
 * Callers reach this only with a monster row, so a missing monster logs one warning and no second
 * message about its class.
 */
function heroRow({ id, profession }: Tables['cfg_monster'], what: string): Tables['cfg_hero'] | undefined {
  const hero = rowOf('cfg_hero', profession);
  if (!hero) fightSources.log.e(`${what}${id}的职业id${profession}数据为空`);
  return hero;
}

function withAttributes(
  monster: Tables['cfg_monster'],
  hero: Tables['cfg_hero'],
  num: number,
  excludedSkills?: ExcludedSkills,
): MonsterData | undefined {
  // A monster without a level is looked up as level 0.
  const baseData = buildMonsterAttData(hero, monster, monster.lv ?? 0, excludedSkills);
  return baseData && { ...toMonsterData(monster, hero, num), baseData };
}

function toMonsterData(monster: Tables['cfg_monster'], hero: Tables['cfg_hero'], num: number): MonsterData {
  // A cell of [5, 200] gives level 5 and coefficient 200, and a missing cell gives 0 for both.
  const [lvl, lvlCoe] = numbersOf(monster.lvl_press);
  const [power, powerCoe] = numbersOf(monster.combat_press);
  return {
    mid: monster.id,
    clasType: hero.type,
    mType: monster.monstertype,
    clasId: hero.id,
    modelId: rowOf('cfg_mode', hero.model_id)?.id,
    num,
    name: monster.monstername,
    range_hate: monster.range_hate,
    suppressData: { lvl, lvlCoe, power, powerCoe },
  };
}

/**
 * Reads the first two entries of a cell. Anything that is not a list, and any entry that is
 * missing or not a number, becomes 0, so no NaN gets into the suppress data.
 */
function numbersOf(cell: Cell | undefined): [number, number] {
  const [first, second] = Array.isArray(cell) ? (cell as readonly Cell[]) : [];
  return [Number(first) || 0, Number(second) || 0];
}
