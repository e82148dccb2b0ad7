/*
 * Works out which buffs a skill puts on one target and with what values. Three numbered slots pass
 * through the same stages: known buff, accepted target, conditions, chance and added value. The
 * extra states follow and need just a known buff and an accepted target. Nothing is applied here;
 * the caller gets the specs.
 */
import type { Cell } from '#src/config/rows/Row';
import { EAFCompType, type Entity } from '#src/ecs/core';
import type { BuffSpec } from '../Buff';
import { rowOf } from '../fightTables';
import { checkUnAttKey, getFormulaValue } from '../formulaValue';
import type { SkillItem } from '../SkillItem';
import { getSkillById } from '../SkillState';
import { StateConditionKind } from '../skillEnums';
import { isDrawn } from './rolls';
import { checkTarIsUnLimit } from './targets';

/**
 * The literal types let keys such as `state${n}_id` be checked against SkillItem.
 */
const slots = [1, 2, 3] as const;

/** Returns the buffs that a skill applies to a target this time. Each chance draws a random number, in slot order. */
export function judAndCaculBuff(skill: SkillItem, caster: Entity, target: Entity): BuffSpec[] {
  const attacker = caster[EAFCompType.Fighter];
  const defender = target[EAFCompType.Fighter];
  if (!attacker || !defender) return [];
  const { id: skillId, lvl: skillLv } = skill;
  const accepts = (limit: number | undefined): boolean =>
    checkTarIsUnLimit(limit, attacker.campType === defender.campType, caster === target);
  // A list has no single value and counts as 0. Other cells go through checkUnAttKey with the
  // skill level before they are evaluated.
  const evaluate = (formula: Cell | undefined): number | boolean =>
    typeof formula === 'object'
      ? 0
      : getFormulaValue(attacker.baseData, defender.baseData, checkUnAttKey(formula, [skillLv]));

  /** Returns undefined if the parameters are empty. */
  const test = (kind: StateConditionKind, [first, second]: readonly Cell[]): boolean | undefined => {
    if (kind === StateConditionKind.Formula) return !!evaluate(first);
    if (kind === StateConditionKind.Chance) return isDrawn(Number(evaluate(first)));
    // The first parameter names the side to look at, A for the caster and D for the target. With
    // another value the fighter is undefined, and so is the result.
    const fighter = { A: attacker, D: defender }[`${first}`];
    if (kind === StateConditionKind.HasBuff) return fighter?.buffState.buffMap.has(Number(second));
    if (kind === StateConditionKind.HasSkill) return fighter && !!getSkillById(fighter.skillState, Number(second));
    return undefined;
  };

  const specs: BuffSpec[] = [];
  // The last condition decides. An undefined result keeps the previous one, even if that came from another slot.
  let isFulfilled = false;
  for (const n of slots) {
    const id = skill[`state${n}_id`];
    // A slot skipped here draws no number and leaves isFulfilled as it was.
    if (!id || !rowOf('cfg_stateV2', id) || !accepts(skill[`state${n}_aims`])) continue;
    const conditions = skill[`state${n}_condition`];
    if (!conditions) isFulfilled = true;
    for (const [i, kind] of (conditions ?? []).entries()) {
      const parameter = skill[`state${n}_condition_parameter`]?.[i];
      // Results of true and then false fail the slot, while true and then undefined pass it.
      isFulfilled = test(kind, listOf(parameter)) ?? isFulfilled;
    }
    // The order matters for the seeded numbers: an unfulfilled slot does not draw for its rate. A
    // slot without a rate draws but does not apply.
    if (!isFulfilled || !isDrawn(skill[`state${n}_rate`])) continue;
    const addValue = Number(evaluate(skill[`state${n}_add`]));
    specs.push({ id, skillId, skillLv, tempAttArr: skill[`state${n}_contribute`], addValue });
  }
  for (const [id, limit] of skill.extra_state ?? []) {
    if (rowOf('cfg_stateV2', id) && accepts(limit)) specs.push({ id, skillId, skillLv });
  }
  return specs;
}

function listOf(cell: Cell | undefined): readonly Cell[] {
  if (cell === undefined) return [];
  return typeof cell === 'object' ? cell : [cell];
}
