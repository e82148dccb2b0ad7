/*
 * Shows the level, attributes and cost of the stone in the chosen hole, and sends strengthening
 * requests while the button is held. selectRole limits the choice to filled holes, and refreshView
 * then either draws the chosen one through onSelect or falls back to showNothing. Both branches
 * set the same nodes, so a node that is added to one needs handling in the other.
 */
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { LanguageId } from '#src/config/LanguageId';
import type { Id } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import { EnergyStoneIntensifyViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneIntensifyViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { showCosts, wireCosts } from './costCells';
import { EnergyStoneModel } from './EnergyStoneModel';
import { HolePage, holeFiles } from './HolePage';
import { canStrengthen, levelOf, stoneRow, strengthenRow } from './StoneRedDots';
import { attributeName } from './stoneLook';
import { StonePage } from './stonePages';

declare global {
  interface Views {
    EnergyStoneIntensifyView: EnergyStoneIntensifyView;
  }
}

const FULL = '已满级';

/** Strengthens the stones that a hero wears, for as long as the button is held. */
export class EnergyStoneIntensifyView extends HolePage<EnergyStoneIntensifyViewUI> {
  static readonly _name = StonePage.intensify;
  static readonly ress = [...EnergyStoneIntensifyViewUI.ress, ...holeFiles];
  static instance: EnergyStoneIntensifyView | undefined;
  protected readonly rules = LanguageId.ENERGY_INTENSIFY_RULE;

  override afterInit(): void {
    EnergyStoneIntensifyView.instance = this;
    this.ui = new EnergyStoneIntensifyViewUI();
    this.wireHoles();
    wireCosts(this.ui.list);
    this.ui.btn_strong.getComponent(ButtonLongPress)?.holdTo(
      () => this.strengthen(),
      () => [this.hero_id, this.hole.key],
    );
  }

  override afterShow(): void {
    // Resets the page first, so that it cannot wipe anything the base class draws in its own
    // afterShow.
    this.showNothing();
    super.afterShow();
    // Strengthening uses up items, so the costs and red dots are redrawn whenever item counts
    // change while the page is shown.
    this.whileShown(m.bag_m.item_num_change, this.refreshView);
  }

  protected hasRedDot(hid: Id): boolean {
    return m.energystone_m.redDotIntensify(hid);
  }

  override selectRole(hid: Id): void {
    super.selectRole(hid);
    // Collects the indexes of the filled holes. The test is on the stone's id, so index 0 is kept:
    // ids 0, 7, 0, 9 give [1, 3], and hole 1 becomes the default.
    const filled = this.energy_hole_list.flatMap(({ id }, index) => (id ? index : []));
    this.hole.keep(filled, filled[0], hid);
    this.refreshView();
  }

  refreshView(): void {
    this.drawHoles((slot, index) => canStrengthen({ ...slot, hole_id: index + 1 }));
    // A negative index means that no hole is chosen. Otherwise the same path as a tap brings the
    // details up to date.
    if (this.select_index >= 0) this.onSelect(this.select_index);
    else this.showNothing();
  }

  onSelect(index: number): void {
    const slot = this.energy_hole_list[index];
    const limit = slot && stoneRow(slot.item_id)?.lv_limit;
    // Empty holes and stones without a level limit are ignored, which leaves the previous choice
    // and its details on the page.
    if (!slot?.id || !limit) return;
    this.hole.choose(index);
    this.markHole();
    this.ui.txt_none.visible = false;
    const level = levelOf(slot);
    const isFull = level >= limit;
    const { list_attr, list, box_cost, btn_strong, btn_dot, now_lv, next_lv, img_arrow } = this.ui;
    for (const node of [now_lv, next_lv, img_arrow]) node.visible = true;
    box_cost.visible = !isFull;
    btn_dot.visible = canStrengthen({ ...slot, hole_id: index + 1 });
    // The next level's values are matched by position, so both rows must list their attributes in
    // the same order. At the last level there may be no further row, and the empty array stands in
    // for it.
    const next = strengthenRow(level + 1)?.attribute ?? [];
    list_attr.array = (strengthenRow(level)?.attribute ?? []).map(
      ([id, value], place): RecordOf<typeof list_attr> => ({
        attr1: `${attributeName(id)}：+${value}`,
        attr2: isFull ? FULL : String(next[place]?.[1] ?? ''),
      }),
    );
    // The row of the current level holds the price of the step to the next one: going from 3 to 4
    // uses the cost of row 3.
    showCosts(list, strengthenRow(level)?.cost);
    now_lv.text = String(level);
    next_lv.text = isFull ? FULL : String(level + 1);
    btn_strong.enabled = !isFull;
    btn_strong.label = isFull ? FULL : '强  化';
  }

  private showNothing(): void {
    this.ui.txt_none.visible = true;
    const { list_attr, box_cost, btn_strong, btn_dot, now_lv, next_lv, img_arrow } = this.ui;
    list_attr.array = [];
    // Enabled although nothing is chosen, so that a press reaches strengthen and tells the player
    // to pick a hole. This also undoes the disabled state that a stone at its limit leaves behind.
    btn_strong.enabled = true;
    btn_strong.label = '强  化';
    for (const node of [now_lv, next_lv, img_arrow, btn_dot, box_cost]) node.visible = false;
  }

  private strengthen(): void {
    if (this.select_index < 0) showRefusal('请选择要强化的插槽');
    else void EnergyStoneModel.reqStrong(this.hero_id, this.select_index + 1);
  }
}
