import { partition, sumBy, uniq } from 'es-toolkit';
import { expect, it } from 'vitest';
import { idleIncome, levelsWorth, minutesFor } from '#content/features/balance';
import { goodRun, layerLevels } from '#content/features/experienceDungeon';
import { experienceMinute, type Valuation, worthOf, worthOfDrop } from '#content/features/itemPrices';
import { LEVEL_UPS } from '#content/features/tower';
import { TopCoinType } from '#src/config/currency';
import type { Pair } from '#src/config/rows/Row';
import { boxes, bribes, lotteries, recipes, rowsOf, shops, type Trade, tables, trades } from './trades';

/** In gold. */
type Offer = readonly [name: string, price: number, worth: number];

/** Rows of cfg_instance. */
const Copy = { tower: 1, neutralBoss: 10, teamTrial: 11, dungeon: 13 };
/** Index of the grade that opens a trial's next layer. */
const GOOD_GRADE = 2;
const { diamond, gold_coin } = TopCoinType;
const diamonds = (count: number): number => worthOf([diamond, count]);
/** What a yuan buys in the recharge shop. */
const yuan = (count: number): number => diamonds(10 * count);

const forMoney: readonly Offer[] = [
  ...rowsOf('cfg_timeLimlitedGift').map(
    ({ name, cost = 0, gift_content }): Offer => [name, yuan(cost), worthOf(...gift_content)],
  ),
  ...rowsOf('cfg_recharge').flatMap(({ tips = '', charge_count, gain = 0, gift = [] }): Offer[] =>
    gain || gift.length > 0 ? [[tips, yuan(charge_count / 100), diamonds(gain) + worthOf(...gift)]] : [],
  ),
];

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

/** Boxes without a price to open them are worth what they contain. */
const paidBoxes = boxes.filter(({ cost }) => cost.length > 1);
const traded = [...shops, ...recipes, ...lotteries, ...bribes, ...paidBoxes].map(
  ({ name, cost, gain }): Offer => [name, worthOf(...cost), gain((prize) => worthOf(prize))],
);
const offers = [...traded, ...forMoney, ...challenges, ...sweeps, ...quickBattles];

it('all goods on offer, and all challenges that earn some, are worth at least half their price', () => {
  // What is nowhere for sale has no worth to compare.
  expect(offers.filter(([, price, worth]) => worth < price / 2 || !Number.isFinite(worth))).toEqual([]);
});

it('a further duel, which earns points and no goods, costs no more than the dearest of those challenges', () => {
  const [others, duels] = partition(rowsOf('cfg_instance'), ({ instance_type }) => instance_type in worthOfChallenge);
  const dearest = (rows: typeof duels): number =>
    Math.max(...rows.flatMap(({ challenge_price = [] }) => challenge_price.map(([, price]) => price)));
  expect(dearest(duels)).toBeLessThanOrEqual(dearest(others));
});

/**
 * Finds out how much gold a player can turn each item into. It raises their values until no trade brings more than it
 * takes. For the trades in `endless` that never ends: whoever repeats them has more each time.
 */
function resaleOf(repeated: readonly Trade[]): { readonly value: Valuation; readonly endless: readonly string[] } {
  const values = new Map<number, number>([[gold_coin, 1]]);
  // Goods that nobody buys must not multiply either.
  const value: Valuation = (prize) => (values.get(prize[0]) ?? 0.001) * prize.at(-1)!;
  let gaining = repeated;
  for (let round = 0; round < 100 && gaining.length > 0; round++) {
    gaining = repeated.filter(({ cost, gain }) => {
      const [gold, goods] = partition(cost, ([id]) => id === gold_coin);
      const [brought, held] = [gain(value) - sumBy(gold, value), sumBy(goods, value)];
      if (brought <= 1.000001 * held) return false;
      for (const [id] of goods) values.set(id, (value([id, 1]) * brought) / held);
      return true;
    });
  }
  return { value, endless: uniq(gaining.map(({ name }) => name)) };
}

it('no round of trades ends with more than it began', () => {
  const [seldom, often] = partition(
    trades.filter(({ cost }) => worthOf(...cost) > 0),
    ({ endsSoon }) => endsSoon === true,
  );
  const { value, endless } = resaleOf(often);
  expect(endless).toEqual([]);
  expect(seldom.filter(({ cost, gain }) => gain(value) > worthOf(...cost))).toEqual([]);
});
