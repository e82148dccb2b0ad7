/*
 * Tests the level award page and its red dot against a client with canned server replies. The
 * setup opens a new client with four configured rewards before each test and then forgets the
 * messages sent so far, so the expectations count only what the test itself causes. Most tests
 * open the page, press buttons in its rows and compare the tips shown with the messages sent,
 * while the last one asks the model directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { LevelAwardType } from '#src/config/levelAwards';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { type Draft, LevelAwardMsg, type Sc_10530001 } from '#src/proto';
import { LevelAwardUIView } from './LevelAwardUIView';

const { HAS_GET, CAN_NOT_GET, CAN_GET_NO_NUM, CAN_GET } = LevelAwardType;

let inBag: number;

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  inBag = 0;
  client = await openClient({
    cfg_general: [{ id: 1, value: 3 }],
    cfg_levelAward: [1, 2, 3, 4].map((id) => ({ id, level: [1, 5], awards: [[9, 1]], quota: id === 4 ? 0 : -1 })),
    cfg_language: [47_001, 47_003, 47_005, 47_006, 47_007, 47_009].map((id) => ({ id, zh: `${id}` })),
  });
  // The function reads `inBag` at each call, so a test can change how full the bag is while the
  // page is open.
  override({ bag_m: { getAllBagGoodsId: () => Array(inBag) } });
  m.role_m.setRoleLv(m.role_m.getRoleByIndex(0)!.h_id, 5);
  await client.idle();
  client.line.forget();
});

/**
 * The position of a pair decides its reward: the first pair becomes stall 1, the second stall 2.
 */
const stalls = (...states: [state: number, left: number][]) =>
  states.map(([reward_state, role_num], index) => ({ stall_id: index + 1, reward_state, role_num }));

/** A single player cannot exhaust a reward's stock, so the replies are canned. */
async function open(state: Draft<Sc_10530001>) {
  // The reply has to be in place before the page opens, because opening it requests the list.
  client.line.stubReply(LevelAwardMsg.list, state);
  const view = (await m.uiMgr.showUI(LevelAwardUIView))!;
  await client.idle();
  pass(20);
  return view;
}

test('rewards are sorted by their state, and a claim that fails shows the reason', async () => {
  const time = Math.floor(Date.now() / 1000) + 100;
  const { ui } = await open({
    time,
    state_info: stalls([HAS_GET, -1], [CAN_GET_NO_NUM, 0], [CAN_GET, -1], [CAN_NOT_GET, 5]),
  });
  const cell = (row: number, name: string) => ui.list_stalls.getCell(row)!.getChildByName(name)!;
  const ids = () => ui.list_stalls.array.map((stall) => (stall as { cfg: { id: number } }).cfg.id);
  const tips = () => client.showTip.mock.calls.map(([text]) => text);
  // Rewards 1 to 4 were given HAS_GET, CAN_GET_NO_NUM, CAN_GET and CAN_NOT_GET, so the claimable
  // reward 3 leads and the claimed reward 1 ends the list.
  expect(ids()).toEqual([3, 2, 4, 1]);
  press(cell(1, 'lock'));
  press(cell(2, 'lock'));
  inBag = 3;
  press(cell(0, 'claim'));
  // One tip per press: 47005 for reward 2 with none left, 47003 for reward 4, and 47006 for reward
  // 3 while the bag holds three items. The only message is the list request from opening the page,
  // so none of the presses reached the server.
  expect([tips(), client.line.sent]).toEqual([['47005', '47003', '47006'], [[LevelAwardMsg.list, { id: 1 }]]]);
  inBag = 2;
  client.line.stubReply(LevelAwardMsg.claim, { stall_id: 3, reward_state: HAS_GET });
  press(cell(0, 'claim'));
  expect(client.line.sent.at(-1)).toEqual([LevelAwardMsg.claim, { stall_id: 3 }]);
  await client.idle();
  // The reply turns reward 3 into HAS_GET, which puts it behind reward 1 with the same state.
  expect(ids()).toEqual([2, 4, 1, 3]);
});

test('nothing can be claimed after the end of the campaign', async () => {
  // The reward itself is claimable, so only the time can cause the refusal: 5 is in seconds since
  // the epoch and long past.
  const { ui } = await open({ time: 5, state_info: stalls([CAN_GET, -1]) });
  press(ui.list_stalls.getCell(0)!.getChildByName('claim')!);
  expect([client.showTip.mock.lastCall?.[0], client.line.sent]).toEqual(['47007', [[LevelAwardMsg.list, { id: 1 }]]]);
});

test('the page asks for its list once, and covers the screen until it is there', async () => {
  m.levelAward_m.initLevelAwardModel();
  const [showWait, hideWait] = [vi.spyOn(m.YMain, 'showChangeWait'), vi.spyOn(m.YMain, 'hideChangeWait')];
  // Holding back the reply keeps the page waiting, so the cover can be checked before and after
  // the list arrives.
  client.line.hold();
  const opened = m.levelAward_m.showLevelAwardUIView();
  await vi.waitFor(() => expect(client.line.bodies(LevelAwardMsg.list)).toHaveLength(1));
  pass(20);
  expect([showWait.mock.calls.length, hideWait.mock.calls.length]).toEqual([1, 0]);
  await client.line.release();
  await opened;
  pass(200);
  expect([hideWait.mock.calls.length, client.line.sent.length]).toEqual([1, 1]);
});

test('the red dot shows for claimable rewards until the page has been opened', async () => {
  const { levelAward_m } = m;
  const dotWith = async (...states: [number, number][]) => {
    client.line.stubReply(LevelAwardMsg.list, { time: 5, state_info: stalls(...states) });
    await levelAward_m.getLevelAward();
    return levelAward_m.displayRedDot();
  };
  // Reward 4 is claimable here, but it is the one configured with a quota of 0, so it doesn't
  // light the dot.
  expect(await dotWith([HAS_GET, 1], [HAS_GET, 1], [HAS_GET, 1], [CAN_GET, 1]), 'not for the one without a quota').toBe(
    false,
  );
  expect(await dotWith([CAN_GET, 1])).toBe(true);
  levelAward_m.initLevelAwardModel();
  await levelAward_m.showLevelAwardUIView();
  expect(levelAward_m.displayRedDot()).toBe(false);
});
