import { beforeEach, expect, test, vi } from 'vitest';
import { MainButton } from '#src/config/buttonIds';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openClient, pass, tapCell, textsOf } from '#src/game/testClient';
import { ChatMsg, FriendMsg } from '#src/proto';
import { SocialFriendsView } from './SocialFriendsView';
import { SocialSearchView } from './SocialSearchView';
import { socialViews } from './socialViews';

/** Returns the visible page. */
const shown = () => Object.values(socialViews).find((view) => m.uiMgr.isShowing(view));

let client: Client;

beforeEach(async () => {
  client = await openClient({
    // Unlock all functions.
    cfg_functionopen: [],
  });
});

const tips = () => client.showTip.mock.calls.map(([text]) => text);

test('two players become friends and chat until one blocks the other', async () => {
  const { server } = client;
  const bob = await server.enter('bob', '阿博');
  const [annId, bobId] = ['安安', '阿博'].map((name) => server.game.worlds.get(1)!.playerByName(name)!.id);

  const { social_m } = m;
  const { model } = social_m;

  await social_m.showFriendsView();

  expect(await social_m.reqAddFriend(bobId!)).toBe(true);
  await bob.ask(FriendMsg.acceptAll, {});
  const listed = () => m.uiMgr.getUI(SocialFriendsView)!.ui.list.array;
  await vi.waitFor(() => expect(listed()).toMatchObject([{ role_nickname: '阿博', role_state: 0 }]));

  await social_m.reqChatWin(bobId!);
  await model.sendChatMsg(bobId!, '你好');
  // A message counts as unread only while its conversation is closed.
  m.uiMgr.hideUI(socialViews.chat);
  await bob.ask(FriendMsg.sendMessage, { role_id: annId!, msg: '来了' });
  await vi.waitFor(() =>
    expect(model.conversation?.private_chat_txt.map(({ msg_txt }) => msg_txt)).toEqual(['你好', '来了']),
  );
  await vi.waitFor(() => expect(social_m.showRedDot()).toBe(true));

  await bob.ask(FriendMsg.block, { role_id: annId! });
  await vi.waitFor(() => expect(model.friends).toEqual([]));
  expect(await model.sendChatMsg(bobId!, '在吗')).toBe(false);
  expect(tips()).toEqual(['好友申请成功', '发送成功', expect.any(String)]);
});

test('a private chat from the first minute shows what both have said', async () => {
  client = await openClient();
  const { player, server, world } = client;
  const bob = await server.enter('bob', '阿博');
  const { social_m } = m;
  await social_m.reqChatWin(world.playerByName('阿博')!.id);
  await social_m.model.sendChatMsg(world.playerByName('阿博')!.id, '你好');
  await bob.ask(FriendMsg.sendMessage, { role_id: player.id, msg: '来了' });
  await client.idle();
  expect(social_m.model.conversation?.private_chat_txt.map(({ msg_txt }) => msg_txt)).toEqual(['你好', '来了']);
});

test('the main button is redrawn when an unread chat is deleted', async () => {
  const { player, server, world } = client;
  const bob = await server.enter('bob', '阿博');
  await bob.ask(FriendMsg.sendMessage, { role_id: player.id, msg: '来了' });
  await vi.waitFor(() => expect(m.social_m.showRedDot()).toBe(true));
  const redraw = vi.spyOn(m.main_m, 'updateBtnById');
  await m.social_m.model.delChat(world.playerByName('阿博')!.id);
  expect(m.social_m.showRedDot()).toBe(false);
  expect(redraw).toHaveBeenCalledWith(MainButton.friends);
});

test('nothing that a player has said stays in the chat once he is blocked', async () => {
  const { server, world, idle } = client;
  const bob = await server.enter('bob', '阿博');
  const cid = await server.enter('cid', '小西');
  const say = (one: typeof bob, msg: string) =>
    one.try(ChatMsg.ChatProto, { chat_type: 1, type: 1, msg, goods_id: [], fun_id: 0 });
  expect([await say(bob, '讨厌的话'), await say(cid, '你好')]).toEqual([1, 1]);
  const lists = () =>
    [m.YMain.getTotalChanelTxt(), m.YMain.getChatTxtByType(1)!].map((list) =>
      list.flatMap((entry) => ('msg_txt' in entry ? entry.msg_txt : [])),
    );
  const both = (...texts: string[]) => [texts, texts];
  await vi.waitFor(() => expect(lists()).toEqual(both('讨厌的话', '你好')));
  await m.social_m.reqPullBlack(world.playerByName('阿博')!.id);
  await idle();
  expect(lists()).toEqual(both('你好'));
});

test('a press on a player who was found opens the menu with which to befriend him', async () => {
  const found = { role_id: 5, hero_id: 1, role_nickname: '', role_lv: 1, frame_id: 0, role_state: 0 };
  client.line.stubReply(FriendMsg.suggestions, { search_info_list: [found] });
  await m.social_m.model.reqSearchView();
  tapCell(m.uiMgr.getUI(SocialSearchView)!.ui.list, 0);
  await client.idle();
  pass(20);
  expect(textsOf(m.uiMgr.shownUI('PlayerOptMenu')!.ui)).toEqual(['查看装备', '加为好友', '拉黑']);
});

test('applications show a red dot until their page is opened', async () => {
  const { social_m } = m;

  expect(social_m.showRedDot(), 'nothing is known yet').toBe(false);

  const from = { role_id: 5, hero_id: 1, role_nickname: '', role_lv: 1, apply_time: 1, frame_id: 0 };
  const applications = { res: { result: 1, param: [] }, apply_info_list: [from] };
  await client.push(FriendMsg.applications, applications);
  expect(social_m.applyRedDot()).toBe(true);
  social_m.setIsRead();
  await m.uiMgr.showUI(socialViews.apply);
  await client.push(FriendMsg.applications, applications);
  expect(social_m.applyRedDot(), 'seen at once').toBe(false);
  m.uiMgr.hideUI(socialViews.apply);
  await client.push(FriendMsg.applications, applications);
  expect(social_m.applyRedDot()).toBe(true);

  social_m.setIsRead();
  client.line.stubReply(FriendMsg.applications, { apply_info_list: [from, { ...from, role_id: 6 }] });
  m.gEventMgr.event(RECONNECTED_EVENT);
  await client.idle();
  expect(social_m.applyRedDot(), 'one came while the line was cut').toBe(true);
});

test('a message stays in its own conversation', () => {
  const { model } = m.social_m;
  const say = (role_id: number, msg_txt: string) =>
    model.addMessage({
      res: { result: 1, param: [] },
      role_id,
      role_name: '',
      private_chat_txt: [
        { role_id, msg_txt, nickname: '', headicon_id: 1, vip_grade: 0, time: 0, head_frame: 0, bubble: 0 },
      ],
    });
  say(2, '甲');
  say(3, '乙');
  say(2, '丙');
  expect(model.conversation?.private_chat_txt.map(({ msg_txt }) => msg_txt)).toEqual(['甲', '丙']);
});

test('a page with a late reply does not cover the one chosen since', async () => {
  const { social_m } = m;

  await social_m.showFriendsView();
  const frame = m.common_tab.etabView!;
  client.line.hold();
  void frame.onTabBtnSelect(socialViews.blackList);
  void frame.onTabBtnSelect(socialViews.friends);
  await client.line.release();
  expect([shown(), social_m.model.blackList]).toEqual([socialViews.friends, []]);
  await frame.onTabBtnSelect(socialViews.blackList);
  expect(shown()).toBe(socialViews.blackList);
});
