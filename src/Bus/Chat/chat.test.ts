/*
 * Tests the chat rows, the chat window and the text rules against a test client. Each test starts
 * with a fresh client, player id 1 and a clock fixed at `NOW`. The row tests build a `ChatMsgBox`
 * through `rowOf` and read its named children, while the window tests open a `ChatView` on a
 * developed client and press its nodes.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type HtmlText, type Image, NodeEvent } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { DateUtil } from '#src/framework/time/DateUtil';
import { openClient, openDevelopedClient, override, press, tapCell } from '#src/game/testClient';
import { ChatMsg, type Pt_ChatTxtContent } from '#src/proto';
import { ChatMsgBox } from './ChatMsgBox';
import { ChatView } from './ChatView';
import { ageOf, verifyName } from './chatRules';

/**
 * Replaced for the whole module, so no test opens a real tip.
 */
const openItemsTip = vi.spyOn(GameUtil, 'openItemsTip').mockResolvedValue();
const NOW = 1_700_000_000;

beforeEach(async () => {
  await openClient({ cfg_item: [{ id: 7, rare: 5 }], cfg_syschar: [{ id: 1, sys_msg: '$1来了' }] });
  override({ YMain: { plyId: 1 } });
  // Only `Date` is faked. Real timers keep running, so code that waits for them doesn't hang.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  // In milliseconds, as `ageOf` divides it by 1000 before it subtracts the time of a message.
  vi.spyOn(DateUtil, 'serverTime', 'get').mockImplementation(() => Date.now());
});

const message: Pt_ChatTxtContent = {
  chat_type: 1,
  role_id: 2,
  nickname: '阿博',
  headicon_id: 1,
  vip_grade: 0,
  msg_txt: '',
  time: NOW,
  service_id: 0,
  goods_id: [],
  fun_id: 0,
  head_frame: 0,
  bubble: 0,
};

/**
 * Fills a new row with the default message, changed by `entry`. The children are found by name, so
 * renaming them in the row breaks these tests.
 */
function rowOf(entry: Partial<Pt_ChatTxtContent>) {
  const row = new ChatMsgBox();
  row.onGet({ ...message, ...entry }, 0);
  const bubble = row.getChildByName('chat_bg') as Image;
  return { row, bubble, body: row.getChildByName('content') as HtmlText };
}

// A full line holds 20 characters in 404, and the bubble adds 74. Two characters give 74 + 40.4 =
// 114.4, and the 21st wraps and adds 22 to the height. "#01#" is as wide as two characters, and
// "<&>" counts as three, not as the length of its escaped form.
test.each([
  ['一个', 74 + 404 / 10, 48],
  ['字'.repeat(20), 478, 48],
  ['字'.repeat(21), 478, 70],
  ['#01#', 74 + 404 / 10, 48],
  ['<&>', 74 + (404 * 3) / 20, 48],
  ['[VIP表情01]', 121, 85],
])('the bubble of "%s" is %d wide and %d high', (msg_txt, width, height) => {
  const { bubble } = rowOf({ msg_txt });
  expect([bubble.width, bubble.height]).toEqual([expect.closeTo(width), height]);
});

test.each(['长'.repeat(400), `[VIP表情01]${'长'.repeat(31)}`, '#01#长长长长长长'.repeat(4), '#01#'.repeat(40)])(
  '"%s" stays in its bubble, above the next message',
  (msg_txt) => {
    const { row, bubble, body } = rowOf({ msg_txt });
    expect(body.y + body.contextHeight).toBeLessThanOrEqual(bubble.y + bubble.height);
    expect(bubble.y + bubble.height).toBeLessThanOrEqual(row.height);
  },
);

test('typed markup is shown as text, and only emojis become pictures', () => {
  const typed = "<a href='x'>点我</a>[t=color:red]红[/t][钻石]";
  const { body } = rowOf({ msg_txt: `${typed}#01#` });
  // The pattern finds opening tags only. One span and one picture mean that the typed link, colour
  // and diamond codes made no tags of their own.
  expect(body.innerHTML.match(/<\w+/g)).toEqual(['<span', '<img']);
  expect(body.innerHTML).toContain('点我');
});

test.each(['#99#', '[VIP表情99]'])('"%s" is no emoji, and shown as it was typed', (msg_txt) => {
  const { body } = rowOf({ msg_txt });
  expect(body.innerHTML).not.toContain('<img');
  expect(body.content).toMatchObject({ pieces: [{ text: msg_txt }] });
});

test('a linked item opens its tip, but not once the row shows another message', () => {
  const { row, body } = rowOf({ msg_txt: '光刃', goods_id: [7] });
  expect(body.innerHTML).toContain('#FD3F3F');
  body.event(NodeEvent.LINK);
  expect(openItemsTip).toHaveBeenCalledWith(7);
  // The second message links no item, so the handler of the first must be gone and the count stays
  // at 1.
  row.onGet(message, 0);
  body.event(NodeEvent.LINK);
  expect(openItemsTip).toHaveBeenCalledTimes(1);
});

test('a tap on a head opens the menu of the player who was pressed, even if the row now shows another', () => {
  const showPlayerOpt = vi.spyOn(m.common_popUp_m, 'showPlayerOpt').mockResolvedValue();
  const { row } = rowOf({ role_id: 2 });
  const head = row.getChildByName('head_icon_bg')!;
  head.event(NodeEvent.DOWN);
  // The row is reused between press and release. The menu must take player 2 from the press, not
  // player 3 from the row.
  row.onGet({ ...message, role_id: 3 }, 0);
  head.event(NodeEvent.CLICK);
  expect(showPlayerOpt.mock.calls.map(([id]) => id)).toEqual([2]);
});

test('an item can be shared whatever characters its name contains', async () => {
  const id = 200102;
  const { idle } = await openDevelopedClient();
  // The star counts as a pictograph, so `verifyName` would refuse this name if it were typed as a
  // message.
  vi.spyOn(m.st, 'GetItemData').mockReturnValue({ ...m.st.GetItemData(id)!, name: '光刃★' });
  const view = (await m.uiMgr.showAndUpdateUI(ChatView, { chanel: 1, itemId: id }))!;
  press(view.ui.btn_send);
  await idle();
  expect(m.YMain.getChatTxtByType(1)).toMatchObject([{ goods_id: [id] }]);
});

// Covers the edges of each range. 300 seconds is the first age in minutes, 3599 / 60 rounds up to
// 60, and exactly 30 days still has a text while one second more has none.
test.each([
  [300, '5分钟前'],
  [3599, '60分钟前'],
  [86_400, '1天前'],
  [2_592_000, '30天前'],
  [2_592_001, ''],
])('a message sent %d seconds ago has the age "%s"', (age, text) => expect(ageOf(NOW - age)).toBe(text));
// Checks only the format, so the result doesn't depend on the time zone.
test('a message of the last five minutes shows its time of day', () =>
  expect(ageOf(NOW - 299)).toMatch(/^\d\d:\d\d:\d\d$/));

// The accepted texts hold no pictograph or control character. The last one is a pictograph without
// any of the accepted symbols, so it fails.
test.each([
  ['abc你好1', true],
  ['#01#', true],
  ['几点打首领？', true],
  ['时间：八点', true],
  ['hello everyone', true],
  ['好的～', true],
  ['😀', false],
])('"%s" can be sent: %s', (text, isFit) => expect(verifyName(text)).toBe(isFit));

test('a message that is half typed stays when a VIP emoji is sent, and when another window closes the chat', async () => {
  const { line, idle } = await openDevelopedClient();
  override({ vip: { vipGrade: 15 } });
  await m.main_m.openChatView();
  const { input, btn_emoji, emoji_pages, emoji_list } = m.uiMgr.getUI(ChatView)!.ui;
  input.text = '今晚';
  press(btn_emoji);
  tapCell(emoji_pages, 1);
  tapCell(emoji_list, 0);
  await idle();
  // The emoji is sent by itself: the message starts with its code, without the typed text before
  // it.
  expect(line.bodies(ChatMsg.ChatProto)).toMatchObject([{ msg: expect.stringMatching(/^\[VIP表情/) }]);
  m.uiMgr.hideUI(ChatView);
  await m.main_m.openChatView();
  // `input` was taken before the window closed, so this also expects the same node to be used
  // again.
  expect(input.text).toBe('今晚');
});
