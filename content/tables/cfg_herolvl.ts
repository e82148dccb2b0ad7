const highest = 100;
/** Nobody goes on from these levels until so many heroes have reached them. */
const gates = new Map([
  [30, 2],
  [50, 3],
  [70, 4],
  [90, 5],
]);

/** Every level asks for a little more than the one before. */
export default Array.from({ length: highest }, (_, index) => {
  const lvl = index + 1;
  const exp = Math.round((100 * lvl ** 1.8) / 10) * 10;
  return {
    lvl,
    exp: lvl < highest ? exp : 0,
    // The pool must hold more than the next level costs, or it stays full for good.
    limit_exp: Math.max(5000 + 2000 * lvl, Math.ceil((2 * exp) / 1000) * 1000),
    attribute: [
      [11001, 120 * lvl],
      [11009, 9 * lvl],
      [11012, 5 * lvl],
    ] as const,
    ...(gates.has(lvl) && { lv_limit: [gates.get(lvl)!, lvl] as const }),
  };
}) satisfies Tables['cfg_herolvl'][];
