/*
 * Runs formulas through both stages of their evaluation, first filling in the skill level and then
 * the attributes of two fighters. The shared logger is replaced by one that collects texts, so
 * each case can check its result together with the first message.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import { fightSources } from './fightTables';
import { checkUnAttKey, getFormulaValue } from './formulaValue';

const { log } = fightSources;
let logged: string[];

beforeEach(() => {
  logged = [];
  const note = (text: string) => void logged.push(text);
  fightSources.log = { e: note, w: note };
});
afterAll(() => {
  fightSources.log = log;
});

/**
 * As text this now_power is 1e-7, which formulas cannot read, so its case depends on it being
 * written out in decimals.
 */
const attacker = { attack: 200, now_hp: 40, hp: 100, now_power: 1e-7, hit: -5 };
const defender = { defendse: 500 };

test.each([
  { formula: '#A@attack# * 1.5 + #skill_lv# * 10', value: 330 },
  { formula: '#skill_lv# + #skill_lv#', value: 6 },
  { formula: '#A@now_hp# / #A@hp# < 0.5', value: true },
  { formula: '#A@now_hp# / #A@hp# > 0.5', value: false },
  { formula: 'max(#A@attack# - #D@defendse#, 1)', value: 1 },
  { formula: '10 - #A@hit# * +2', value: 12 },
  { formula: '#A@now_power# * 10000000', value: 1 },
  { formula: '#A@toString# + 1', value: 1 },
  { formula: 25, value: 25 },
  { formula: undefined, value: 0 },
  { formula: '#X@attack# + 1', value: 1, log: '目标标志符号错误:X' },
  { formula: '#attack# + 1', value: 1, log: '获取属性出错:#attack#' },
  { formula: '1 < 2 < 3', value: 0, log: '不支持多重比较公式:1 < 2 < 3' },
  { formula: 'alert(1)', value: 0, log: '未知符号:a,alert(1)' },
  { formula: '1 / 0', value: 0 },
])('$formula is $value', ({ formula, value, log }) => {
  // The level must be filled in first, because #skill_lv# names no side and would otherwise be
  // logged as an error and count as 0.
  const result = getFormulaValue(attacker, defender, checkUnAttKey(formula, [3]));
  expect(typeof result === 'number' ? Math.round(result * 1000) / 1000 : result).toBe(value);
  // Cases without a log entry expect undefined here, which means that nothing was logged.
  expect(logged[0]).toBe(log);
});
