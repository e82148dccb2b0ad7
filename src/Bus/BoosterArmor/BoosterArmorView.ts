/*
 * Shows the slots, suits and score of the hero in the module's selection, and lets the player
 * switch heroes. Drawing reads the module afresh each time, so changing the hero means storing the
 * id and then calling onUpdateUI. A tap stores the slot or suit in the selection first and then
 * opens the matching tip or popup, which reads it from there.
 */
import { set } from '#engine';
import { drawBooster } from '#src/Bus/Common/drawBooster';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import type { Id, Pt_PosArmorEquip } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BoosterArmorViewUI } from '#src/ui/scenes/BoosterArmor/BoosterArmorViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { partRow, type SuitRow } from './BoosterArmorConst';

declare global {
  interface Views {
    BoosterArmorView: BoosterArmorView;
  }
}

const [REACHED, MISSED] = ['#2ce309', '#FD3F3F'];

/** One hero's slots, suits and score. */
export class BoosterArmorView extends UIPanel<BoosterArmorViewUI> {
  static readonly _name = 'BoosterArmorView';
  static readonly ress = BoosterArmorViewUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new BoosterArmorViewUI();
    const { partList, armorSkillList, btn_collect } = this.ui;
    cellsOf(partList, { draw: drawSlot, tap: tapSlot });
    cellsOf(armorSkillList, { draw: drawSuit, tap: tapSuit });
    EngineUtil.bindClickEvent(btn_collect, () => m.boosterArmor_m.showArmorCollection());
  }

  override afterShow(): void {
    const armor = m.boosterArmor_m;
    // The request is not awaited. The page is drawn at once from the data at hand, and the reply
    // triggers a refresh of its own.
    void armor.reqAllEquipPart();
    // A hero chosen earlier is kept. With none chosen, the first one is stored before drawing,
    // since the slots and the score depend on it; if there are no heroes the id stays 0.
    if (!armor.getCurHid()) armor.setCurHid(m.role_m.getRoleByIndex(0)?.h_id ?? 0);
    this.onUpdateUI();
    void this.showHeroes();
  }

  override onUpdateUI(): void {
    const armor = m.boosterArmor_m;
    const { partList, armorSkillList, r_power } = this.ui;
    partList.array = armor.getCurEquipedParts();
    armorSkillList.array = Object.values(armor.getOppoSuitCfg());
    r_power.text = String(armor.getCurEquipedScore());
    m.common_tab.refreshRoleList();
  }

  private async showHeroes(): Promise<void> {
    const armor = m.boosterArmor_m;
    const choose = (hid: Id): void => {
      armor.setCurHid(hid);
      this.onUpdateUI();
    };
    // A hero's head gets a dot for parts that can be inserted or replaced. A possible composition
    // does not count here, though it does light the slot itself.
    const hasRedDot = (hid: Id): boolean => armor.hasCanInsertByHid(hid) || armor.hasCanReplaceByHid(hid);
    await m.common_tab.showRoleListIn(this.ui.main_box, choose, hasRedDot, null, { centerX: 0, top: 0 });
    // Needs the list to exist, so it waits for showRoleListIn and then reads the current id again.
    m.common_tab.selectRoleByHid(armor.getCurHid());
  }
}

function drawSlot(cell: CellOf<BoosterArmorViewUI['partList']>, slot: Pt_PosArmorEquip): void {
  const armor = m.boosterArmor_m;
  const part = partRow(slot.config_id);
  drawBooster(cell, part);
  cell.lock.visible = !slot.flag;
  cell.add_img.visible = slot.flag && !part;
  // A filled slot gets a dot when its part can be composed or replaced, an empty one when the bag
  // has something to insert.
  cell.itemRedDot.visible = part
    ? armor.hasCanComposeByPart(slot) || armor.hasCanReplaceByPart(slot)
    : armor.hasCanInsertByPart(slot);
  // Runs after drawBooster so that the unlock condition replaces the part's name in a locked slot.
  if (!slot.flag) cell.part_name.text = conditionOf(slot);
}

/** Returns the unlock condition of a locked slot. */
function conditionOf({ index_id }: Pt_PosArmorEquip): string {
  // The level is named first and the stage only once the level is met. With an unlock level of 40,
  // a hero at 35 sees the level text; at 40 the chapter and section appear, or nothing if there is
  // no such stage.
  const { lv_unlock = 0, instance_unlock } = m.st.table.cfg_armorSuitUnlock.row(index_id) ?? {};
  if ((m.role_m.getRoleGrade(m.boosterArmor_m.getCurHid()) ?? 0) < lv_unlock) return `${lv_unlock}级解锁`;
  const stage = m.st.table.cfg_instanceplot.row(instance_unlock);
  return stage ? `通关${stage.chapter}-${stage.section}解锁` : '';
}

function tapSlot({ flag, index_id, armor_id, config_id }: Pt_PosArmorEquip): void {
  const armor = m.boosterArmor_m;
  // All three values are stored before anything opens, because the tip, the select tip and the
  // requests take them from the selection. They are stored for a locked slot as well, which then
  // just shows a message.
  armor.setCurSelectConfigId(config_id);
  armor.setCurSelectPartId(armor_id);
  armor.setCurSelectIndex(index_id);
  if (!flag) D2TweenEffectUtil.showTipsDownToUp(text(LanguageId.ARMOR_TIP_1), 35, true);
  else if (armor_id) void armor.showPartTip();
  else void armor.showArmorSelect();
}

/** Shows the level that the parts are working towards, or the last one once they are beyond it. */
function drawSuit(cell: CellOf<BoosterArmorViewUI['armorSkillList']>, levels: readonly SuitRow[]): void {
  const count = m.boosterArmor_m.getSuitPartNum(levels[0]!.id);
  // Finds the first level that needs at least as many parts as are worn. For levels of 3, 6 and 9,
  // wearing 4 gives 4/6 in red and wearing 6 gives 6/6 in green. Wearing 10 finds none, so the
  // last level shows 10/9 in green.
  const { icon, name, item_num } = levels.find((level) => level.item_num >= count) ?? levels.at(-1)!;
  const color = count >= item_num ? REACHED : MISSED;
  cell.itemIcon.skin = icon;
  set(cell.name, { text: name, color });
  set(cell.num, { text: `${count}/${item_num}`, color });
}

function tapSuit(levels: readonly SuitRow[]): void {
  // The id of the first level stands for the whole suit; the popup adds 1 and 2 to it to find the
  // others.
  m.boosterArmor_m.setCurSelectSuitId(levels[0]!.id);
  void m.boosterArmor_m.showSuitTip();
}
