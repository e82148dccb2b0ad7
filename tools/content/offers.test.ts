import { range, sum, sumBy } from 'es-toolkit';
import { expect, it } from 'vitest';
import { DEAL_PRICE } from '#content/features/activities';
import { idleIncome, levelsWorth, minutesFor } from '#content/features/balance';
import { goodRun, layerLevels } from '#content/features/experienceDungeon';
import { experienceMinute, type Prize, worthOf, worthOfDrop } from '#content/features/itemPrices';
import { LEVEL_UPS } from '#content/features/tower';
import { readContent } from '#server/game/content';
import { SkarnvelChoiceType } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import { candidatesOf, DRAW_ITEM, fixedPrizesOf, PRIZE_SLOTS } from '#src/config/treasures';
import { WHOLE } from '#src/config/units';

/** Price and worth are in gold. */
type Offer = readonly [name: string, price: number, worth: number];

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

const offer = (shop: string, price: readonly Pair[], ...prizes: readonly Prize[]): Offer => [
  `${shop}: ${prizes.map(([id, count]) => `${tables.cfg_item.row(id)?.name ?? id}×${count}`).join('、')}`,
  worthOf(...price),
  worthOf(...prizes),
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

/** The player chooses the best prizes and draws every cell. */
const boards = [1, 2].flatMap((layer) => {
  const chosen = range(PRIZE_SLOTS).map((slot) => {
    const candidates = candidatesOf(tables, layer, slot).toSorted((a, b) => worthOf(b) - worthOf(a));
    return candidates[Math.max(0, slot - 1)]!;
  });
  const prizes = [...chosen, ...fixedPrizesOf(tables, layer)];
  return rowsOf('cfg_treasureshop')
    .filter(({ goods_id }) => goods_id === DRAW_ITEM)
    .map(({ price }): Offer => [`探索物资${layer}`, worthOf(price), worthOf(...prizes) / prizes.length]);
});

const lotteries: readonly Offer[] = [
  ...boards,
  ...rowsOf('cfg_wishingwell').flatMap(({ vow1, vow2, awards_show1 = [], awards_show2 = [], drop = [] }): Offer[] => {
    const average = drawn(
      [...awards_show1, ...awards_show2].map((prize) => worthOf(prize)),
      drop,
    );
    return [
      ['许愿', worthOf(vow1!), average],
      ['许愿十次', worthOf(vow2!), 10 * average],
    ];
  }),
  [
    '鉴宝',
    worthOf(DEAL_PRICE),
    drawn(
      rowsOf('cfg_identifyTreasures').map(({ drop_id }) => worthOfDrop(drop_id!)),
      rowsOf('cfg_identifyTreasures').map(({ appear = 0 }) => appear),
    ),
  ],
  ...rowsOf('cfg_item').flatMap(({ name, dropid, buy_price }): Offer[] =>
    dropid && buy_price ? [[name, worthOf(buy_price), worthOfDrop(dropid)]] : [],
  ),
];

/** A bribe lets the player pick one of the rewards of the lost fight. */
const bribes = rowsOf('cfg_instanceRougelikeChoice').flatMap(({ title, victory_award = [], fail_choice_fixed = [] }) =>
  fail_choice_fixed.flatMap((id): Offer[] => {
    const { group, gold_cost = [] } = tables.cfg_instanceRougelikeChoice.row(id)!;
    const best = Math.max(...victory_award.map((award) => worthOf(award)));
    return group === SkarnvelChoiceType.BRIBE ? [[`破财消灾: ${title}`, worthOf(...gold_cost), best]] : [];
  }),
);

/** What a challenge pays a player who has just reached each layer. */
const experienceRuns = (levelUps: number): number[] =>
  layerLevels.map((level) => experienceMinute * minutesFor(levelsWorth(level, levelUps), level));

const worthOfChallenge: Readonly<Record<number, readonly number[]>> = {
  [Copy.tower]: experienceRuns(LEVEL_UPS),
  [Copy.neutralBoss]: rowsOf('cfg_instanceBossDps').flatMap(({ award = [] }) => award.map(worthOfDrop)),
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
  return mop_cost.map((price): Offer => [name, worthOf(price), sumBy(award_drop_id, worthOfDrop) + experience]);
});

/** Quick battles open at this stage. */
const TRAINING_STAGE = 5;
const quickBattles = rowsOf('cfg_quickbattle').flatMap(({ use_cost = [], time = 0 }) =>
  use_cost.map(([use, price]): Offer => {
    const minute = experienceMinute + idleIncome(TRAINING_STAGE).gold;
    return [`速战${use + 1}`, diamonds(price), (minute * time) / 60];
  }),
);

it('every offer is worth at least half its price', () => {
  const offers = [
    ...shops,
    ...recipes,
    ...forMoney,
    ...lotteries,
    ...bribes,
    ...challenges,
    ...sweeps,
    ...quickBattles,
  ];
  // What is nowhere for sale has no worth to compare.
  expect(offers.filter(([, price, worth]) => worth < price / 2 || !Number.isFinite(worth))).toEqual([]);
});
