import type { SkillAct } from '#src/battle/rules/SkillItem';
import {
  HurtType,
  PassiveTriggerType,
  SkillRangeType,
  SkillTargetType,
  SkillType,
  TargetLimit,
} from '#src/battle/rules/skillEnums';
import type { StateId } from './states';

type SkillRow = Tables['cfg_skillV2'];
type More = Partial<SkillRow>;

interface Skill extends More {
  id: number;
  name: string;
  desc: string;
}

/** A skill with visuals. Its acts play in turn. */
interface Shown extends Skill {
  acts: readonly SkillAct[];
}

/** A hit: its share of the damage in ten-thousandths, and when it lands, in milliseconds. */
export type Hit = readonly [share: number, at: number];

interface Blow extends Shown {
  kind: readonly HurtType[];
  reach: number;
  /** Share of the attack, in ten-thousandths. */
  share: number;
  hits: readonly Hit[];
}

const icon = (id: number): string => `uiRes/headicon/skill_${id}.png`;

const blow = ({ kind, reach, share, hits, acts, ...row }: Blow) => ({
  icon: icon(row.id),
  skill_hurt_type: kind,
  skill_distance: reach,
  target_type: SkillTargetType.NearNEnemy,
  hurt1_aims: TargetLimit.Enemy,
  hurt1_damage_attack_bonus: share,
  harm_count: hits.map(([part]) => part),
  harm_time: hits.map(([, at]) => at),
  skillEf: JSON.stringify(acts),
  ...row,
});

/** The normal attack, used when no skill is ready. */
export const normal = (skill: Blow): SkillRow => ({
  skill_type: SkillType.Normal,
  hurt_range_type: SkillRangeType.Single,
  cd: 0,
  gcd: 1,
  priority: 1,
  ...blow(skill),
});

/** Common columns of skills that cost power. Each level adds 2% of the attack. */
const costly = (power: number) => ({
  skill_type: SkillType.InitSkill,
  gcd: 1.5,
  priority: 10,
  sp_cd: 3000,
  hurt1_damage_level: 200,
  cost: [1, power] as const,
});

const named = ({ id, name }: Skill) => ({
  skill_name: name,
  skill_sp: `uiRes/skill_hero_body/name_${id}.png`,
});

/** Strikes the nearest enemy and all around it. */
export const area = ({ radius, power, ...skill }: Blow & { radius: number; power: number }): SkillRow => ({
  ...costly(power),
  hurt_range_type: SkillRangeType.Circle,
  range_params: [radius],
  ...named(skill),
  ...blow(skill),
});

/** Strikes one enemy. */
export const single = ({ power, ...skill }: Blow & { power: number }): SkillRow => ({
  ...costly(power),
  hurt_range_type: SkillRangeType.Single,
  ...named(skill),
  ...blow(skill),
});

/** Supports allies, those with the least HP first. */
export const help = ({ acts, power, count, ...row }: Shown & { power: number; count: number }): SkillRow => ({
  ...costly(power),
  icon: icon(row.id),
  skill_hurt_type: [HurtType.Cure],
  hurt_range_type: SkillRangeType.Single,
  skill_distance: 10,
  target_type: SkillTargetType.LowHpNFriend,
  target_param: [count],
  hurt1_aims: TargetLimit.Friend,
  ...named(row),
  skillEf: JSON.stringify(acts),
  ...row,
});

/** In seconds. Events are no more frequent than that, so a shorter cool-down is never noticed. */
const NOTICED = 2;
const tellsPause = (desc: string): boolean => /冷却|每\d+秒/.test(desc);

/**
 * A skill that an event triggers with `chance` percent. The event's value is compared with `threshold`. Its description
 * ends with the cool-down, or the skill would seem to fail more often than its chance.
 */
export const passive = ({
  on,
  chance = 100,
  threshold,
  ...row
}: Skill & { on: PassiveTriggerType; chance?: number; threshold?: number }): SkillRow => ({
  skill_type: SkillType.PassiveSkill,
  icon: icon(row.id),
  trigger_type: [[1, on]],
  trigger_pro: 100 * chance,
  ...(threshold !== undefined && { trigger_param: [threshold] }),
  // Passive skills show their name only rarely, and never if the whole team triggers them at the start of a fight.
  ...(on !== PassiveTriggerType.EnterFightXSecond && { skill_name: row.name }),
  sp_cd: 15_000,
  ...row,
  ...(on !== PassiveTriggerType.EnterFightXSecond &&
    Number(row.cd) >= NOTICED &&
    !tellsPause(row.desc) && { desc: `${row.desc}冷却${row.cd}秒。` }),
});

const limit = {
  target: TargetLimit.Enemy,
  friend: TargetLimit.Friend,
  others: TargetLimit.OnlyFirend,
  self: TargetLimit.Self,
  all: TargetLimit.All,
};

type StateSlot = Partial<Pick<SkillRow, `state${1 | 2 | 3}_${'id' | 'rate' | 'aims'}`>>;

/** A state that a skill applies to its targets, with a chance in percent. */
export const state = (slot: 1 | 2 | 3, id: StateId, on: keyof typeof limit, chance = 100): StateSlot => ({
  [`state${slot}_id`]: id,
  [`state${slot}_rate`]: 100 * chance,
  [`state${slot}_aims`]: limit[on],
});

/** A formula within a description: the client fills in the skill's level for `{lv}` and shows the result. */
export const computed = (formula: string): string => `\`\${${formula}}\``;
