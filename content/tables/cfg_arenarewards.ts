/** [first place, last place, honour] */
const places = [
  [1, 1, 1500],
  [2, 2, 1200],
  [3, 3, 1000],
  [4, 10, 800],
  [11, 20, 600],
  [21, 50, 400],
  [51, 100, 250],
  [101, 9999, 100],
] as const;

/**
 * Ids follow the order above. Each range begins right after the previous one ends, such as 4–10
 * and 11–20.
 */
export default places.map(([first, last, award], index) => ({
  id: index + 1,
  ranking: [first, last] as const,
  award,
})) satisfies Tables['cfg_arenarewards'][];
