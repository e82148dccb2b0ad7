/*
 * Builds the attribute records of fighters from table rows or server data, and changes them
 * afterwards. Tables and server name an attribute by id, which `RoleAttrMap` translates to the
 * field name. Building first sums all pairs and then computes HP, attack and defence from base,
 * growth and rate, so whatever should influence them must be added before that step. Later changes
 * go through `changeAttValue`, which keeps these computed values in line with their rates. Rates
 * are parts of `WHOLE`.
 */
import { set } from '#engine';
import type { Pair } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import type { Pt_AttList } from '#src/proto';
import type { FighterData } from './FighterConfig';
import { fightSources, rowOf, rowsOf } from './fightTables';
import { type AttributeName, RoleAttrMap } from './RoleAttrMap';

export type AttributeChanges = Partial<Record<AttributeName, number>>;

const isAttribute = (name: string): name is AttributeName => name in RoleAttrMap;

function attributeRow(id: number) {
  // Gives undefined for an unknown id and for a row whose name is not in `RoleAttrMap`. Callers
  // skip such pairs.
  const row = rowOf('cfg_attribute', id);
  return row && isAttribute(row.att_name) ? { ...row, att_name: row.att_name } : undefined;
}

/** Converts the server's attribute list. Attributes that it omits stay undefined. */
export function attList2AttObj(list: readonly Pt_AttList[]): FighterData {
  const record: Record<string, number> = {};
  for (const { att_id, att_value } of list) {
    const name = RoleAttrMap[att_id];
    if (name) record[name] = att_value;
  }
  return record;
}

// ── Records from the tables ──

/** Returns every attribute at its initial value, with the pairs added. */
export function analyzeClassAttribute(pairs: readonly Pair[]): FighterData {
  const record: FighterData = {};
  for (const { att_name, initial = 0 } of rowsOf('cfg_attribute').values()) {
    if (isAttribute(att_name)) record[att_name] = initial;
  }
  for (const [id, value = 0] of pairs) {
    const name = attributeRow(id)?.att_name;
    // Pairs with the same id add up, which lets callers simply join the lists of class, level and
    // monster.
    if (name) record[name] = (record[name] ?? 0) + value;
  }
  return record;
}

/** Builds the attributes of a hero of the given class and level, without gear. */
export function buildHeroFighterData(
  clasId: number,
  level: number,
  excludedSkills?: readonly number[],
  extra?: readonly Pair[],
): FighterData | undefined {
  const row = rowOf('cfg_hero', clasId);
  if (!row) return undefined;
  // A level without a row adds nothing, so the hero keeps the class attributes.
  // `buildMonsterAttData` fails in that case.
  const pairs = [...(row.attribute ?? []), ...(rowOf('cfg_herolvl', level)?.attribute ?? [])];
  return buildFighterData({ row, level, pairs, excludedSkills, extra });
}

export function buildMonsterAttData(
  row: Tables['cfg_hero'],
  monster: Tables['cfg_monster'],
  level: number,
  excludedSkills?: readonly number[],
): FighterData | undefined {
  const levelRow = rowOf('cfg_monsterexp', level);
  if (!levelRow) {
    fightSources.log.e(`获取怪物属性数据出错，怪物id:${monster.id},没有这个等级的数据：${level}`);
    return undefined;
  }
  const pairs = [...(row.attribute ?? []), ...(levelRow.attribute ?? []), ...(monster.mon_attribute ?? [])];
  return buildFighterData({ row, level, pairs, excludedSkills });
}

interface FighterSource {
  row: Tables['cfg_hero'];
  level: number;
  pairs: readonly Pair[];
  excludedSkills?: readonly number[];
  extra?: readonly Pair[];
}

function buildFighterData({ row, level, pairs, excludedSkills = [], extra }: FighterSource): FighterData {
  const record = analyzeClassAttribute(pairs);
  const isAllowed = (id: number) => !excludedSkills.includes(id);
  record.skillIds = (row.skill_initi ?? []).filter(isAllowed);
  record.skill_passive = (row.skill_passive ?? []).filter(isAllowed);
  // Must come before the computations below, so that extra bases, growth and rates count in them.
  if (extra) sumFightAtt(record, extra);
  // Sets the level, which `grown` reads. Without it the growth would be multiplied by 0.
  set(record, { radius: row.radius, clasName: row.name, lvl: level });

  const { base_power = 0, base_hit = 0, base_dodge = 0 } = record;
  record.hp = Math.floor(grown(record, 'hp'));
  record.now_hp = record.hp;
  record.attack = Math.floor(grown(record, 'attack'));
  // The result is stored as `defendse`, while its inputs are spelled `base_defense`,
  // `grow_defense` and `defense_add_rate`.
  record.defendse = Math.floor(grown(record, 'defense'));
  record.power = base_power * share(record.power_add_rate);
  record.now_power = 0;
  record.hit = base_hit * share(record.hit_add_rate);
  record.dodge = base_dodge * share(record.dodge_add_rate);
  return record;
}

/** Computes an attribute from its base, growth and rate at the record's level. */
function grown(record: FighterData, kind: 'hp' | 'attack' | 'defense'): number {
  const base = record[`base_${kind}`] ?? 0;
  const grow = record[`grow_${kind}`] ?? 0;
  // With base 100, growth 10, level 5 and a rate of a tenth of `WHOLE`, this gives (100 + 50) *
  // 1.1 = 165. Rounding is left to the callers.
  return ((base + grow * (record.lvl ?? 0)) * (WHOLE + (record[`${kind}_add_rate`] ?? 0))) / WHOLE;
}

/**
 * Turns a rate into a factor: none gives 1, half of `WHOLE` gives 1.5, and minus `WHOLE` or less
 * gives 0.
 */
const share = (rate = 0): number => Math.max(0, 1 + rate / WHOLE);

/** Completes a server record in place. Unless `keepServerValues` is set, HP is full and power is 0. */
export function getHeroFighterDataV3(
  clasId: number | string,
  lvl: number,
  attributes: FighterData,
  keepServerValues = false,
  fighterType = 0,
): FighterData {
  if (!keepServerValues) {
    // Relies on `hp` being in the record already, since nothing is computed from base and growth
    // here.
    attributes.now_hp = attributes.hp;
    attributes.now_power = 0;
  }
  const row = rowOf('cfg_hero', clasId);
  return set(attributes, {
    skillIds: [...(row?.skill_initi ?? [])],
    skill_passive: [...(row?.skill_passive ?? [])],
    radius: row?.radius,
    clasName: row?.name,
    lvl,
    fighter_type: fighterType,
  });
}

/** Returns the attributes that a summon inherits from its master. */
export function inheritBaseAtt(master: FighterData, ratio: number): FighterData {
  const record: FighterData = {};
  for (const { att_name, inherit, initial } of rowsOf('cfg_attribute').values()) {
    // With a ratio of 0.5, a master's value of 200 becomes 100. Attributes not marked `inherit`
    // start at their initial value, whatever the master has.
    if (isAttribute(att_name)) record[att_name] = inherit ? (master[att_name] ?? 0) * ratio : initial;
  }
  return record;
}

/** Makes HP, attack and defence the fighter's own base, from which a change of their rates computes them again. */
export function rebased(record: FighterData): FighterData {
  // With growth and rate at 0, `grown` returns the current value itself. An HP of 165 thus stays
  // 165, and a later rate of a tenth of `WHOLE` makes it 181.
  return {
    ...record,
    base_hp: record.hp,
    grow_hp: 0,
    hp_add_rate: 0,
    base_attack: record.attack,
    grow_attack: 0,
    attack_add_rate: 0,
    base_defense: record.defendse,
    grow_defense: 0,
    defense_add_rate: 0,
  };
}

// ── Changes ──

/** Adds the values. Attributes that must not be negative are clamped to 0. */
export function sumFightAtt(record: FighterData, pairs: readonly Pair[]): void {
  for (const [id, value = 0] of pairs) {
    const row = attributeRow(id);
    if (!row) continue;
    const sum = (record[row.att_name] ?? 0) + value;
    // Clamps after each pair, so order matters: 5 with -8 and then +4 ends at 4, not 1. Values
    // computed from a rate are not updated here.
    record[row.att_name] = row.zeor_judge ? Math.max(0, sum) : sum;
  }
}

/**
 * Attributes whose change affects other fields as well. Names not listed are simply added to.
 */
const derived: Partial<Record<AttributeName, (record: FighterData, change: number) => void>> = {
  hp_add_rate: addHpAddRate,
  attack_add_rate: addAttackAddRate,
  defense_add_rate: addDefendseAddRate,
  hp: addBaseDataHp,
};

/** Changes one attribute and the attributes derived from it. */
export function changeAttValue(record: FighterData, name: AttributeName, change = 0): void {
  const derive = derived[name];
  if (derive) {
    derive(record, change);
    return;
  }
  const value = (record[name] ?? 0) + change;
  // A negative result is kept, unlike in `sumFightAtt`, so that the opposite change restores the
  // old value: 3 - 5 = -2, and -2 + 5 = 3.
  record[name] = Number.isNaN(value) && attributeRow(RoleAttrMap[name])?.zeor_judge ? 0 : value;
}

export function addHpAddRate(record: FighterData, change = 0): void {
  record.hp_add_rate = (record.hp_add_rate ?? 0) + change;
  // Passes the unrounded value, as `setBaseDataHp` rounds it and scales the current HP along.
  setBaseDataHp(record, grown(record, 'hp'));
}

export function addAttackAddRate(record: FighterData, change = 0): void {
  record.attack_add_rate = (record.attack_add_rate ?? 0) + change;
  record.attack = Math.floor(grown(record, 'attack'));
}

export function addDefendseAddRate(record: FighterData, change = 0): void {
  record.defense_add_rate = (record.defense_add_rate ?? 0) + change;
  record.defendse = Math.floor(grown(record, 'defense'));
}

export function addBaseDataHp(record: FighterData, change = 0): void {
  setBaseDataHp(record, (record.hp ?? 0) + change);
}

/** Sets the maximum HP. A living fighter keeps its HP fraction, with at least 1 HP; a dead one stays dead. */
export function setBaseDataHp(record: FighterData, value: number): void {
  // Read before `hp` is overwritten, as the old maximum is needed for the fraction. With 50 of 200
  // HP and a new maximum of 300, the fighter has 50 * 300 / 200 = 75.
  const before = record.hp ?? 0;
  const full = Math.max(1, value);
  record.hp = Math.floor(full);
  const now = record.now_hp ?? 0;
  if (now > 0) record.now_hp = before > 0 ? Math.max(1, Math.floor((now * full) / before)) : record.hp;
}

/** Applies temporary attributes. Returns the changes needed to undo them. */
export function addTmpAtt(record: FighterData, pairs: readonly Pair[]): AttributeChanges {
  const changes: AttributeChanges = {};
  for (const [id, value = 0] of pairs) {
    const name = attributeRow(id)?.att_name;
    if (!name) continue;
    changeAttValue(record, name, value);
    // Sums repeated attributes, so that one opposite change undoes them all.
    changes[name] = (changes[name] ?? 0) + value;
  }
  return changes;
}

export function rollbackTmpAtt(record: FighterData, changes: AttributeChanges): void {
  // Goes through `changeAttValue` so that computed values follow. Current HP is scaled again, not
  // restored: 33 of 100 becomes 49 of 150, and then 32 of 100.
  for (const [name, change] of Object.entries(changes)) changeAttValue(record, name as AttributeName, -change);
}
