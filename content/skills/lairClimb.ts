/*
 * Builds four passive skills, taking their ids from the variations table. Each skill pairs a
 * trigger and a cooldown with one state in slot 1. Three act on their owner and spread toSelf,
 * while venom sets no target_type and aims its state at 'target'.
 */
import { variations } from '#content/features/lairClimb';
import { PassiveTriggerType, SkillTargetType } from '#src/battle/rules/skillEnums';
import { passive, state } from './build';
import { StateId } from './states';

const { carapace, bloodlust, venom, adrenaline } = variations;
const toSelf = { target_type: SkillTargetType.Self };

/**
 * threshold counts hundredths of a percent, so 5000 means 50% of life, but chance is a whole
 * percentage, so 30 means 30%.
 */
export const variationSkills = [
  passive({
    id: carapace.id,
    name: '硬化甲壳',
    desc: '受到攻击时防御提高40%，持续5秒，冷却12秒。',
    on: PassiveTriggerType.BeHit,
    cd: 12,
    ...toSelf,
    ...state(1, StateId.hardened, 'self'),
  }),
  passive({
    id: bloodlust.id,
    name: '嗜血本能',
    desc: '生命低于50%时，6秒内伤害的30%转化为生命。',
    on: PassiveTriggerType.HpLow,
    threshold: 5000,
    cd: 20,
    ...toSelf,
    ...state(1, StateId.bloodthirsty, 'self'),
  }),
  passive({
    id: venom.id,
    name: '尸毒',
    desc: '普通攻击有30%几率使目标中毒5秒。',
    on: PassiveTriggerType.Atk,
    chance: 30,
    cd: 4,
    ...state(1, StateId.poisoned, 'target'),
  }),
  passive({
    id: adrenaline.id,
    name: '肾上腺素',
    desc: '受到攻击时攻击提高20%，持续6秒，冷却15秒。',
    on: PassiveTriggerType.BeHit,
    cd: 15,
    ...toSelf,
    ...state(1, StateId.eager, 'self'),
  }),
];
