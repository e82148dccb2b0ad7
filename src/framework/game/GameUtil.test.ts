import { beforeEach, expect, test, vi } from 'vitest';
import { tablesOf } from '#src/config/fixture';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { setManagers } from '../testManagers';
import { GameUtil } from './GameUtil';

const textFilter = vi.fn((text: string, callback: (text: string) => void) => callback(text));
const hideETabView = vi.fn();
const bag_m = { opened: 0, showBag: () => bag_m.opened++ };

beforeEach(() => {
  vi.restoreAllMocks();
  hideETabView.mockClear();
  const views = [
    { id: 390301, module: 'bag_m', openfunc: 'showBag' },
    { id: 1, module: 'bag_m', openfunc: 'gone' },
  ];
  // The list covers three cases: "*" is empty once its star is stripped and is dropped, "a(b" is
  // no valid expression and is matched literally, and "x.z" works as a pattern.
  const st = { getMaskWord: () => '坏词,*,a(b,x.z', table: tablesOf({ cfg_uiview: views }) };
  setManagers({ st, platform: { textFilter }, common_tab: { hideETabView }, bag_m });
});

test('forbidden words in a message are replaced by stars, and a broken pattern counts as a plain word', () => {
  const filtered = (text: string) => {
    let result: string | undefined;
    GameUtil.chatCheckMaskWord(text, (filtered) => {
      result = filtered;
    });
    return result;
  };
  expect(['好坏词坏词', 'xA(By', 'XyZ', ''].map(filtered)).toEqual(['好****', 'x**y', '**', '']);
  // If the platform's filter leaves nothing, the message becomes a single star instead of an empty
  // text.
  textFilter.mockImplementationOnce((_text, callback) => callback(''));
  expect(filtered('好')).toBe('*');
});

test.each([
  ['勇者01', true],
  ['★勇者★', true],
  ['', true],
  ['坏词', false],
  ['a_b', false],
  ['你好!', false],
])('the name "%s" is allowed: %s', (name, ok) => {
  const tip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue(undefined);
  const callback = vi.fn();
  GameUtil.inputCheckMaskWord(name, true, callback);
  expect(callback).toHaveBeenCalledExactlyOnceWith(ok);
  expect(tip).toHaveBeenCalledTimes(ok ? 0 : 1);
});

test("a view id opens its manager's screen; recharge is closed", () => {
  const toast = vi.spyOn(Toast, 'Show').mockReturnValue(undefined);
  GameUtil.openView(390904);
  expect([toast.mock.calls, hideETabView.mock.calls]).toEqual([[['充值系统尚未开启']], []]);
  // Id 390301 opens the bag, id 1 names a method that the manager lacks, and id 2 has no row. All
  // three hide the tab view, hence one opening and three calls.
  for (const id of [390301, 1, 2]) GameUtil.openView(id);
  expect([bag_m.opened, hideETabView.mock.calls.length]).toEqual([1, 3]);
});
