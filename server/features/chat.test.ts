import { expect, test } from 'vitest';
import { Code } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { ChatMsg } from '#src/proto';

const line = (msg: string, chat_type = 1) => ({ chat_type, type: 1, msg, goods_id: [], fun_id: 0 });

test('a chat message reaches all players with forbidden words masked, and stays in the history', async () => {
  const { enter } = await startTestServer();
  const ann = await enter('ann');
  const bob = await enter('bob');
  expect(await ann.try(ChatMsg.ChatProto, line('管理员你好'))).toBe(1);
  expect((await bob.pushed(ChatMsg.ListenChatProto)).chat_txt).toMatchObject({
    nickname: 'ann',
    msg_txt: '**你好',
    chat_type: 1,
  });
  const cid = await enter('cid');
  expect((await cid.pushed(ChatMsg.ListenHistoryChatProto)).chat_txt).toMatchObject([{ msg_txt: '**你好' }]);
});

test('the chat refuses empty, long, invalid and too frequent messages', async () => {
  const { enter, clock } = await startTestServer();
  const ann = await enter('ann');
  expect(await ann.try(ChatMsg.ChatProto, line(' '))).toBe(6);
  expect(await ann.try(ChatMsg.ChatProto, line('长'.repeat(41)))).toBe(6);
  expect(await ann.try(ChatMsg.ChatProto, line('有人吗', 2))).toBe(Code.noGuild);
  expect(await ann.try(ChatMsg.ChatProto, line('有人吗', 3))).toBe(Code.noTeam);
  expect(await ann.try(ChatMsg.ChatProto, { ...line('看'), goods_id: [5] })).toBe(26);
  expect(await ann.try(ChatMsg.ChatProto, line('一'))).toBe(1);
  expect(await ann.try(ChatMsg.ChatProto, line('二'))).toBe(51);
  clock.now += 1000;
  expect(await ann.try(ChatMsg.ChatProto, line('二'))).toBe(1);
});
