/*
 * Plays two or more clients against a started test server and checks how friend requests,
 * contacts, private messages, online state and blocking reach both sides. `two` starts a server
 * for each test and enters ann and bob, so no state passes from one test to the next. The tests
 * compare what `try` gives with a result code, 1 being success, read replies from `ask`, and take
 * what the server sends unasked from `pushed`. Where an older message could satisfy a later wait,
 * `received` is emptied in between.
 */
import { expect, test } from 'vitest';
import { startTestServer, type TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { ChatMsg, FriendMsg, type Replies } from '#src/proto';

/** Two players and their ids. */
async function two(rows: FixtureRows = {}) {
  // Tests use `rows` to set limits, such as the size of the friend list, low enough to be reached
  // with a few players.
  const server = await startTestServer(rows);
  const ann = await server.enter('ann');
  const bob = await server.enter('bob');
  // Looks only in world 1, and throws for a name that isn't found there, so a test enters a
  // further player before asking for the id.
  const idOf = (name: string) => server.game.worlds.get(1)!.playerByName(name)!.id;
  return { ...server, ann, bob, idOf, annId: idOf('ann'), bobId: idOf('bob') };
}

const friendsOf = async (client: TestClient) =>
  (await client.ask(FriendMsg.list, {})).friend_list_info.map(({ role_nickname }) => role_nickname);
const shout = (client: TestClient, msg: string) =>
  client.try(ChatMsg.ChatProto, { chat_type: 1, type: 1, msg, goods_id: [], fun_id: 0 });

test('an accepted application makes two players friends until one of them ends it', async () => {
  const { ann, bob, annId, bobId } = await two();
  expect(await ann.try(FriendMsg.apply, { role_id: annId }), 'oneself').toBe(361);
  expect(await ann.try(FriendMsg.apply, { role_id: bobId })).toBe(1);
  // Bob learns of the application without asking for it.
  const { apply_info_list } = await bob.pushed(FriendMsg.applications);
  expect(apply_info_list).toMatchObject([{ role_id: annId, role_nickname: 'ann', role_lv: 1 }]);
  expect(await friendsOf(ann)).toEqual([]);
  // Flag 1 accepts. Until then the application alone has made nobody a friend.
  expect(await bob.try(FriendMsg.answer, { flag: 1, role_id: annId })).toBe(1);
  // Accepting twice does no harm and still reports success, but any other answer needs an
  // application that is still open.
  expect(await bob.try(FriendMsg.answer, { flag: 1, role_id: annId }), 'they are friends already').toBe(1);
  expect(await bob.try(FriendMsg.answer, { flag: 2, role_id: annId }), 'the application is gone').toBe(365);
  expect([await friendsOf(ann), await friendsOf(bob)]).toEqual([['bob'], ['ann']]);
  await ann.ask(FriendMsg.remove, { role_id: bobId });
  // The id in the pushed removal is that of the player who ended the friendship, not of the one
  // who is told.
  expect((await bob.pushed(FriendMsg.remove)).role_id).toBe(annId);
  expect(await friendsOf(bob)).toEqual([]);
  // Bob's application is open when he blocks ann, so her acceptance must fail as if he had never
  // applied.
  await bob.ask(FriendMsg.apply, { role_id: annId });
  await bob.ask(FriendMsg.block, { role_id: annId });
  expect(await ann.try(FriendMsg.answer, { flag: 1, role_id: bobId }), 'he has blocked her since').toBe(365);
});

test('friends see at once who leaves and comes back', async () => {
  const { ann, bob, annId, bobId, enter } = await two();
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  await bob.ask(FriendMsg.answer, { flag: 1, role_id: annId });
  // State 0 means online. Only the first friend is looked at, which is enough because ann has just
  // one. An empty list gives undefined and so counts as not online.
  const isOnline = ({ friend_list_info: [friend] }: Replies[FriendMsg.list]) => friend?.role_state === 0;
  await ann.pushed(FriendMsg.list, isOnline);
  bob.socket.close();
  await ann.pushed(FriendMsg.list, (list) => !isOnline(list));
  // Drops the lists received so far, one of which already shows bob online. The wait below can
  // then be met only by a list pushed after this point.
  ann.received.length = 0;
  await enter('bob');
  await ann.pushed(FriendMsg.list, isOnline);
});

test('a full friend list keeps the applications that do not fit', async () => {
  // Row 11 of cfg_general holds the size of the friend list, here a single friend.
  const { enter, ann, bob, bobId } = await two({ cfg_general: [{ id: 11, value: 1 }] });
  const cid = await enter('cid');
  // The order matters: ann applies first and cid second, and the only place goes to cid, so the
  // later application is accepted first.
  for (const client of [ann, cid]) await client.ask(FriendMsg.apply, { role_id: bobId });
  const { flag, role_info_list } = await bob.ask(FriendMsg.acceptAll, {});
  expect([flag, role_info_list.map(({ role_nickname }) => role_nickname)]).toEqual([1, ['cid']]);
});

test('private messages are stored for both players, and marked unread until they are opened', async () => {
  const { ann, bob, annId, bobId } = await two();
  expect(await ann.try(FriendMsg.sendMessage, { role_id: bobId, msg: '管理员在吗' })).toBe(1);
  const received = await bob.pushed(FriendMsg.openChat);
  // The stored text is the filtered one: the first three characters arrive as two asterisks, and
  // the rest is unchanged.
  expect([received.role_id, received.private_chat_txt[0]?.msg_txt]).toEqual([annId, '**在吗']);
  expect((await ann.pushed(FriendMsg.openChat)).role_id, 'the sender gets it, too').toBe(bobId);
  const dots = async (client: TestClient) =>
    (await client.ask(FriendMsg.contacts, {})).aontact_list_info.map(({ red_dot }) => red_dot);
  // Here 0 marks an unread chat and 1 a read one. Ann's own message leaves nothing unread for her.
  expect([await dots(ann), await dots(bob)]).toEqual([[1], [0]]);
  // Opening the chat is what turns bob's mark from 0 to 1. Asking for the contacts, as `dots`
  // does, leaves it alone.
  expect((await bob.ask(FriendMsg.openChat, { role_id: annId })).private_chat_txt).toHaveLength(1);
  expect(await dots(bob)).toEqual([1]);
});

test('strangers who write push neither a friend out of the contacts, nor whom the player has written to', async () => {
  // Row 12 of cfg_general holds the number of contacts a player keeps, here three.
  const { ann, bob, annId, bobId, idOf, enter } = await two({ cfg_general: [{ id: 12, value: 3 }] });
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  await bob.ask(FriendMsg.answer, { flag: 1, role_id: annId });
  await enter('eve');
  await ann.ask(FriendMsg.sendMessage, { role_id: idOf('eve'), msg: '在吗' });
  // Cid and dan both enter before the first message is sent, since the whole array is built first.
  // Eve, bob and cid then fill the three places, and dan takes that of cid, the only one who is
  // neither a friend nor somebody ann has written to.
  for (const client of [bob, await enter('cid'), await enter('dan')]) {
    await client.ask(FriendMsg.sendMessage, { role_id: annId, msg: '在吗' });
  }
  const { aontact_list_info } = await ann.ask(FriendMsg.contacts, {});
  expect(aontact_list_info.map(({ role_nickname }) => role_nickname)).toEqual(['eve', 'bob', 'dan']);
});

test('the messages of new people wait for a player who knows many, and push out no friend', async () => {
  // With six places, bob and a1 to a5 fill the list before any stranger writes.
  const { ann, bob, annId, bobId, idOf, enter } = await two({ cfg_general: [{ id: 12, value: 6 }] });
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  await bob.ask(FriendMsg.answer, { flag: 1, role_id: annId });
  await bob.ask(FriendMsg.sendMessage, { role_id: annId, msg: '在吗' });
  for (const name of ['a1', 'a2', 'a3', 'a4', 'a5']) {
    await enter(name);
    await ann.ask(FriendMsg.sendMessage, { role_id: idOf(name), msg: '在吗' });
  }
  // New1 and new2 take the places of a1 and a2, the first two that ann wrote to. Bob is older than
  // both but stays as a friend. New2 doesn't replace new1 here, unlike the second stranger in the
  // test with three places.
  for (const name of ['new1', 'new2']) {
    await (await enter(name)).ask(FriendMsg.sendMessage, { role_id: annId, msg: '可以加入兵团吗' });
  }
  const { aontact_list_info } = await ann.ask(FriendMsg.contacts, {});
  const names = aontact_list_info.map(({ role_nickname }) => role_nickname);
  expect(names).toEqual(['bob', 'a3', 'a4', 'a5', 'new1', 'new2']);
});

test('the contacts say at once who is a friend, and who is one no more', async () => {
  const { ann, bob, annId, bobId } = await two();
  // The message makes each player a contact of the other before they are friends, so there is an
  // entry whose state can change.
  await ann.ask(FriendMsg.sendMessage, { role_id: bobId, msg: '在吗' });
  // Waits for contacts whose first entry has the given state: 1 for a friend, 0 for anybody else.
  const told = (client: TestClient, state: number) =>
    client.pushed(FriendMsg.contacts, ({ aontact_list_info: [contact] }) => contact?.relation_state === state);
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  await bob.ask(FriendMsg.answer, { flag: 1, role_id: annId });
  await Promise.all([told(ann, 1), told(bob, 1)]);
  // Contacts sent before the friendship would show state 0 as well, so they must not be left for
  // the last wait.
  for (const client of [ann, bob]) client.received.length = 0;
  await ann.ask(FriendMsg.remove, { role_id: bobId });
  await Promise.all([told(ann, 0), told(bob, 0)]);
});

test('blocking a player ends the friendship and hides the player’s messages', async () => {
  const { ann, bob, annId, bobId, clock, enter } = await two();
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  await bob.ask(FriendMsg.acceptAll, {});
  await bob.ask(FriendMsg.block, { role_id: annId });
  expect(await friendsOf(ann)).toEqual([]);
  // A blocked player gets the same code for a message as for an application.
  expect(await ann.try(FriendMsg.sendMessage, { role_id: bobId, msg: '在吗' })).toBe(367);
  expect(await ann.try(FriendMsg.apply, { role_id: bobId })).toBe(367);
  await shout(ann, '有人吗');
  clock.now += 1000;
  await shout(bob, '没有');
  // Bob's own line comes back to him. Ann's was sent before it, so by now hers would have arrived,
  // too, and a count of one shows that it was held back.
  await bob.pushed(ChatMsg.ListenChatProto);
  const messages = bob.received.filter(({ id }) => id === ChatMsg.ListenChatProto);
  expect(messages).toHaveLength(1);
  // The history sent on entering is filtered as well, not just the live chat.
  const again = await enter('bob');
  expect((await again.pushed(ChatMsg.ListenHistoryChatProto)).chat_txt.map(({ msg_txt }) => msg_txt)).toEqual(['没有']);
});

test('both sides learn at once that a request is answered or void', async () => {
  const { ann, bob, annId, bobId } = await two();
  const emptied = (client: TestClient) =>
    client.pushed(FriendMsg.applications, ({ apply_info_list }) => apply_info_list.length === 0);
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  // Both have applied to each other, so bob's single answer has to settle two applications: the
  // one he accepts and his own, which still stands in ann's list.
  await bob.ask(FriendMsg.apply, { role_id: annId });
  await bob.ask(FriendMsg.answer, { flag: 1, role_id: annId });
  expect((await ann.pushed(FriendMsg.list)).friend_list_info).toMatchObject([{ role_nickname: 'bob' }]);
  await emptied(ann);
  await ann.ask(FriendMsg.remove, { role_id: bobId });
  await ann.ask(FriendMsg.apply, { role_id: bobId });
  // Ann blocks the player she has just applied to, which makes her own application void, so bob's
  // list must be empty again.
  await ann.ask(FriendMsg.block, { role_id: bobId });
  await emptied(bob);
});
