/**
 * Lists the level awards, each with a level condition, a quota, items and money. Entries of
 * `awards` pair an item id with a count, and entries of `money` pair one of these two currency ids
 * with an amount. Later rows ask for higher levels and give larger sums of diamonds, while their
 * quotas shrink from 500 to 20; only the first row is unlimited.
 */
const [diamond, gold] = [1, 2];
/**
 * The id of `nano` is also written out in cfg_itemequipstrengthen, so both have to change
 * together.
 */
const item = { potion: 200104, strongPotion: 200131, nano: 200102, sample: 200116, elite: 200114, ticket: 200142 };

/** `quota` is the number available to the whole server. A negative value means unlimited. */
export default [
  {
    id: 1,
    level: [1, 4],
    quota: -1,
    awards: [
      [item.potion, 3],
      [item.nano, 10],
    ],
    money: [[gold, 2000]],
  },
  {
    id: 2,
    level: [1, 10],
    quota: 500,
    awards: [
      [item.potion, 5],
      [item.ticket, 2],
    ],
    money: [[diamond, 50]],
  },
  {
    id: 3,
    level: [2, 15],
    quota: 300,
    awards: [
      [item.strongPotion, 2],
      [item.nano, 20],
    ],
    money: [
      [diamond, 80],
      [gold, 5000],
    ],
  },
  {
    id: 4,
    level: [2, 25],
    quota: 200,
    awards: [
      [item.strongPotion, 4],
      [item.sample, 2],
    ],
    money: [[diamond, 120]],
  },
  {
    id: 5,
    level: [3, 35],
    quota: 100,
    awards: [
      [item.elite, 1],
      [item.sample, 3],
    ],
    money: [
      [diamond, 200],
      [gold, 20_000],
    ],
  },
  {
    id: 6,
    level: [3, 50],
    quota: 50,
    awards: [
      [item.elite, 2],
      [item.strongPotion, 10],
    ],
    money: [[diamond, 300]],
  },
  {
    id: 7,
    level: [4, 60],
    quota: 20,
    awards: [
      [item.elite, 4],
      [item.sample, 5],
    ],
    money: [
      [diamond, 500],
      [gold, 50_000],
    ],
  },
] satisfies Tables['cfg_levelAward'][];
