import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { startTestServer } from '#server/testServer';
import { chooseServer, connect, login, openPlayer, push, showTip } from '#src/Bus/Main/testPlayer';
import { restoreAll } from '#src/framework/testRestore';
import type { ETabViewConfig } from '#src/ui/tab/tabTypes';
import { SocialModule } from './SocialModule';

const VIEW = { view_id: 392006 };
/** The screen on show. */
let shown = '';
let config: ETabViewConfig;

beforeEach(() => {
  shown = '';
  openPlayer();
  Object.assign(m, {
    social_m: new SocialModule(),
    main_m: { updateBtnById: vi.fn(), updateBtnOpen: vi.fn() },
    common_tab: {
      registETabView: (made: ETabViewConfig) => {
        config = made;
      },
      refreshETabViewBtns: vi.fn(),
      showETabViewByType: vi.fn(async () => {}),
      etabView: { curUIKey: 'SocialFriendsView' },
    },
  });
  Object.assign(m.uiMgr, {
    isShowing: (view: string) => view === shown,
    showAndUpdateUI: vi.fn(async (view: string) => {
      shown = view;
    }),
  });
  m.social_m.afterStart();
});
afterAll(restoreAll);

const tips = () => showTip.mock.calls.map(([text]) => text);

test('two players become friends, talk and part', async () => {
  const server = await startTestServer();
  (await server.enter('ann', '安安')).socket.close();
  const bob = await server.enter('bob', '阿博');
  const [annId, bobId] = ['安安', '阿博'].map((name) => server.game.worlds.get(1)!.playerByName(name)!.id);
  chooseServer(server.port);
  await connect();
  await login();
  const { social_m } = m;
  const { model } = social_m;
  m.gEventMgr.event('onFuncOpen', VIEW);

  expect(await social_m.reqAddFriend(bobId!)).toBe(true);
  await bob.ask(10360006, {});
  expect(await model.requestFriendsView()).toBe(true);
  expect([shown, model.friends]).toMatchObject(['SocialFriendsView', [{ role_nickname: '阿博', role_state: 0 }]]);

  await social_m.reqChatWin(bobId!);
  await model.sendChatMsg(bobId!, '你好');
  await bob.ask(10360015, { role_id: annId!, msg: '来了' });
  await vi.waitFor(() =>
    expect(model.conversation?.private_chat_txt.map(({ msg_txt }) => msg_txt)).toEqual(['你好', '来了']),
  );
  await vi.waitFor(() => expect(social_m.showRedDot()).toBe(true));

  await bob.ask(10360003, { role_id: annId! });
  await vi.waitFor(() => expect(model.friends).toEqual([]));
  expect(await model.sendChatMsg(bobId!, '在吗')).toBe(false);
  expect(tips()).toEqual(['好友申请成功', '发送成功', expect.any(String)]);
});

test('applications are news until their page was open', () => {
  const { social_m } = m;
  m.netMgr.getNet().isConnected = true;
  vi.spyOn(m.netMgr, 'request').mockReturnValue();
  expect(social_m.showRedDot(), 'nothing is known yet').toBe(false);
  m.gEventMgr.event('onFuncOpen', VIEW);
  const from = { role_id: 5, hero_id: 1, role_nickname: '', role_lv: 1, apply_time: 1, frame_id: 0 };
  const news = { res: { result: 1, param: [] }, apply_info_list: [from] };
  push(10360004, news);
  expect(social_m.applyRedDot()).toBe(true);
  social_m.setIsRead();
  shown = 'SocialApplyView';
  push(10360004, news);
  expect(social_m.applyRedDot(), 'seen at once').toBe(false);
  shown = '';
  push(10360004, news);
  expect(social_m.applyRedDot()).toBe(true);
});

test('a message stays in its own conversation', () => {
  const { model } = m.social_m;
  const say = (role_id: number, msg_txt: string) =>
    model.hear({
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

test('a page whose answer comes late does not cover the one that was chosen since', async () => {
  const { social_m } = m;
  vi.spyOn(m.netMgr, 'request2').mockImplementation((_: unknown, __: unknown, success?: unknown) => {
    (success as (data: object) => void)({ blsck_list_info: [] });
  });
  const page = config.tabBtns!.find(({ uiKey }) => uiKey === 'SocialBlackListView')!;
  await page.onSelect?.();
  expect([shown, social_m.model.blackList]).toEqual(['', []]);
  Object.assign(m.common_tab.etabView!, { curUIKey: page.uiKey });
  await page.onSelect?.();
  expect(shown).toBe(page.uiKey);
});
