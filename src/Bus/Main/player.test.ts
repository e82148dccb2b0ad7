/*
 * Checks how `m.YMain` keeps currencies, the experience pool and the fight power, and what the
 * player gets to see of them. Before each test a client is opened and receives 50 diamonds; the
 * spies on the windows are set only after that. The tests then push server messages or call the
 * manager directly, and compare signals, tips and window calls.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { hitTest, runCallback, stage } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { type Client, openClient, pass } from '#src/game/testClient';
import { LoginMsg } from '#src/proto';
import { ECopy } from './playerTypes';

/**
 * Stands for the window that `showUI` resolves to. It is shared by the tests, so its calls are
 * cleared before each one.
 */
const award = { add: vi.fn() };
let push: Client['push'];
let showTip: Client['showTip'];

beforeEach(async () => {
  ({ push, showTip } = await openClient({
    cfg_item: [{ id: 1, name: '钻石' }],
    cfg_herolvl: [{ lvl: 7, limit_exp: 1000 }],
  }));
  await push(LoginMsg.unpdateCurrentProto, { asset: [{ asset_type: 1, asset_num: 50 }] });
  vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
  vi.spyOn(m.uiMgr, 'updateUI');
  vi.spyOn(m.uiMgr, 'showUI').mockResolvedValue(award as never);
  award.add.mockClear();
});

// Starting from 50, the push of 50 changes nothing, 30 signals a change without an award, and 100
// signals again and awards 100 - 30 = 70. `diamonds` was fetched before the pushes and still reads
// 100 at the end, so holders of the object stay up to date.
test('a currency keeps its object when it changes, and only an increase is shown to the player', async () => {
  const diamonds = m.YMain.getCurrencyItemByType(1);
  expect(diamonds).toEqual({ type: 1, icon: 'uiRes/common2/icon_diamond.png', num: 50 });
  const changed = vi.fn();
  m.YMain.coinItemChange.add(changed);
  for (const asset_num of [50, 30, 100])
    await push(LoginMsg.unpdateCurrentProto, { asset: [{ asset_type: 1, asset_num }] });
  await vi.waitFor(() => expect(award.add.mock.calls).toEqual([[[1, 70]]]));
  expect([changed.mock.calls.length, diamonds?.num, m.YMain.Diamond]).toEqual([2, 100, 100]);
});

test('a double tap spends diamonds only once, however fast the line is', async () => {
  const [x, y] = [stage.width / 2, stage.height / 2];
  pass(400);
  const below = [hitTest(stage, x, y), hitTest(stage, x, 100)];
  stage.pointer.press(x, y);
  stage.pointer.release(x, y);
  // The reply arrives at once, yet the centre must stay covered until the time has passed. The
  // point at y = 100 stays free, so the cover is local to the tap.
  await push(LoginMsg.unpdateCurrentProto, { asset: [{ asset_type: 1, asset_num: 30 }] });
  expect([hitTest(stage, x, y) === below[0], hitTest(stage, x, 100) === below[1]]).toEqual([false, true]);
  pass(400);
  expect(hitTest(stage, x, y)).toBe(below[0]);
});

test.each([
  ['enough', [1, 50], true, []],
  ['too little, with a tip', [1, 51], false, [['钻石不足', 26, true]]],
  ['too little, without a tip', [1, 51, false], false, []],
  ['an item without a name', [9, 1], false, []],
] as const)(
  'isMoneyEnough compares the amount and shows a tip if wanted: %s',
  (_, [type, amount, withTip], isEnough, tips) => {
    // The player has 50, so 50 is enough and 51 is not. Leaving out `withTip` shows the tip; item
    // 9 has no row in `cfg_item` and therefore no name to show.
    expect(m.YMain.isMoneyEnough(type, amount, withTip)).toBe(isEnough);
    expect(showTip.mock.calls).toEqual(tips);
  },
);

test('missing diamonds offer the shop if the caller wants it', () => {
  m.YMain.isMoneyEnough(1, 51, true, true);
  expect(m.common_tips.showTipsDialog).toHaveBeenCalledOnce();
  expect(showTip).not.toHaveBeenCalled();
  // Currencies don't count as items here: 50 diamonds don't satisfy a demand for one item with id
  // 1.
  expect(GameUtil.isItemEnough(1, 1)).toBe(false);
});

test.each([
  [799, false, false],
  [800, true, false],
  [1000, true, true],
])('an experience pool of %i of 1000 is nearly full: %s, full: %s', (amount, isNearlyFull, isFull) => {
  const hero = { id: 5, hero_id: 1, index_id: 1, grade: 7, hero_name: '' };
  // The hero's grade 7 selects the row with `limit_exp` 1000, so nearly full begins at exactly
  // 800.
  m.role_m.rolesMapInit({ hero_list: [hero], military_lv: 1 });
  m.YMain.set_expPool(amount);
  expect([m.YMain.checkExpPoolisFull(), m.YMain.checkExpPoolisFull2()]).toEqual([isNearlyFull, isFull]);
});

test.each([
  ['cannot be loaded', false, ['网络不稳定，加载失败，请重试']],
  ['is still loading when he opens another window', true, []],
] as const)('what a player reads whose experience pool %s', async (_, isLeft, tips) => {
  // `done` runs in both cases, even after `error`, so it must not add a second tip or report a
  // load that was cancelled.
  vi.spyOn(m.resMgr, 'loadWithShowV2').mockImplementation((_files, done, _progress, error) => {
    if (isLeft) m.uiMgr.cancelLoad('ExpPoolUIView');
    else runCallback(error);
    runCallback(done);
  });
  await m.YMain.showExpPool();
  expect(showTip.mock.calls.map(([tip]) => tip)).toEqual(tips);
});

test('every push of the fight power is signalled, even with the same value', async () => {
  // Sets a known old value before the listener is added.
  await push(LoginMsg.powerChanged, { fighting: 0 });
  const changed = vi.fn();
  m.YMain.fightPowerChange.add(changed);
  for (const fighting of [9, 9]) await push(LoginMsg.powerChanged, { fighting });
  expect(changed.mock.calls).toEqual([[{ old: 0, now: 9 }], [{ old: 9, now: 9 }]]);
});

test('the loading cover does not open before the first scene', async () => {
  vi.mocked(m.uiMgr.showUI).mockClear();
  await m.YMain.showChangeWait();
  expect(m.uiMgr.showUI).not.toHaveBeenCalled();
  m.YMain.updateWaitViewContent('', 0);
  expect(vi.mocked(m.uiMgr.updateUI).mock.lastCall?.[1]).toEqual({ alpha: 0 });
});

test('copies without a counter have no challenges left', () => {
  m.arena_m.arenaItem.challengeDatas.challenge_num = 3;
  // `map` passes the bare function, so `getCopyChallengeNum` has to work without being called on
  // `m.YMain`.
  expect([ECopy.Arena, ECopy.WorldBoss, ECopy.Dungeons].map(m.YMain.getCopyChallengeNum)).toEqual([3, 0, 0]);
});
