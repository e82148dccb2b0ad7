import { sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { amountOf, Currency, pay } from '#server/features/assets';
import { bagOf } from '#server/features/bag/stores';
import { wornBy } from '#server/features/equipment/worn';
import { runCommand } from '#server/features/gm/commands';
import { heroesOf } from '#server/features/heroes/Hero';
import { readContent } from '#server/game/content';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { EquipPart } from '#src/config/itemKinds';
import { EquipMsg } from '#src/proto';
import { heat, isHottest } from './melting';

test('pieces that the furnace no longer needs are sold, even if it reaches its highest level only now', async () => {
  const { enter, game } = await startTestServer({}, readContent('public'));
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  const kind = equipmentId(EquipPart.Mecha, 1);
  bagOf(player).clear();
  bagOf(player).addApart([1, 1, 1].map((count) => [kind, count]));
  heat(player, sumBy([...game.tables.cfg_melting.rows.values()], ({ melting = 0 }) => melting) - 1);
  const [gold, [, price]] = [amountOf(player, Currency.gold), game.st.GetItemData(kind)!.price!];
  const item_list = bagOf(player).all.map(({ id }) => ({ id, item_id: kind }));
  await client.ask(EquipMsg.EquipMeltProto, { item_list, agreed: true });
  expect([isHottest(player), amountOf(player, Currency.gold) - gold]).toEqual([true, 2 * price]);
});

test('pieces from which something better can be composed now are neither offered nor melted without a question', async () => {
  const { enter, game } = await startTestServer({}, readContent('public'));
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  runCommand(player, gmOrderOf('develop'));
  const bag = bagOf(player);
  const { level } = heroesOf(player)[0]!;
  const recipe = [...game.tables.cfg_compound.rows.values()].findLast(
    ({ item_id, equipments }) => equipments?.length && (game.st.getEquipItem(item_id)?.equip_lvl ?? 0) <= level,
  )!;
  const kinds = recipe.equipments!.map(([kind]) => kind!);
  // Whoever wears the like has no other use for them.
  const part = game.st.getEquipItem(kinds[0]!)!.parts;
  for (const hero of heroesOf(player)) wornBy(player, hero).set(part, { id: game.nextId(), kind: kinds[0]!, count: 1 });
  bag.clear();
  for (const kind of kinds) bag.put({ id: game.nextId(), kind, count: 1 });
  const offered = async () => (await client.ask(EquipMsg.EquipMeltUIsProto, {})).item_list.length;
  expect(await offered()).toBe(0);
  const item_list = bag.all.filter(({ kind }) => kinds.includes(kind)).map(({ id, kind }) => ({ id, item_id: kind }));
  expect(await client.try(EquipMsg.EquipMeltProto, { item_list })).toBe(Code.needsConsent);
  pay(player, [[Currency.gold, amountOf(player, Currency.gold)]]);
  expect(await offered(), 'without money for it').toBeGreaterThan(0);
});
