export default Array.from({ length: 20 }, (_, index) => {
  const lv = index + 1;
  return { lv, cost: [[300103, 5 * lv]] as const, attribute: [[11009, 4 * lv]] as const };
}) satisfies Tables['cfg_energystoneStrengthen'][];
