/*
 * Defines the packages that rows of cfg_drop.ts name in package_id. Rates run parallel to that
 * row's show_item list, so both must keep the same order and length.
 */
import { basicParts, partBox } from '#content/features/boosterArmor';
import { stones } from '#content/features/energyStones';
import { genes } from '#content/features/genes';
import { stones as talentStones } from '#content/features/talents';
import type { GeneEntry } from '#src/config/rows/Row';

/** Every gene, with and without a star. */
const samples = genes.flatMap(({ id }): GeneEntry[] => [
  [id, 0, 1, 1],
  [id, 1, 1, 1],
]);

const kind = { drawOne: 2, chooseOne: 3 };

/**
 * The gene package lists its content itself: rate and genome both come from samples, so their
 * indexes agree.
 */
export default [
  { id: 610111, type: kind.chooseOne },
  { id: 610112, type: kind.drawOne, rate: [40, 30, 20, 5, 5] },
  { id: partBox.package, type: kind.drawOne, rate: basicParts.map(() => 1) },
  { id: 610711, type: kind.drawOne, rate: talentStones.map(({ weight }) => weight) },
  { id: 610310, type: kind.drawOne, rate: stones.map(({ weight }) => weight) },
  {
    id: 610116,
    type: kind.drawOne,
    rate: samples.map(([, star]) => (star ? 1 : 5)),
    genome: samples,
  },
] satisfies Tables['cfg_dropPackage'][];
