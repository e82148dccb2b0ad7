/**
 * Holds the single row of quick battle rules.
 */
const minute = 60;

/**
 * Positions become keys: grade 0 allows 3 uses, grade 15 allows 12.
 */
export default [
  {
    id: 1,
    reset_time: 5,
    use_num: [3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 10, 10, 12].map((uses, grade) => [grade, uses] as const),
    use_cost: [0, 20, 30].map((diamonds, use) => [use, diamonds] as const),
    time: 30 * minute,
    time_add: minute,
    time_limit: 60 * minute,
    buff_add: [1],
  },
] satisfies Tables['cfg_quickbattle'][];
