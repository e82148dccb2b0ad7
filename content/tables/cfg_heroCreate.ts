/**
 * Builds creation rows 1 to 5, which share one list of eight entries.
 */
const everyClass = [[1], [2], [3], [4], [5], [6], [7], [8]];

export default [1, 2, 3, 4, 5].map((id) => ({
  id,
  type: 1,
  create_id: everyClass,
})) satisfies Tables['cfg_heroCreate'][];
