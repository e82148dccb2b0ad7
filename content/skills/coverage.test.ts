/*
 * Checks that the tables of skills and states use each positive value of the combat enumerations
 * at least once. Each case gathers one column from all rows, across the three slots where the
 * column is numbered, and compares it with the enumeration. Values listed as idle are exempt, so a
 * new enumeration value fails the test until a row uses it or the list names it.
 */
import { expect, test } from 'vitest';
import skills from '#content/tables/cfg_skillV2';
import states from '#content/tables/cfg_stateV2';
import { BuffFunctionType, BuffGainType, BuffOverlayType } from '#src/battle/rules/Buff';
import {
  HurtType,
  PassiveTriggerType,
  SkillRangeType,
  SkillTargetType,
  SkillType,
  StateConditionKind,
  TargetLimit,
} from '#src/battle/rules/skillEnums';
import { ROLE_STATE } from '#src/ecs/core';

type Values = Readonly<Record<string, string | number>>;

/**
 * Read through the general row type, a column that a row leaves out is just undefined, which never
 * matches a known value.
 */
const rows: readonly Tables['cfg_skillV2'][] = skills;
const effects: readonly Tables['cfg_stateV2'][] = states;
const slots = [1, 2, 3] as const;

/** Each enumeration, the values that the pack uses, and those to which the rules do not react. */
test.each<[name: string, values: Values, used: readonly (number | undefined)[], idle?: readonly number[]]>([
  ['skill', SkillType, rows.map(({ skill_type }) => skill_type)],
  ['trigger', PassiveTriggerType, rows.flatMap(({ trigger_type = [] }) => trigger_type.map(([, kind]) => kind))],
  ['target', SkillTargetType, rows.map(({ target_type }) => target_type)],
  ['range', SkillRangeType, rows.map(({ hurt_range_type }) => hurt_range_type), [SkillRangeType.Fan]],
  [
    'limit',
    TargetLimit,
    rows.flatMap((row) => slots.flatMap((slot) => [row[`hurt${slot}_aims`], row[`state${slot}_aims`]])),
  ],
  [
    'damage',
    HurtType,
    [
      ...rows.flatMap(({ skill_hurt_type = [] }) => skill_hurt_type),
      ...effects.flatMap(({ atk_type = [] }) => atk_type),
    ],
    [HurtType.Flash],
  ],
  [
    'condition',
    StateConditionKind,
    rows.flatMap((row) => slots.flatMap((slot) => row[`state${slot}_condition`] ?? [])),
  ],
  ['state', BuffFunctionType, effects.map(({ function_type }) => function_type)],
  ['gain', BuffGainType, effects.map(({ gain_type }) => gain_type)],
  ['overlay', BuffOverlayType, effects.map(({ overlay_type }) => overlay_type), [BuffOverlayType.switch]],
  [
    'fighter state',
    ROLE_STATE,
    effects.map(({ attribute_id }) => attribute_id),
    // Set by the fight itself, or without an effect.
    [ROLE_STATE.FIGHT, ROLE_STATE.RIDE, ROLE_STATE.DEAD, ROLE_STATE.SAFE, ROLE_STATE.POISON, ROLE_STATE.LIGHT],
  ],
])('the pack uses every kind of %s that the combat rules know', (_, values, used, idle = []) => {
  // A numeric enumeration also holds its names as values, for the reverse lookup. The filter drops
  // these strings, and zero with them.
  const known = Object.values(values).filter((value) => typeof value === 'number' && value > 0) as number[];
  // The reverse lookup turns the leftover numbers into names, so a failure lists what no row uses.
  const unused = known.filter((value) => !used.includes(value) && !idle.includes(value));
  expect(unused.map((value) => values[value])).toEqual([]);
});
