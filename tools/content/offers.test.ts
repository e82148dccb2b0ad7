import { meanBy, range, sum, sumBy } from 'es-toolkit';
import { expect, it } from 'vitest';
import { DEAL_PRICE } from '#content/features/activities';
import { idleIncome, levelsWorth, minutesFor } from '#content/features/balance';
import { goodRun, layerLevels } from '#content/features/experienceDungeon';
import { experienceMinute, type Prize, type Valuation, worthOf, worthOfDrop } from '#content/features/itemPrices';
import { LEVEL_UPS } from '#content/features/tower';
import { readContent } from '#server/game/content';
import { TopCoinType } from '#src/config/currency';
import { SkarnvelChoiceType } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { WHOLE } from '#src/config/units';

/** All in gold. `resale` is what the player gets back by selling, opening or decomposing everything. */
type Offer = readonly [name: string, price: number, worth: number, resale?: number];

const { tables } = readContent('public');
const rowsOf = <Name extends keyof Tables>(name: Name): Tables[Name][] => [...tables[name].rows.values()];

/** Rows of cfg_instance. */
const Copy = { tower: 1, neutralBoss: 10, teamTrial: 11, dungeon: 13 };
/** Index of the grade that opens a trial's next layer. */
const GOOD_GRADE = 2;
const DIAMOND = 1;
const diamonds = (count: number): number => worthOf([DIAMOND, count]);
/** What a yuan buys in the recharge shop. */
const yuan = (count: number): number => diamonds(10 * count);

function resaleOf(prize: Prize): number {
  const [id, count] = prize;
  if (prize.length === 4) return prize[3] * resaleOf(tables.cfg_gene.row(id)!.resolve_item!);
  if (TopCoinType[id]) return worthOf(prize);
  const { price, dropid, buy_price } = tables.cfg_item.row(id)!;
  const pieces = tables.cfg_energystone.row(id)?.resolve_item[0] ?? tables.cfg_talentStone.row(id)?.decompose;
  const ways = [
    price ? worthOf(price) : 0,
    pieces ? resaleOf(pieces) : 0,
    dropid ? worthOfDrop(dropid, resaleOf) - (buy_price ? worthOf(buy_price) : 0) : 0,
  ];
  return count * Math.max(...ways);
}

/** Returns the last two columns of an offer. `rate` adds up or averages what it gives. */
const both = (rate: (value: Valuation) => number): [worth: number, resale: number] => [
  rate((prize) => worthOf(prize)),
  rate(resaleOf),
];

const offer = (shop: string, price: readonly Pair[], ...prizes: readonly Prize[]): Offer => [
  `${shop}: ${prizes.map(([id, count]) => `${tables.cfg_item.row(id)?.name ?? id}×${count}`).join('、')}`,
  worthOf(...price),
  ...both((value) => sumBy([...prizes], value)),
];

/** Returns the average of what is drawn by weight. */
const drawn = (worths: readonly number[], weights: readonly number[]): number =>
  sum(worths.map((worth, index) => worth * weights[index]!)) / sum(weights);

const shops: readonly Offer[] = [
  ...rowsOf('cfg_marketItemgene').flatMap(({ item, discount = [] }) =>
    item ? [offer('商城', discount, ...item)] : [],
  ),
  ...rowsOf('cfg_mysterystoregoods').map(({ counts, price }) => offer('黑市', [price], counts)),
  ...rowsOf('cfg_sectShopItem').map(({ item, contribution_cost = [] }) => offer('兵团', contribution_cost, [item, 1])),
  ...rowsOf('cfg_marketGift').map(({ item, discount = [] }) => offer('礼包', discount, ...item)),
  ...rowsOf('cfg_treasureshop')
    .filter(({ goods_id }) => goods_id !== DRAW_ITEM)
    .map(({ goods_id, price }) => offer('流浪商人', [price], [goods_id, 1])),
  ...rowsOf('cfg_instanceSingleAward').flatMap(({ sell_item, sell_price }) =>
    sell_item && sell_price ? [offer('突破屏障', [sell_price], sell_item)] : [],
  ),
  ...rowsOf('cfg_ranking').flatMap(({ diamond_packages = [] }) =>
    diamond_packages.flatMap(([item, currency, price]) =>
      price ? [offer('冲榜', [[currency!, price]], [item!, 1])] : [],
    ),
  ),
  ...rowsOf('cfg_sect').map(({ diamond_cost, diamond_contribution }) =>
    offer('兵团捐献', diamond_cost!, ...diamond_contribution!),
  ),
  ...rowsOf('cfg_viplv').flatMap(({ gift_item }) =>
    gift_item ? [offer('贵宾', [[DIAMOND, gift_item[2]]], [gift_item[0], 1])] : [],
  ),
];

const recipes: readonly Offer[] = rowsOf('cfg_compound').map(
  ({ item_id, props = [], equipments = [], cost, probability = WHOLE }) => {
    const pieces = equipments.map(([piece]): Pair => [piece!, 1]);
    return offer('合成', [...props, ...pieces, ...(cost ? [cost] : [])], [item_id, probability / WHOLE]);
  },
);

const forMoney: readonly Offer[] = [
  ...rowsOf('cfg_timeLimlitedGift').map(
    ({ name, cost = 0, gift_content }): Offer => [name, yuan(cost), worthOf(...gift_content)],
  ),
  ...rowsOf('cfg_recharge').flatMap(({ tips = '', charge_count, gain = 0, gift = [] }): Offer[] =>
    gain || gift.length > 0 ? [[tips, yuan(charge_count / 100), diamonds(gain) + worthOf(...gift)]] : [],
  ),
];

/** Returns the average of a treasure layer, of which the player chooses the best prizes and draws every cell. */
function averageOfLayer(layer: number, value: Valuation): number {
  const chosen = range(PRIZE_SLOTS).map((slot) => {
    const candidates = candidatesOf(tables, layer, slot).toSorted((a, b) => value(b) - value(a));
    return candidates[Math.max(0, slot - 1)]!;
  });
  return meanBy([...chosen, ...fixedPrizesOf(tables, layer)], value);
}

const boards = [1, 2].flatMap((layer) =>
  rowsOf('cfg_treasureshop')
    .filter(({ goods_id }) => goods_id === DRAW_ITEM)
    .map(({ price }): Offer => [`探索物资${layer}`, worthOf(price), ...both((value) => averageOfLayer(layer, value))]),
);

const averageDeal = (value: Valuation): number =>
  drawn(
    rowsOf('cfg_identifyTreasures').map(({ drop_id }) => worthOfDrop(drop_id!, value)),
    rowsOf('cfg_identifyTreasures').map(({ appear = 0 }) => appear),
  );

const lotteries: readonly Offer[] = [
  ...boards,
  ...rowsOf('cfg_wishingwell').flatMap(({ vow1, vow2, awards_show1 = [], awards_show2 = [], drop = [] }): Offer[] => {
    const prizes = [...awards_show1, ...awards_show2];
    const [worth, resale] = both((value) => drawn(prizes.map(value), drop));
    return [
      ['许愿', worthOf(vow1!), worth, resale],
      ['许愿十次', worthOf(vow2!), 10 * worth, 10 * resale],
    ];
  }),
  ['鉴宝', worthOf(DEAL_PRICE), ...both(averageDeal)],
  ...rowsOf('cfg_item').flatMap(({ name, dropid, buy_price }): Offer[] =>
    dropid && buy_price ? [[name, worthOf(buy_price), ...both((value) => worthOfDrop(dropid, value))]] : [],
  ),
];

/** A bribe lets the player pick one of the rewards of the lost fight. */
const bribes = rowsOf('cfg_instanceRougelikeChoice').flatMap(({ title, victory_award = [], fail_choice_fixed = [] }) =>
  fail_choice_fixed.flatMap((id): Offer[] => {
    const { group, gold_cost = [] } = tables.cfg_instanceRougelikeChoice.row(id)!;
    if (group !== SkarnvelChoiceType.BRIBE) return [];
    return [[`破财消灾: ${title}`, worthOf(...gold_cost), ...both((value) => Math.max(...victory_award.map(value)))]];
  }),
);

/** What a challenge pays a player who has just reached each layer. */
const experienceRuns = (levelUps: number): number[] =>
  layerLevels.map((level) => experienceMinute * minutesFor(levelsWorth(level, levelUps), level));

const worthOfChallenge: Readonly<Record<number, readonly number[]>> = {
  [Copy.tower]: experienceRuns(LEVEL_UPS),
  [Copy.neutralBoss]: rowsOf('cfg_instanceBossDps').flatMap(({ award = [] }) => award.map((drop) => worthOfDrop(drop))),
  [Copy.teamTrial]: rowsOf('cfg_instanceBossTrials').map(({ layer_award }) =>
    worthOf(...(layer_award as (readonly Pair[])[])[GOOD_GRADE]!),
  ),
  [Copy.dungeon]: experienceRuns(goodRun.levelUps),
};

const challenges = rowsOf('cfg_instance').flatMap(({ instance_type, instance_name, challenge_price = [], award_buy }) =>
  (worthOfChallenge[instance_type] ?? []).flatMap((worth): Offer[] =>
    [...challenge_price, ...(award_buy ? [award_buy] : [])].map(([, price]) => [instance_name, diamonds(price), worth]),
  ),
);

const sweeps = rowsOf('cfg_instanceZombie').flatMap(({ name, award_drop_id = [], afk_monster, mop_cost = [] }) => {
  const [boss] = afk_monster.map(([id]) => tables.cfg_monster.row(id!)!);
  const experience = experienceMinute * minutesFor(boss!.monsterexp ?? 0, boss!.lv!);
  return mop_cost.map(
    (price): Offer => [name, worthOf(price), sumBy(award_drop_id, (drop) => worthOfDrop(drop)) + experience],
  );
});

/** Quick battles open at this stage. */
const TRAINING_STAGE = 5;
const quickBattles = rowsOf('cfg_quickbattle').flatMap(({ use_cost = [], time = 0 }) =>
  use_cost.map(([use, price]): Offer => {
    const minute = experienceMinute + idleIncome(TRAINING_STAGE).gold;
    return [`速战${use + 1}`, diamonds(price), (minute * time) / 60];
  }),
);

const offers = [...shops, ...recipes, ...forMoney, ...lotteries, ...bribes, ...challenges, ...sweeps, ...quickBattles];

it('every offer is worth at least half its price', () => {
  // What is nowhere for sale has no worth to compare.
  expect(offers.filter(([, price, worth]) => worth < price / 2 || !Number.isFinite(worth))).toEqual([]);
});

it('nothing returns more than it costs when it is sold, opened or decomposed', () => {
  const paid = offers.filter(([, price]) => price > 0);
  expect(paid.filter(([, price, , resale = 0]) => resale > price)).toEqual([]);
});
