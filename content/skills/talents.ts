import { effects, moments } from '#content/features/talents';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive, state } from './build';
import { StateId } from './states';

const PERCENT = 100;
const triggers = {
  attack: { on: PassiveTriggerType.Atk },
  struck: { on: PassiveTriggerType.BeHit },
  crit: { on: PassiveTriggerType.Crit },
  // This trigger passes no target, so the skill has to find one.
  weak: { on: PassiveTriggerType.HpLow, threshold: 5000, target_type: SkillTargetType.NearNEnemy },
};
const toSelf = { target_type: SkillTargetType.Self, hurt1_aims: TargetLimit.Self };

/** The selectable talent effects, each followed by one variant per selectable trigger. */
export const talentSkills = effects.flatMap(({ id, name, text, damage, heals, state: put }) => {
  const isForSelf = !damage;
  const skillAt = (skillId: number, { on, text: when, chance, cd }: (typeof moments)[number]) =>
    passive({
      id: skillId,
      name,
      desc: `${when}${chance < 100 ? `有${chance}%几率` : ''}${text}`,
      icon: `uiRes/headicon/skill_${id}.png`,
      chance,
      cd,
      ...triggers[on],
      ...(damage && {
        skill_hurt_type: [HurtType.Physics],
        hurt1_aims: TargetLimit.Enemy,
        hurt1_true: 10,
        hurt1_damage_attack_bonus: damage * PERCENT,
      }),
      ...(isForSelf && toSelf),
      ...(heals && { skill_hurt_type: [HurtType.Cure], hurt1_damage_attack_bonus: heals * PERCENT }),
      ...(put && state(1, StateId[put], isForSelf ? 'self' : 'target')),
    });
  // The effect itself is shown beside the trigger that the player has chosen.
  return [
    { ...skillAt(id, moments[0]), desc: text },
    ...moments.map((moment, index) => skillAt(id + index + 1, moment)),
  ];
});
