/** Campaigns on a newly opened server: the Corps ranking, the appraise lottery and the treasures. */
import type { Pair } from '#src/config/rows/Row';
import { DRAW_ITEM } from '#src/config/treasures';
import { against, heroesAtLevel } from './balance';
import { bossBody } from './bosses';
import type { Goods } from './goods';

/**
 * Currencies have ids just like items, so a pair of id and count can hold either.
 */
const [diamond, gold] = [1, 2];
const item = {
  nano: 200102,
  potion: 200104,
  ruby: 200106,
  choiceBox: 200111,
  mysteryBox: 200112,
  geneSample: 200116,
  highPotion: 200131,
  topPotion: 200132,
  breakthrough: 200133,
  ticket: 200142,
  bossPass: 200144,
  alloy: 200151,
  crystal: 200152,
  catalyst: 200153,
  affinity: 200154,
  stoneBox: 200310,
  blood: 200320,
  dragonBlood: 200325,
  nightwalker: 200404,
  morningStar: 200405,
  manual: 200411,
  snowFashion: 200502,
  dawnFashion: 200503,
  rareDye: 200524,
  order: 200702,
  talentBox: 200711,
  prototype: 200852,
};

// ── Corps ranking ──

/** Rows of cfg_activity, one for each settlement. */
const settlements = [5, 6, 7];
/**
 * Both ends of a range are inclusive, and each band starts right after the one above it; keep it
 * so when changing a limit, or a rank would match two bands or none. `share` multiplies the basic
 * reward, and the position of a band becomes part of its award id.
 */
const bands: readonly (readonly [ranks: Pair, icon: string, share: number])[] = [
  [[1, 1], 'no1', 10],
  [[2, 2], 'no2', 7],
  [[3, 3], 'no3', 5],
  [[4, 10], 'top10', 3],
  [[11, 30], 'top30', 2],
  [[31, 99_999], 'joined', 1],
];

/**
 * Gives a single rank, an open-ended range or a closed one. The upper limit 99_999 only stands for
 * "no end", so [31, 99_999] is worded as rank 31 and below, without the number.
 */
const bandName = ([from, to]: Pair): string =>
  from === to ? `第${from}名` : to > 999 ? `${from}名及以后` : `第${from}-${to}名`;

/**
 * Three settlements with six bands make 18 rows, with ids 50 to 55, 60 to 65 and 70 to 75. An
 * eleventh band would collide with the next settlement.
 */
export const corpsAwards = settlements.flatMap((activity, round) =>
  bands.map(([ranks, icon, share], band) => {
    // Later settlements pay more. First place in the third has 10 * 3 = 30 times the basic reward:
    // 900 diamonds, 60,000 gold and 30 potions.
    const times = share * (round + 1);
    const items: Pair[] = [
      [diamond, 30 * times],
      [gold, 2000 * times],
      [item.highPotion, times],
    ];
    return { id: 10 * activity + band, activity, ranks, name: bandName(ranks), icon, items };
  }),
);
/**
 * Award 52 gets drop 647_052. This range ends before 648_001, where the drops of the appraise
 * boxes begin.
 */
export const corpsDropOf = (awardId: number): number => 647_000 + awardId;

// ── Appraise ──

export const DEAL_PRICE: Pair = [diamond, 30];

/** `hint` is the colour that the box shows while it shakes; a strong shake marks the best ones. */
export const appraiseBoxes = (
  [
    [[diamond, 188], 2, 'yellow', true],
    [[item.breakthrough, 1], 3, 'yellow', true],
    [[item.prototype, 2], 5, 'yellow', false],
    [[item.geneSample, 2], 6, 'yellow', false],
    [[item.stoneBox, 2], 10, 'white', true],
    [[item.highPotion, 3], 12, 'white', false],
    [[item.alloy, 6], 12, 'white', false],
    [[gold, 5000], 18, 'plain', false],
    [[item.nano, 25], 16, 'plain', false],
    [[item.potion, 5], 16, 'plain', false],
  ] as const
).map(([prize, weight, hint, isStrong], index) => ({
  id: index + 1,
  drop: 648_001 + index,
  prize,
  weight,
  hint,
  isStrong,
}));

// ── Treasures ──

const times = (count: number, prize: Pair): Pair[] => Array.from({ length: count }, () => prize);

/** No candidate may share its item with another prize of its layer: a drawn prize is recognised by its item. */
export const boardLayers: readonly Record<'grand' | 'top' | 'fixed', readonly Pair[]>[] = [
  {
    grand: [
      [item.nightwalker, 1],
      [item.snowFashion, 5],
      [diamond, 500],
    ],
    top: [
      [item.breakthrough, 3],
      [item.geneSample, 2],
      [item.stoneBox, 8],
      [item.prototype, 25],
      [item.talentBox, 20],
    ],
    fixed: [
      ...times(2, [item.mysteryBox, 1]),
      ...times(3, [item.highPotion, 1]),
      ...times(3, [item.alloy, 3]),
      ...times(2, [item.catalyst, 5]),
      ...times(2, [item.bossPass, 1]),
      ...times(4, [item.nano, 10]),
      ...times(4, [gold, 2000]),
    ],
  },
  {
    grand: [
      [item.morningStar, 1],
      [item.dawnFashion, 5],
      [diamond, 600],
    ],
    top: [
      [item.breakthrough, 5],
      [item.dragonBlood, 8],
      [item.rareDye, 3],
      [item.prototype, 40],
      [item.order, 4],
    ],
    fixed: [
      ...times(2, [item.choiceBox, 1]),
      ...times(3, [item.topPotion, 1]),
      ...times(3, [item.crystal, 4]),
      ...times(2, [item.affinity, 4]),
      ...times(2, [item.manual, 10]),
      ...times(4, [item.blood, 15]),
      ...times(4, [gold, 4000]),
    ],
  },
];

/**
 * The `fixed` prizes of each layer add up to 20, which leaves 4 cells for those chosen from
 * `grand` and `top`. Keep that sum in mind when changing a count.
 */
export const BOARD_CELLS = 24;

/** The cave keepers, in order. The numbers are ids in `cfg_hero`. */
const keepers = [
  ['掘金甲王', bossBody('goldBeetle'), '吞下的金币太多，连甲壳都泛着金光。'],
  ['守库犬王', bossBody('vaultHound'), '主人十一年没回来，它十一年没让人进过门。'],
  ['盘箱藤妖', bossBody('crateVine'), '根须缠着成堆的补给箱，一只也不肯松开。'],
  ['囤货巨猿', bossBody('hoarderApe'), '不知道罐头怎么开，只知道别人不能拿。'],
  ['金库机甲', bossBody('vaultMech'), '口令早已失传，回答错误的代价没有变。'],
] as const;

const FLOORS = 20;

export const caves = Array.from({ length: FLOORS }, (_, index) => {
  const floor = index + 1;
  // The keepers repeat every five floors, so the last one in the list is found on each vault
  // floor.
  const [name, body, desc] = keepers[index % keepers.length]!;
  // True for floors 5, 10, 15 and 20. Tying this to the number of keepers means that a sixth
  // keeper would also move the vaults.
  const isVault = floor % keepers.length === 0;
  // Rises from 16 on the first floor to 62 on the twentieth, where 61.6 is rounded up.
  const lv = Math.round(16 + 2.4 * index);
  // Vaults give more keys, and diamonds in place of the nano item. Floor 5 yields 3 keys, 2000
  // gold and 50 diamonds; floor 6 yields 1 key, 2300 gold and 10 of the item.
  const items: Pair[] = [
    [DRAW_ITEM, isVault ? 3 : 1],
    [gold, 500 + 300 * floor],
    isVault ? [diamond, 10 * floor] : [item.nano, 4 + floor],
  ];
  // Drops 650_001 to 650_020 stay below 650_101, the lowest that the achievements can use. The
  // keeper's strength grows with the heroes expected at its level: for two, 300 and 140 percent
  // become 540 and 161.
  return {
    floor,
    drop: 650_000 + floor,
    items,
    monster: { id: 5_550_000 + floor, monstername: name, profession: body, desc, lv },
    /** HP and attack, in percent of a small monster's. */
    power: against(heroesAtLevel(lv), [300, 140]),
  };
});

export const activityGoods: readonly Goods[] = [
  {
    id: DRAW_ITEM,
    name: '探索钥匙',
    type: 4,
    rare: 4,
    overlay_num: 999,
    put_entrepot: 1,
    show: 1,
    price: [gold, 4000],
    art: ['tansuoyaoshi', 'skeleton-key', 'gold'],
    des1: '在探索物资中翻开一格藏宝图，多余的可以出售。#旧时代物资库的钥匙，一把只能用一次。',
  },
];

/**
 * Collects the rewards of all three campaigns under the ids that their own rows refer to. A box
 * holds a single prize, which is wrapped because `show_item` is a list of pairs.
 */
export const activityDrops = [
  ...corpsAwards.map(({ id, items }) => ({ id: corpsDropOf(id), show_item: items })),
  ...appraiseBoxes.map(({ drop, prize }) => ({ id: drop, show_item: [prize] })),
  ...caves.map(({ drop, items }) => ({ id: drop, show_item: items })),
];
