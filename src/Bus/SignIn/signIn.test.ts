/*
 * Checks the calendar's day states directly, and the sign-in and gift code pages through a test
 * client. Each test opens a fresh client with a small configuration, presses cells or buttons, and
 * compares the requests sent, the tips and the toasts. The mocks are shared between tests, so they
 * are cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { HeroMsg, SignInMsg } from '#src/proto';
import { ActivaCodeUIView } from './ActivaCodeUIView';
import { SignInUIView } from './SignInUIView';
import { dayStates, SignInDayState } from './signInDays';

const { OWNER, CANGET, DELAY, NOT } = SignInDayState;

const showItem = vi.fn();
const showTipsDialog = vi.fn();

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  // Four days with items 51 to 54. The even days also have a cumulative reward, items 92 and 94,
  // so reward index 0 belongs to day 2 and index 1 to day 4.
  client = await openClient({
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
  // 9 diamonds and no gold are both short of the configured price of 10.
  override({ YMain: { Diamond: 9, goldCoin: 0 }, common_tips: { showTipsDialog } });
  // The details object is fetched before the override, so that the replacement returns this same
  // object with just `items` mocked.
  const details = await m.tip_m.showDetail();
  override({ tip_m: { showDetail: async () => Object.assign(details, { items: showItem }) } });
});

test.each([
  ['on the first day', { sign_num: 0, repair_num: 0, flag: 0 }, [CANGET, NOT, NOT, NOT]],
  ['with missed days, before today is signed', { sign_num: 1, repair_num: 2, flag: 0 }, [OWNER, CANGET, NOT, NOT]],
  ['with missed days, after that', { sign_num: 2, repair_num: 2, flag: 1 }, [OWNER, OWNER, DELAY, NOT]],
  ['with nothing left to do', { sign_num: 2, repair_num: 0, flag: 1 }, [OWNER, OWNER, NOT, NOT]],
])('the calendar marks its days %s', (_, signIn, states) => {
  expect([...dayStates(4, signIn).values()]).toEqual(states);
});

test('a tap signs in, makes up a missed day for its price, claims a reward or shows the item', async () => {
  const { line } = client;
  line.hold();
  const changes = { sign_num: 2, repair_num: 1, reward_num: [], flag: 0 };
  const { ui } = (await m.uiMgr.showAndUpdateUI(SignInUIView, changes))!;
  line.forget();
  pass(20);
  const day = (index: number) => press(ui.list_days.getCell(index)!);
  const reward = (index: number) => press(ui.list_rewards.getCell(index)!);
  expect(textsOf(ui.list_days).filter((text) => text === 'sign')).toHaveLength(1);
  // Index 2 is day 3, the first day after the two signed ones and so the one to sign.
  day(2);
  day(2);
  expect(line.sent, 'once, however often it is tapped').toEqual([[SignInMsg.CS_SIGNIN_ACTION, { login: 1 }]]);
  reward(0);
  expect(line.sent.at(-1)).toEqual([SignInMsg.CS_SIGNIN_REWARD, { reward: 1 }]);
  line.forget();
  m.uiMgr.updateUI(SignInUIView, { reward_num: [1] });
  // Reward 1 is now claimed, the second reward needs 4 days, and day 1 is already signed. These
  // three taps therefore show items 92, 94 and 51 instead of sending anything.
  reward(0);
  reward(1);
  day(0);
  await vi.waitFor(() => expect(showItem.mock.calls.map(([id]) => id)).toEqual([92, 94, 51]));

  // Three days are signed, today included, and one repair is left, so day 4 can be made up and its
  // tap opens the price dialog.
  m.uiMgr.updateUI(SignInUIView, { sign_num: 3, repair_num: 1, flag: 1 });
  day(3);
  showTipsDialog.mock.lastCall![0].sureBtn.cb();
  expect([client.toast.mock.lastCall, line.sent]).toEqual([['poor'], []]);
});

test('a code is sent as typed, but blanks and the placeholder are not sent', async () => {
  const { ui } = (await m.uiMgr.showUI(ActivaCodeUIView))!;
  const submit = (text: string) => {
    ui.input_code.text = text;
    press(ui.btn_submit);
  };
  // Read before anything is typed, while the input still holds the placeholder.
  const hint = ui.input_code.text;
  submit(hint);
  submit('  ');
  expect([client.showTip.mock.calls.map(([text]) => text), client.line.sent]).toEqual([[hint, hint], []]);
  submit(' a b ');
  expect(client.line.sent.at(-1)).toEqual([HeroMsg.redeemCode, { redeem_code: ' a b ' }]);
});
