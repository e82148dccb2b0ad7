/*
 * Runs the mount screens against a test client and checks what the player sees and which requests
 * go out. Before each test a client is opened with small hand-made tables, and the bag count, the
 * owned mounts and the requests are replaced by mocks, some of which read the shared held and
 * rides. The tests move time on with pass and stand in for the server by calling view methods or
 * setting mock results. The test about cards opens a second client without these tables.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { refitIdOf, TOP_LEVEL } from '#src/config/refitIds';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import type { Pt_hero_ride_msg, Pt_ride_msg } from '#src/proto';
import { RideMainView } from './RideMainView';
import { RideRenewView } from './RideRenewView';
import { RideUpgradeView } from './RideUpgradeView';

const [HERO, CLASS, SPARES, ATTACK] = [70, 2, 50, 9];
// Replaced once on the prototype, because vi.clearAllMocks forgets recorded calls but keeps these
// empty implementations.
for (const method of ['onAwake', 'onEnable', 'show', 'hide', 'showModel'] as const) {
  vi.spyOn(UID3ModelShowComp.prototype, method).mockReturnValue();
}
let held: number;
let rides: Pt_ride_msg[];
const showItem = vi.fn();
const reqRide = vi.fn();
const reqRenewRidePart = vi.fn();

/**
 * Parts 2 and 3 need the part before them at level 2, and part 3 also needs 5 mounts instead of 1.
 * A step costs 3 spares, exactly what the player holds at the start.
 */
const refit = (part_id: number, lv: number) => ({
  ride_refit_lv: refitIdOf(CLASS, part_id, lv),
  hero_id: CLASS,
  part_id,
  lv,
  name: `part ${part_id}`,
  previous_lv_limit: part_id > 1 ? 2 : 0,
  num_limit: part_id === 3 ? 5 : 1,
  item_cost: [[SPARES, 3]] as const,
  attribute: [[ATTACK, 10 * lv]] as const,
});

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  held = 3;
  rides = [1, 3].map((ride_id) => ({ ride_id, state: ride_id === 3 ? 1 : 0 }));
  // The mounts are given from 4 down to 1, so the order 3, 1, 2, 4 expected later can't simply be
  // that of the table.
  client = await openClient({
    cfg_item: [{ id: SPARES, name: 'spares' }],
    cfg_attribute: [{ id: ATTACK, display_name: 'attack', display_rule: 1 }],
    cfg_ride: [4, 3, 2, 1].map((ride_id) => ({
      ride_id,
      ride_name: `mount ${ride_id}`,
      ride_icon: '',
      ride_mode_id: 1,
      rare: 1,
      ride_attribute: [[ATTACK, 12]],
    })),
    cfg_mode: [{ id: 1, url: '' }],
    cfg_rideLv: [0, 1, 2].map((lv) => ({
      ride_lv: lv,
      ride_lv_rank: 12,
      ride_lv_star: lv,
      num_limit: 2,
      item_cost: [[SPARES, 3]],
      ride_lv_attribute: [[ATTACK, lv]],
      ride_hp_add: 1550,
    })),
    cfg_rideRefit: [1, 2, 3].flatMap((part) => [0, 1, 2, TOP_LEVEL].map((lv) => refit(part, lv))),
  });
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: CLASS, index_id: 1, grade: 5, hero_name: '' }],
    military_lv: 1,
  });
  override({ bag_m: { getNumByTabId: () => held }, common_tab: { showRoleListIn: async () => {} } });

  // Fetched before showDetail is replaced, since the replacement hands out this same object with
  // only its items function swapped.
  const details = await m.tip_m.showDetail();
  override({ tip_m: { showDetail: async () => Object.assign(details, { items: showItem }) } });
  m.ride_m.ActiveRideNum = 2;
  vi.spyOn(m.ride_m, 'getRideItem').mockImplementation(() => rides);
  override({ ride_m: { reqRide, reqRenewRidePart, reqRenewRideInfo: vi.fn() } });
});

test('the driven mount is listed first, then the others that the player has, then the rest by id', async () => {
  const view = (await m.uiMgr.showUI(RideMainView))!;
  const { ride_icon_list, btn_ride, box_buy, list_attr, img_riding } = view.ui;
  const names = () => ride_icon_list.array.map((item) => (item as { readonly name: string }).name);
  expect(names()).toEqual([3, 1, 2, 4].map((id) => `mount ${id}`));
  pass(40);
  // One mount gives 12 attack to each of five heroes, hence 60.
  expect(textsOf(list_attr), 'of five heroes').toEqual(['五人全队attack', '+60']);

  press(ride_icon_list.getCell(1)!);
  expect([btn_ride.visible, img_riding.visible, m.ride_m.getCurChooseRideId()]).toEqual([true, false, 1]);
  press(btn_ride);
  expect(reqRide).toHaveBeenCalledWith(1);
  // The mocked reqRide brings no reply, so the callback is called by hand. The tag moves to mount
  // 1 in the second cell, but the list is not sorted again and mount 3 stays first.
  view.rideCallback(1, 1);
  pass(40);
  const driven = [0, 1, 2, 3].filter((place) => ride_icon_list.getCell(place)!.getChildByName('tag')!.visible);
  expect([driven, img_riding.visible, names()[0]]).toEqual([[1], true, 'mount 3']);

  press(ride_icon_list.getCell(2)!);
  expect([btn_ride.visible, box_buy.visible]).toEqual([false, true]);
});

test('each mount that the player lacks says where its card is, and leads there', async () => {
  // The new player already has the card of mount 1001.
  const { line } = await openClient({}, {}, ['get_item 200404 1']);
  const { ride_icon_list, txt_source, box_buy } = (await m.uiMgr.showUI(RideMainView))!.ui;
  pass(40);
  const sources = [0, 1, 2, 3].map((place) => {
    press(ride_icon_list.getCell(place)!);
    return [m.ride_m.getCurChooseRideId(), txt_source.text];
  });
  expect(sources).toEqual([
    [1001, '背包'],
    [1002, '道具合成'],
    [1003, '道具商城'],
    [1004, '背包'],
  ]);

  // The loop ended on the last cell, so the first is chosen again. Its source is the bag, which is
  // the view that must open.
  press(ride_icon_list.getCell(0)!);
  press(box_buy);
  await line.idle();
  expect(m.uiMgr.isShowing('BagUIView')).toBe(true);
});

test('a part needs its cost, the part before it and enough mounts', async () => {
  const view = (await m.uiMgr.showUI(RideRenewView))!;
  // The position of a level gives its part, so levels(1, 0, 0) puts part 1 at level 1 and the
  // other two at 0.
  const levels = (...of: readonly number[]): readonly Pt_hero_ride_msg[] => [
    {
      hid: HERO,
      hero_id: CLASS,
      hero_type: CLASS,
      refit_msg: of.map((lv, index) => ({ part: index + 1, refit_id: refitIdOf(CLASS, index + 1, lv) })),
    },
  ];
  const { btn_refit, txt_condition, main_box, label_tipLv_tips, img_dot, list_attr } = view.ui;
  const choose = (part: number): void => press(main_box.getChildByName(`panel_item${part - 1}`)!);
  view.onUpdateUI(levels(1, 0, 0));
  pass(40);
  expect([textsOf(list_attr), img_dot.visible]).toEqual([['attack + 10', '(+10)'], true]);
  press(btn_refit);
  expect(reqRenewRidePart.mock.calls).toEqual([[HERO, 1]]);

  // Part 2 needs part 1 at level 2, but it is at 1. Pressing therefore shows one toast, and the
  // number of requests stays at one.
  choose(2);
  expect([txt_condition.visible, img_dot.visible]).toEqual([true, false]);
  press(btn_refit);
  expect([client.toast.mock.calls.length, reqRenewRidePart.mock.calls.length]).toEqual([1, 1]);
  // Part 2 at level 2 meets the demand of part 3, which leaves only the mounts: 5 needed, 2
  // active.
  view.onUpdateUI(levels(TOP_LEVEL, 2, 0));
  choose(3);
  expect(txt_condition.visible, 'three mounts are missing').toBe(true);
  choose(1);
  expect([btn_refit.visible, label_tipLv_tips.visible]).toEqual([false, true]);

  // Two spares no longer cover the cost of 3. Part 3 still lacks mounts as well, but the missing
  // item comes first: its details open and no second toast appears.
  held = 2;
  m.bag_m.item_num_change.dispatch([[SPARES]]);
  choose(3);
  press(btn_refit);
  await vi.waitFor(() => expect(showItem).toHaveBeenCalled());
  expect(client.toast).toHaveBeenCalledTimes(1);
});

test('a held button raises the mastery star by star until the server refuses', async () => {
  // The mock records a call before it runs the body, so the first reply carries level 1, the
  // second level 2.
  const reqUpgradeRide = vi.fn(async () => [true, { ride_lv: reqUpgradeRide.mock.calls.length }]);
  override({ ride_m: { reqUpgradeRide: reqUpgradeRide as never, RideLv: 0 } });
  const { ui } = (await m.uiMgr.showUI(RideUpgradeView))!;
  const { btn_upgrade, list_star, label_tipLv_tips, level1, level2, list_add } = ui;
  const stars = () => list_star.array.filter((star) => (star as { readonly isLit: boolean }).isLit).length;
  pass(40);
  expect([textsOf(list_add.getCell(0)!).at(-1), level2.skin]).toEqual(['+15%', 'uiRes/ride/img_carfont_lv1.png']);
  // No release follows, so the button counts as held for the rest of the upgrade steps.
  btn_upgrade.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN });
  await Promise.resolve();
  expect([stars(), level1.visible], 'the new one lights up first').toEqual([0, true]);
  pass(260);
  expect(stars()).toBe(1);
  // From here on the replies are refusals. The held button sends one more request and then stops,
  // which makes two calls in all despite 2400 further units of time.
  reqUpgradeRide.mockResolvedValue([false] as never);
  for (let i = 0; i < 4; i++) {
    pass(600);
    await Promise.resolve();
  }
  expect(reqUpgradeRide).toHaveBeenCalledTimes(2);
  // Level 2 is the last row of cfg_rideLv, so the reopened view has nothing left to upgrade.
  m.ride_m.RideLv = 2;
  m.uiMgr.hideUI(RideUpgradeView);
  await m.uiMgr.showUI(RideUpgradeView);
  expect([btn_upgrade.visible, label_tipLv_tips.visible]).toEqual([false, true]);
});
