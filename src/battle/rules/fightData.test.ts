/*
 * Checks how fighter, monster, skill and buff data are derived from table rows. Before each test,
 * a small set of tables is built and put behind the shared fightSources, from which the rules look
 * up their rows. The expected numbers therefore follow from the rows in beforeEach, and a change
 * to a row there can affect several tests. The original table source is put back once all tests
 * have run.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import { dataFileOf } from '#src/config/fixture';
import { readTables } from '#src/config/tableSet';
import {
  addTmpAtt,
  buildHeroFighterData,
  changeAttValue,
  inheritBaseAtt,
  rollbackTmpAtt,
  sumFightAtt,
} from './attributes';
import type { FighterData } from './FighterConfig';
import { fightSources } from './fightTables';
import { getAFKMonsterDatas, getMonsterData } from './monsterData';
import { type AttributeName, RoleAttrMap } from './RoleAttrMap';
import { getBuffData, getSkillItem, getSkillRessById } from './skillData';

const { tables } = fightSources;
const attribute = (att_name: AttributeName, more = {}) => ({ id: RoleAttrMap[att_name], att_name, ...more });
/**
 * The flags decide the results of the test on negative and inherited attributes: zeor_judge stops
 * a value at 0, inherit passes it on to a summon, and initial is the value that a fighter starts
 * with.
 */
const growing = [
  attribute('base_hp'),
  attribute('grow_hp'),
  attribute('hp'),
  attribute('hp_add_rate'),
  attribute('base_power', { inherit: 1 }),
  attribute('power_add_rate'),
  attribute('base_attack'),
  attribute('grow_attack'),
  attribute('attack_add_rate'),
  attribute('base_defense'),
  attribute('defense_add_rate'),
  attribute('dodge', { zeor_judge: 1 }),
  attribute('move_speed', { initial: 3 }),
];

beforeEach(() => {
  const file = dataFileOf({
    cfg_attribute: growing,
    cfg_hero: [
      {
        id: 1,
        type: 4,
        name: '战士',
        radius: 0.5,
        model_id: 31,
        skill_initi: [50, 51],
        skill_passive: [60],
        attribute: [
          [RoleAttrMap.base_hp, 900],
          [RoleAttrMap.grow_hp, 50],
          [RoleAttrMap.hp_add_rate, 2000],
          [RoleAttrMap.base_power, 100],
          [RoleAttrMap.power_add_rate, 5000],
          [99, 7],
        ],
      },
    ],
    cfg_herolvl: [{ lvl: 10, attribute: [[RoleAttrMap.base_hp, 100]] }],
    cfg_mode: [{ id: 31 }],
    cfg_monster: [
      { id: 5, monstername: '藤妖', monstertype: 2, profession: 1, lv: 3, lvl_press: [5, 200] },
      { id: 6, monstername: '无级', monstertype: 1, profession: 1, lv: 99 },
      { id: 7, monstername: '无职', monstertype: 1, profession: 404 },
    ],
    cfg_monsterexp: [{ id: 3, lv: 3, attribute: [[RoleAttrMap.base_hp, 100]] }],
    cfg_skillV2: [
      {
        id: 50,
        cd: 2.5,
        state1_id: 1,
        state3_id: 3,
        kill_eff: 'kill',
        flash_effect: ['in', 'out', '1'],
        skillEf: JSON.stringify([{ preloadRess: 'a,b' }, {}]),
      },
      { id: 51, skillEf: '{broken' },
    ],
    cfg_stateV2: [
      { id: 1, duration: 3, interval: 0.5, effect_id: ['mid', 'burn'] },
      { id: 3, duration: -1 },
    ],
  });
  // The rules call this function for their lookups, so replacing it is enough to switch them all
  // to the test rows.
  fightSources.tables = () => readTables(file);
});
afterAll(() => {
  fightSources.tables = tables;
});

test('a hero grows with its level', () => {
  const data = buildHeroFighterData(1, 10, [51])!;
  // HP is the hero's 900 plus 100 from the level row, plus 50 for each of 10 levels, which makes
  // 1500. The rate of 2000 in 10,000 raises that to 1800. Power is 100 raised by half.
  expect(data).toMatchObject({ hp: 1800, now_hp: 1800, power: 150, now_power: 0, move_speed: 3, lvl: 10 });
  // Skill 51 is missing from skillIds because the build was told to exclude it.
  expect(data).toMatchObject({ skillIds: [50], skill_passive: [60], clasName: '战士', radius: 0.5 });
});

// The change is added to the rate of 2000 that the hero already has. With 4000 more, 1500 base HP
// become 1500 * 1.6 = 2400, and half of that is 1200. With -13,000 the factor is negative, so the
// maximum stops at 1. A living fighter then keeps 1 HP, while one with 0 HP stays at 0.
test.each([
  { now: 900, change: 4000, hp: 2400, now_hp: 1200 },
  { now: 0, change: 4000, hp: 2400, now_hp: 0 },
  { now: 900, change: -13_000, hp: 1, now_hp: 1 },
])(
  'a fighter with $now of 1800 HP keeps the same share when its maximum becomes $hp',
  ({ now, change, hp, now_hp }) => {
    const data: FighterData = { ...buildHeroFighterData(1, 10), now_hp: now };
    changeAttValue(data, 'hp_add_rate', change);
    expect(data).toMatchObject({ hp, now_hp });
  },
);

test('rolling back temporary attributes restores all values', () => {
  const data = { ...buildHeroFighterData(1, 10), base_attack: 77, base_defense: 33, lvl: 10 };
  const before = { ...data, attack: 77, defendse: 33 };
  // The base values were set after the build, so the totals that belong to them are written by
  // hand. Otherwise the state before the change would not be consistent, and the rollback could
  // not be compared with it.
  Object.assign(data, before);
  const changes = addTmpAtt(data, [
    [RoleAttrMap.attack_add_rate, 3333],
    [RoleAttrMap.defense_add_rate, -1234],
    [RoleAttrMap.move_speed, 2],
  ]);
  // Both totals are rounded down: 77 * 1.3333 = 102.66 and 33 * 0.8766 = 28.93. Dividing 102 by
  // the factor would not give 77 again, so the rollback has to recover the exact old values.
  expect(data).toMatchObject({ attack: 102, defendse: 28, move_speed: 5 });
  rollbackTmpAtt(data, changes);
  expect(data).toEqual(before);
});

test('some attributes are never negative, and a summon gets only inherited attributes', () => {
  const data: FighterData = { dodge: 5, move_speed: 1 };
  sumFightAtt(data, [
    [RoleAttrMap.dodge, -9],
    [RoleAttrMap.move_speed, -9],
  ]);
  // Only dodge has the zeor_judge flag, so 5 - 9 becomes 0 there, while a move speed of 1 - 9
  // stays at -8.
  expect(data).toEqual({ dodge: 0, move_speed: -8 });
  // Base power is inherited at half its value. Move speed is not inherited, so the summon gets the
  // initial 3 and not a share of 9.
  expect(inheritBaseAtt({ base_power: 200, move_speed: 9 }, 0.5)).toMatchObject({ base_power: 100, move_speed: 3 });
});

test('a monster has the attributes of its level, and there is none for an unknown level or class', () => {
  expect(getMonsterData(5)).toMatchObject({
    mid: 5,
    clasType: 4,
    mType: 2,
    clasId: 1,
    modelId: 31,
    num: 1,
    name: '藤妖',
    suppressData: { lvl: 5, lvlCoe: 200, power: 0, powerCoe: 0 },
    baseData: { hp: Math.floor(((1000 + 150) * 12_000) / 10_000) },
  });
  // Each id fails at a different lookup: 6 has no row for level 99, 7 names a class without a hero
  // row, and 8 has no monster row.
  expect([6, 7, 8].map((id) => getMonsterData(id))).toEqual([undefined, undefined, undefined]);
  const stage = { id: 1, chapter: 1, section: 1, name: '', afk_boss: [5, 1] as const };
  expect(getAFKMonsterDatas(stage)).toMatchObject({ normalMonsterBDatas: [], bossMonsterBData: { mid: 5 } });
});

test('skill and buff times are in milliseconds, and skills list their effect files', () => {
  expect(getSkillItem(50, 3)).toMatchObject({ cd: 2500, now_cd: 0, lvl: 3, actLen: 2, extra_hurt: 0 });
  // Skill 51 has effect text that is not valid JSON, which counts as no actions, whereas an id
  // without a row gives no item at all.
  expect([getSkillItem(51)!.actLen, getSkillItem(52)]).toEqual([0, undefined]);
  expect(getBuffData(1)).toMatchObject({ nowTime: 3000, nowInterval: 500, isForever: false, nowOverlayCont: 1 });
  expect(getBuffData(3)!.isForever).toBe(true);
  const names = getSkillRessById(50).map((url) => url.slice('d3Res/d3Effects/'.length, -'.lh'.length));
  // The order matters to this comparison: preloaded files, state effects, flash effects, then the
  // kill effect. The third flash entry is a node name and not a file, so it is absent.
  expect(names).toEqual(['a', 'b', 'burn', 'in', 'out', 'kill']);
});
