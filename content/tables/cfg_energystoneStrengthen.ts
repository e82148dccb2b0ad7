import { growthItems } from '#content/features/growthGoods';

const highest = 20;

/** Level bonuses and costs, the same for every stone. */
export default Array.from({ length: highest }, (_, index) => {
  const lv = index + 1;
  return {
    lv,
    cost: [[growthItems.stoneShard, 4 + 2 * lv]] as const,
    attribute: [
      [11001, 30 * lv],
      [11009, 3 * lv],
      [11012, 2 * lv],
    ] as const,
  };
}) satisfies Tables['cfg_energystoneStrengthen'][];
