/*
 * Checks what becomes of a request that starts a fight when its files do not load, its reply is
 * late or the connection breaks. Each test gets a new client with `prepareFights` installed, so
 * such a request passes through loading and the check for another open fight before it reaches the
 * line. `lineBreaks` decides how the loading ends, while `line.hold` and `line.release` keep
 * replies back and let them through. The requests on the line, the tips and the shown views tell
 * the result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Scene3D } from '#d3';
import { ArenaPanel } from '#src/Bus/Arena/arenaTypes';
import { ask } from '#src/framework/network/replies';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { ArenaMsg, ExpDungeonMsg, LairMsg, SceneMsg } from '#src/proto';
import { NOT_LOADED } from '#src/ui/tips/refusals';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { prepareFights } from './fightFiles';
import { type Client, openDevelopedClient, override, pass } from './testClient';
import { withCuts } from './testCuts';

const LOST = '网络不稳定，加载失败，请重试';

type Connection = Awaited<ReturnType<typeof withCuts>>;

let client: Client;

beforeEach(async () => {
  client = await openDevelopedClient();
  override({ main_m: { showMainScene: async () => {} } });
  // Hooks into `m.netMgr`, so the client has to be open by now.
  prepareFights();
});

/**
 * One false among the loads is enough for `sendPrepared` to refuse the request, so the loading of
 * maps can stay as it is.
 */
const lineBreaks = (isBroken: boolean) => override({ resMgr: { loadWhole: async () => !isBroken } });

test('a fight whose files cannot be loaded costs no challenge, and the next try is sent', async () => {
  const { line, idle, tips } = client;
  const enter = async () => {
    await m.dungeons_exp_m.send_EnterBattle(1, 1);
    await idle();
    // The requests add up over both calls, while the tips are new ones: hence 0 with a tip, then 1
    // without.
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
  // The first row of each table serves as its camp. `map_safety_id` is what `campOn` compares with
  // the requested map.
  const camps = tables.map(({ rows }) => rows.values().next().value!.map_safety_id);
  const enter = async () => {
    line.forget();
    // These may be in flight together because `awaitsOther` lets entries into scenes pass. The
    // main city is no camp, so it waits for no files and is sent even on a broken line.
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

// An empty object will do as a scene: `prepareFights` asks just whether there is one, and then
// passes the opacity 0.1 or none.
test.each([
  { reply: 1, scene: null },
  { reply: 2, scene: null },
  { reply: 1, scene: {} as Scene3D },
])('the screen stays covered until the server answers with $reply', async ({ reply, scene }) => {
  const { line, idle } = client;
  override({ YMain: { isLoginEnd: true }, yd3Mgr: { getD3Scene: () => scene } });
  line.stubReply(ExpDungeonMsg.enter, reply);
  line.hold();
  // Not awaited, since the reply is held back until the release further down.
  void m.dungeons_exp_m.send_EnterBattle(1, 1);
  await vi.waitFor(() => expect(line.bodies(ExpDungeonMsg.enter)).toHaveLength(1));
  expect(m.uiMgr.isShowing(WaitChangeUIView)).toBe(true);
  line.release();
  await idle();
  expect(m.uiMgr.isShowing(WaitChangeUIView)).toBe(false);
});

test('the popup of a search for an opponent is all that covers the screen until the reply', async () => {
  const { line, idle } = client;
  line.hold();
  void m.arena_m.showPopup(ArenaPanel.matching);
  await vi.waitFor(() => expect(line.bodies(ArenaMsg.REQ_START_PP)).toHaveLength(1));
  // `prepareFights` adds no cover of its own while `ArenaPopup` is showing.
  expect([m.uiMgr.isShowing('ArenaPopup'), m.uiMgr.isShowing(WaitChangeUIView)]).toEqual([true, false]);
  line.release();
  await idle();
});

const timeOut = (): void => {
  // `vi.mocked` changes the type alone, so `setTimeout` has to be a mock already. The callback of
  // the latest 10-second timer is run by hand.
  const [onTimeOut] = vi.mocked(setTimeout).mock.calls.findLast(([, ms]) => ms === 10_000)!;
  onTimeOut();
};

test.each([
  { after: 'a lost connection', interrupt: (connection: Connection) => connection.cut() },
  { after: 'a time-out', interrupt: timeOut },
])('while a fight has no reply, also after $after, no other one is asked for', async ({ interrupt }) => {
  const { line, idle } = client;
  const connection = await withCuts(client);
  const enterLair = async () => (await ask(LairMsg.enter, { instance_tier: 1 })).res.result;
  line.hold();
  const dungeon = m.dungeons_exp_m.send_EnterBattle(1, 1);
  await vi.waitFor(() => expect(line.bodies(ExpDungeonMsg.enter)).toHaveLength(1));
  expect(await enterLair()).toBe(NOT_LOADED);
  await interrupt(connection);
  // After a time-out the fight still counts as unanswered. This attempt then also drops the
  // connection, so that a new one asks for the reply again.
  expect(await enterLair()).toBe(NOT_LOADED);
  line.release();
  await connection.reconnect();
  expect([await dungeon, line.bodies(LairMsg.enter)]).toEqual([true, []]);
  await idle();
  expect(await enterLair()).not.toBe(NOT_LOADED);
});

test('a fight that has been sent again after a lost connection gets its reply over the next one', async () => {
  const { line } = client;
  const connection = await withCuts(client);
  line.hold();
  const dungeon = m.dungeons_exp_m.send_EnterBattle(1, 1);
  await vi.waitFor(() => expect(line.bodies(ExpDungeonMsg.enter)).toHaveLength(1));
  await connection.cut();
  await line.release();
  // Bound before the override, which would otherwise end up calling itself.
  const resume = m.netMgr.resume.bind(m.netMgr);
  override({ netMgr: { resume: (refetch) => line.holdThose(() => resume(refetch)) } });
  await connection.reconnect();
  const { res } = await ask(LairMsg.enter, { instance_tier: 1 });
  // Still connected, as `awaitsOther` disconnects just for a request that has timed out.
  expect([res.result, m.netMgr.isConnected]).toEqual([NOT_LOADED, true]);
  await line.release();
  expect(await dungeon).toBe(true);
});
