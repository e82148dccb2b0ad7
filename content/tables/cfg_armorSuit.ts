/*
 * Expands each armor suit into one row per rank.
 */
import { armorSuits, RANKS, suitIcon, suitSkill } from '#content/features/boosterArmor';

/**
 * Types must lie further apart than the highest rank, or ids collide. Level 2 doubles the
 * attributes and scores 160.
 */
export default armorSuits.flatMap(({ type, name, adds }) =>
  RANKS.map((level) => ({
    id: type + level,
    type,
    type_lv: level,
    name,
    icon: suitIcon(type),
    item_num: level + 1,
    attribute: adds.map(([id, value]) => [id, value * level] as const),
    skill_id: [[suitSkill(type, level), 1]] as const,
    score: 80 * level,
  })),
) satisfies Tables['cfg_armorSuit'][];
