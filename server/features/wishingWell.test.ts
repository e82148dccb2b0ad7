/*
 * Runs the wishing well through a test server with small made-up tables, sending requests as a
 * client would and comparing the numeric reply codes, where 1 means success. The first test is one
 * long story in which each step relies on the storage, luck and diamonds left by the steps before.
 * The second makes every prize rare and counts the announcements that reach one player while the
 * clock is moved by hand.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { BagMsg, ChatMsg, PrayMsg } from '#src/proto';
import { bagOf } from './bag';

const [POTION, MATERIAL] = [200104, 200102];

test('a wish costs its price, puts its item into the wish storage and adds luck', async () => {
  const { enter, clock, game } = await startTestServer({
    cfg_wishingwell: [
      {
        id: 1,
        awards_show1: [[POTION, 1]],
        awards_show2: [[MATERIAL, 2]],
        drop: [5, 95],
        free_vow: 1,
        vow1: [1, 60],
        vow2: [1, 540],
        vow_integral: 10,
        luck: [20, 99],
        guarantee: 2,
        luck_award: [
          [POTION, 2],
          [POTION, 3],
        ],
      },
    ],
    cfg_general: [
      { id: 1, value: 9 },
      { id: 55, value: 2 },
    ],
  });
  const ann = await enter('ann');
  const bag = bagOf(game.worlds.get(1)!.playerByName('ann')!);
  const counts = () => [bag.count(POTION), bag.count(MATERIAL)];
  const [potions = 0, materials = 0] = counts();
  const wish = (times: number) => ann.try(PrayMsg.pray, { times });
  // Other storages push the same message, so the location picks out the wish storage.
  const isWish = ({ location }: { location: number }) => location === 4;
  // Ten wishes do not fit into a storage of 2, three have no price, and the single wish is free.
  expect([await wish(10), await wish(3), await wish(1)]).toEqual([29, 6, 1]);
  expect((await ann.pushed(BagMsg.ListenBagStorageProto, isWish)).goods_msg).toMatchObject([
    { base_id: MATERIAL, num: 2 },
  ]);
  expect(await ann.ask(PrayMsg.info, { id: 1 })).toMatchObject({ free_draw_times: 0, lucky_value: 10, draw_times: 1 });
  // Luck is 10 after one wish, short of the 20 needed.
  expect(await ann.try(PrayMsg.claimLuckReward, { luck: 20 })).toBe(31);
  // The free wish is used up, so this one costs 60.
  expect(await wish(1)).toBe(1);
  const [rare] = (await ann.pushed(BagMsg.ListenBagStorageProto, isWish)).goods_msg;
  expect(rare, 'the second wish in a row is surely a rare one').toMatchObject({ base_id: POTION, num: 1 });
  const news = await ann.pushed(ChatMsg.ListenChatProto, ({ sys_txt }) => sys_txt?.txt_id === 2);
  expect(news.sys_txt?.params[1], 'it is announced to everybody').toBe(String(POTION));
  expect(await wish(1), 'the storage is full').toBe(29);
  // Two wishes bring luck to exactly 20, which is enough. The repeated claim is refused as already
  // claimed.
  expect([
    await ann.try(PrayMsg.claimLuckReward, { luck: 20 }),
    await ann.try(PrayMsg.claimLuckReward, { luck: 20 }),
  ]).toEqual([1, 32]);

  // Taking the potion frees a place, so the next wish gets past the room check and fails on its
  // price of 60.
  expect([
    await ann.try(PrayMsg.takeItem, { id: rare!.id }),
    await ann.try(PrayMsg.takeItem, { id: rare!.id }),
  ]).toEqual([1, 26]);
  expect(await wish(1), '40 diamonds are left').toBe(20);
  expect(await ann.try(PrayMsg.takeAll, { id: 1 })).toBe(1);
  expect((await ann.pushed(BagMsg.ListenBagStorageProto, isWish)).goods_msg).toMatchObject([
    { base_id: MATERIAL, num: 0 },
  ]);
  // The third potion is the rare prize taken from the storage; the two materials come from the
  // first wish.
  expect(counts(), 'two potions for the luck').toEqual([potions + 3, materials + 2]);
  // Moves the clock 14 days ahead, after which the campaign is over.
  clock.now += 14 * 86_400_000;
  expect(await wish(1)).toBe(480);
});

test('rare prizes without end are not all announced, since each announcement takes its time', async () => {
  // With a single rare prize and no common ones, each draw is rare.
  const { enter, clock } = await startTestServer({
    cfg_wishingwell: [{ id: 1, awards_show1: [[POTION, 1]], drop: [1], vow1: [1, 1], vow2: [1, 1] }],
    cfg_general: [{ id: 55, value: 99 }],
  });
  const bob = await enter('bob');
  const ann = await enter('ann');
  const wish = () => ann.try(PrayMsg.pray, { times: 10 });
  const heard = () => ann.received.filter(({ id }) => id === ChatMsg.ListenChatProto).length;
  // Twenty rare prizes yield 5 announcements, the size of the burst.
  expect([await wish(), await wish(), heard()]).toEqual([1, 1, 5]);
  clock.now += 10_000;
  // Ten seconds later there is room for one more, so ten further rare prizes add one.
  expect([await wish(), heard()]).toEqual([1, 6]);
  const bobs = await bob.try(PrayMsg.pray, { times: 1 });
  // Bob's prize is announced and heard by Ann, while her own ten add nothing: 6 + 1 = 7.
  expect([bobs, await wish(), heard()], 'each player has a limit of his own').toEqual([1, 1, 7]);
});
