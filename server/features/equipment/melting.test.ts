import { sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/stores';
import { readContent } from '#server/game/content';
import { startTestServer } from '#server/testServer';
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
