/*
 * Lists the elite steps of each part, with what the next step costs and what is returned. For tier
 * 2, `intensify_lcondition` holds the general steps from tier 3 up; the top tier has neither
 * condition nor cost.
 */
import { costOf, HIGHEST, nameOf, parts, pictureOf, qualityOf, spentOn, stepId, suitId } from '#content/features/suits';

/**
 * Tier 0 is included, which makes HIGHEST + 1 rows per part.
 */
const tiers = Array.from({ length: HIGHEST + 1 }, (_, tier) => tier);

/** An elite part's tier cannot exceed that of the general part in the same slot. */
export default parts.flatMap(({ part, name, group }) =>
  tiers.map((tier) => ({
    id: stepId('elite', part, tier),
    intensify_parts: part,
    intensify_lv: tier,
    quality: qualityOf(tier),
    ...(tier < HIGHEST && {
      intensify_lcondition: tiers.slice(tier + 1).map((general) => stepId('general', part, general)),
      intensify_item: costOf('elite', part, tier),
    }),
    ...(tier > 0 && { return_item: spentOn('elite', part, tier) }),
    suit_attribute: suitId('elite', group, Math.max(1, tier)),
    parts_name: nameOf('elite', name, tier),
    src: `uiRes/headicon/item_${pictureOf(part)}.png`,
  })),
) satisfies Tables['cfg_itemequipsuitintensify'][];
