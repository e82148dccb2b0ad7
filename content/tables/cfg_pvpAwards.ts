/**
 * Turns bands of ranking places into award rows of diamonds, gold and an item.
 */
const [diamond, gold] = [1, 2];

/** [first place, last place, diamonds, gold, nano fluid] */
const places = [
  [1, 1, 200, 20_000, 30],
  [2, 2, 160, 16_000, 25],
  [3, 3, 120, 14_000, 20],
  [4, 10, 90, 12_000, 15],
  [11, 20, 60, 10_000, 10],
  [21, 50, 40, 6000, 6],
  [51, 999, 20, 3000, 3],
] as const;

/**
 * The bands join without gaps from 1 to 999. Only the first row carries a title.
 */
export default places.map(([first, last, diamonds, coins, nano], index) => ({
  id: index + 1,
  ranking: [first, last] as const,
  awards: [
    [diamond, diamonds],
    [gold, coins],
    [200102, nano],
  ] as const,
  ...(index === 0 && { title: 2 }),
})) satisfies Tables['cfg_pvpAwards'][];
