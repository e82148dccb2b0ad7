/** Quality rises every ten levels. */
export default Array.from({ length: 50 }, (_, index) => {
  const lv = index + 1;
  return {
    lv,
    name: `${lv}级`,
    hero_lv: lv,
    attribute: [
      [11001, 60 * lv],
      [11009, 5 * lv],
    ] as const,
    cost_item: [[200103, 2 * lv]] as const,
    cost_gold: [[2, 100 * lv]] as const,
    quality: Math.ceil(lv / 10),
  };
}) satisfies Tables['cfg_genelv'][];
