/** Superior attributes per level. There are twelve slots with up to three each. */
const step = 3;
const most = 36;

/** One row per number of superior attributes that a hero wears. */
export default Array.from({ length: most + 1 }, (_, count) => {
  const lvl = Math.floor(count / step);
  return {
    count,
    lvl,
    ...(lvl > 0 && {
      attribute_high: [
        [11001, 150 * lvl],
        [11009, 12 * lvl],
        [11012, 8 * lvl],
      ] as const,
    }),
  };
}) satisfies Tables['cfg_itemequiphigh'][];
