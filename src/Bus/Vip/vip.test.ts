/*
 * Tests the VIP rules on a small made-up table of levels 0 to 4: which functions a copy has, when
 * the red dot shows, what inspires cost and how pushes overlap. Before each test a new client is
 * opened and the page lock, diamonds and bag are replaced. The tests steer them through `isOpen`
 * and `held`, and set the level directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { type Client, openClient, override } from '#src/game/testClient';
import { VipMsg } from '#src/proto';
import { inspireChoices, inspireCost } from './inspireCost';
import { EVipFunction } from './VipModule';

const { Dungeons, Arena, WorldBoss } = ECopy;
const CARD = 9;
const gift = (price: number) => [7, 1, price] as const;

/**
 * The replaced functions read these two at each call, so a test can change them after the setup.
 */
let isOpen: boolean;
let held: number;

let client: Client;

beforeEach(async () => {
  const grade = (lvl: number, more: Partial<Tables['cfg_viplv']> = {}) => ({ lvl, exp_need: 100, ...more });
  // Levels 1 and 2 have gifts, of which 100 diamonds pay only the first. Levels 2 and 3 list no
  // experience cards.
  client = await openClient({
    cfg_viplv: [
      grade(0, { experience_item: [[CARD, 10]] }),
      grade(1, { gift_item: gift(50), experience_item: [[CARD, 10]] }),
      grade(2, { gift_item: gift(500), auto_inspire: [[Dungeons]], auto_challenge: [200001] }),
      grade(3, { vip_challenge: [[Dungeons, 2]] }),
      grade(4, {
        experience_item: [[CARD, 10]],
        vip_challenge: [
          [Dungeons, 3],
          [Arena, 5],
        ],
      }),
    ],
  });
  [isOpen, held] = [true, 0];
  override({ YMain: { get_is_open: () => isOpen, Diamond: 100 }, bag_m: { getNumByTabId: () => held } });
});

test('the VIP functions of a copy are available once the VIP page is unlocked', () => {
  const { vip } = m;
  const { AUTON_INSPIRE, TIMES_CHANGE } = EVipFunction;
  // Dungeons has functions from level 2 on, Arena offers only more challenges, and WorldBoss
  // appears in no row.
  expect([vip.hasVipFunc(Dungeons), vip.hasVipFunc(Arena, AUTON_INSPIRE), vip.hasVipFunc(WorldBoss)]).toEqual([
    true,
    false,
    false,
  ]);
  // Arena is first listed at level 4. The 0 means that no level offers it.
  expect([vip.getTimesChallengeVipLv(Arena), vip.getTimesChallengeVipLv(WorldBoss)]).toEqual([4, 0]);
  expect([vip.getMaxTimesChallenge(Dungeons), vip.getAutoVipLv(), vip.getAutoInspireVipLv(Dungeons)]).toEqual([
    3, 2, 2,
  ]);
  // The level defaults to the player's own, here 0, which has no challenges. Level 4 lists 3 for
  // Dungeons.
  expect([vip.getCurTimesChallenge(Dungeons), vip.getCurTimesChallenge(Dungeons, 4)]).toEqual([0, 3]);
  vip.set_vipGrade(3);
  expect(vip.getCurTimesChallenge(Dungeons, 0), 'grade 0 stands for the current one').toBe(2);
  isOpen = false;
  expect(vip.hasVipFunc(Dungeons, TIMES_CHANGE)).toBe(false);
});

test('the red dot shows for an affordable gift or a card in the bag', () => {
  const { vip } = m;
  const dotted = (): boolean => {
    vip.upDateVipRedDot();
    return vip.showRedot();
  };
  expect(dotted()).toBe(false);
  held = 1;
  expect(dotted(), 'grade 0 has no gift').toBe(true);
  held = 0;
  vip.set_vipGrade(2);
  // With 100 diamonds, gift 1 for 50 is affordable, gift 2 for 500 is not, and level 3 is above
  // the player's own.
  expect([vip.checkLvDot(1), vip.checkLvDot(2), vip.checkLvDot(3)]).toEqual([true, false, false]);
  vip.hasGifts = [1];
  expect(dotted()).toBe(false);
  held = 1;
  // Levels 0, 3 and 4 have no gift, so they depend on the card in the bag. There is no level 5, so
  // the card counts for nothing.
  vip.set_vipGrade(4);
  vip.hasGifts = [1, 2];
  expect(dotted(), 'no card leads beyond the highest grade').toBe(false);
});

test('inspires are paid with gold first, and the automatic cost switches to diamonds when gold runs out', () => {
  const steps = (count: number, cost: number) => Array.from({ length: count }, (_, i) => [i + 1, cost] as const);
  const row = { id: 1, inspire2: steps(3, 100), inspire1: steps(5, 10) };
  const order = { row, count: 5, times: 2, gold: 500 };
  // One gold step costs 100 * 2 = 200. Two fit into 500 and a third would need 600, so three
  // inspires are left for diamonds: 3 * 10 * 2 = 60.
  expect(inspireCost({ ...order, isAutoCost: true })).toEqual({
    costGold: 400,
    countGold: 2,
    costDiamonds: 60,
    countDiamonds: 3,
  });
  // Without the automatic cost the player's gold is not checked, so all three gold steps count.
  expect(inspireCost({ ...order, isAutoCost: false })).toMatchObject({ costGold: 600, countDiamonds: 2 });
  const choices = (count: number) => inspireChoices({ id: 1, inspire1: steps(count, 1) });
  // One step gives the fixed choice 10, three are too few for any choice, and seven give 7 - 4 = 3
  // choices from 5 up.
  expect([choices(1), choices(3), choices(7)]).toEqual([[10], [], [5, 6, 7]]);
});

test('a push that waits for its tip does not overwrite a later one', async () => {
  const { vip } = m;

  const setExp = vi.spyOn(vip, 'set_vipExp');
  let endTip = (): void => {};
  // The promise runs this function at once, so `endTip` is set before the test calls it.
  const tip = new Promise<undefined>((done) => {
    endTip = () => done(undefined);
  });
  override({ uiMgr: { showAndUpdateUI: () => tip } });
  const pushVip = (exp: number) => client.push(VipMsg.CS_GET_VIPINFO, { level: 1, exp });
  await pushVip(10);
  vip.set_vipGrade(1);
  await pushVip(50);
  endTip();
  // If the first push wrote its 10 only after the tip ended, the calls would be 50 and then 10,
  // and the old value would stay.
  await vi.waitFor(() => expect(setExp.mock.calls).toEqual([[10], [50]]));
});
