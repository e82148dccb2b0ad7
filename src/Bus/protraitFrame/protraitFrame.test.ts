/*
 * Checks activation, equipping, red dots and lookups of bubbles and frames against the local
 * server. The setup waits for the items and loads the player's frames first, so each test starts
 * with 201 in use and one frame item in the bag. Time moves only through `timer.update`, which
 * lets a test act within the second between activation and use.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { timer } from '#engine';
import type { FixtureRows } from '#src/config/fixture';
import { FRAME_CHANGED_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openClient } from '#src/game/testClient';
import { ChatMsg } from '#src/proto';
import { ChatFashionType } from './ProtraitFrameModule';

const [BUBBLE, FRAME] = [200531, 200534];

/**
 * Rows 101 and 201 have no cost. Row 202 costs the one frame item that the bag holds, and 203
 * costs two.
 */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 60 }],
  cfg_item: [BUBBLE, FRAME].map((id) => ({ id, type: 6, overlay_num: 9 })),
  cfg_chatFashion: [
    { id: 101, type: 1 },
    { id: 102, type: 1, activation: [BUBBLE, 1], ui_path: 'neon', font_color: '#fff' },
    { id: 201, type: 2 },
    { id: 202, type: 2, activation: [FRAME, 1], ui_path: 'blue' },
    { id: 203, type: 2, activation: [FRAME, 2] },
  ],
};

const changed = vi.fn();

let client: Client;

beforeEach(async () => {
  changed.mockClear();
  client = await openClient(rows);
  // The bag is filled asynchronously, and without the item no frame could be paid for.
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(FRAME)).toBe(1));
  await m.protraitFrame.proxy.infoReq();
  m.gEventMgr.on(FRAME_CHANGED_EVENT, changed, null);
});

test('an activated frame is put into use a second later', async () => {
  const { cache, proxy } = m.protraitFrame;
  expect([cache.frameActivedList, cache.usedFrameId, cache.getActiveDotByType(ChatFashionType.HeadFrame)]).toEqual([
    [201],
    201,
    true,
  ]);
  // Not awaited here, because the promise stays open until the test moves the timer.
  const done = proxy.activeExteriorReq(202);
  await vi.waitFor(() => expect(cache.frameActivedList).toEqual([201, 202]));
  // After 900 of the 1000 ms the frame is paid for and activated, but 201 is still in use.
  timer.update(900);
  await client.idle();
  expect([cache.usedFrameId, m.bag_m.getNumByTabId(FRAME)]).toEqual([201, 0]);
  timer.update(100);
  await done;
  expect([m.YMain.headFrame, changed.mock.calls]).toEqual([202, [[202]]]);
  // Saving the same frame again shows the tip, but `updateUseItem` returns before it fires the
  // event.
  await proxy.saveUseReq(202);
  expect(changed, 'it is the same one').toHaveBeenCalledOnce();
  expect(client.showTip.mock.calls.map(([text]) => text)).toEqual(['激活成功！', '保存成功！', '保存成功！']);
});

test('a frame chosen right after an activation stays in use', async () => {
  const { cache, proxy } = m.protraitFrame;
  const done = proxy.activeExteriorReq(202);
  await vi.waitFor(() => expect(cache.frameActivedList).toEqual([201, 202]));
  // This replaces 202 as the last wish for frames, so the activation skips its own request when
  // its delay ends.
  await proxy.saveUseReq(201);
  timer.update(1000);
  await done;
  await client.idle();
  expect(client.line.bodies(ChatMsg.useFrame)).toEqual([{ cf_id: 201 }]);
});

test('the red dot for all types also counts frames that are already activated', async () => {
  const { cache, proxy } = m.protraitFrame;
  cache.updateActivedItem(102);
  cache.updateActivedItem(202);
  // The only bubble with a cost is activated, so its tab has no dot. The check across types
  // ignores activation and still finds items that can be paid.
  expect([cache.getActiveDotByType(ChatFashionType.ChatBg), cache.getActiveDotByAll()]).toEqual([false, true]);
  expect(await proxy.activeExteriorReq(203)).toBe(false);
  expect(cache.frameActivedList, 'it costs two').not.toContain(203);
});

test('frames, chat colours and costs are looked up by id', () => {
  const { protraitFrame } = m;
  expect([protraitFrame.getHeadFrameById(202), protraitFrame.getHeadFrameById(0)]).toEqual(['blue', '']);
  expect([protraitFrame.getChatBgColorById(102), protraitFrame.getChatBgColorById(0)]).toEqual(['#fff', '#B2B2B2']);
  // Row 101 has no activation cost, which gives 0.
  expect([protraitFrame.getCostId(102), protraitFrame.getCostId(101)]).toEqual([BUBBLE, 0]);
});
