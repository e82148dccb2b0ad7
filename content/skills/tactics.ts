/*
 * Converts three lists of taught skills, from tactics, soul machines and wishes, into passive
 * skills with one shared function. Each entry supplies its id, trigger key, chance and strength,
 * and its heals flag picks between healing the owner and striking an enemy.
 */
import { wishSkills as wished } from '#content/features/exploration';
import { soulSkills as soulTaught } from '#content/features/soulMachines';
import { type Taught, tacticSkills as taught } from '#content/features/tactics';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { computed, passive } from './build';

const PERCENT = 100;
/**
 * Keeps each trigger beside the words that describe it, so text and behaviour change together.
 */
const triggers = {
  attack: { on: PassiveTriggerType.Atk, text: '普通攻击时' },
  hit: { on: PassiveTriggerType.Hit, text: '命中敌人时' },
  crit: { on: PassiveTriggerType.Crit, text: '暴击时' },
  struck: { on: PassiveTriggerType.BeHit, text: '受到攻击时' },
};

const skillOf = ({ id, name, on, chance, share, more, heals }: Taught) => {
  // share is the strength at level 1, so one step is taken off the base. With share 50 and more 10
  // the text reads 40+{lv}*10, giving 50 at level 1 and 70 at level 3. The two damage fields below
  // repeat this split as 4000 and 1000.
  const amount = `${computed(`${share - more}+{lv}*${more}`)}%`;
  return passive({
    id,
    name,
    chance,
    cd: heals ? 10 : 6,
    on: triggers[on].on,
    desc: `${triggers[on].text}有${chance}%几率${heals ? `恢复相当于${amount}攻击的生命` : `追加一击，造成${amount}攻击的伤害`}。`,
    ...(heals
      ? { skill_hurt_type: [HurtType.Cure], target_type: SkillTargetType.Self, hurt1_aims: TargetLimit.Self }
      : { skill_hurt_type: [HurtType.Physics], hurt1_aims: TargetLimit.Enemy, hurt1_true: 10 }),
    hurt1_damage_attack_bonus: (share - more) * PERCENT,
    hurt1_damage_level: more * PERCENT,
  });
};

/** Skills from the active tactic. */
export const tacticSkills = taught.map(skillOf);
/** Skills from soul machines. */
export const soulSkills = soulTaught.map(skillOf);
/** Skills from wishes in the exploration. */
export const wishSkills = wished.map(skillOf);
