/*
 * Builds one row for each ladder, part group and tier from 1 to HIGHEST. A row names the steps
 * that make up the complete suit, and its bonuses grow linearly with the tier.
 */
import { groups, HIGHEST, type Ladder, ladders, stepId, suitId } from '#content/features/suits';

/** An elite suit counts twice. */
const weight: Record<Ladder, number> = { general: 1, elite: 2 };
/** Bonus per tier of a complete suit, in ten-thousandths. */
const RATE = 50;

export default (Object.keys(ladders) as Ladder[]).flatMap((ladder) =>
  groups.flatMap(({ activate, parts, attributes, rate }, group) =>
    Array.from({ length: HIGHEST }, (_, index) => {
      // There is no row for tier 0, so the part tables point their tier 0 at tier 1.
      const tier = index + 1;
      // A base value of 10 at tier 3 becomes 10 * 3 * 2 = 60 on the elite ladder.
      const grown = attributes.map((list) => list.map(([id, value]) => [id, value * tier * weight[ladder]] as const));
      return {
        id: suitId(ladder, group, tier),
        parts: parts.map(({ part }) => stepId(ladder, part, tier)),
        activate,
        ...Object.fromEntries(grown.map((list, place) => [`attribute${place + 1}`, list])),
        [rate]: [[parts.length, RATE * tier * weight[ladder]]] as const,
        ...(ladder === 'elite' &&
          rate === 'armor_hp_add' && { armor_defense_add: [[parts.length, RATE * tier]] as const }),
        ...(ladder === 'elite' &&
          rate === 'ornament_att_add' && { gene_att_add: [[parts.length, RATE * tier]] as const }),
      };
    }),
  ),
) satisfies Tables['cfg_itemequipsuitattribute'][];
