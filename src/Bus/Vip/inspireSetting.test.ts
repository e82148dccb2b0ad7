/*
 * Tests the popup of VIP functions against a running client and server: that inspire settings
 * survive closing it, and that a climb buys what was set. `start` gives the player VIP experience
 * and a card, and `look` reopens the popup for a copy and reads what it shows. The popup's
 * controls can be used only after a first `look`, because it does not exist before.
 */
import { expect, test, vi } from 'vitest';
import { pay } from '#server/features/assets';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { openClient, press } from '#src/game/testClient';
import { VipFuntionTip } from './VipFuntionTip';

const [DIAMOND, GOLD] = [1, 2];

async function start() {
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 60000', 'add_card 2']);
  m.gEventMgr.event(NEW_DAY_EVENT);
  await client.idle();
  const popup = () => m.uiMgr.getUI(VipFuntionTip)!.ui;
  return {
    ...client,
    popup,
    counts: () => popup().combo_count.getComponent(EComboxComp)!,
    /** Returns what the popup shows when it is opened. */
    async look(copy: ECopy, onChange?: Parameters<typeof m.vip.openVipFuntion>[1]) {
      // Hides the popup first, so the values read below come from the stored settings and not from
      // controls left as they were.
      m.uiMgr.hideUI(VipFuntionTip);
      await m.vip.openVipFuntion(copy, onChange);
      const { txt_cost, switch_inspire } = popup();
      const isOn = switch_inspire.getChildByName('on')!.visible;
      return { isOn, cost: Number(txt_cost.text), index: popup().combo_count.getComponent(EComboxComp)!.selectIndex };
    },
  };
}

test('the popup shows the setting that it was left with, for every copy', async () => {
  const { popup, counts, look, player, idle, tips } = await start();
  const copies = m.st.getVipLVData(15)!.auto_inspire![0] as readonly ECopy[];
  // Keeps the test from passing with an empty loop.
  expect(copies).not.toEqual([]);
  for (const copy of copies) {
    await look(copy);
    counts().selectIndex = counts().datas.length - 1;
    press(popup().switch_inspire);
    const cost = Number(popup().txt_cost.text);
    expect(await look(copy), `copy ${copy}`).toEqual({ isOn: true, cost, index: counts().datas.length - 1 });
    expect(m.vip.settingsOf(copy).inspire).toMatchObject({ isAutoAction: true, costDiamonds: cost });
  }
  // Spends all diamonds, so the setting can no longer be paid. Reopening the popup must then turn
  // it off and show one tip.
  pay(player, [[DIAMOND, m.YMain.Diamond]]);
  await idle();
  tips();
  expect((await look(ECopy.WorldBoss)).isOn).toBe(false);
  expect([m.vip.settingsOf(ECopy.WorldBoss).inspire.isAutoAction, tips().length]).toEqual([false, 1]);
});

test('a climb buys the inspires that the popup has shown, less those that it has already', async () => {
  const { popup, look, gm, player, idle } = await start();
  // Without gold the five inspires have to be priced in diamonds.
  pay(player, [[GOLD, m.YMain.goldCoin]]);
  await idle();
  await look(ECopy.Dungeons, (_, record) => {
    if (record.type === 2) m.dungons.autoInspire = record;
  });
  press(popup().check_cost);
  press(popup().switch_inspire);
  expect(await look(ECopy.Dungeons)).toMatchObject({ isOn: true, cost: 200 });
  // Gold comes back after the setting was made. The last check finds all of it left, so the climb
  // kept to diamonds.
  await gm(`get_item ${GOLD} 1000000`);

  const [tier] = m.st.table.cfg_instanceTower.rows.values();
  await m.dungons.send_EnterBattle(tier!.instance_tier);
  // Noted before the first inspire, so the difference of 200 covers all five: one bought here and
  // four by the climb.
  const { Diamond } = m.YMain;
  await m.dungons.send_Inspire(DIAMOND);
  // Set up after the first purchase, so it records only the four that the climb adds.
  const bought = vi.spyOn(m.dungons, 'send_Inspire');
  await m.uiMgr.showUI('DungeonsBattle');
  await idle();
  expect(bought.mock.calls).toEqual([[1], [1], [1], [1]]);
  expect([Diamond - m.YMain.Diamond, m.YMain.goldCoin]).toEqual([200, 1_000_000]);
});
