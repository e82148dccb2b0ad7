/*
 * Opens each popup through its manager's method, looks for the given texts in it, presses the
 * named node and expects the popup to be gone. One mock callback serves all rows, so it is cleared
 * at the start of each.
 */
import { expect, test, vi } from 'vitest';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { openClient, pass, press, textsOf } from './testClient';

const done = vi.fn();

// Managers offer these popups, but no screen opens them.
test.each<[view: string, open: () => unknown, texts: readonly string[], close: string]>([
  ['IfSureUIView', () => m.bossCommon_m.showIfSure('离开', '放弃奖励？', done), ['离开', '放弃奖励？'], 'btn_sure'],
  ['ReWardUIView', () => m.bossCommon_m.setGainGoods([{ base_id: 200102, num: 3 }]), ['x3'], 'closeBtn'],
  ['SignInRewardPopUIView', () => m.signin_m.showRewardPopUI(m.st.getCumulative()[0]!.id), ['*'], 'closeBtn'],
  ['MeltRuleTipsUIView', () => m.equip_m.showEquipMeltRule(), [], 'black'],
  [
    'OperatView',
    () => m.common_popUp_m.showOperatList([{ title: '交易', skin: 1, cb: done }]),
    ['交易'],
    'social_operat',
  ],
])('%s shows what it was given and closes', async (view, open, texts, close) => {
  const { idle } = await openClient();
  done.mockClear();
  await open();
  pass(40);
  const { ui } = m.uiMgr.getUI(viewNamed(view))!;
  const shown = textsOf(ui).join();
  for (const text of texts) expect(shown).toContain(text);
  press(ui.findDeep(close)!);
  await idle();
  expect(m.uiMgr.isShowing(viewNamed(view))).toBe(false);
  // `OperatView` is given the callback too, but it is closed here without choosing its entry, so
  // only the confirmed question may call it.
  expect(done).toHaveBeenCalledTimes(view === 'IfSureUIView' ? 1 : 0);
});
