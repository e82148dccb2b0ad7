/** Mutation rate and look of each level. */
const levels = [
  [10, 1],
  [40, 1],
  [90, 2],
  [160, 2],
  [260, 3],
  [380, 3],
] as const;

/**
 * Attributes grow evenly while need does not: level 3 needs 90, shows look 2 and gives 600 and
 * 450.
 */
export default levels.map(([need, show], index) => {
  const id = index + 1;
  return {
    id,
    need,
    show,
    name: `变异${id}级`,
    attribute: [
      [12001, 200 * id],
      [12003, 150 * id],
    ] as const,
  };
}) satisfies Tables['cfg_genestarlvl'][];
