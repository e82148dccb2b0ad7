/*
 * Shows the current drone's step and sends its upgrades. `stepState` decides what is on the page:
 * a level step uses materials and a chance, a grade step a fixed cost, and other states only a
 * text. The base class calls `showDetails` with the current drone. Material choices live in the
 * drone's `costItems`, which the picker and `autoSelect` both fill.
 */
import { minBy } from 'es-toolkit';
import { set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { CERTAIN } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { AssassinUpgradeViewUI } from '#src/ui/scenes/Assassin/AssassinUpgradeViewUI';
import { ColorConst } from '#src/ui/text/textColors';
import { showRefusal } from '#src/ui/tips/refusals';
import type { AssassinItem } from './AssassinItem';
import { drawAttribute, drawMaterial, showActivationCost } from './droneCells';
import { ShowcasePage } from './ShowcasePage';

declare global {
  interface Views {
    AssassinUpgradeUIView: AssassinUpgradeUIView;
  }
}

/** Raises a drone level by level with luck materials, and breaks through its grades. */
export class AssassinUpgradeUIView extends ShowcasePage<AssassinUpgradeViewUI> {
  static readonly _name = 'AssassinUpgradeUIView';
  static readonly ress = AssassinUpgradeViewUI.ress;

  override afterInit(): void {
    this.ui = new AssassinUpgradeViewUI();
    const { list_attr, list_nextAttr, list_materials, btn_auto, btn_upgrade } = this.ui;
    this.initShowcase({ rules: LanguageId.ASSASSIN_RULE_DES_2, hasDots: false });
    cellsOf(list_attr, { draw: drawAttribute });
    cellsOf(list_nextAttr, { draw: (cell, [, value]: Pair) => set(cell.value, { text: ` +${value}` }) });
    cellsOf(list_materials, {
      draw: drawMaterial,
      // Outside a level step the slots are locked, and a tap does nothing.
      tap: () => m.assassin_m.getcurAssassinData()?.stepState === 'level' && m.assassin_m.showSelectedUI(),
    });
    EngineUtil.bindClickEvent(btn_auto, autoSelect);
    EngineUtil.bindClickEvent(btn_upgrade, this.upgrade, this);
  }

  protected showDetails(drone: AssassinItem): void {
    const { ui } = this;
    const state = drone.stepState;
    const [isLevel, isGrade, isMaximum] = [state === 'level', state === 'grade', state === 'maximum'];
    set(ui.txt_state, {
      text: text(LanguageId.ASSASSIN_UPGRADE, drone.class) + text(LanguageId.ASSASSIN_LEVEL, drone.lv),
      color: drone.isActive ? ColorConst.COLOR_GREEN : ColorConst.COLOR_RED,
    });
    set(ui.txt_nextTip, { visible: isLevel, text: nextGradeHint(drone) });

    // A drone without a current or next step gets an empty list.
    ui.list_attr.array = drone.step?.attributes ?? [];
    ui.list_nextAttr.array = drone.nextStep?.attributes ?? [];
    ui.list_nextAttr.visible = ui.img_arrow.visible = !isMaximum;

    ui.list_materials.array = drone.costItems;
    set(ui.txt_rate, { visible: isLevel, text: text(LanguageId.ASSASSIN_PROBILITY, drone.chance) });
    ui.btn_auto.visible = isLevel;
    ui.list_cost.visible = isGrade;
    showActivationCost(ui.list_cost, drone);
    set(ui.btn_upgrade, {
      visible: isLevel || isGrade,
      label: text(isGrade ? LanguageId.ASSASSIN_UPGRADE_LEVEL : LanguageId.ASSASSIN_CONSTRUCT),
    });
    // This text takes the place of the upgrade button, so one of the two is visible in each state.
    set(ui.txt_max, {
      visible: !ui.btn_upgrade.visible,
      text: text(isMaximum ? LanguageId.ASSASSIN_MAX : LanguageId.ASSASSIN_NOT_ACTIVE),
    });
  }

  private upgrade(): void {
    // The argument is true for a grade step and false otherwise. The reply is not awaited, so the
    // list scrolls back at once.
    void m.assassin_m.wingAssassin(m.assassin_m.getcurAssassinData()?.stepState === 'grade');
    this.scrollToStart();
  }
}

/** Returns the hint that says how many levels are left before the next grade. The last grade has no hint. */
function nextGradeHint({ AssassinSmallItems: entries, class: grade, lv }: AssassinItem): string {
  // The last entry's `lv` serves as the number of grades. Without entries it is 0, and the next
  // line returns before anything is divided by it.
  const grades = entries.at(-1)?.AssassinCfg.lv ?? 0;
  if (grade >= grades) return '';
  if (lv === 0) return text(LanguageId.ASSASSIN_NEXT_TIP, 1, 1);
  // Entries divided by grades gives the levels of one grade. With 5 levels per grade, a drone at
  // grade 2, level 1 gets 5 - 1 = 4 levels left until grade 3.
  return text(LanguageId.ASSASSIN_NEXT_TIP, Math.floor(entries.length / grades) - lv, grade + 1);
}

/**
 * Fills the empty slots with the best material that fits, or one with the cheapest if each adds more than is missing. The
 * fit is judged by the chance before the first one.
 */
function autoSelect(): void {
  const drone = m.assassin_m.getcurAssassinData();
  if (drone?.stepState !== 'level' || drone.chance >= CERTAIN) return;
  const missingChance = CERTAIN - drone.chance;
  // This is a function because filling a slot lowers the spare count, so the list must be read
  // again for the next slot.
  const spares = (): number[] => drone.materialIds.filter((id) => drone.spareCount(id) > 0);
  // The last id that fits is taken as the best, which holds only while `materialIds` runs from the
  // lowest luck to the highest.
  const fitting = (): number | undefined =>
    spares()
      .filter((id) => drone.luckOf(id) <= missingChance)
      .at(-1);
  // With nothing spare at all this is undefined too, and the loop below then reports the shortage.
  const cheapest = fitting() ? undefined : minBy(spares(), (id) => drone.luckOf(id));
  for (const slot of drone.costItems.filter(({ selected_data }) => !selected_data)) {
    if (drone.chance >= CERTAIN) break;
    // Asking again for each slot lets the choice fall back to a weaker material when the better
    // one runs out. With one spare and five empty slots, one is filled and four refusals are
    // shown.
    const itemId = cheapest ?? fitting();
    if (itemId) slot.selected_data = drone.spareStacks(itemId)[0] ?? null;
    else showRefusal('【材料不足】');
  }
  m.assassin_m.redraw();
}
