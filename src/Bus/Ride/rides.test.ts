/*
 * Runs the mount features end to end, with a client and a test server that share a small set of
 * fixture rows. Each test opens a new client, acts through m.ride_m or the bag, and checks the
 * replies, toasts and attributes that result. Bob is a second player who watches what is pushed to
 * others. The expected numbers follow from the rows below, so changing a row means working them
 * out again.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import type { TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { refitIdOf } from '#src/config/refitIds';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override } from '#src/game/testClient';
import { HeroMsg, SceneMsg } from '#src/proto';

const [CARD, MANUAL, SPARES] = [200401, 200411, 200412];
const [HP, CAT, SKILL] = [11001, 1001, 15001];
const CITY = 401001;

/** Two levels for each part. The second part requires the first. */
const refits = [1, 2].flatMap((part) =>
  [0, 1, 2].map((lv) => ({
    ride_refit_lv: refitIdOf(1, part, lv),
    hero_id: 1,
    part_id: part,
    lv,
    name: `part ${part}`,
    previous_lv_limit: part === 2 ? 2 : 0,
    num_limit: 1,
    item_cost: [[SPARES, 10]] as const,
    attribute: [[HP, 1000 * lv]] as const,
  })),
);

/**
 * One mount and three mastery levels. Leaving level lv takes lv + 1 mounts, so a single mount
 * allows just the step from 0 to 1.
 */
const rows: FixtureRows = {
  cfg_functionopen: [],
  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [
    { id: CARD, type: 7, overlay_num: 9, activation: 1, activation_id: [CAT], use_tips: 1 },
    { id: MANUAL, overlay_num: 999 },
    { id: SPARES, overlay_num: 999 },
  ],
  cfg_ride: [
    {
      ride_id: CAT,
      ride_name: 'cat',
      ride_icon: '',
      ride_mode_id: 1,
      rare: 1,
      ride_attribute: [[HP, 100]],
      ride_skill_id: [SKILL],
    },
  ],
  cfg_rideLv: [0, 1, 2].map((lv) => ({
    ride_lv: lv,
    ride_lv_rank: 1,
    ride_lv_star: lv,
    num_limit: lv + 1,
    item_cost: [[MANUAL, 30]],
    ride_lv_attribute: [[HP, 10 * lv]],
    ride_hp_add: 5000 * lv,
  })),
  cfg_rideRefit: refits,
};

/**
 * Shared by all tests, which is why beforeEach clears its calls.
 */
const showAndUpdateUI = vi.fn();
let bob: TestClient;

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  bob = await client.server.enter('bob');
  override({ uiMgr: { showAndUpdateUI }, YMain: { get_is_open: () => true } });
  showAndUpdateUI.mockClear();
  await m.ride_m.model.reqRideInfo();
  // States the common starting point: one card in the bag and no active mount.
  expect([m.bag_m.getNumByTabId(CARD), m.ride_m.ActiveRideNum]).toEqual([1, 0]);
});

/**
 * The id of the bag entry, not of the item. The entry must exist, so call this before the card is
 * used up.
 */
const cardId = () => m.bag_m.getBagItemByItemId(CARD)!.id;
/**
 * Reads the health of the first hero from the server. The tests compare two readings, so the
 * hero's base value does not matter.
 */
const health = async () => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
};
const activate = () => m.ride_m.model.useActiveCard(cardId(), 1);

test('a card activates a mount, and other players see who drives it', async () => {
  const { ride_m } = m;
  const before = await health();
  await ride_m.showActiveRidePop(CAT);
  expect(showAndUpdateUI, 'it is new').toHaveBeenCalledTimes(1);
  const onActive = vi.fn();
  expect(await ride_m.model.useActiveCard(cardId(), 1, onActive)).toBe(true);
  // The callback receives the mount's id once, and health grows by the 100 of the mount's own
  // attribute.
  expect([onActive.mock.calls, (await health()) - before]).toEqual([[[CAT]], 100]);
  await vi.waitFor(() => expect(ride_m.getRideItem()).toMatchObject([{ ride_id: CAT, state: 0 }]));
  await ride_m.showActiveRidePop(CAT);
  // Still one call in total: an active mount is not presented again.
  expect(showAndUpdateUI).toHaveBeenCalledTimes(1);

  // Both players have to be on the same map for Bob to be told about the ride.
  await bob.ask(SceneMsg.enter, { map_id: CITY });
  await ask(SceneMsg.enter, { map_id: CITY });
  await ride_m.reqRide(CAT);
  // Waits for a movement push with the given mount. An id of 0 means the player drives none.
  const seen = (id: number) => bob.pushed(SceneMsg.move, ({ sence_role }) => sence_role?.role_info?.ride_id === id);
  expect(await seen(CAT)).toBeDefined();
  await vi.waitFor(() => expect(ride_m.getRideItem()).toMatchObject([{ state: 1 }]));
  await ride_m.reqOffRide(CAT);
  expect((await seen(0)).sence_role?.role_info).toMatchObject({ nickname: '安安' });
  expect(client.toast.mock.calls).toEqual([['驾驶成功！'], ['已成功卸下座驾！']]);
});

test("a card used in the open bag adds its mount to the player's list", async () => {
  override({ uiMgr: { isShowing: () => true }, YMain: { get_is_open: () => false } });
  m.bag_m.model.useActivate(cardId(), 1, CARD);
  await client.idle();
  expect(m.ride_m.getRideItem()).toMatchObject([{ ride_id: CAT }]);
  giveItems(client.player, [[CARD, 1]]);
  await client.idle();
  expect([m.bag_m.getNumByTabId(CARD), m.bag_m.getTopEasyData()], 'a second card is not offered').toEqual([1, null]);
});

test('the mastery is raised with manuals, up to a limit set by the number of mounts', async () => {
  const { ride_m } = m;
  expect((await ride_m.reqUpgradeRide())[0]).toBe(false);
  // The refusal is about mounts, so a toast appears and no item tip.
  expect([client.toast.mock.calls, client.showTip.mock.calls]).toEqual([[['座驾激活数量不足！']], []]);
  await activate();
  const before = await health();
  expect(await ride_m.reqUpgradeRide()).toMatchObject([true, { ride_lv: 1 }]);
  // Level 1 adds 10 of its own and 50% of the mount's 100, which makes 60.
  expect([(await health()) - before, ride_m.RideLv], 'its own, and half as much again of the mount').toEqual([60, 1]);
  // Level 1 requires two mounts and only one is active.
  expect((await ride_m.reqUpgradeRide())[0]).toBe(false);
});

test('a part can be refitted only after the one before it', async () => {
  const { ride_m } = m;
  await activate();
  const { h_id } = m.role_m.getRolesArr()[0]!;
  const refit = (part: number) => ride_m.model.reqRenewRidePart(h_id, part);
  const before = await health();
  // The array awaits its calls in order. Part 2 needs part 1 at level 2, so it is refused at
  // levels 0 and 1 and accepted after the second refit of part 1.
  expect([await refit(2), await refit(1), await refit(2), await refit(1), await refit(2)]).toEqual([
    false,
    true,
    false,
    true,
    true,
  ]);
  expect(client.toast.mock.calls).toEqual([['前置部位未达到指定等级！'], ['前置部位未达到指定等级！']]);
  // Part 1 at level 2 gives 2000 and part 2 at level 1 gives 1000. Part 1 has no row for level 3,
  // so its last refit is refused.
  expect([(await health()) - before, await refit(1)], 'the first one is at its top').toEqual([3000, false]);
});

test('red dots show what can be upgraded now', async () => {
  const { ride_m } = m;
  await ride_m.checkRideRedDot();
  // Without a mount, the mastery limit of 1 is unmet and the check of the parts stops early.
  expect(ride_m.showMainCityRideDot()).toBe(false);
  // The refit data has to be loaded by now, because checkRenewRedDot loops over what the model
  // holds and requests nothing itself.
  await ride_m.model.reqRenewRideInfo();
  await activate();
  await ride_m.checkRideRedDot();
  const { h_id } = m.role_m.getRolesArr()[0]!;
  // Only the next mastery row requires a second mount, and the cost comes from the current row.
  expect([ride_m.RideMasterRedDot, ride_m.RideRefitRedDot, ride_m.rideRefitRedDic.get(h_id)]).toEqual([
    true,
    true,
    true,
  ]);
});
