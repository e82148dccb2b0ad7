/*
 * Builds one passive skill per mount through two factories: blow adds an extra hit and mend heals
 * the owner. skillOfMount derives the skill id from the mount id, so the table below needs mount
 * ids alone.
 */
import { skillOfMount } from '#content/features/mounts';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive } from './build';

const PERCENT = 100;

/**
 * The text and the fields come from the same arguments, so they can't disagree: chance 15 and
 * share 40 print as 15% and 40% and are stored as 15 and 4000. No growth per level is set.
 */
const blow = (mount: number, name: string, on: PassiveTriggerType, when: string, chance: number, share: number) =>
  passive({
    id: skillOfMount(mount),
    name,
    on,
    chance,
    cd: 6,
    desc: `${when}有${chance}%几率追加一击，造成${share}%攻击的伤害。`,
    skill_hurt_type: [HurtType.Physics],
    hurt1_aims: TargetLimit.Enemy,
    hurt1_true: 10,
    hurt1_damage_attack_bonus: share * PERCENT,
  });

const mend = (mount: number, name: string, on: PassiveTriggerType, when: string, chance: number, share: number) =>
  passive({
    id: skillOfMount(mount),
    name,
    on,
    chance,
    cd: 12,
    desc: `${when}有${chance}%几率恢复相当于${share}%攻击的生命。`,
    skill_hurt_type: [HurtType.Cure],
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    hurt1_damage_attack_bonus: share * PERCENT,
  });

/** Skills that the player's mounts give every hero. */
export const mountSkills = [
  blow(1001, '霜牙扑击', PassiveTriggerType.Hit, '命中敌人时', 15, 40),
  blow(1002, '烈焰冲撞', PassiveTriggerType.Atk, '普通攻击时', 12, 70),
  mend(1003, '气旋护盾', PassiveTriggerType.BeHit, '受到攻击时', 15, 90),
  blow(1004, '暗夜突袭', PassiveTriggerType.Crit, '暴击时', 40, 60),
  mend(1005, '星辉', PassiveTriggerType.Atk, '普通攻击时', 12, 150),
];
