const [catalyst, gold] = [200153, 2];
/** The first level of each quality. */
const qualities = [1, 11, 26, 46, 71];

/** A gene's level cannot exceed its hero's. */
export default Array.from({ length: 100 }, (_, index) => {
  const lv = index + 1;
  return {
    lv,
    name: `${lv}级`,
    hero_lv: lv,
    attribute: [
      [11001, 30 * lv],
      [11009, 3 * lv],
      [11012, 2 * lv],
    ] as const,
    cost_item: [[catalyst, 1 + Math.floor(lv / 5)]] as const,
    cost_gold: [[gold, 60 * lv]] as const,
    quality: qualities.findLastIndex((first) => lv >= first) + 1,
  };
}) satisfies Tables['cfg_genelv'][];
