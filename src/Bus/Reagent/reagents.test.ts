/*
 * Tests the use of reagents against the test server: the gain in health, the limit by rank, the
 * red dot, and which reagent a quick second tap reaches. Each test starts with a client on the
 * small fixture below; the last one replaces it with a developed client and takes its reagents
 * from that client's table.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import type { FixtureRows } from '#src/config/fixture';
import { usesAt } from '#src/config/reagentLimits';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, openDevelopedClient } from '#src/game/testClient';
import { middleOf, tapAt } from '#src/game/testFinger';
import { HeroMsg, ReagentMsg } from '#src/proto';
import { ReagentMain } from './ReagentMain';

const [FLASK, HP] = [200105, 11001];

/**
 * The flask may be used 2 times at rank 1 and 4 times at rank 2, and each use adds 30 to one
 * attribute.
 */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [{ id: FLASK, overlay_num: 99 }],
  cfg_reagent: [
    {
      id: FLASK,
      attribute: [[HP, 30]],
      up_limit: [
        [1, 2],
        [2, 4],
      ],
    },
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

test('reagents strengthen the heroes up to the limit of the military rank', async () => {
  const { reagent, bag_m } = m;
  // More than 2 are needed, so that some are left once the limit of 2 is reached.
  await vi.waitFor(() => expect(bag_m.getNumByTabId(FLASK)).toBeGreaterThan(2));
  reagent.initMoudule();
  await vi.waitFor(() => expect(reagent.displayRedDot()).toBe(true));

  const health = async () => {
    const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
    return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
  };
  const use = () => reagent.send_UseReagent(FLASK);
  expect([await use(), reagent.oneReagentUsedNum(FLASK)]).toEqual([true, 1]);
  const before = await health();
  await use();
  // The first reading already includes one use, so the difference is the second use alone: 60 - 30
  // = 30.
  expect((await health()) - before).toBe(30);
  expect(reagent.displayRedDot(), 'some are left, but no uses').toBe(false);
  // The third use is over the limit: it fails with one tip, and the count stays at 2.
  expect(await use()).toBe(false);
  expect([reagent.oneReagentUsedNum(FLASK), client.showTip.mock.calls.length]).toEqual([2, 1]);

  // The cache has to change before the dispatch, because the listener reads the rank from it. With
  // 2 of now 4 uses spent, the dot returns.
  m.military.cache.updateRank(2, null);
  m.military.rankChange.dispatch();
  expect(reagent.displayRedDot()).toBe(true);
});

test('the limit of a reagent grows with the rank', () => {
  const limits = [
    [1, 10],
    [2, 20],
    [3, 30],
  ] as const;
  // Rank 0 already gets the first limit. From the last limit on, the next rank stays at 3, even
  // for rank 9.
  expect([0, 1, 2, 3, 9].map((rank) => [usesAt(limits, rank).limit, usesAt(limits, rank).next[0]])).toEqual([
    [10, 1],
    [10, 2],
    [20, 3],
    [30, 3],
    [30, 3],
  ]);
});

test('a press uses the reagent that the page shows, whatever arrives and however fast it is repeated', async () => {
  client = await openDevelopedClient();
  const { player, idle, line } = client;
  const [first, second, third] = [...m.st.table.cfg_reagent.rows.values()].map(({ id }) => id);
  const bag = bagOf(player);
  const held = [...m.st.table.cfg_reagent.rows.values()].filter(({ id }) => id !== second && bag.count(id) > 0);
  takeItems(
    player,
    held.map(({ id }) => [id, bag.count(id)]),
  );
  // Leaves exactly one of the second reagent and none of the others, so the page proposes it and a
  // single use empties it.
  takeItems(player, [[second!, bag.count(second!) - 1]]);
  await idle();
  const { ui } = (await m.uiMgr.showUI(ReagentMain))!;
  // These arrive while the page is open and must not move the selection.
  giveItems(player, [
    [first!, 1],
    [third!, 1],
  ]);
  await idle();
  // The first tap uses up the last item and the page moves on to another reagent. The second tap
  // follows 100 later and must not use that one.
  for (let taps = 0; taps < 2; taps++) {
    tapAt(middleOf(ui.btn_use), 100 * taps);
    await idle();
  }
  expect(line.bodies(ReagentMsg.use)).toEqual([{ reagent_id: second }]);
});
