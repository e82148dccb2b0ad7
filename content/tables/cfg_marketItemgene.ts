/*
 * Builds the goods of two shops, general items in `props` and genes in `geneGoods`. Each row is
 * put together by spreading small helpers: `cost` sets the currency and price, and `daily` or
 * `weekly` sets the purchase limit. Many rows are generated from the lists of other features, so a
 * new fashion, drone or gene goes on sale without a change here. The export at the end adds ids
 * and shop types by position, which makes the order of both arrays part of the data.
 */
import { assistOrder, heroCards } from '#content/features/assistants';
import { basicParts, partBox } from '#content/features/boosterArmor';
import { droneParts, drones } from '#content/features/drones';
import { equipmentId } from '#content/features/equipment';
import { geneClasses, genes } from '#content/features/genes';
import { bloodId, growthItems as growth } from '#content/features/growthGoods';
import { honourGoods } from '#content/features/honours';
import { refiningCore } from '#content/features/mechas';
import { medal } from '#content/features/military';
import { cardOf, mountItems } from '#content/features/mounts';
import { currency, INJECTION_LEVEL, goodsIds as item } from '#content/features/shopGoods';
import { samples } from '#content/features/soulMachines';
import { tacticItems } from '#content/features/tactics';
import { talentItems } from '#content/features/talents';
import { EXTRA_CLIMB } from '#content/features/tower';
import { fashions, footprints, patternOf, wardrobeItems } from '#content/features/wardrobe';

type Goods = Tables['cfg_marketItemgene'];

/**
 * These are the `kind` values that `cost` expects as its first argument.
 */
const { diamond, gold, honour } = currency;
/** Days and weeks begin at midnight. */
const daily = (count: number) => ({ daily_purchase: count, daily_reply: 0 });
/**
 * A row takes either this or `daily`. Goods that can be bought only once set `permanent_purchase`
 * instead, and a row with none of these has no purchase limit of its own.
 */
const weekly = (count: number) => ({ weekly_purchase: count, weekly_reply: [1, 0] as const });
/**
 * `discount` is the price to pay and `original` the higher one shown for comparison. For example,
 * cost(gold, 1500, 2000) charges 1500 and gives 2000 as the original. Without `before`, or with 0,
 * the row has no `original` at all, because spreading undefined or 0 adds nothing.
 */
const cost = (kind: number, price: number, before?: number) => ({
  discount: [[kind, price]] as const,
  ...(before && { original: [[kind, before]] as const }),
});

/** Equipment slots. */
const [COAT, WEAPON, MECHA, NECKLACE] = [3, 6, 7, 9];

/** The first two mounts are gifts. */
const mountPrices = [
  [1003, 168],
  [1004, 288],
  [1005, 588],
] as const;

/**
 * The position in this array becomes the id, so the generated blocks matter too: one more fashion,
 * honour or drone in its own feature moves every row that follows its block here. Prices of
 * generated rows come from rarity. A pattern of rarity 2 costs 30 * (2 - 1) = 30 diamonds, and an
 * honour of rarity 3 costs 40 * (3 - 2) = 40, so lower rarities there would come out free or
 * negative. Drone cores below rarity 3 avoid this with a fixed 3000 gold; rarity 4 costs 80
 * diamonds. Mounts show twice their price as the original.
 */
const props: Omit<Goods, 'id' | 'type'>[] = [
  { item: [[item.nano, 10]], ...cost(gold, 240) },
  { item: [[item.catalyst, 5]], ...cost(gold, 600), ...daily(20) },
  { item: [[item.crystal, 5]], ...cost(gold, 600), ...daily(20) },
  { item: [[item.alloy, 5]], ...cost(gold, 750), ...daily(20) },
  { item: [[item.ruby, 2]], ...cost(gold, 1000), ...daily(10) },
  { item: [[item.potion, 5]], ...cost(gold, 1500, 2000), ...daily(10) },
  { item: [[item.ticket, 1]], ...cost(diamond, EXTRA_CLIMB), ...daily(5) },
  { item: [[item.warrant, 1]], ...cost(diamond, 30), ...daily(3) },
  { item: [[item.strongPotion, 5]], ...cost(diamond, 20, 30), ...daily(5) },
  { item: [[item.injection, 1]], ...cost(diamond, 30, 50), ...weekly(2), buy_lv: [1, INJECTION_LEVEL] },
  { item: [[item.mystery, 1]], ...cost(diamond, 20), ...daily(3) },
  { item: [[200201, 1]], ...cost(diamond, 50), ...daily(2) },
  { item: [[200202, 1]], ...cost(diamond, 450, 500), ...weekly(1) },
  { item: [[200241, 1]], ...cost(gold, 2000), ...daily(5) },
  { item: [[200242, 1]], ...cost(gold, 2000), ...daily(5) },
  { item: [[110191, 1]], ...cost(diamond, 30, 60), buy_explain: '守卫犬三天租期' },
  { item: [[200114, 1]], ...cost(diamond, 40, 50), permanent_purchase: 1 },
  { item: [[200132, 2]], ...cost(diamond, 30), buy: 1, buy_time: 7200 },
  { item: [[200161, 1]], ...cost(honour, 200), ...weekly(10) },
  { item: [[200184, 1]], ...cost(honour, 500), ...weekly(2), buy_lv: [1, 20] },
  { item: [[growth.training, 1]], ...cost(gold, 2000), ...daily(10) },
  { item: [[growth.strongTraining, 1]], ...cost(diamond, 10), ...daily(10) },
  { item: [[growth.owl, 1]], ...cost(diamond, 98, 198) },
  { item: [[growth.stoneBox, 1]], ...cost(gold, 3000), ...daily(10) },
  { item: [[growth.stoneShard, 10]], ...cost(gold, 600), ...daily(20) },
  { item: [[growth.drill, 1]], ...cost(diamond, 25), ...daily(5) },
  { item: [[growth.essence, 10]], ...cost(gold, 800), ...daily(20) },
  ...[1, 2, 3, 4, 5].map((bloodline) => ({
    item: [[bloodId(bloodline), 1]] as const,
    ...cost(diamond, 15),
    ...daily(5),
  })),
  { item: [[medal, 1]], ...cost(diamond, 30), ...daily(5) },
  { item: [[mountItems.manual, 10]], ...cost(gold, 900), ...daily(20) },
  { item: [[mountItems.spares, 10]], ...cost(gold, 900), ...daily(20) },
  { item: [[tacticItems.handbook, 10]], ...cost(gold, 900), ...daily(20) },
  { item: [[tacticItems.order, 1]], ...cost(diamond, 30), ...daily(5) },
  { item: [[talentItems.reset, 1]], ...cost(diamond, 50), ...daily(3) },
  { item: [[wardrobeItems.fibre, 5]], ...cost(gold, 900), ...daily(20) },
  { item: [[wardrobeItems.dust, 5]], ...cost(gold, 900), ...daily(20) },
  { item: [[wardrobeItems.dye, 1]], ...cost(gold, 2000), ...daily(5) },
  { item: [[wardrobeItems.rareDye, 1]], ...cost(diamond, 60), ...daily(3) },
  ...[...fashions, ...footprints].map(({ id, rare }) => ({
    item: [[patternOf(id), 1]] as const,
    ...cost(diamond, 30 * (rare - 1)),
    ...weekly(5),
  })),
  // A title card can be used again to add days; a second card of a frame or bubble would be useless.
  ...honourGoods.map(({ id, rare, activation_id }) => ({
    item: [[id, 1]] as const,
    ...cost(diamond, 40 * (rare - 2)),
    ...(activation_id ? weekly(1) : { permanent_purchase: 1 }),
  })),
  ...mountPrices.map(([mount, price]) => ({
    item: [[cardOf(mount), 1]] as const,
    ...cost(diamond, price, price * 2),
    permanent_purchase: 1,
  })),
  ...drones.map(({ core, rare }) => ({
    item: [[core, 1]] as const,
    ...(rare < 3 ? cost(gold, 3000) : cost(diamond, 40 * (rare - 2))),
    ...daily(2),
  })),
  { item: [[droneParts.screws, 10]], ...cost(gold, 600), ...daily(20) },
  { item: [[droneParts.servo, 5]], ...cost(gold, 1500), ...daily(10) },
  { item: [[droneParts.module, 1]], ...cost(diamond, 15), ...daily(10) },
  { item: [[refiningCore, 10]], ...cost(gold, 900), ...daily(20) },
  { item: [[equipmentId(MECHA, 1), 1]], ...cost(gold, 800), ...weekly(5) },
  { item: [[samples.common, 10]], ...cost(gold, 900), ...daily(20) },
  { item: [[samples.rare, 10]], ...cost(diamond, 30), ...daily(5) },
  { item: [[partBox.item, 1]], ...cost(gold, 2000), ...daily(10) },
  ...basicParts.map(({ id }) => ({ item: [[id, 1]] as const, ...cost(gold, 3000), ...daily(5) })),
  { item: [[assistOrder, 1]], ...cost(gold, 3000), ...daily(10) },
  // Hero cards must not bypass the stages that unlock the first five heroes.
  ...heroCards
    .filter(({ isSold }) => isSold)
    .map(({ id }) => ({
      item: [[id, 1]] as const,
      ...cost(gold, 20_000),
      ...weekly(1),
      buy_lv: [5, 1] as const,
      buy_explain: '拥有五名英雄后可购买',
    })),
  // Plain pieces to compose better ones from. New goods go to the end, because saved games know them by their places.
  ...[COAT, WEAPON, NECKLACE].map((part) => ({
    item: [[equipmentId(part, 1), 1]] as const,
    ...cost(gold, 300),
    ...daily(5),
  })),
  // From the sixth week on, a team has bought most other things. Genes can always be improved.
  { item: [[item.sample, 1]], ...cost(gold, 15_000), ...daily(10), buy_lv: [5, 90] },
];

/**
 * Genes are sold through `gene_commodity` instead of `item`, one a day each. A gene with a
 * `classId` costs 120 diamonds and is listed for that class alone; one without costs 5000 gold and
 * is listed for all of `geneClasses`. The return type on the callback makes the compiler check
 * each generated row as goods, including its pairs.
 */
const geneGoods: Omit<Goods, 'id' | 'type'>[] = [
  { item: [[item.sample, 1]], ...cost(diamond, 50), ...daily(5), hero_id: geneClasses },
  { item: [[item.affinity, 5]], ...cost(gold, 500), ...daily(10), hero_id: geneClasses },
  { item: [[item.pureAffinity, 1]], ...cost(honour, 100), ...weekly(5), hero_id: geneClasses },
  ...genes.map(
    ({ id, classId }): Omit<Goods, 'id' | 'type'> => ({
      gene_commodity: [[id, 1]],
      ...(classId ? cost(diamond, 120) : cost(gold, 5000)),
      ...daily(1),
      hero_id: classId ? [classId] : geneClasses,
    }),
  ),
];

/**
 * The first item gets id 10_001 and the first gene product 20_001; as three materials come first,
 * the genes themselves start at 20_004. `props` has room for 10,000 rows before the two ranges
 * meet. The rows are typed without `id` and `type`, so nothing above can set them by hand.
 */
export default [
  ...props.map((row, index) => ({ ...row, id: 10_001 + index, type: 1 })),
  ...geneGoods.map((row, index) => ({ ...row, id: 20_001 + index, type: 2 })),
] satisfies Goods[];
