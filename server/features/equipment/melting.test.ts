/*
 * Checks what becomes of equipment that is given to the furnace: pieces beyond its highest level
 * turn into gold, and pieces that a recipe could use are left out of the offer and not melted
 * without consent. The first test goes through a test server, the second asks a simulated player
 * directly. Both fill the bag by hand, so that the counts are exact.
 */
import { range, sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/stores';
import { wornBy } from '#server/features/equipment/worn';
import { develop } from '#server/features/gm/developed';
import { heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { Career } from '#server/simulation/Career';
import { startTestServer } from '#server/testServer';
import { EquipPart } from '#src/config/itemKinds';
import { BagMsg, EquipMsg } from '#src/proto';
import { heat, isHottest } from './melting';

test('pieces that the furnace no longer needs are sold, even if it reaches its highest level only now', async () => {
  const { enter, game } = await startTestServer({}, readContent('public'));
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  const kind = equipmentId(EquipPart.Mecha, 1);
  bagOf(player).clear();
  bagOf(player).addApart([1, 1, 1].map((count) => [kind, count]));
  // One point short of all levels together: the first piece fills the furnace and the other two
  // are sold, hence `2 * price`.
  heat(player, sumBy([...game.tables.cfg_melting.rows.values()], ({ melting = 0 }) => melting) - 1);
  const [gold, [, price]] = [amountOf(player, Currency.gold), game.st.GetItemData(kind)!.price!];
  const item_list = bagOf(player).all.map(({ id }) => ({ id, item_id: kind }));
  await client.ask(EquipMsg.EquipMeltProto, { item_list, agreed: true });
  expect([isHottest(player), amountOf(player, Currency.gold) - gold]).toEqual([true, 2 * price]);
});

test('pieces for recipes are not offered, and go only after a question', () => {
  const { me } = new Career(readContent('public'), 1);
  develop(me.player);
  const bag = bagOf(me.player);
  const kind = equipmentId(EquipPart.Mecha, 3);
  const makePiece = () => ({ id: me.game.nextId(), kind, count: 1, luck: 0 });
  const offered = () => me.ask(EquipMsg.EquipMeltUIsProto, {})!.item_list;
  const melt = (item_list: ReturnType<typeof offered>) => me.ask(EquipMsg.EquipMeltProto, { item_list });
  const sell = () => me.ask(BagMsg.SaleGoodsProto, { id: bag.all[0]!.id, num: 1 });
  // With the same kind already worn, no hero gains from the bag's pieces themselves, so only the
  // recipe can hold them back.
  for (const hero of me.heroes) wornBy(me.player, hero).set(EquipPart.Mecha, makePiece());
  bag.clear();
  bag.put(...range(5).map(makePiece));

  // A better mecha takes two of these.
  expect(offered()).toHaveLength(3);
  // No consent is sent, so the request for all five fails because of the two that the recipe
  // takes.
  expect(melt(bag.all.map(({ id }) => ({ id, item_id: kind })))).toBeUndefined();
  expect(melt(offered())).toMatchObject({ item_list: [] });
  expect([bag.all.length, sell()]).toEqual([2, undefined]);

  // Heroes who have yet to join soon find others.
  heroesOf(me.player).splice(3);
  // Three pieces again: one can be offered or sold, and then the last two are held back.
  bag.put(makePiece());
  expect([offered().length, sell(), sell()]).toEqual([1, expect.anything(), undefined]);
});
