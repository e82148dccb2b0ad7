import { genes, skillOf } from '#content/features/genes';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive, state } from './build';
import { StateId } from './states';

const triggers = {
  attack: { type: PassiveTriggerType.Atk, text: '普通攻击时' },
  hit: { type: PassiveTriggerType.Hit, text: '命中敌人时' },
  crit: { type: PassiveTriggerType.Crit, text: '暴击时' },
  struck: { type: PassiveTriggerType.BeHit, text: '受到攻击时' },
};

/** States that a hit can apply to the enemy or to the hero. */
const states = {
  poisoned: { on: 'target', text: '使敌人中毒' },
  burning: { on: 'target', text: '点燃敌人' },
  bleeding: { on: 'target', text: '使敌人流血' },
  cracked: { on: 'target', text: '击破敌人的护甲' },
  slowed: { on: 'target', text: '使敌人迟缓' },
  stunned: { on: 'target', text: '使敌人眩晕' },
  silenced: { on: 'target', text: '使敌人沉默' },
  hardened: { on: 'self', text: '提高自身防御' },
  shielded: { on: 'self', text: '获得护盾' },
  eager: { on: 'self', text: '提高自身攻击' },
  bloodthirsty: { on: 'self', text: '将伤害转化为生命' },
  mending: { on: 'self', text: '持续恢复生命' },
} as const;

/** A passive extra hit, with its chance and its share of the attack in percent, before the gene's stars add to it. */
export interface GeneStrike {
  readonly name: string;
  readonly on: keyof typeof triggers;
  readonly chance: number;
  readonly share: number;
  readonly state?: keyof typeof states;
  /** Fixed damage that the gene's row gives, in place of the skill's usual 10 points. */
  readonly flat?: number;
}

const PERCENT = 100;
/** Percent of the attack added per star. */
const STAR_SHARE = 5;

function strike(id: number, { name, on, chance, share, state: effect, flat }: GeneStrike) {
  const more = effect && states[effect];
  return passive({
    id,
    name,
    on: triggers[on].type,
    chance,
    cd: 4,
    // A gene without stars has the skill at level 1.
    desc: `${triggers[on].text}有${chance}%几率造成${share + STAR_SHARE}%攻击的伤害${more ? `，并${more.text}` : ''}。每星提高${STAR_SHARE}%。`,
    skill_hurt_type: [HurtType.Physics],
    hurt1_aims: TargetLimit.Enemy,
    ...(!flat && { hurt1_true: 10 }),
    hurt1_damage_attack_bonus: share * PERCENT,
    hurt1_damage_level: STAR_SHARE * PERCENT,
    ...(effect && state(1, StateId[effect], more!.on)),
    // The second target group applies the state to the hero.
    ...(more?.on === 'self' && { hurt2_aims: TargetLimit.Self }),
  });
}

const toSelf = { target_type: SkillTargetType.Self, hurt1_aims: TargetLimit.Self };

/** Skills that every hero learns as gene slots unlock, by stage. */
export const stageSkills: Readonly<Record<number, number>> = { 3: 13901, 5: 13902, 7: 13903 };

export const geneSkills = [
  ...genes.map((gene) => strike(skillOf(gene), gene.strike)),
  passive({
    id: 13901,
    name: '应激硬化',
    desc: '生命低于50%时防御提高40%，持续5秒。',
    on: PassiveTriggerType.HpLow,
    threshold: 5000,
    cd: 30,
    ...toSelf,
    ...state(1, StateId.hardened, 'self'),
  }),
  passive({
    id: 13902,
    name: '破晓战意',
    desc: '战斗开始时攻击提高20%，持续6秒。',
    on: PassiveTriggerType.EnterFightXSecond,
    threshold: 0,
    cd: 600,
    ...toSelf,
    ...state(1, StateId.eager, 'self'),
  }),
  passive({
    id: 13903,
    name: '序列重生',
    desc: '生命低于30%时每秒恢复生命，持续4秒。',
    on: PassiveTriggerType.HpLow,
    threshold: 3000,
    cd: 40,
    ...toSelf,
    ...state(1, StateId.mending, 'self'),
  }),
];
