import { expect, test } from 'vitest';
import { effects as talentEffects } from '#content/features/talents';
import skills from '#content/tables/cfg_skillV2';
import states from '#content/tables/cfg_stateV2';
import { SkillType } from '#src/battle/rules/skillEnums';

type Skill = Tables['cfg_skillV2'];
type State = Tables['cfg_stateV2'];

const PERCENT = 100;
const slots = [1, 2, 3] as const;
const rows: readonly Skill[] = skills;
const effects = new Map<number | undefined, State>(states.map((state) => [state.id, state]));

/** The share in a state's formula, such as "#A@attack#*0.12", or its fixed value, in percent. */
const amountOf = ({ num }: State): number =>
  typeof num === 'string' ? Number(num.split('*')[1]) * PERCENT : Math.abs(Number(num)) / PERCENT;

const statesOf = (skill: Skill): State[] => slots.flatMap((slot) => effects.get(skill[`state${slot}_id`]) ?? []);

/** Shares of the attack, in percent, that the skill or its states deal or heal. */
const sharesOf = (skill: Skill): number[] => [
  ...slots.flatMap((slot) => {
    const share = Number(skill[`hurt${slot}_damage_attack_bonus`] ?? 0) / PERCENT;
    // Heroes never raise their active skills, whose texts leave out what the first level adds.
    return [share, share + Number(skill[`hurt${slot}_damage_level`] ?? 0) / PERCENT];
  }),
  ...statesOf(skill).flatMap((state) => [
    amountOf(state),
    ...(state.add_skill_id ?? []).flatMap(([id]) => rows.filter((row) => row.id === id).flatMap(sharesOf)),
  ]),
];

/** Fills in the formulas that `computed` writes, for the first level. */
const atFirstLevel = (text = ''): string =>
  text.replace(/`\$\{([\d.]+)\+\{\w+\}\*([\d.]+)\}`/g, (_, base, more) => String(Number(base) + Number(more)));

/** What a description may promise: how it says so, and the values that the row has for it. */
const promises: readonly [words: RegExp, values: (skill: Skill) => readonly unknown[]][] = [
  [
    /([\d.]+)%几率/g,
    (skill) => [
      skill.trigger_pro! / PERCENT,
      ...slots.flatMap((slot) => [
        skill[`state${slot}_rate`]! / PERCENT,
        ...(skill[`state${slot}_condition_parameter`] ?? []).map((entry) => Number([entry].flat()[0]) / PERCENT),
      ]),
    ],
  ],
  [/冷却([\d.]+)秒/g, ({ cd }) => [cd]],
  [/生命低于([\d.]+)%/g, ({ trigger_param }) => [Number(trigger_param?.[0]) / PERCENT]],
  [/每([\d.]+)秒/g, ({ cd }) => [cd]],
  [/([\d.]+)%攻击的(?:伤害|生命|冰霜伤害)/g, sharesOf],
  [
    /(?:眩晕|中毒|流血|灼烧|沉默|变慢|冻结|再生|嘲讽.*?|持续|潜伏)([\d.]+)秒/g,
    (skill) => statesOf(skill).map(({ duration }) => duration),
  ],
  [/([\d.]+)秒内/g, (skill) => statesOf(skill).map(({ duration }) => duration)],
  [/(?:攻击|防御|暴击率|格挡率|伤害)(?:提高|降低)([\d.]+)%/g, (skill) => statesOf(skill).map(amountOf)],
];

test('descriptions of skills promise the chances, amounts and times of their rows', () => {
  const broken = rows.flatMap((skill) => {
    const text = atFirstLevel(skill.desc);
    return promises.flatMap(([words, valuesOf]) => {
      const values = valuesOf(skill).map(Number);
      return [...text.matchAll(words)]
        .filter(([, said]) => !values.some((value) => Math.abs(value - Number(said)) < 0.01))
        .map(([phrase]) => `${skill.id} ${skill.name}: ${phrase}`);
    });
  });
  expect(broken).toEqual([]);
});

test('a skill that fires by chance tells how rarely it does', () => {
  const effectIds = talentEffects.map(({ id }) => id);
  const silent = rows.filter(({ id, desc = '', skill_type, trigger_pro = 0, cd }) => {
    if (skill_type !== SkillType.PassiveSkill || trigger_pro >= 100 * PERCENT || effectIds.includes(id)) return false;
    return !desc.includes(`${trigger_pro / PERCENT}%几率`) || (cd && !desc.includes(`冷却${cd}秒`));
  });
  expect(silent.map(({ id, name, desc }) => `${id} ${name}: ${desc}`)).toEqual([]);
});
