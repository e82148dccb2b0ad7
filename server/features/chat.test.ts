/*
 * Checks the chat through a test server: what others receive, which messages are refused, and how
 * `fitLine` cleans a text. Players join with `enter`, `try` gives a result code, with 1 for
 * success, and time passes when a test moves `clock`.
 */
import { expect, test } from 'vitest';
import { Code } from '#server/game/Refusal';
import { fitLine } from '#server/game/words';
import { startTestServer } from '#server/testServer';
import { ChatMsg, FriendMsg } from '#src/proto';

const line = (msg: string, chat_type = 1) => ({ chat_type, type: 1, msg, goods_id: [], fun_id: 0 });

test('a chat message reaches all players with forbidden words masked, and stays in the history', async () => {
  const { enter } = await startTestServer();
  const ann = await enter('ann');
  const bob = await enter('bob');
  expect(await ann.try(ChatMsg.ChatProto, line('管理员你好'))).toBe(1);
  // The three characters of the forbidden word become two asterisks, so the mask doesn't show its
  // length.
  expect((await bob.pushed(ChatMsg.ListenChatProto)).chat_txt).toMatchObject({
    nickname: 'ann',
    msg_txt: '**你好',
    chat_type: 1,
  });
  // Cid enters after the message was sent, so he can only get it from the history pushed at login.
  const cid = await enter('cid');
  expect((await cid.pushed(ChatMsg.ListenHistoryChatProto)).chat_txt).toMatchObject([{ msg_txt: '**你好' }]);
});

test('the chat refuses empty, long, invalid and too frequent messages', async () => {
  const { enter, clock } = await startTestServer();
  const ann = await enter('ann');
  // Refused messages don't start the pause, because the handler sets `lastAt` after `say`. So
  // these can follow each other while the clock stands still.
  expect(await ann.try(ChatMsg.ChatProto, line(' '))).toBe(6);
  expect(await ann.try(ChatMsg.ChatProto, line('长'.repeat(41)))).toBe(6);
  expect(await ann.try(ChatMsg.ChatProto, line('有人吗', 2))).toBe(Code.noGuild);
  expect(await ann.try(ChatMsg.ChatProto, line('有人吗', 3))).toBe(Code.noTeam);
  // Item ids are looked up even for a plain text message.
  expect(await ann.try(ChatMsg.ChatProto, { ...line('看'), goods_id: [5] })).toBe(26);
  expect(await ann.try(ChatMsg.ChatProto, line('一'))).toBe(1);
  expect(await ann.try(ChatMsg.ChatProto, line('二'))).toBe(51);
  // Exactly 1000 ms is enough, since only a shorter gap is refused.
  clock.now += 1000;
  expect(await ann.try(ChatMsg.ChatProto, line('二'))).toBe(1);
});

test('who talks without pause leaves the others room, in private, too', async () => {
  const { enter, clock, game } = await startTestServer();
  const ann = await enter('ann');
  await enter('bob');
  const role_id = game.worlds.get(1)!.playerByName('bob')!.id;
  const sent = async (say: () => Promise<number | undefined>, seconds: number) => {
    const results: unknown[] = [];
    for (let second = 0; second < seconds; second++) {
      // One second satisfies the short pause, so refusals in the channel come from the stricter
      // `pace`.
      clock.now += 1000;
      results.push(await say());
    }
    return results.filter((result) => result === 1).length;
  };
  expect(await sent(() => ann.try(ChatMsg.ChatProto, line('买')), 60)).toBeLessThan(20);
  expect(await sent(() => ann.try(FriendMsg.sendMessage, { role_id, msg: '买' }), 60)).toBeLessThan(45);
  // After a quiet minute the limit has worn off.
  clock.now += 60_000;
  expect(await ann.try(ChatMsg.ChatProto, line('你好'))).toBe(1);
});

// Pairs of typed and expected text, where undefined means refused. Invisible characters alone
// count as empty, and one inside a forbidden word doesn't hide it. Thirty stacked accents shrink
// to two, while joined emoji and Vietnamese letters stay whole.
test.each([
  ['\u3164', undefined],
  ['\u200b \u2800', undefined],
  ['\u202e反的', '反的'],
  ['一\n二\u2028三\t四', '一二三四'],
  [`甲${'\u0301'.repeat(30)}`, '甲\u0301\u0301'],
  [`甲${'\u0301\u200d'.repeat(10)}`, '甲\u0301\u200d\u0301\u200d'],
  ['管\u200b理员', '**'],
  ['👩🏽‍⚕️🏳️‍🌈 tiếng Việt，好的～', '👩🏽‍⚕️🏳️‍🌈 tiếng Việt，好的～'],
])('others read %j as %j', async (typed, read) => {
  const { game } = await startTestServer();
  if (read === undefined) expect(() => fitLine(game.st, typed)).toThrow();
  else expect(fitLine(game.st, typed)).toBe(read);
});
