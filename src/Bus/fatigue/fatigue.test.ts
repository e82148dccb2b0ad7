import { beforeEach, expect, test, vi } from 'vitest';
import { openScreens, pass, press } from '#src/Bus/Common/testScreens';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { FatigueAlertUI } from './FatigueAlertUI';
import { FatigueModule } from './FatigueModule';
import { FatigueMsgUI } from './FatigueMsgUI';
import { FatigueRegUI } from './FatigueRegUI';

const request = vi.fn();
const showNetError = vi.fn();
const updateFatigueIcon = vi.fn();
const listeners = new Map<number, (isFine: boolean, data: object) => void>();
const push = (id: number, data = {}) => listeners.get(id)!(true, data);
const answer = (result: number) => request.mock.lastCall![2]({ data: { res: { result, param: [] } } });
const shows = (...views: ViewClass[]) => vi.waitFor(() => expect(showing()).toEqual(views));
const showing = () => [FatigueAlertUI, FatigueRegUI, FatigueMsgUI].filter((view) => m.uiMgr.isShowing(view));

beforeEach(() => {
  vi.clearAllMocks();
  openScreens({ cfg_language: [53_700, 53_701].map((id) => ({ id, zh: `${id}` })) });
  const getErrByCode = (code?: number) => (code === 621 ? 'over' : '');
  const tagLogOn = (id: number, heard: never) => listeners.set(id, heard);
  const fatigue = new FatigueModule(undefined as never);
  Object.assign(m, {
    netMgr: { request, tagLogOn, showNetError, getErrByCode, isConnected: false },
    main_m: { updateFatigueIcon },
    fatigue,
  });
  fatigue.afterStart();
  fatigue.init();
});

test('an alert leads to the form, which stays until the server accepts it', async () => {
  push(10620001);
  await shows(FatigueAlertUI);
  push(10620002);
  expect([m.fatigue.cache.regResult, updateFatigueIcon.mock.calls.length]).toEqual([false, 1]);
  press((await m.uiMgr.showUI(FatigueAlertUI))!.ui.btn_ok);
  await shows(FatigueRegUI);
  push(10620001);

  const { ui } = (await m.uiMgr.showUI(FatigueRegUI))!;
  Object.assign(ui.input_name, { text: '林晓' });
  Object.assign(ui.input_card, { text: '12' });
  press(ui.btn_ok);
  press(ui.btn_ok);
  expect(request.mock.calls.map(([id, body]) => [id, body])).toEqual([[10620003, { name: '林晓', card: '12' }]]);
  answer(620);
  expect([showNetError.mock.lastCall, m.fatigue.cache.regResult, ui.btn_ok.enabled]).toEqual([[620, []], false, true]);
  press(ui.btn_ok);
  pass(3100);
  expect(ui.btn_ok.enabled, 'without an answer').toBe(true);
  answer(1);
  expect([m.fatigue.cache.regResult, showing()]).toEqual([true, []]);
});

test('the reason of a log-off is told, and the last one counts', async () => {
  push(10620002);
  await shows(FatigueRegUI);
  push(10620004, { res: { result: 999, param: [] } });
  await shows(FatigueRegUI, FatigueMsgUI);
  const { ui } = (await m.uiMgr.showUI(FatigueMsgUI))!;
  expect(ui.txt_reason.text).toBe('999');
  push(10620004, { res: { result: 621, param: [] } });
  await vi.waitFor(() => expect(ui.txt_reason.text).toBe('over'));
  press(ui.btn_ok);
  expect(showing()).toEqual([]);
});
