/*
 * Plays through a test client and compares the drop popup with the config row of the current
 * stage. It does so once after the first stage and again after more stages are passed while the
 * popup stays open.
 */
import { expect, test } from 'vitest';
import missions from '#content/tables/cfg_mission';
import { openClient, pass, press } from '#src/game/testClient';
import { HangUpDropUIView } from './HangUpDropUIView';

const lastTask = missions.findLast(({ mis_line }) => mis_line === 1)!.mis_id;

test('the drop popup shows the income of the current stage, and updates when a stage is won', async () => {
  const { gm } = await openClient({}, {}, [`finish_task ${lastTask}`, 'pass_stage 1']);
  await m.battle_m.GetBattleId();
  await m.battle_m.openDropDetails();
  const { exp_speed, coin_speed, goods_list, close_btn } = m.uiMgr.getUI(HangUpDropUIView)!.ui;
  // Looks up the row on every call, so the same check works for whichever stage is current.
  const expectCurrentStage = (): void => {
    pass(40);
    const { drop_exp, drop_gold, drop_item } = m.st.getBattleItem(m.battle_m.getCurBattleId())!;
    expect([exp_speed.text, coin_speed.text]).toEqual([`${drop_exp}/分`, `${drop_gold}/分`]);
    expect(goods_list.array).toHaveLength(drop_item!.length);
  };
  expectCurrentStage();
  // Kept to prove later that the text really changed between the two stages.
  const early = exp_speed.text;

  await gm('pass_stage 20');
  await m.battle_m.GetBattleId();
  expectCurrentStage();
  expect(exp_speed.text).not.toBe(early);
  press(close_btn);
  expect(m.uiMgr.isShowing(HangUpDropUIView)).toBe(false);
});
