/*
 * Lists the general steps of each part, with the cost of the next step and the items returned.
 */
import { costOf, HIGHEST, nameOf, parts, pictureOf, qualityOf, spentOn, stepId, suitId } from '#content/features/suits';

const tiers = Array.from({ length: HIGHEST + 1 }, (_, tier) => tier);

/**
 * The top tier has no cost and tier 0 returns nothing. Tier 0 refers to the tier 1 suit, the
 * lowest that has a row.
 */
export default parts.flatMap(({ part, name, group }) =>
  tiers.map((tier) => ({
    id: stepId('general', part, tier),
    suit_parts: part,
    suit_lv: tier,
    quality: qualityOf(tier),
    ...(tier < HIGHEST && { suit_item: costOf('general', part, tier) }),
    ...(tier > 0 && { return_item: spentOn('general', part, tier) }),
    suit_attribute: suitId('general', group, Math.max(1, tier)),
    parts_name: nameOf('general', name, tier),
    src: `uiRes/headicon/item_${pictureOf(part)}.png`,
  })),
) satisfies Tables['cfg_itemequipsuitstage'][];
