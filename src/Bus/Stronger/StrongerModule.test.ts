/*
 * Checks when the advice button appears and which advice is listed. Battle results arrive as
 * events, pushes or stubbed replies, and the tests read the outcome from the module's cache. Red
 * dots and the guide runner are stubs, except in the last test, which opens the real tip on a
 * developed client and compares its first two openings.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, openDevelopedClient, override, pass, textsOf } from '#src/game/testClient';
import { GrowthMsg, StageMsg } from '#src/proto';
import { StrongerGuideTip } from './StrongerGuideTip';
import type { StrongerModule } from './StrongerModule';

const runTasksByIds = vi.fn();
/**
 * Red dot counts by view id. The stub reads them at call time, and a view without an entry has no
 * dot.
 */
const dots = new Map<number, number>();
let stronger: StrongerModule;

/** Sets up heroes of these levels. Level 50 is the maximum here. */
const heroes = (...levels: number[]) =>
  m.role_m.rolesMapInit({
    military_lv: 1,
    hero_list: levels.map((grade, i) => ({ id: i + 1, hero_id: i + 1, index_id: i + 1, grade, hero_name: '' })),
  });

let client: Client;

beforeEach(async () => {
  runTasksByIds.mockClear();
  dots.clear();
  // The pair [3, 20] in row 113 is the hero count and level that end the guide. With levels 25, 22
  // and 18 just two heroes reach 20, so a defeat still starts it.
  client = await openClient({
    cfg_general: [{ id: 113, value2: [[3, 20]] }],
    cfg_herolvl: [
      { lvl: 1, exp: 100 },
      { lvl: 10, exp: 400 },
      { lvl: 50, exp: 0 },
    ],
    cfg_strengthen: [
      { id: 5, view_id: 390601 },
      { id: 8, view_id: 390302 },
      { id: 12, view_id: 390301, stay: 1 },
      { id: 13, view_id: 390303 },
    ],
  });
  override({
    nGuide: { runTasksByIds },
    main_m: { getViewRedDotById: (id) => dots.get(id) ?? 0 },
  });
  stronger = m.stronger;
});

test.each([
  ['not with three strong heroes', [25, 22, 21], 0],
  ['with one weak hero of three', [25, 22, 18], 1],
  ['with two heroes', [25, 22], 1],
])('a defeat shows the advice button, and starts the guide for weak teams: %s', (_, levels, guides) => {
  heroes(...levels);
  m.gEventMgr.event('ON_MAIN_BATTLE_END', false);
  expect([stronger.cache.isShowStongerBtn, stronger.showStongerDot()]).toEqual([true, true]);
  expect(runTasksByIds.mock.calls).toEqual(guides ? [[[17]]] : []);
  // A win in the other kind of battle must hide the button too, since both events share one
  // handler.
  m.gEventMgr.event('ON_Hangout_BATTLE_END', true);
  expect(stronger.cache.isShowStongerBtn).toBe(false);
});

test('a defeat before the last logout shows the advice button once after the login, and only to its player', async () => {
  const comeBack = () => {
    // Resets the flag first, so that a true result can come from this login alone.
    stronger.cache.isShowStongerBtn = false;
    m.gEventMgr.event('LoginEnd');
    return stronger.cache.isShowStongerBtn;
  };
  // Result 1 is not a loss and stores false; result 2 stores true, which the next login looks for.
  await client.push(StageMsg.lastBattleEnded, { results: 1 });
  expect(comeBack()).toBe(false);
  await client.push(StageMsg.lastBattleEnded, { results: 2 });
  const { plyId } = m.YMain;
  // The storage key depends on the player. Another player finds nothing under their own key, and
  // the first player's entry stays untouched.
  override({ YMain: { plyId: 7 } });
  expect(comeBack()).toBe(false);
  override({ YMain: { plyId } });
  // The first login removes the stored entry, so the second one finds none.
  expect([comeBack(), comeBack()]).toEqual([true, false]);
});

test.each([
  ['the experience pool is enough for a level', 500, [10, 50], [12, 8, 5]],
  ['the experience pool is too low', 300, [10, 50], [12, 8]],
  ['all heroes are at the highest level', 500, [50, 50], [12, 8]],
])('useful advice is listed from the highest id down: %s', async (_, expPool, levels, listed) => {
  heroes(...levels);
  dots.set(390302, 1);
  m.YMain.set_expPool(expPool);
  // The ids come unsorted on purpose. Of these, 12 stays by its stay flag, 8 has a dot, 13 has
  // none, and 99 has no row. Id 5 depends on the pool: a level 10 hero needs 400, so 500 is enough
  // and 300 is not, while the 0 needed at level 50 never counts.
  const guide_info = [5, 12, 13, 8, 99].map((function_id) => ({ function_id }));
  client.line.stubReply(GrowthMsg.ways, { guide_info });
  await stronger.proxy.requestStongerGuideTip();
  expect(stronger.cache.strongIds).toEqual(listed);
});

test('the first opening lists as much as the next one', async () => {
  const { idle } = await openDevelopedClient();
  const open = async () => {
    await m.stronger.openStongerGuideTip();
    // Some dots fetch their data when they are first asked for, so the list may still grow after
    // the first reply. Several rounds let it settle before the titles are read.
    for (let round = 0; round < 3; round++) {
      await idle();
      pass(200);
    }
    const titles = textsOf(m.uiMgr.shownUI(StrongerGuideTip)!.ui);
    m.uiMgr.hideUI(StrongerGuideTip);
    return titles;
  };
  const first = await open();
  expect(first).toEqual(await open());
});
