import { expect, test } from 'vitest';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { openDevelopedClient } from '#src/game/testClient';
import { BattleAcountDialog } from './BattleAcountDialog';

test('a settlement that stays open offers the uses of the new day', async () => {
  const { gm, idle } = await openDevelopedClient();
  await m.battle_q.requestAccountInfo();
  const { remianNum, btn_use } = m.uiMgr.getUI(BattleAcountDialog)!.ui;
  const left = Number(remianNum.text);
  expect(btn_use.label).toBe('');
  await gm('pass_time 1');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await idle();
  expect([Number(remianNum.text), btn_use.label]).toEqual([left + 1, '免费']);
});
