/*
 * Plays the bag's requests through a test server: a client sends them and reads codes, answers and
 * pushed messages, while the tests reach into the same player's bag on the server to give or count
 * items. `try` yields the code of a request, `ask` its answer, and `pushed` a message that the
 * server sent by itself, if need be one that fits a condition. Requests name a stack by its id and
 * not by its kind, so ids are first read from pushes. Tests of expiry move `clock.now` forward
 * instead of waiting.
 */
import { expect, test, vi } from 'vitest';
import { amountOf } from '#server/features/assets';
import { UNKNOWN_GOODS } from '#server/features/knownGoods';
import { sendMail } from '#server/features/mails';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { BagMsg, EquipMsg, type Id, LoginMsg, MailMsg, type Sc_10030002 } from '#src/proto';
import { Delivery } from './Delivery';
import { bagOf, giveItems } from './index';

/** The slots: a gift, 20 pieces of material, 3 potions; one is free. The storage has one slot. */
async function enterWithBag(rows?: FixtureRows) {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const { bag_msg } = await client.pushed(BagMsg.FirstBagStorageProto);
  // Finds the id of the first stack of a kind in the list sent at login. A kind that the fixture
  // doesn't put into the bag throws here, before any request is made.
  const idOf = (kind: number) => bag_msg.find(({ base_id }) => base_id === kind)!.id;
  return { client, player, gift: idOf(200101), material: idOf(200102), potion: idOf(200104) };
}

test('selling pays for the sold items, and refuses more than the player has', async () => {
  const { client, material, potion } = await enterWithBag();
  expect(await client.try(BagMsg.SaleGoodsProto, { id: material, num: 21 })).toBe(22);
  // Zero passes the sale handler's own comparison with the stack's count, so this case covers a
  // different check than the 21 of 20 above.
  expect(await client.try(BagMsg.SaleGoodsProto, { id: material, num: 0 })).toBe(22);
  expect(await client.try(BagMsg.SaleGoodsProto, { id: potion, num: 1 }), 'has no price').toBe(6);
  expect(await client.try(BagMsg.SaleGoodsProto, { id: material, num: 20 })).toBe(1);
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset[0]?.asset_num).toBe(1200);
  // A stack that is sold out is still pushed once, with a count of 0, so that the client can drop
  // it.
  expect((await client.pushed(BagMsg.ListenBagStorageProto)).goods_msg).toMatchObject([{ id: material, num: 0 }]);
  // The stack itself is gone by now, which gives another code than asking too much of an existing
  // one.
  expect(await client.try(BagMsg.SaleGoodsProto, { id: material, num: 1 })).toBe(26);
});

test('using a gift puts its content into the bag', async () => {
  const { client, gift, material } = await enterWithBag();
  expect(await client.try(BagMsg.UseGoodsProto, { id: gift, use_num: 2 })).toBe(22);
  const { base_goods_list } = await client.ask(BagMsg.UseGoodsProto, { id: gift, use_num: 1 });
  expect(base_goods_list).toMatchObject([{ base_id: 200102, num: 5 }]);
  // The answer tells what was gained, 5, whereas the push tells what the stack now holds: 20 + 5 =
  // 25 under the old id. The condition passes over pushes that begin with another kind.
  const { goods_msg } = await client.pushed(
    BagMsg.ListenBagStorageProto,
    ({ goods_msg: [first] }) => first?.base_id === 200102,
  );
  expect(goods_msg).toMatchObject([{ id: material, num: 25 }]);
});

test('the storage accepts only items that may be stored, while it has a free slot', async () => {
  const { client, player, gift, material } = await enterWithBag();
  expect(await client.try(BagMsg.PushInStorageProto, { id: gift })).toBe(6);
  expect(await client.try(BagMsg.PushInStorageProto, { id: material })).toBe(1);
  expect(await client.pushed(BagMsg.ListenBagStorageProto, ({ location }) => location === 2)).toMatchObject({
    goods_msg: [{ num: 20 }],
  });
  // Gives material and returns the id of its new stack in the bag. This relies on the bag having
  // no other stack of material at that moment, since the pieces would join it and the pushed count
  // would differ from `num`.
  const gain = async (num: number): Promise<Id> => {
    giveItems(player, [[200102, num]]);
    const isNew = ({ location, goods_msg: [first] }: Sc_10030002) => location === 1 && first?.num === num;
    return (await client.pushed(BagMsg.ListenBagStorageProto, isNew)).goods_msg[0]!.id;
  };
  // The only slot is taken, but the 5 pieces need none: they join the 20 in the storage, which
  // keep their id.
  expect(await client.try(BagMsg.PushInStorageProto, { id: await gain(5) }), 'joins the stack').toBe(1);
  expect(await client.pushed(BagMsg.ListenBagStorageProto, ({ location }) => location === 2)).toMatchObject({
    goods_msg: [{ id: material, num: 25 }],
  });
  // Here 25 + 80 would be 105, more than one stack takes, and there is no second slot for the
  // rest.
  expect(await client.try(BagMsg.PushInStorageProto, { id: await gain(80) }), 'the one slot is taken').toBe(29);
  expect(await client.try(BagMsg.PullOutStorageProto, { id: material })).toBe(1);
  expect(await client.try(BagMsg.ArrangeBagProto, {})).toBe(1);
  // The 25 pulled out and the 80 that were refused add up to 105, so the refusal moved nothing and
  // tidying lost nothing. `count` covers the bag alone.
  expect(bagOf(player).count(200102)).toBe(105);
});

test('gifts give the chosen or drawn item, charge their price and expire', async () => {
  const { clock, enter, game } = await startTestServer();
  const client = await enter('ann');
  const player = [...game.worlds.values()].flatMap(({ players }) => players)[0]!;
  const gain = async (kind: number): Promise<Id> => {
    giveItems(player, [[kind, 2]]);
    const isIt = ({ goods_msg: [first] }: Sc_10030002) => first?.base_id === kind;
    return (await client.pushed(BagMsg.ListenBagStorageProto, isIt)).goods_msg[0]!.id;
  };

  const choice = await gain(7001);
  expect(await client.try(BagMsg.UseGoodsProto, { id: choice, use_num: 2 }), 'nothing chosen').toBe(6);
  const chosen = await client.ask(BagMsg.UseGoodsProto, { id: choice, use_num: 2, select_id: 200104 });
  expect(chosen.base_goods_list).toMatchObject([{ base_id: 200104, num: 2 }]);

  // Two gifts are opened at once, and what they give is reported as one entry with the sum.
  const drawn = await client.ask(BagMsg.UseGoodsProto, { id: await gain(7002), use_num: 2 });
  expect(drawn.base_goods_list).toMatchObject([{ base_id: 2, num: 60 }]);
  // Kind 2 is a currency and goes to the assets instead of a slot. The push has the new balance,
  // 1000 + 60, not the gain.
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset).toMatchObject([{ asset_type: 2, asset_num: 1060 }]);

  giveItems(player, [[7003, 1]]);
  const [timed] = (await client.pushed(BagMsg.ListenBagStorageProto, ({ goods_msg }) => goods_msg[0]?.base_id === 7003))
    .goods_msg;
  expect(await client.try(BagMsg.UseGoodsProto, { id: timed!.id, use_num: 1 })).toBe(1);
  giveItems(player, [[7003, 1]]);
  // The first gift was of the same kind and count, so only the id tells the pushes for the two
  // apart.
  const isNew = ({ goods_msg: [first] }: Sc_10030002) =>
    first?.base_id === 7003 && first.num === 1 && first.id !== timed!.id;
  const [second] = (await client.pushed(BagMsg.ListenBagStorageProto, isNew)).goods_msg;
  expect(await client.try(BagMsg.UseGoodsProto, { id: second!.id, use_num: 1 }), 'diamonds are gone').toBe(20);
  clock.now += 10_000;
  // The price still can't be paid, yet the code is now that of expiry: an expired item is refused
  // as such, whatever the player owns.
  expect(await client.try(BagMsg.UseGoodsProto, { id: second!.id, use_num: 1 }), 'too late').toBe(28);
});

test('a full bag composes what fits in place of the materials, and refuses the rest before it takes or rolls', async () => {
  const PRODUCT = 7003;
  const [inPlace, besides] = [1, 2];
  // The first recipe takes all 3 potions and so empties their slot. The second takes 1 of 20
  // pieces of material, whose stack stays where it is and frees nothing.
  const { client, player } = await enterWithBag({
    cfg_compoundAll: [{ id: 1, open_id: 380603, sort: 1, group_id: [inPlace, besides] }],
    cfg_compound: [
      { id: inPlace, item_id: PRODUCT, props: [[200104, 3]] },
      { id: besides, item_id: PRODUCT, props: [[200102, 1]], cost: [2, 100], probability: 1 },
    ],
  });
  const compose = (tar_item_id: number) => client.try(EquipMsg.SyntheticEquip, { tar_item_id, compose_num: 1 });
  // Fills the one free slot.
  giveItems(player, [[7001, 1]]);
  // The elements are evaluated in order, so the count is read after the composing is done.
  expect([await compose(inPlace), bagOf(player).count(PRODUCT)]).toEqual([Code.success, 1]);
  const before = [amountOf(player, 2), bagOf(player).count(200102)];
  expect(await compose(besides)).toBe(Code.bagFull);
  // Neither the currency nor the material may have changed: the check for room has to come before
  // both are taken.
  expect([amountOf(player, 2), bagOf(player).count(200102)]).toEqual(before);
});

test('timed items keep their own expiry, and what the player saw expire is gone at the next login', async () => {
  const COUPON = 5;
  const { clock, enter, game } = await startTestServer({ cfg_item: [{ id: COUPON, overlay_num: 99, time: 10 }] });
  const client = await enter('ann');
  const player = [...game.worlds.values()].flatMap(({ players }) => players)[0]!;
  const bag = bagOf(player);
  const counts = (): number[] => bag.all.map(({ count }) => count);
  giveItems(player, [[COUPON, 2]]);
  clock.now += 4000;
  // These three expire at 14 seconds, the two above at 10. Tidying may join the three with each
  // other but not with the two, although all five would fit into one stack.
  for (let times = 0; times < 3; times++) giveItems(player, [[COUPON, 1]]);
  bag.tidy();
  expect(counts()).toEqual([2, 3]);

  clock.now += 6000;
  // Exactly 10 seconds after they were given, the first two no longer count.
  expect(bag.count(COUPON)).toBe(3);
  bag.takeKinds([[COUPON, 1]]);
  // The piece is taken from the stack that is still good. The expired one stays in `all` until the
  // next login, though `count` ignores it.
  expect(counts()).toEqual([2, 2]);

  client.socket.close();
  // The clock may move on only when the server has noticed the logout. Otherwise the second stack,
  // too, would expire while the player is online.
  await vi.waitFor(() => expect(player.isOnline).toBe(false));
  clock.now += 60_000;
  const again = await enter('ann');
  const { bag_msg } = await again.pushed(BagMsg.FirstBagStorageProto);
  // Both stacks had 2 pieces, so the length of the list is what matters: one was removed, and the
  // one that expired while the player was away is still shown.
  expect(bag_msg).toMatchObject([{ num: 2 }]);
});

test('整理 keeps what is above a limit that an update has lowered', async () => {
  const { player } = await enterWithBag();
  const bag = bagOf(player);
  bag.clear();
  // `put` places stacks as they are, which allows 150 and 120 pieces where 99 is the limit.
  for (const [id, count] of [30, 150, 120].entries()) bag.put({ id: 900 + id, kind: 200102, count });
  bag.tidy();
  // The 30 are filled up with 69 of the 120, which leaves 51, and the 150 stay whole. The sum is
  // 300 before and after.
  expect(bag.all.map(({ count }) => count)).toEqual([99, 150, 51]);
});

test('goods that no table knows are logged and left out, and the player gets the rest', async () => {
  const { enter, game, log } = await startTestServer();
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const [NANO, UNKNOWN] = [200102, 9];
  const items = [
    [UNKNOWN, 1],
    [NANO, 1],
  ] as const;
  const genes = [[UNKNOWN, 0, 0, 1]] as const;
  // `give` returns what the player really got, so the unknown item and the unknown gene are
  // missing from it.
  expect(new Delivery(player, { items, genes }).give()).toEqual({ items: [[NANO, 1]], genes: [] });
  sendMail(player, { items, genes });
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  const mail = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: mail_list[0]!.id });
  expect(mail).toMatchObject({ goods: [{ base_id: NANO }], gene: [] });
  // One unknown item and one unknown gene, each sent by delivery and by mail, make four lines.
  expect(log.mock.calls.filter(([line]) => String(line).startsWith(UNKNOWN_GOODS))).toHaveLength(4);
  // The test server fails a test for what is left in the log.
  log.mockClear();
});
