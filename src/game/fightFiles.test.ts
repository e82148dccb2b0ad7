import { beforeEach, expect, test, vi } from 'vitest';
import { ArenaPanel } from '#src/Bus/Arena/arenaTypes';
import { ask } from '#src/framework/network/replies';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { ArenaMsg, ExpDungeonMsg, SceneMsg } from '#src/proto';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { sendPrepared } from './fightFiles';
import { type Client, openDevelopedClient, override, pass } from './testClient';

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

test('nobody enters a camp without the screen that has the way out', async () => {
  const { line, idle } = client;
  const { cfg_instanceBossWorld, cfg_instanceBossRadiation, cfg_instanceBossTrials } = m.st.table;
  const tables = [cfg_instanceBossWorld, cfg_instanceBossRadiation, cfg_instanceBossTrials];
  const camps = tables.map(({ rows }) => rows.values().next().value!.map_safety_id);
  const enter = async () => {
    line.forget();
    const replies = Promise.all([...camps, MAIN_CITY_MAP].map((map_id) => ask(SceneMsg.enter, { map_id })));
    await idle();
    await replies;
    return line.bodies(SceneMsg.enter).map(({ map_id }) => map_id);
  };
  lineBreaks(true);
  expect(await enter()).toEqual([MAIN_CITY_MAP]);
  lineBreaks(false);
  expect(await enter()).toEqual(expect.arrayContaining(camps));
});

test('a login that resumes an arena fight whose files cannot be loaded leads home', async () => {
  const { push, idle, line, tips } = client;
  const showMainScene = vi.fn(async () => {});
  override({ main_m: { showMainScene }, YMain: { isLoginEnd: true } });
  lineBreaks(true);
  await push(ArenaMsg.resumeFight, { enter_time: 1, role_name: '对手', win_num: 0, play_num: 1, role_hero_data: [] });
  pass(3000);
  await idle();
  expect([showMainScene.mock.calls.length, m.arena_m.isBattleing, tips()]).toEqual([
    1,
    false,
    [expect.stringContaining(LOST)],
  ]);
  expect(line.bodies(ArenaMsg.REQ_FIGHT_COMMAND)).toEqual([]);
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
