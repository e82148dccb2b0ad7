/*
 * Crosses every armor suit with every rank and makes one passive skill for each pair. A suit names
 * its trigger and its effect, which pick the wording and the fixed columns here, while the rank
 * sets only the strength.
 */
import { armorSuits, RANKS, suitIcon, suitSkill } from '#content/features/boosterArmor';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive } from './build';

/**
 * The description takes its opening words from here, so a suit with another trigger needs an entry
 * too.
 */
const occasions: Partial<Record<PassiveTriggerType, string>> = {
  [PassiveTriggerType.Atk]: '普通攻击时',
  [PassiveTriggerType.Hit]: '命中敌人时',
  [PassiveTriggerType.BeHit]: '受到攻击时',
  [PassiveTriggerType.Crit]: '暴击时',
};

const effects = {
  strike: {
    words: (share: number) => `追加一击，造成${share}%攻击的伤害`,
    row: { cd: 8, skill_hurt_type: [HurtType.Physics], hurt1_aims: TargetLimit.Enemy, hurt1_true: 10 },
  },
  heal: {
    words: (share: number) => `恢复相当于${share}%攻击的生命`,
    row: { cd: 12, skill_hurt_type: [HurtType.Cure], target_type: SkillTargetType.Self, hurt1_aims: TargetLimit.Self },
  },
};

/** One skill for each level of each suit. A hero has those of all levels reached. */
export const armorSkills = armorSuits.flatMap(({ type, name, skill: [on, effect] }) =>
  RANKS.map((level) => {
    const chance = on === PassiveTriggerType.Crit ? 30 : 10;
    // Level 1 gives 30% and level 3 gives 70%, stored as 3000 and 7000.
    const share = 10 + 20 * level;
    return passive({
      id: suitSkill(type, level),
      name: `${name}·${'壹贰叁'[level - 1]}`,
      icon: suitIcon(type),
      on,
      chance,
      desc: `${occasions[on]}有${chance}%几率${effects[effect].words(share)}。`,
      ...effects[effect].row,
      hurt1_damage_attack_bonus: 100 * share,
    });
  }),
);
