/*
 * Checks how chat messages pushed by the server are spread over the channel lists, the combined
 * list, the short list and the list of system messages. Messages enter through `push` and are read
 * back from `m.YMain`, so the tests cover the push handlers as well as the storage. Each test
 * starts with a new client.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override } from '#src/game/testClient';
import { ChatMsg, type Pt_ChatTxtContent, type Pt_SystemTxtContent } from '#src/proto';
import { chatChannelType } from './playerTypes';

const { nation, team, friends, system } = chatChannelType;
/**
 * The setup does not clear this mock. Only the last test sends text 1, the one row with `lamp`, so
 * its exact call count holds.
 */
const rollMsg = vi.fn();
let push: Client['push'];

beforeEach(async () => {
  ({ push } = await openClient({
    cfg_syschar: [
      { id: 1, sys_msg: '$1来了', lamp: 1 },
      { id: 2, sys_msg: '', system: 1 },
    ],
  }));
  override({ broadCast: { rollMsg } });
});

const playerText = (chat_type: number, time: number, msg_txt = `${time}`) =>
  ({ chat_type, time, msg_txt }) as Pt_ChatTxtContent;
const systemText = (chat_type: number, txt_id: number, message = '') =>
  ({ chat_type, txt_id, message, params: ['安安'] }) as Pt_SystemTxtContent;
const receive = (chat_txt: Pt_ChatTxtContent | null, sys_txt: Pt_SystemTxtContent | null = null) =>
  push(ChatMsg.ListenChatProto, { type: 1, chat_txt, sys_txt });
const texts = (channel: number) =>
  m.YMain.getChatTxtByType(channel)?.map((entry) => ('msg_txt' in entry ? entry.msg_txt : entry.message));

test('a channel is ordered by time, with system messages at the end', async () => {
  await receive(playerText(nation, 20));
  // Text 9 has no row in `cfg_syschar`, so the message is stored but neither scrolls nor joins the
  // system list.
  await receive(null, systemText(nation, 9, 'a'));
  await receive(null, systemText(nation, 9, 'b'));
  await receive(playerText(nation, 10));
  await receive(playerText(nation, 20, 'later'));
  expect(texts(nation)).toEqual(['10', '20', 'later', 'a', 'b']);
  // The combined list keeps live messages in order of arrival, whatever their timestamps.
  expect(texts(chatChannelType.allChannel)).toEqual(['20', 'a', 'b', '10', 'later']);
});

test('the channel of friends contains only its history', async () => {
  await receive(playerText(friends, 1));
  expect([texts(friends), m.YMain.getTotalChanelTxt().length]).toEqual([[], 1]);
  await push(ChatMsg.ListenHistoryChatProto, {
    chat_type: friends,
    chat_txt: [playerText(friends, 3), playerText(friends, 2)],
  });
  // The history replaces the combined list, so the live message with time 1 is gone. It is also
  // sorted in place, which is why both lists show 2 before 3.
  expect([texts(friends), texts(chatChannelType.allChannel)]).toEqual([
    ['2', '3'],
    ['2', '3'],
  ]);
  await receive(playerText(nation, 9));
  expect(texts(friends)).toEqual(['2', '3']);
});

test('old messages are dropped, but a long history keeps its length', async () => {
  const history = Array.from({ length: 40 }, (_, i) => playerText(team, i));
  await push(ChatMsg.ListenHistoryChatProto, { chat_type: team, chat_txt: history });
  // A history of 40 exceeds the short list's limit of 5, and is then cut to the last 3.
  expect(m.YMain.getAllChannelChatTxt()).toHaveLength(3);
  for (let i = 0; i < 300; i++) await receive(playerText(team, 100 + i), systemText(nation, 2, `${i}`));
  // An insertion beyond the limit drops just one message, so the team list stays at the 40 of its
  // history, while the nation list grows from empty to its limit of 25.
  expect([team, nation].map((channel) => texts(channel)?.length)).toEqual([40, 25]);
  // The length is checked before the new message is added, so 26 remain: of 0 to 299, those from
  // 274 on.
  expect(m.YMain.getSystemChanelTxt().map(({ message }) => message)).toEqual(
    Array.from({ length: 26 }, (_, i) => `${274 + i}`),
  );
  expect(m.YMain.getTotalChanelTxt()).toHaveLength(200);
});

test('a system message can also scroll across the screen', async () => {
  await receive(null, systemText(nation, 1));
  expect(rollMsg).toHaveBeenCalledExactlyOnceWith('安安来了', ['安安'], true);
  expect(m.YMain.newTxtType).toBe(nation);
  await receive(null, systemText(nation, 2));
  // Text 2 is marked as `system`, which overrides the message's own channel as the newest type.
  // Text 1 is not, so the type stayed `nation` above.
  expect(m.YMain.newTxtType).toBe(system);
});
