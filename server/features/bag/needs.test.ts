/*
 * Checks that offers, sales and uses of items agree with how many pieces a player can still put to
 * use, as `stillNeeded` and `isSpare` work it out. The tests run on the real content tables
 * instead of a small fixture, so a change of content can make them fail as well as a change of
 * code. They bring a player to a known state with GM commands or direct changes, then compare the
 * computed needs with what shop, recipes, packs and prizes accept. The last test also uses
 * everything up, to show that the computed amounts are exact.
 */
import { expect, test } from 'vitest';
import { bloodId, growthItems } from '#content/features/growthGoods';
import { usesOf } from '#content/features/itemUses';
import { medal } from '#content/features/military';
import { amountOf, Currency } from '#server/features/assets';
import { runOf } from '#server/features/barrier/Run';
import { heroesOf } from '#server/features/heroes/Hero';
import { careerOf } from '#server/features/military/rank';
import { readContent } from '#server/game/content';
import { Deed, did } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { Career } from '#server/simulation/Career';
import { startTestServer } from '#server/testServer';
import { ItemType } from '#src/config/itemKinds';
import { productOfPack } from '#src/config/limitedGifts';
import {
  AssistMsg,
  BagMsg,
  BloodlineMsg,
  EquipMsg,
  GiftPackMsg,
  type Id,
  PaymentMsg,
  ShopMsg,
  TreasureMsg,
} from '#src/proto';
import { isSpare, stillNeeded } from './needs';
import { bagOf } from './stores';

const BIKE_CARD = 200402;
const SHUTTLE_CARD = 200403;
const FASHION_PATTERN = 200502;
const DRILL = 200311;
/** The mount among the grand prizes of the first treasure board, and in a pack for those who fight personal bosses. */
const PRIZE_CARD = 200404;
const PACK = 15;
const HERO_CHIP = 200161;
/** The offer of hero chips: a row of cfg_instanceSingleAward. */
const CHIP_OFFER = 205;

test('no offer sells what the player has no use for, and a card that comes all the same can be sold', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await enter('ann');
  await client.gm('develop');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const bag = bagOf(player);
  // What the player holds lowers the need, so these kinds are emptied first to make the numbers
  // below start from zero.
  for (const kind of [BIKE_CARD, FASHION_PATTERN, DRILL]) bag.takeKinds([[kind, bag.count(kind)]]);

  const buy = (kind: number, value = 1) => {
    const { id } = [...game.st.getAllPropShopData().values()].find(({ item }) => item?.[0]?.[0] === kind)!;
    return client.try(ShopMsg.CS_SHOP_BUY_CARGO, { id, value });
  };
  const needs = async () => {
    const { need_list } = await client.ask(ShopMsg.CS_SHOP_SHOPING_INFO, {});
    const counts = new Map(need_list.map(({ base_id, num }) => [base_id, num]));
    return [SHUTTLE_CARD, FASHION_PATTERN, DRILL].map((kind) => counts.get(kind));
  };
  // A listed recipe names only a row of `cfg_compound`; the item that it makes has to be looked up
  // there.
  const makes = (kind: number) => (recipe: { readonly small_card_id: number }) =>
    game.tables.cfg_compound.row(recipe.small_card_id)?.item_id === kind;
  const isComposed = async (kind: number) =>
    (await client.ask(EquipMsg.REQ_SMALLCALD, {})).compound_list.some(makes(kind));
  /** Whether the lists that were last sent without being asked for have the bike's recipe and the pack. */
  const shown = async () => {
    const { compound_list } = await client.pushed(EquipMsg.REQ_SMALLCALD);
    const { gift_package } = await client.pushed(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE);
    return [compound_list.some(makes(BIKE_CARD)), gift_package.some(({ id }) => id === PACK)];
  };
  const choosePrize = (type_id: number) =>
    client.try(TreasureMsg.choosePrizes, {
      top_prize: { layer: 1, location_list: [{ type_id, place: 0, number: 1 }] },
    });
  const order = () => client.try(PaymentMsg.CS_RQUEST_ORDER, { product_id: productOfPack(PACK) });
  const idOf = (kind: number): Id => bag.all.find((stack) => stack.kind === kind)!.id;
  const activate = (kind: number) => client.try(BagMsg.REQ_ACTIVE_RIDE_CARD, { id: idOf(kind), use_num: 1 });

  expect(await needs(), 'one mount, a pattern for each hero, and drills for nine holes each').toEqual([1, 5, 225]);
  await client.gm(`get_item ${FASHION_PATTERN} 3`);
  // With 3 of 5 patterns held, 2 are still needed. Buying 3 is refused because 3 - 1 >= 2, and
  // buying 2 passes because 2 - 1 < 2. The order matters, as the second purchase brings the need
  // to 0.
  expect([await buy(FASHION_PATTERN, 3), await buy(FASHION_PATTERN, 2)]).toEqual([Code.moreThanNeeded, Code.success]);
  // One card is to be activated, the other is left over for the sale at the end.
  await client.gm(`get_item ${SHUTTLE_CARD} 2`);
  expect(await buy(SHUTTLE_CARD), 'a card in the bag is enough').toBe(Code.notNeeded);
  expect(await activate(SHUTTLE_CARD)).toBe(Code.success);
  // Using the card up doesn't make it needed again: the need in total falls to 0 along with the
  // number held. The drills are unchanged.
  expect([await buy(SHUTTLE_CARD), await needs()]).toEqual([Code.notNeeded, [0, 0, 225]]);

  for (let fight = 0; fight < 3; fight++) did(player, Deed.personalBoss);
  // Both offers have to be there before the cards arrive. Otherwise their absence further down
  // would prove nothing.
  expect([await isComposed(BIKE_CARD), await order()]).toEqual([true, Code.success]);
  for (const card of [BIKE_CARD, PRIZE_CARD]) await client.gm(`get_item ${card} 1`);
  expect([await isComposed(BIKE_CARD), await choosePrize(PRIZE_CARD), await order()]).toEqual([
    false,
    Code.notNeeded,
    Code.notNeeded,
  ]);
  // These are pushes, not answers. `isWorthOffering` remembers the kinds that were asked about,
  // and when new items change such an answer, `needsChanged` happens, so that open lists can be
  // renewed.
  expect(await shown()).toEqual([false, false]);

  expect(await activate(SHUTTLE_CARD)).toBe(Code.mountKnown);
  const gold = amountOf(player, Currency.gold);
  // Sent without `agreed`, so the sale of a useless card must not ask for consent.
  expect(await client.try(BagMsg.SaleGoodsProto, { id: idOf(SHUTTLE_CARD), num: 1 })).toBe(Code.success);
  expect(amountOf(player, Currency.gold)).toBeGreaterThan(gold);
});

test('shards beyond what their recipe takes can be sold without a question', () => {
  const { player } = new Career(readContent('public'), 1).me;
  // Only recipes with a `max` put an end to the need for their shards; without one, there would be
  // no number to exceed.
  const shards = [...player.game.tables.cfg_compound.rows.values()].flatMap(({ max, props = [] }) =>
    props.filter(([kind]) => max && player.game.st.GetItemData(kind)?.type === ItemType.Chip),
  );
  // With an empty list the loop would check nothing and the test would still pass.
  expect(shards).not.toEqual([]);
  for (const [kind] of shards) {
    const needed = stillNeeded(player, kind);
    // `stillNeeded` has already subtracted what the player holds, so this leaves exactly one piece
    // too many. If 10 are useful and 4 are held, 7 are added: giving away 1 of 11 leaves the 10,
    // giving away 2 doesn't.
    bagOf(player).add([[kind, needed + 1]]);
    expect([isSpare(player, kind, 1), isSpare(player, kind, 2)], `item ${kind}`).toEqual([true, false]);
  }
});

test('what only pays for a growth is for sale until that growth is complete', async () => {
  const { enter, game } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  const client = await enter('ann');
  await client.gm('develop');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const { cfg_item, cfg_bloodstrengthen, cfg_compound } = game.tables;
  const ending = [...cfg_item.rows.keys()].map(Number).filter((id) => {
    const uses = usesOf(id);
    // `every` is true for an empty list, so items without any use have to be ruled out separately.
    return uses.length > 0 && uses.every(({ ends }) => ends);
  });
  expect(ending).toContain(medal);
  // Infinity is what `stillNeeded` returns when no feature has registered a need. An item whose
  // uses all end must therefore have one.
  expect(ending.filter((id) => stillNeeded(player, id) === Number.POSITIVE_INFINITY)).toEqual([]);
  // With the heroes at the top level, experience has nothing left to raise, which the potion below
  // depends on.
  for (const hero of heroesOf(player)) hero.level = game.tables.cfg_herolvl!.rows.size;
  // A finite need means that pieces can be left over, and the sale handler refuses items without a
  // price.
  const unsaleable = [...cfg_item.rows.values()].filter(({ id, price }) => {
    return !price && stillNeeded(player, id) < Number.POSITIVE_INFINITY;
  });
  expect(
    unsaleable.map(({ name }) => name),
    'can be left over, and then not be sold',
  ).toEqual([]);

  const potion = [...cfg_item.rows.values()].find(({ add_exp }) => add_exp)!.id;
  await client.gm(`get_item ${potion} 1`);
  await client.gm(`get_item ${growthItems.training} 1`);
  const idOf = (kind: number) => bagOf(player).all.find((stack) => stack.kind === kind)!.id;
  // One of each is in the bag, so the refusals can't come from a lack of the item.
  expect(
    [
      await client.try(BagMsg.UseGoodsProto, { id: idOf(potion), use_num: 1 }),
      await client.try(BagMsg.CS_USE_BUFF_ITEM, { id: idOf(growthItems.training) }),
    ],
    'nothing is used up in vain',
  ).toEqual([Code.notNeeded, Code.notNeeded]);

  const chipRecipe = [...cfg_compound.rows.values()].find(({ props }) => props?.some(([item]) => item === HERO_CHIP))!;
  const steps = [...cfg_bloodstrengthen.rows.values()].filter(({ blood_id }) => blood_id === 1);
  const [firstStep, lastStep] = [steps[0]!.id, steps.at(-1)!.id];
  const goods = [medal, HERO_CHIP, bloodId(1)];
  // Starting from none, the amounts given next are the whole remaining need.
  for (const kind of goods) bagOf(player).takeKinds([[kind, bagOf(player).count(kind)]]);
  const needs = () => goods.map((kind) => stillNeeded(player, kind));

  // Exactly what is needed is used up in the end.
  for (const kind of goods) await client.gm(`get_item ${kind} ${stillNeeded(player, kind)}`);
  // The pieces in the bag cover the need, though no step has been taken yet.
  expect(needs()).toEqual([0, 0, 0]);
  await client.ask(EquipMsg.SyntheticEquip, { tar_item_id: chipRecipe.id, compose_num: 1 });
  await client.gm(`get_item ${growthItems.essence} 999`);
  // Counts through the ids, so the steps of this bloodline must be numbered without gaps. The last
  // row is only reached and never requested, as no step follows it.
  for (let id = firstStep; id < lastStep; id++)
    expect(await client.try(BloodlineMsg.REQ_UP, { id })).toBe(Code.success);
  for (const { need_item } of game.tables.cfg_heroMilitaryrank.rows.values()) {
    if (!need_item) continue;
    // The promotion is done by hand: its price is taken from the bag and the rank raised, without
    // a request. Rows that cost nothing are skipped.
    bagOf(player).takeKinds(need_item);
    careerOf(player).rank++;
  }
  // The first three zeros say that nothing is needed any more, the others that nothing is left
  // over. Too high a need would leave pieces in the bag, too low a one would make a step fail.
  expect([...needs(), ...goods.map((kind) => bagOf(player).count(kind))]).toEqual([0, 0, 0, 0, 0, 0]);
  // Puts the offer straight into the run, so that the purchase can fail only because the chips are
  // of no more use.
  runOf(player).offers.push(CHIP_OFFER);
  expect(await client.try(AssistMsg.buyBarrierGoods, { id: CHIP_OFFER })).toBe(Code.notNeeded);
});
