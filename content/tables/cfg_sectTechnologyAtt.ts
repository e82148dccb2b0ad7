/*
 * Expands each guild technology into one row per level.
 */
import { TECHNOLOGY_LEVELS, technologies } from '#content/features/guild';

const [gold, contribution] = [2, 4];

/**
 * Technology 3 at level 4 gets id 304, which stays unique only while levels are below 100. Level 0
 * has a bonus of 0.
 */
export default technologies.flatMap(({ id, name, attribute, step, icon }) =>
  Array.from({ length: TECHNOLOGY_LEVELS + 1 }, (_, lv) => ({
    id: id * 100 + lv,
    techlogy_id: id,
    lv,
    name,
    icon: `uiRes/guild/tech_${icon}.png`,
    attribute: [[attribute, step * lv] as const],
    contribution_cost: [[contribution, 10 + 10 * lv] as const],
    gold_cost: [[gold, 300 + 300 * lv] as const],
  })),
) satisfies Tables['cfg_sectTechnologyAtt'][];
