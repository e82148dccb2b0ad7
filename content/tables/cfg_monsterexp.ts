const highest = 100;

/** What a level adds to every monster: a little less than it gives a hero, for monsters come in numbers. */
export default Array.from({ length: highest }, (_, index) => {
  const lv = index + 1;
  return {
    id: lv,
    lv,
    attribute: [
      [11001, 70 * lv],
      [11009, 6 * lv],
      [11012, 3 * lv],
    ] as const,
  };
}) satisfies Tables['cfg_monsterexp'][];
