const highest = 20;

/** Each level costs a little more than the previous one and gives all heroes a little more. */
export default Array.from({ length: highest }, (_, index) => {
  const lvl = index + 1;
  return {
    lvl,
    melting: lvl < highest ? 20 * lvl * (lvl + 1) : 0,
    ...(index > 0 && {
      attribute_melting: [
        [11001, 60 * index],
        [11009, 5 * index],
        [11012, 3 * index],
      ] as const,
    }),
  };
}) satisfies Tables['cfg_melting'][];
