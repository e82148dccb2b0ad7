/*
 * Lets the player pick a locked hole of the shown hero and pay to open it. Choosing a hero fills
 * the slots in HolePage, then the selection is limited to locked holes and the page is redrawn.
 * The price depends on how many holes are open, not on which one is picked, so a tap just moves
 * the mark.
 */
import { LanguageId } from '#src/config/LanguageId';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EnergyStoneUnlockViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneUnlockViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showCosts, wireCosts } from './costCells';
import { EnergyStoneModel } from './EnergyStoneModel';
import { HolePage, holeFiles } from './HolePage';
import { isHeld, nextHoleRow } from './StoneRedDots';
import { StonePage } from './stonePages';

declare global {
  interface Views {
    EnergyStoneUnlockView: EnergyStoneUnlockView;
  }
}

/** Unlocks a hero's holes. The player chooses which one is next. */
export class EnergyStoneUnlockView extends HolePage<EnergyStoneUnlockViewUI> {
  static readonly _name = StonePage.unlock;
  static readonly ress = [...EnergyStoneUnlockViewUI.ress, ...holeFiles];
  static instance: EnergyStoneUnlockView | undefined;
  protected readonly rules = LanguageId.ENERGY_UNLOCK_RULE;

  override afterInit(): void {
    EnergyStoneUnlockView.instance = this;
    this.ui = new EnergyStoneUnlockViewUI();
    this.wireHoles();
    wireCosts(this.ui.list);
    EngineUtil.bindClickEvent(this.ui.btn_unlock, this.unlock, this);
  }

  override afterShow(): void {
    super.afterShow();
    // The bag can change while the page is open; only the costs need redrawing then, as holes come
    // from the hero's record.
    this.whileShown(m.bag_m.item_num_change, this.showNextCosts);
  }

  protected hasRedDot(hid: Id): boolean {
    return m.energystone_m.redDotUnlock(hid);
  }

  override selectRole(hid: Id): void {
    super.selectRole(hid);
    // Needs the slots that super.selectRole has just filled. With holes 2 and 3 open this gives 0,
    // 3, 4 and so on, and 0 is the default choice.
    const locked = this.energy_hole_list.flatMap(({ unlock }, index) => (unlock ? [] : index));
    this.hole.keep(locked, locked[0], hid);
    this.refreshView();
  }

  refreshView(): void {
    this.drawHoles();
    const { list, txt_none, btn_unlock } = this.ui;
    const row = this.nextRow;
    list.visible = Boolean(row);
    txt_none.visible = !row;
    this.showNextCosts();
    btn_unlock.enabled = Boolean(row);
    btn_unlock.label = row ? '解  锁' : '全部解锁';
  }

  private showNextCosts(): void {
    showCosts(this.ui.list, this.nextRow?.unlock_cost);
  }

  onSelect(index: number): void {
    if (this.energy_hole_list[index]?.unlock) {
      D2TweenEffectUtil.showTipsDownToUp('孔位已经开启', 26);
      return;
    }
    this.hole.choose(index);
    this.markHole();
  }

  private get nextRow() {
    // Undefined without a record, with all holes open, or when the table has no row for this
    // number of open holes.
    return this.record ? nextHoleRow(this.record) : undefined;
  }

  private unlock(): void {
    const costs = this.nextRow?.unlock_cost;
    if (!costs || this.select_index < 0) return;
    // The first cost that is not covered opens its item tip instead of sending the request.
    const missing = costs.find((cost) => !isHeld(cost));
    if (missing) void GameUtil.openItemsTip(missing[0]);
    else void EnergyStoneModel.reqUnlock(this.hero_id, this.select_index + 1);
  }
}
