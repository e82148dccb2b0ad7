const hour = 3600;

export default [
  {
    id: 1,
    reset_time: 5,
    use_num: [3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 10, 10, 12].map((uses, grade) => [grade, uses] as const),
    use_cost: [0, 20, 40, 60, 80, 100].map((diamonds, use) => [use, diamonds] as const),
    time: 2 * hour,
    time_add: 60,
    time_limit: 3 * hour,
    buff_add: [1],
  },
] satisfies Tables['cfg_quickbattle'][];
