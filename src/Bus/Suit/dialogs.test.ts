/*
 * Plays through the suit dialogs on a test client by pressing their buttons, and checks the texts
 * shown, the tiers reached and the contents of the bag. The first test takes one weapon up both
 * ladders, meeting a refusal for the condition and one for the cost on the way, and then splits
 * it. The second checks which materials light the red dot.
 */
import { uniq } from 'es-toolkit';
import { expect, test } from 'vitest';
import { giveItems, takeItems } from '#server/features/bag/index';
import { ViewIdConst } from '#src/config/viewIds';
import { openClient, pass, press, textsOf } from '#src/game/testClient';
import type { SuitPartSubViewUI } from '#src/ui/scenes/equipbuild/SuitPartSubViewUI';
import { EquipBuildConst } from './EquipBuildConst';
import { EquipBuildMainView } from './EquipBuildMainView';
import { EquipBuildMaxLvDialog } from './EquipBuildMaxLvDialog';
import { EquipPartTipDialog } from './EquipPartTipDialog';
import { SuitControl } from './SuitControl';
import { EliteSuitDescDialog, GeneralSuitDesDialog } from './SuitDescription';
import { SuitUpgradeDialog } from './SuitUpgradeDialog';
import { SuitZeroUpgradeDialog } from './SuitZeroUpgradeDialog';
import { SuitType, stepOf } from './suitSteps';

const { GeneralSuit, EliteSuit } = SuitType;
const WEAPON = EquipBuildConst.MAIN_EQUIP_PARTID;
const TOP_TIER = 8;
const NANO = 200102;

test('a weapon is raised to the top of both ladders through its dialogs, and splitting it refunds everything', async () => {
  const { player, unlock, idle, tips, toast } = await openClient();
  const control = SuitControl.getControl();
  // Has to follow a press that opens a dialog or sends a request, before the result is read.
  const settle = async () => {
    await idle();
    pass(100);
  };
  await unlock(ViewIdConst.EQUIP_SUIT);
  await m.uiMgr.showUI(EquipBuildMainView);
  await settle();
  const page = m.uiMgr.getUI(EquipBuildMainView)!.ui;
  // Looks the step up on each call, because an upgrade or a split moves the weapon to another id.
  const stepNow = (kind: SuitType) => stepOf(kind, control.findTableIdtemByPartId(WEAPON, kind))!;

  /** Taps the weapon, then one of the buttons of its description. */
  async function choose(kind: SuitType, button: 'btn_upgrade' | 'btn_split'): Promise<void> {
    const isElite = kind === EliteSuit;
    press(isElite ? page.btn_add : page.btn_equip);
    press(((isElite ? page.elite_view : page.general_view).children[0] as SuitPartSubViewUI).equip_main);
    await settle();
    press((isElite ? m.uiMgr.getUI(EliteSuitDescDialog) : m.uiMgr.getUI(GeneralSuitDesDialog))!.ui[button]);
    await settle();
  }

  async function upgrade(kind: SuitType): Promise<void> {
    await choose(kind, 'btn_upgrade');
    // Tier 0 is activated in one dialog, and higher tiers are raised in the other.
    const dialog = stepNow(kind).tier === 0 ? m.uiMgr.getUI(SuitZeroUpgradeDialog) : m.uiMgr.getUI(SuitUpgradeDialog);
    expect(textsOf(dialog!.ui)).toContain(stepOf(kind, stepNow(kind).id + 1)!.name);
    press(dialog!.ui.btn_upgrade);
    await settle();
  }

  // The general weapon is still at tier 0 and elite activation needs tier 1, so this attempt is
  // refused.
  await upgrade(EliteSuit);
  expect(textsOf(m.uiMgr.getUI(SuitZeroUpgradeDialog)!.ui)).toContain('同部位的普通套装达到1阶（0/1）');
  expect(tips()).toContain('普通套装未达到升级要求');
  const [material] = stepNow(GeneralSuit).cost![0]!;
  // Without any of the first material, the general upgrade passes on to the cost check and fails
  // there.
  takeItems(player, [[material, m.bag_m.getNumByTabId(material)]]);
  await upgrade(GeneralSuit);
  expect(toast.mock.lastCall?.[0]).toBe('材料不足');

  // General comes first, because elite upgrades depend on the general tier of the same part.
  for (const kind of [GeneralSuit, EliteSuit]) {
    for (let tier = 1; tier <= TOP_TIER; tier++) {
      // The current step holds the cost of the next tier, so the first round pays at tier 0 and
      // must end at tier 1.
      giveItems(player, stepNow(kind).cost!);
      await idle();
      await upgrade(kind);
      expect(stepNow(kind).tier).toBe(tier);
    }
  }
  // At the top tier the same button leads to the dialog for the maximum level. The weapon is one
  // of two parts in its group, hence 1/2.
  await choose(EliteSuit, 'btn_upgrade');
  expect(textsOf(m.uiMgr.getUI(EquipBuildMaxLvDialog)!.ui)).toContain('8阶武器套装(1/2)');

  for (const kind of [EliteSuit, GeneralSuit]) {
    const { returns } = stepNow(kind);
    // Taken before the split: with 5 of an item in the bag and a refund of 3, the bag must hold 8
    // afterwards.
    const refunded = returns.map(([id, count]) => m.bag_m.getNumByTabId(id) + count);
    await choose(kind, 'btn_split');
    const { list_return, btn_confirm } = m.uiMgr.getUI(EquipPartTipDialog)!.ui;
    expect(textsOf(list_return)).toEqual(returns.map(([, count]) => `x${count}`));
    press(btn_confirm);
    await settle();
    expect([stepNow(kind).tier, returns.map(([id]) => m.bag_m.getNumByTabId(id))]).toEqual([0, refunded]);
  }
});

test('a red dot asks for the nano material, which all suits need, and not for the others, which are left over', async () => {
  const { player, unlock, idle } = await openClient();
  await unlock(ViewIdConst.EQUIP_SUIT);
  // Covers the general ladder's costs only; a row without a cost adds nothing.
  const costs = [...m.st.table.cfg_itemequipsuitstage!.rows.values()].flatMap(({ suit_item = [] }) => suit_item);
  const kinds = uniq(costs.map(([id]) => id));
  const MANY = 100;
  const dots: boolean[] = [];
  for (const isNano of [false, true]) {
    // Removes what the previous round gave, so that only the materials given next can cause a dot.
    takeItems(
      player,
      kinds.map((id) => [id, m.bag_m.getNumByTabId(id)]),
    );
    // The first round gives 100 of each material except NANO and expects no dot; the second gives
    // only NANO and expects one.
    giveItems(
      player,
      kinds.filter((id) => (id === NANO) === isNano).map((id) => [id, MANY]),
    );
    await idle();
    pass(20);
    await idle();
    dots.push(m.equipbuild_m.ShowMainCitySuitDot());
  }
  expect(dots).toEqual([false, true]);
});
