/*
 * Builds one row per VIP level from 0 to HIGHEST_GRADE by formula, so a row's index equals its
 * level. Level 0 gets only the base fields. The gift and coin items are spread in from level 1,
 * and each feature field appears once the level reaches its threshold in `from`, and is absent
 * below it.
 */
import { priceIn } from '#content/features/itemPrices';
import { experienceCards, giftOfGrade, goodsIds, HIGHEST_GRADE } from '#content/features/shopGoods';

/** Yuan needed to go from each VIP level to the next. */
const steps = [6, 24, 70, 100, 200, 300, 500, 800, 1000, 1500, 2000, 3000, 5000, 8000, 10_000, 10_000];
const EXP_PER_YUAN = 100;
const [diamond, gold] = [1, 2];

/** The VIP level that unlocks each function. */
const from = { emojis: 2, inspire: 3, double: 4, triple: 7, fivefold: 11, rays: 5 };
/** Copy types. */
const copy = { tower: 1, world: 2, neutral: 10, teamTrial: 11, guild: 12, exp: 13, arena: 101 };
const inspired = [copy.tower, copy.world, copy.neutral, copy.guild, copy.exp];
const repeated = [copy.tower, copy.neutral, copy.teamTrial, copy.exp, copy.arena];

/** The price of a level's gift as a share of its worth. */
const GIFT_PRICE = 0.5;

function giftRow(grade: number) {
  const gift = [giftOfGrade(grade), 1] as const;
  // The same gift is priced twice, at its full worth for `cost` and at half for the price a player
  // pays.
  const [[, cost], [, price]] = [priceIn(diamond, 1, gift), priceIn(diamond, GIFT_PRICE, gift)];
  return { gift_item: [...gift, price] as const, cost };
}

/**
 * Levels 4 to 6 give 2, 7 to 10 give 3, and 11 upwards 5. Rows below `from.double` never call
 * this.
 */
function timesOf(grade: number): number {
  if (grade >= from.fivefold) return 5;
  return grade >= from.triple ? 3 : 2;
}

/**
 * `steps` covers levels 0 to 15, and a level without an entry would get NaN as `exp_need`.
 */
export default Array.from({ length: HIGHEST_GRADE + 1 }, (_, lvl) => ({
  lvl,
  exp_need: steps[lvl]! * EXP_PER_YUAN,
  experience_item: experienceCards,
  tree_top: 3 + lvl,
  ...(lvl > 0 && {
    ...giftRow(lvl),
    talking: `uiRes/chat/vip_${lvl}.png`,
    item: [
      [diamond, 20 * lvl],
      [gold, 1000 * lvl],
      [goodsIds.mystery, lvl],
    ] as const,
  }),
  ...(lvl >= from.emojis && { vip_emoji: 1 }),
  ...(lvl >= from.inspire && { auto_inspire: [inspired] as const }),
  ...(lvl >= from.rays && { open_light: Math.floor(lvl / from.rays) }),
  ...(lvl >= from.double && { vip_challenge: repeated.map((kind) => [kind, timesOf(lvl)]) }),
})) satisfies Tables['cfg_viplv'][];
