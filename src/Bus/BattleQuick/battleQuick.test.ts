/*
 * Runs the training feature against a test client and checks that its uses and red dot follow
 * changes from outside the dialogs. One test passes a day while the settlement is open, the other
 * raises the VIP grade after the daily uses are spent.
 */
import { expect, test } from 'vitest';
import { MainButton } from '#src/config/buttonIds';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient } from '#src/game/testClient';
import { BattleAcountDialog } from './BattleAcountDialog';

/** Daily uses without a VIP grade. */
const USES = 3;

test('a settlement that stays open offers the uses of the new day', async () => {
  const { gm, idle } = await openDevelopedClient();
  await m.battle_q.requestAccountInfo();
  const { remianNum, btn_use } = m.uiMgr.getUI(BattleAcountDialog)!.ui;
  const left = Number(remianNum.text);
  // The second use of a day has a price, so the button lacks the free label.
  expect(btn_use.label).toBe('');
  await gm('pass_time 1');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await idle();
  // One use was made, so the new day returns exactly one, and the first use is free again.
  expect([Number(remianNum.text), btn_use.label]).toEqual([left + 1, '免费']);
});

test('a higher VIP grade, which allows one more use, lights the red dot', async () => {
  const { gm } = await openDevelopedClient();
  for (let use = 0; use < USES; use++) await m.battle_q.requestAccountInfo();
  expect(m.battle_q.showRedDot()).toBe(false);
  // Records the dot at each redraw of the button. The last entry counts, since earlier updates may
  // still show the old state.
  const drawn: boolean[] = [];
  m.main_m.onBtnUpdate.add((id) => {
    if (id === MainButton.quickBattle) drawn.push(m.battle_q.showRedDot());
  });
  await gm('add_vip_exp 1000');
  expect([m.vip.vipGrade, drawn.at(-1)]).toEqual([1, true]);
});
