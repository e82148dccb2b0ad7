/*
 * Tests the rush races through a test client: claiming target rewards, buying packages, the red
 * dot and the captions of power targets. The window tests press real cells and buttons, then read
 * the result from the selected race. Rewards and offers are computed again at each check, because
 * a reply can change both their state and their order.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { TopCoinType } from '#src/config/currency';
import {
  openClient,
  openDevelopedClient,
  pass,
  press,
  pressDetailButton,
  tapCell,
  textsOf,
} from '#src/game/testClient';
import { type Pt_ranking_activity_info, RaceMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { RankRushView } from './RankRushView';
import { rushGoods } from './rushGoods';
import { AwardState, awardCaption, awardEntries } from './rushRows';

/** Row of `cfg_ranking`. */
const POWER_BOARD = 102;

test('a running race pays for a reached target, and sells each package once', async () => {
  const { idle } = await openDevelopedClient();
  await m.rank_m.showRushRankView();
  const view = m.uiMgr.getUI(RankRushView)!;
  const { award_list, shop_list } = view.ui;
  const states = () => awardEntries(view.select_data!).map(({ state }) => state);

  const reached = states().indexOf(AwardState.claimable);
  press(childrenOf(award_list.getCell(reached)!).btn_get);
  await idle();
  // A claimed reward sorts last, so the test counts the states instead of looking at the old
  // index.
  expect(states().filter((state) => state === AwardState.claimed)).toHaveLength(1);

  const diamonds = m.YMain.getMoney(TopCoinType.diamond);
  const offers = () => rushGoods(view.select_data!);
  // The first available offer may cost real money, so the test searches for one priced in a
  // currency. The index also picks the cell, which works only while the shop list keeps the order
  // of rushGoods.
  const offer = offers().findIndex(({ isPaid }) => !isPaid);
  const price = Number(offers()[offer]!.price);
  tapCell(shop_list, offer);
  // The buy button appears some time after the tap, so each try lets more time pass before it
  // looks for the label.
  await vi.waitFor(() => {
    pass(100);
    expect(textsOf(stage)).toContain('购买');
  });
  pressDetailButton('购买');
  await idle();
  expect(offers().filter(({ isBought }) => isBought)).toHaveLength(1);
  expect(m.YMain.getMoney(TopCoinType.diamond)).toBe(diamonds - price);
});

test('a claim that changes the order of the races leaves the shown one, and an open offer is bought from it', async () => {
  const { idle, line } = await openDevelopedClient();
  await m.rank_m.showRushRankView();
  const view = m.uiMgr.getUI(RankRushView)!;
  const { tab_list, award_list, shop_list } = view.ui;
  const race = view.select_data!.current_id;
  const firstTab = () => (tab_list.array as readonly Pt_ranking_activity_info[])[0]!.current_id;
  const claimable = () => awardEntries(view.select_data!).filter(({ state }) => state === AwardState.claimable).length;
  // Claimable rewards sort first, so cell 0 holds one as long as any is left.
  const claim = () => press(childrenOf(award_list.getCell(0)!).btn_get);
  // Stops with one claimable reward left. Claiming that one takes the race out of the group that
  // sortActivities puts first, which changes the order of the tabs.
  while (claimable() > 1) {
    claim();
    await idle();
  }
  // Holds the reply to the claim back, so that the offer is opened while the old order still
  // stands.
  line.hold();
  claim();
  tapCell(
    shop_list,
    rushGoods(view.select_data!).findIndex(({ isPaid }) => !isPaid),
  );
  await vi.waitFor(() => {
    pass(100);
    expect(textsOf(stage)).toContain('购买');
  });
  await line.release();
  // Another race has the first tab now, but the selection must stay with the race and not with the
  // position.
  expect([firstTab() === race, view.select_data!.current_id]).toEqual([false, race]);
  pressDetailButton('购买');
  await idle();
  expect(line.bodies(RaceMsg.buy).map(({ current_id }) => current_id)).toEqual([race]);
});

test('the red dot shows as soon as a target is reached', async () => {
  const { gm, idle } = await openClient();
  const isDotted = async (): Promise<boolean> => {
    // The first call only asks the server if the races have changed.
    m.rank_m.rushRedDot();
    await idle();
    return m.rank_m.rushRedDot();
  };
  expect(await isDotted()).toBe(false);
  await gm('set_level 10');
  expect(await isDotted()).toBe(true);
});

test('no power that a race asks for is shown as less than it is', async () => {
  await openClient();
  const rows = m.rank_m.getRushMap(POWER_BOARD).filter(({ reach_Parameters }) => reach_Parameters);
  const shown = rows.map((row) => {
    // Reads the digits at the end and an optional 万, which means 10,000: "5万" gives 5 × 10,000 =
    // 50,000. A caption that was rounded down would give less than the target.
    const [amount = '', unit] = /(\d+)(万?)$/.exec(awardCaption(row))?.slice(1) ?? [];
    return Number(amount) * (unit ? 10_000 : 1);
  });
  // Without any rows, the comparison below would pass on two empty lists.
  expect(shown.length).toBeGreaterThan(0);
  expect(shown).toEqual(rows.map(({ reach_Parameters = [] }) => reach_Parameters[0]));
});
