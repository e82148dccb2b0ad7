/*
 * Runs the mail handlers against a test server with a tiny configuration and checks which mails a
 * player still has, and what reaches the bag. A test sends mails straight through `sendMail` or
 * `giveOrMail`, then acts as the client by asking for lists, reading, claiming and deleting.
 * Entering already puts the welcome mail in the box as id 1, so the first mail that a test sends
 * has id 2. Time passes only where a test moves the clock, which counts milliseconds.
 */
import { expect, test } from 'vitest';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { MailMsg } from '#src/proto';
import { amountOf } from './assets';
import { bagOf } from './bag';
import { giveOrMail, sendMail } from './mails';

/** The bag has ten slots. */
async function mailbox(capacity = 50) {
  const server = await startTestServer({
    cfg_mail: [{ id: 1, fromname: '', title: '', content: '' }],
    cfg_item: [
      { id: 1, type: 13 },
      { id: 2, type: 13 },
      { id: 200101, overlay_num: 99 },
      { id: 200102, overlay_num: 99 },
    ],
    cfg_general: [
      { id: 1, value: 10 },
      { id: 8, value: capacity },
    ],
  });
  const ann = await server.enter('ann');
  const player = server.game.worlds.get(1)!.playerByName('ann')!;
  // Each mail becomes [id, status, type]: status 1 is unread and 0 is read; type 0 has no gift, 1
  // has one waiting, 2 has one taken. Listing is not a mere look: it hands out overdue gifts and
  // starts the seven days of notices, so where a test calls it matters.
  const mails = async () =>
    (await ann.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {})).mail_list.map(({ id, status, type }) => [id, status, type]);
  return { ...server, ann, player, mails };
}

test('the items of a mail are claimed once, and a mail with unclaimed items cannot be deleted', async () => {
  const { ann, player, mails } = await mailbox();
  expect(await mails(), 'the welcome').toEqual([[1, 1, 1]]);
  sendMail(player, {
    title: ['补偿'],
    content: ['见谅'],
    items: [
      [2, 100],
      [200102, 3],
    ],
  });
  expect((await ann.pushed(MailMsg.SC_NEW_EMAIL_REMIND, ({ total_count }) => total_count === 2)).total_count).toBe(2);
  const mail = await ann.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 2 });
  expect(mail).toMatchObject({
    title: ['补偿'],
    content: ['见谅'],
    asset: [{ asset_type: 2, asset_num: 100 }],
    goods: [{ base_id: 200102, num: 3 }],
  });
  // Refused with `giftInMail`, since reading the mail did not claim its gift.
  expect(await ann.try(MailMsg.CS_DELETE_SINGLE_EMAIL, { mail_id: 2 })).toBe(261);
  expect([
    await ann.try(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id: 2 }),
    await ann.try(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id: 2 }),
  ]).toEqual([1, 32]);
  expect(await mails()).toEqual([
    [1, 1, 1],
    [2, 0, 2],
  ]);
  // The welcome mail stays, because its gift is still waiting.
  expect((await ann.ask(MailMsg.CS_ACTION_ALL_EMAIL, { type: 0 })).idlist, 'only what is done with').toEqual([2]);
});

test('a mail gives what fits in the bag and keeps the rest, however large its gift is', async () => {
  const { ann, player, mails } = await mailbox();
  const bag = bagOf(player);
  const takeAll = () => ann.try(MailMsg.CS_ACTION_ALL_EMAIL, { type: 1 });
  await takeAll();
  // The welcome gift has to be out of the way, so that all ten slots are free for the count below.
  bag.clear();
  sendMail(player, { items: [[200102, 99 * 12]] });
  sendMail(player, { items: [[200101, 1]] });
  // The first press takes mail 3 whole, which uses one slot, and then nine of mail 2's twelve
  // stacks. The second finds no room at all and is refused with the bag's code.
  expect([await takeAll(), await takeAll()]).toEqual([1, 25]);
  expect(await mails(), 'smaller gifts go first').toEqual([
    [1, 0, 2],
    [2, 1, 1],
    [3, 0, 2],
  ]);
  expect([bag.count(200101), bag.count(200102)]).toEqual([1, 99 * 9]);
  expect((await ann.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 2 })).goods).toMatchObject([{ num: 99 * 3 }]);
  bag.clear();
  expect(await ann.try(MailMsg.CS_GET_EMAIL_EXTRA_GOODS, { mail_id: 2 })).toBe(1);
  expect(bag.count(200102)).toBe(99 * 3);
});

test('what a full bag has no room for waits in one mail, and the player is told', async () => {
  const { ann, player, mails } = await mailbox();
  bagOf(player).clear();
  const give = () =>
    giveOrMail(
      player,
      {
        items: [
          [2, 10],
          [200102, 99 * 8],
        ],
        genes: [],
      },
      '战利品',
      '背包已满',
    );
  const gold = amountOf(player, 2);
  // The first round fills eight slots. The second fits two stacks and mails six, and the third
  // mails all eight, which makes 14 stacks in the mail. The returned reward is the full one each
  // time, wherever the goods went.
  for (let times = 0; times < 3; times++)
    expect(give().items).toEqual([
      [2, 10],
      [200102, 99 * 8],
    ]);
  expect([amountOf(player, 2), bagOf(player).count(200102)]).toEqual([gold + 30, 99 * 10]);
  await ann.pushed(MailMsg.SC_NEW_EMAIL_REMIND, ({ full_code }) => full_code === Code.bagFull);
  // The welcome mail and a single one for both overflows, because their texts are equal and the
  // gift is unclaimed.
  expect(await mails()).toHaveLength(2);
  expect((await ann.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 2 })).goods).toMatchObject([{ num: 99 * 14 }]);
});

test('a full mailbox drops the oldest finished one', async () => {
  const { ann, player, mails } = await mailbox(2);
  sendMail(player, {});
  await ann.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: 2 });
  sendMail(player, {});
  expect(await mails()).toEqual([
    [1, 1, 1],
    [3, 1, 0],
  ]);
  // Mail 1 has a waiting gift and mail 3 is an unread notice. One notice is fewer than the
  // capacity of two, so nothing is dropped and the box grows.
  sendMail(player, { items: [[2, 1]] });
  sendMail(player, { items: [[2, 1]] });
  expect(await mails(), 'none is finished').toEqual([
    [1, 1, 1],
    [3, 1, 0],
    [4, 1, 1],
    [5, 1, 1],
  ]);
});

test('a full mailbox keeps the news that the player has not seen yet, up to its capacity', async () => {
  const { player, mails } = await mailbox(2);
  sendMail(player, { title: ['兵团通知'] });
  for (const _ of [1, 2]) sendMail(player, { items: [[2, 1]] });
  // Mail 5 finds one notice in the box, below the capacity of two, and is simply added. Mail 6
  // finds two, 2 and 5, so the older one goes.
  for (const _ of [1, 2]) sendMail(player, {});
  expect((await mails()).map(([id]) => id)).toEqual([1, 3, 4, 5, 6]);
});

test('a notice from the time of a long absence outlasts the gifts that the player has got since', async () => {
  const { player, mails, clock } = await mailbox(3);
  sendMail(player, { title: ['兵团通知'] });
  sendMail(player, { items: [[2, 1]] });
  clock.now += 30 * 86_400_000;
  // The client lists them at the login.
  await mails();
  // The listing has settled the gifts of mails 1 and 3, which are unread but already given. These
  // are dropped one after the other, before the notice.
  for (const _ of [1, 2]) sendMail(player, {});
  expect((await mails()).map(([id]) => id)).toEqual([2, 4, 5]);
});

test('mails are kept for seven days, and what nobody has claimed by then is given to the player', async () => {
  const { ann, player, mails, clock } = await mailbox();
  await ann.ask(MailMsg.CS_ACTION_ALL_EMAIL, { type: 1 });
  sendMail(player, { items: [[200102, 5]] });
  // Ten full stacks need the whole bag, where the welcome item already has a slot. Settling gives
  // whole gifts only, so this one stays in its mail.
  sendMail(player, { items: [[200102, 99 * 10]] });
  const before = bagOf(player).count(200102);
  const waitDays = (days: number) => {
    clock.now += days * 86_400_000;
  };
  waitDays(7);
  const [given, tooLarge] = [
    [2, 1, 2],
    [3, 1, 1],
  ];
  expect(await mails(), 'shown once more; what does not fit stays').toEqual([given, tooLarge]);
  expect(bagOf(player).count(200102)).toBe(before + 5);
  // Counted from the day the gift was settled, not from when the mail was sent.
  waitDays(7);
  expect(await mails()).toEqual([tooLarge]);
});

test('a player who comes back after a month can read every notice, and is done with all gifts by one press', async () => {
  const { ann, player, mails, clock } = await mailbox();
  const act = (type: number) => ann.try(MailMsg.CS_ACTION_ALL_EMAIL, { type });
  await act(1);
  await act(0);
  sendMail(player, { title: ['兵团通知'], content: ['你已被移出兵团。'] });
  sendMail(player, { items: [[200102, 5]] });
  clock.now += 30 * 86_400_000;
  sendMail(player, { items: [[200101, 1]] });
  expect(await mails()).toEqual([
    [2, 1, 0],
    [3, 1, 2],
    [4, 1, 1],
  ]);
  // The first press marks the settled mail 3 as read and claims mail 4, so the second has nothing
  // left to do. Both are then finished and deleted, while the unread notice stays.
  expect([await act(1), await act(1), await act(0)]).toEqual([1, Code.nothingInMails, 1]);
  expect(await mails()).toEqual([[2, 1, 0]]);
  // The notice was first listed after the month away, so its seven days began there.
  clock.now += 7 * 86_400_000;
  expect(await mails()).toEqual([]);
});
