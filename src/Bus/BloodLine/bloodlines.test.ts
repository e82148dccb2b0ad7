/*
 * Tests the bloodline model alone and together with its module and page, against a test client
 * filled with a few table rows. Each test starts from a new client holding 120 of the cost item,
 * and the row costs are chosen around that amount: 50 can be paid, 500 cannot. Row ids carry the
 * meaning, with the thousands giving the bloodline and the rest its step.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent } from '#engine';
import type { FixtureRows } from '#src/config/fixture';
import { FUNC_OPEN_EVENT_KEY, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openClient, tapCell } from '#src/game/testClient';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { BLOOD_PROTO } from './BloodLineConst';
import { BloodLineModel } from './BloodLineModel';
import { BloodLineUIView } from './BloodLineUIView';

const [ESSENCE, HP] = [200320, 11001];

/**
 * Builds one row from its id: 2001 belongs to bloodline 2 and grants 1 HP. A cost of 0 leaves the
 * cost field out altogether, as in the top rows 1002 and 3001.
 */
const step = (id: number, rank: number, lv?: number, cost = 50): Partial<Tables['cfg_bloodstrengthen']> => ({
  id,
  blood_id: Math.floor(id / 1000),
  rare: 1,
  rank,
  lv,
  attributes: [[HP, id % 1000]],
  ...(cost && { cost: [[ESSENCE, cost]] }),
});

/** The first two grow by ranks and levels, the third by ranks alone. */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [{ id: ESSENCE, overlay_num: 999 }],
  cfg_attribute: [{ id: HP, display_name: '生命', display_rule: 1 }],
  cfg_blood: [1, 2, 3].map((id) => ({
    id,
    blood_type: id === 3 ? 2 : 1,
    skill_id: 0,
    blood_name: `${id}`,
    blood_icon: '',
  })),
  cfg_bloodstrengthen: [
    step(1000, 0, 0),
    step(1001, 1, 1),
    step(1002, 1, 2, 0),
    step(2000, 0, 0, 500),
    step(2001, 1, 1),
    step(3000, 0, undefined, 500),
    step(3001, 1, undefined, 0),
  ],
};

// Replaces the upgrade animation, which the module starts after every successful step.
vi.spyOn(D2TweenEffectUtil, 'showImgDownToUp').mockReturnValue();

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // Guards the assumption behind the costs: if the starting amount changed, the tests below would
  // fail for unclear reasons.
  expect(m.bag_m.getNumByTabId(ESSENCE)).toBe(120);
});

const order = ({ bloodIems }: BloodLineModel): number[] => bloodIems.map(({ lvId }) => lvId);

test('a bloodline rises to its highest level and keeps its place in the list', async () => {
  await client.gm('open_function 382004');
  const model = new BloodLineModel();
  await model.reqBloods();
  expect(order(model)).toEqual([1000, 2000, 3000]);
  expect((await model.reqUpBloodLv(1000))[0]).toBe(true);
  // Row 1001 is not a rank step, because 1001 and 1002 both have rank 1. It stays first because an
  // upgrade does not sort the list.
  expect([order(model), model.getBloodItem(1001)?.isUpRank]).toEqual([[1001, 2000, 3000], false]);
  expect(model.bloodIems[0]!.attItems).toEqual([{ name: '生命', nowAtt: '1', nextAtt: '2', isFull: false }]);
  expect((await model.reqUpBloodLv(2000))[0], 'it costs more than there is').toBe(false);
  expect((await model.reqUpBloodLv(1001))[0]).toBe(true);
  expect((await model.reqUpBloodLv(1002))[0], 'the top').toBe(false);
  expect(model.bloodIems[0]!.attItems[0]).toMatchObject({ nowAtt: '2', isFull: true });
});

test('active bloodlines are listed first', async () => {
  const model = new BloodLineModel();
  for (const lvId of [1000, 3001, 2001, 3000]) model.updateBloodLineItem(lvId);
  model.sortBloodItems();
  // Rows 2001 and 3001 are active, by level and by rank. Each group is ordered by id, whatever the
  // order of insertion.
  expect(order(model)).toEqual([2001, 3001, 1000, 3000]);
});

test('the selected bloodline stays selected when a reconnect sorts them anew', async () => {
  await client.gm('open_function 382004');
  // Brings the amount to 920, enough for the 500 of row 2000 and then the 50 of row 2001.
  await client.gm(`get_item ${ESSENCE} 800`);
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 392004 });
  await client.idle();
  const { ui } = (await m.uiMgr.showUI(BloodLineUIView))!;
  void m.blood_m.showBloodLineUIView();
  await client.idle();
  tapCell(ui.bloodItemList, 1);
  expect(await m.blood_m.upBloodRankAndLv(2000)).toBe(true);
  // The new sort moves the active 2001 from index 1 to 0, so a selection kept by index alone would
  // now point at another bloodline.
  m.gEventMgr.event(RECONNECTED_EVENT);
  await client.idle();
  ui.upBtn.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0, stopPropagation() {} });
  expect(client.line.bodies(BLOOD_PROTO.REQ_UP)).toEqual([{ id: 2000 }, { id: 2001 }]);
});

test('the button has a red dot while a bloodline can be raised', async () => {
  const updateBtnById = vi.spyOn(m.main_m, 'updateBtnById');
  const updates = () => updateBtnById.mock.calls.filter(([id]) => id === 405);
  await client.gm('open_function 382004');
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 392004 });
  await vi.waitFor(() => expect(m.blood_m.hasBloodCanUp()).toBe(true));
  expect(updates()).toHaveLength(1);
  expect(await m.blood_m.upBloodRankAndLv(1000)).toBe(true);
  // Row 1001 can still be paid for, so the state stays true and the button is not updated again.
  expect([m.blood_m.hasBloodCanUp(), updates().length]).toEqual([true, 1]);
  await m.blood_m.upBloodRankAndLv(1001);
  // Row 1002 has no cost and the other two need 500, so the dot goes out, with a second update.
  expect([m.blood_m.hasBloodCanUp(), updates()]).toEqual([false, [[405], [405]]]);
});

test('the mock data works without a server', async () => {
  const model = new BloodLineModel();
  model.activeMock();
  await model.reqBloods();
  // The three requests start together. Row 1002 is the top and 9999 has no row, so just the first
  // succeeds.
  const results = await Promise.all([1000, 1002, 9999].map((lvId) => model.reqUpBloodLv(lvId)));
  expect([order(model), results.map(([isFine]) => isFine)]).toEqual([
    [1001, 2000, 3000],
    [true, false, false],
  ]);
});
