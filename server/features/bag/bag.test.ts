import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import type { Id, Replies } from '#src/proto';
import { giveItems } from './index';

/** The slots: a gift, 20 pieces of material, 3 potions; one is free. The storage has one slot. */
async function enterWithBag() {
  const { enter } = await startTestServer();
  const client = await enter('ann');
  const { bag_msg } = await client.pushed(10030001);
  const idOf = (kind: number) => bag_msg.find(({ base_id }) => base_id === kind)!.id;
  return { client, gift: idOf(200101), material: idOf(200102), potion: idOf(200104) };
}

test('selling pays for exactly what was there', async () => {
  const { client, material, potion } = await enterWithBag();
  expect(await client.try(10030003, { id: material, num: 21 })).toBe(22);
  expect(await client.try(10030003, { id: material, num: 0 })).toBe(22);
  expect(await client.try(10030003, { id: potion, num: 1 }), 'has no price').toBe(6);
  expect(await client.try(10030003, { id: material, num: 20 })).toBe(1);
  expect((await client.pushed(10010005)).asset[0]?.asset_num).toBe(1200);
  expect((await client.pushed(10030002)).goods_msg).toMatchObject([{ id: material, num: 0 }]);
  expect(await client.try(10030003, { id: material, num: 1 })).toBe(26);
});

test('a gift turns into its content', async () => {
  const { client, gift, material } = await enterWithBag();
  expect(await client.try(10030007, { id: gift, use_num: 2 })).toBe(22);
  const { base_goods_list } = await client.ask(10030007, { id: gift, use_num: 1 });
  expect(base_goods_list).toMatchObject([{ base_id: 200102, num: 5 }]);
  const { goods_msg } = await client.pushed(10030002, ({ goods_msg: [first] }) => first?.base_id === 200102);
  expect(goods_msg).toMatchObject([{ id: material, num: 25 }]);
});

test('the storage takes what its room and the item allow', async () => {
  const { client, gift, material } = await enterWithBag();
  expect(await client.try(10030004, { id: gift })).toBe(6);
  expect(await client.try(10030004, { id: material })).toBe(1);
  expect(await client.pushed(10030002, ({ location }) => location === 2)).toMatchObject({ goods_msg: [{ num: 20 }] });
  await client.ask(10030007, { id: gift, use_num: 1 });
  const { goods_msg } = await client.pushed(10030002, ({ goods_msg: [first] }) => first?.num === 5);
  expect(await client.try(10030004, { id: goods_msg[0]!.id }), 'the one slot is taken').toBe(25);
  expect(await client.try(10030006, { id: material })).toBe(1);
  expect(await client.try(10030005, {})).toBe(1);
  expect(await client.pushed(10030002)).toMatchObject({ goods_msg: [{ num: 25 }, { num: 0 }] });
});

test('gifts give what was chosen or drawn, for their price and in their time', async () => {
  const { clock, enter, game } = await startTestServer();
  const client = await enter('ann');
  const player = [...game.worlds.values()].flatMap(({ players }) => players)[0]!;
  const gain = async (kind: number): Promise<Id> => {
    giveItems(player, [[kind, 2]]);
    const isIt = ({ goods_msg: [first] }: Replies[10030002]) => first?.base_id === kind;
    return (await client.pushed(10030002, isIt)).goods_msg[0]!.id;
  };

  const choice = await gain(7001);
  expect(await client.try(10030007, { id: choice, use_num: 2 }), 'nothing chosen').toBe(6);
  const chosen = await client.ask(10030007, { id: choice, use_num: 2, select_id: 200104 });
  expect(chosen.base_goods_list).toMatchObject([{ base_id: 200104, num: 2 }]);

  const drawn = await client.ask(10030007, { id: await gain(7002), use_num: 2 });
  expect(drawn.base_goods_list).toMatchObject([{ base_id: 2, num: 60 }]);
  expect((await client.pushed(10010005)).asset).toMatchObject([{ asset_type: 2, asset_num: 1060 }]);

  giveItems(player, [[7003, 1]]);
  const [timed] = (await client.pushed(10030002, ({ goods_msg }) => goods_msg[0]?.base_id === 7003)).goods_msg;
  expect(await client.try(10030007, { id: timed!.id, use_num: 1 })).toBe(1);
  giveItems(player, [[7003, 1]]);
  const isNew = ({ goods_msg: [first] }: Replies[10030002]) =>
    first?.base_id === 7003 && first.num === 1 && first.id !== timed!.id;
  const [second] = (await client.pushed(10030002, isNew)).goods_msg;
  expect(await client.try(10030007, { id: second!.id, use_num: 1 }), 'diamonds are gone').toBe(20);
  clock.now += 10_000;
  expect(await client.try(10030007, { id: second!.id, use_num: 1 }), 'too late').toBe(28);
});
