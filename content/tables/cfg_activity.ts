/**
 * Supplies a single activity row, checked against the table's row type.
 */
export default [
  { id: 1, type: 1, state: '签到', reset_time: [[1, '05:00:00']], cost: [1, 10] },
] satisfies Tables['cfg_activity'][];
