/*
 * Gives a fighter the extra skills of a buff and takes them away again. Active and passive skills
 * live in separate places, each with a list of items and a map by id, and both functions change
 * the two together so that they stay in step.
 */
import type { Pair } from '#src/config/rows/Row';
import type { FighterComp } from '#src/ecs/core';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import { getSkillItem } from '../skillData';
import { SkillType } from '../skillEnums';

const listsOf = (skills: SkillState) => ({
  active: { items: skills.skillStateItems, byId: skills.initSkillItemMap },
  passive: { items: skills.skillStateItems_passive, byId: skills.passiveSkillItemMap },
});

/** Grants the skills that last as long as a buff. */
export function addBuffSkill(skills: readonly Pair[] | undefined, { skillState }: FighterComp): void {
  const { active, passive } = listsOf(skillState);
  for (const [id, level] of skills ?? []) {
    const item = getSkillItem(id, level);
    if (!item) continue;
    const { items, byId } = item.skill_type < SkillType.PassiveSkill ? active : passive;
    items.push(item);
    // Replaces an entry with the same id, so lookups by id now find the granted skill.
    byId.set(id, item);
  }
}

export function removeBuffSkill(skills: readonly Pair[] | undefined, { skillState }: FighterComp): void {
  const { active, passive } = listsOf(skillState);
  for (const [id] of skills ?? []) {
    const isItem = (item: SkillItem) => item.id === id;
    // Only the id is known here, so the active list is searched to tell which kind the skill is.
    const { items, byId } = active.items.some(isItem) ? active : passive;
    const index = items.findIndex(isItem);
    // Skills that were never granted, because getSkillItem found none, are skipped.
    if (index < 0) continue;
    items.splice(index, 1);
    // The fighter may also have the same skill without the buff.
    const other = items.find(isItem);
    if (other) byId.set(id, other);
    else byId.delete(id);
  }
}
