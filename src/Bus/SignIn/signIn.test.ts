import { beforeEach, expect, test, vi } from 'vitest';
import { openScreens, pass, press, textsOf } from '#src/Bus/Common/testScreens';
import { idsSentBy } from '#src/framework/network/testNet';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { ActivaCodeUIView } from './ActivaCodeUIView';
import { SignInModule } from './SignInModule';
import { SignInUIView } from './SignInUIView';
import { dayStates, SignInDayState } from './signInDays';

const { OWNER, CANGET, DELAY, NOT } = SignInDayState;
const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
const toast = vi.spyOn(Toast, 'Show').mockReturnValue();
const tagLogReq = vi.fn();
const request = vi.fn();
const showItem = vi.fn();
const showTipsDialog = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  openScreens({
    cfg_activity: [{ id: 1, type: 1, cost: [1, 10] }],
    cfg_signIn: [1, 2, 3, 4].map((id) => ({
      id,
      state: `day ${id}`,
      award: [50 + id, 1] as const,
      ...(id % 2 === 0 && { add_award: [90 + id, 1] as const }),
    })),
    cfg_language: [
      { id: 45_001, zh: 'sign' },
      { id: 45_003, zh: 'claim' },
      { id: 45_005, zh: 'poor' },
    ],
  });
  Object.assign(m, {
    netMgr: { tagLogReq, request, showNetError: vi.fn() },
    YMain: { Diamond: 9, goldCoin: 0 },
    tip_m: { showDetail: async () => ({ items: showItem }) },
    common_tips: { showTipsDialog },
    signin_m: new SignInModule(undefined as never),
  });
});

test.each([
  ['on the first day', { sign_num: 0, repair_num: 0, flag: 0 }, [CANGET, NOT, NOT, NOT]],
  ['with missed days, before today is signed', { sign_num: 1, repair_num: 2, flag: 0 }, [OWNER, CANGET, NOT, NOT]],
  ['with missed days, after that', { sign_num: 2, repair_num: 2, flag: 1 }, [OWNER, OWNER, DELAY, NOT]],
  ['with nothing left to do', { sign_num: 2, repair_num: 0, flag: 1 }, [OWNER, OWNER, NOT, NOT]],
])('days %s', (_, signIn, states) => {
  expect([...dayStates(4, signIn).values()]).toEqual(states);
});

test('a tap signs, repairs for its price, claims or tells about the item', async () => {
  const news = { sign_num: 2, repair_num: 1, reward_num: [], flag: 0 };
  const { ui } = (await m.uiMgr.showAndUpdateUI(SignInUIView, news))!;
  tagLogReq.mockClear();
  pass(20);
  const day = (index: number) => press(ui.list_days.getCell(index)!);
  const reward = (index: number) => press(ui.list_rewards.getCell(index)!);
  expect(textsOf(ui.list_days).filter((text) => text === 'sign')).toHaveLength(1);
  const doubleTap = () => [2, 2].forEach(day);
  expect(idsSentBy(doubleTap), 'once, however often it is tapped').toEqual([10090002]);
  day(2);
  expect(tagLogReq.mock.calls.map(([id, body]) => [id, body])).toEqual([[10090002, { login: 1 }]]);
  reward(0);
  expect(tagLogReq.mock.lastCall?.slice(0, 2)).toEqual([10090003, { reward: 1 }]);
  tagLogReq.mockClear();
  m.uiMgr.updateUI(SignInUIView, { reward_num: [1] });
  reward(0);
  reward(1);
  day(0);
  await vi.waitFor(() => expect(showItem.mock.calls.map(([id]) => id)).toEqual([92, 94, 51]));

  m.uiMgr.updateUI(SignInUIView, { sign_num: 3, repair_num: 1, flag: 1 });
  day(3);
  showTipsDialog.mock.lastCall![0].sureBtn.cb();
  expect([toast.mock.lastCall, tagLogReq.mock.calls]).toEqual([['poor'], []]);
});

test('a code is sent as typed; blanks and the hint are not', async () => {
  const { ui } = (await m.uiMgr.showUI(ActivaCodeUIView))!;
  const submit = (text: string) => {
    ui.input_code.text = text;
    press(ui.btn_submit);
  };
  const hint = ui.input_code.text;
  submit(hint);
  submit('  ');
  expect([showTip.mock.calls.map(([text]) => text), request.mock.calls]).toEqual([[hint, hint], []]);
  submit(' a b ');
  expect(request.mock.lastCall?.slice(0, 2)).toEqual([10020010, { redeem_code: ' a b ' }]);
});
