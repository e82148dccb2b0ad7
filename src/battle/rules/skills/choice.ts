/*
 * Picks the skill that a fighter uses next and tells normal attacks from other skills. The choice
 * takes a single pass over the fighter's skill items and is remembered in its skill state.
 */
import { EAFCompType, type Entity, type FighterComp } from '#src/ecs/core';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import { SkillType } from '../skillEnums';

/** Selects the fighter's next skill: the highest-priority one that is ready and affordable. */
export function searchBestInitiSkill({ skillState, baseData }: FighterComp): SkillItem | undefined {
  const { isPet, excludeSkillIds = [] } = skillState;
  const power = baseData.now_power ?? 0;
  let best: SkillItem | undefined;
  for (const item of skillState.skillStateItems) {
    if (item.now_cd > 0 || (item.pet_skill && !isPet)) continue;
    if (excludeSkillIds.includes(item.id) || (item.cost?.[1] ?? 0) > power) continue;
    if (!best || isBetter(item, best)) best = item;
  }
  // If no skill is usable, `nowSkillId` keeps its previous value.
  if (best) skillState.nowSkillId = best.id;
  return best;
}

/**
 * Ranks by priority, then longer cooldown, then higher cost: at equal priority, a `cd` of 8000
 * beats 5000. A full tie returns false, so the earlier item in the list stays selected.
 */
function isBetter(item: SkillItem, than: SkillItem): boolean {
  const byPriority = (item.priority ?? 0) - (than.priority ?? 0);
  if (byPriority !== 0) return byPriority > 0;
  if (item.cd !== than.cd) return item.cd > than.cd;
  return !!item.cost && !!than.cost && item.cost[1] > than.cost[1];
}

export function getNormalSkill(entity: Entity): SkillItem | undefined {
  const items = entity[EAFCompType.Fighter]?.skillState.skillStateItems;
  return items?.find(({ skill_type }) => skill_type === SkillType.Normal);
}

export function isNormalSkill(skillId: number, { initSkillItemMap }: SkillState): boolean {
  return initSkillItemMap.get(skillId)?.skill_type === SkillType.Normal;
}
