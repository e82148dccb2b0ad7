import { beforeEach, expect, test, vi } from 'vitest';
import { ArenaPanel } from '#src/Bus/Arena/arenaTypes';
import { ArenaMsg, ExpDungeonMsg } from '#src/proto';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { sendPrepared } from './fightFiles';
import { type Client, openDevelopedClient, override } from './testClient';

const LOST = '网络不稳定，加载失败，请重试';

let client: Client;

beforeEach(async () => {
  client = await openDevelopedClient();
  override({ netMgr: { prepare: sendPrepared }, main_m: { showMainScene: async () => {} } });
});

const lineBreaks = (isBroken: boolean) => override({ resMgr: { loadWhole: async () => !isBroken } });

test('a fight whose files cannot be loaded costs no challenge, and the next try is sent', async () => {
  const { line, idle, tips } = client;
  const enter = async () => {
    await m.dungeons_exp_m.send_EnterBattle(1, 1);
    await idle();
    return [line.bodies(ExpDungeonMsg.enter).length, tips()];
  };
  lineBreaks(true);
  expect(await enter()).toEqual([0, [expect.stringContaining(LOST)]]);
  lineBreaks(false);
  expect(await enter()).toEqual([1, []]);
});

test('an arena search whose fight cannot be loaded closes', async () => {
  const { line, idle, tips } = client;
  lineBreaks(true);
  await m.arena_m.showPopup(ArenaPanel.matching);
  await idle();
  expect([m.uiMgr.isShowing('ArenaPopup'), tips()]).toEqual([false, [LOST]]);
  expect(line.bodies(ArenaMsg.REQ_START_PP)).toEqual([]);
});

test.each([1, 2])('without a scene the screen stays covered until the server answers with %i', async (result) => {
  const { line, idle } = client;
  override({ YMain: { isLoginEnd: true }, yd3Mgr: { getD3Scene: () => null } });
  line.stubReply(ExpDungeonMsg.enter, result);
  line.hold();
  void m.dungeons_exp_m.send_EnterBattle(1, 1);
  await vi.waitFor(() => expect(line.bodies(ExpDungeonMsg.enter)).toHaveLength(1));
  expect(m.uiMgr.isShowing(WaitChangeUIView)).toBe(true);
  line.release();
  await idle();
  expect(m.uiMgr.isShowing(WaitChangeUIView)).toBe(false);
});
