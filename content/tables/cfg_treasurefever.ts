/*
 * Lists the prizes of each board layer, numbered across the three kinds.
 */
import { boardLayers } from '#content/features/activities';
import { PrizeType } from '#src/config/treasures';

/**
 * The kinds are joined before numbering, so `place` runs on from grand to top to fixed: the third
 * prize of layer 2 gets 202. Ids stay unique while a layer has at most 100 prizes.
 */
export default boardLayers.flatMap((prizes, index) =>
  (['grand', 'top', 'fixed'] as const)
    .flatMap((kind) => prizes[kind].map((reward) => ({ type: PrizeType[kind], reward })))
    .map((row, place) => ({ id: 100 * (index + 1) + place, lv: index + 1, ...row })),
) satisfies Tables['cfg_treasurefever'][];
