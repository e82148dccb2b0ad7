/*
 * Lets the player mark stones in the bag and decompose them in one request, and sets up automatic
 * decomposition by rarity. The marks live in a map that outlasts redraws: refreshView reconciles
 * it with the bag, and count derives the totals and the state of the button from it. The automatic
 * settings are drawn from bagData and sent as a pair, the check mark and the chosen rarity,
 * whenever either one changes.
 */
import type { Label } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EnergyStoneDecomViewUI } from '#src/ui/scenes/EnergyStone/EnergyStoneDecomViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { STONE_CAPACITY } from './EnergyStoneBagView';
import { EnergyStoneModel } from './EnergyStoneModel';
import { stoneFiles } from './HolePage';
import { stoneRow } from './StoneRedDots';
import { POPUP_CELLS, type StoneEntry, stoneEntries } from './stoneLook';

declare global {
  interface Views {
    EnergyStoneDecomView: EnergyStoneDecomView;
  }
}

/** Decomposes several stones at once and configures automatic decomposition. */
export class EnergyStoneDecomView extends UIPanel<EnergyStoneDecomViewUI> {
  static readonly _name = 'EnergyStoneDecomView';
  static readonly ress = [...EnergyStoneDecomViewUI.ress, ...stoneFiles];
  static instance: EnergyStoneDecomView | undefined;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /** Maps instance ids to item ids, in selection order. */
  private readonly selected = new Map<Id, number>();
  /**
   * Index into choices, counted from 0. The rarity in bagData and in the request is one higher.
   */
  private choice = 0;

  override afterInit(): void {
    EnergyStoneDecomView.instance = this;
    this.ui = new EnergyStoneDecomViewUI();
    const { popView, list, btn_decom, btn_cannel, btn_sign, vbox_parent } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_cannel, this.onHide, this);
    EngineUtil.bindClickEvent(btn_decom, this.decompose, this);
    cellsOf(list, {
      draw: ({ img_select }, { id }: StoneEntry) => {
        img_select.visible = this.selected.has(id);
      },
      buttons: { icon: ({ id, item_id }) => id && this.toggle(id, item_id) },
    });
    if (this.autoMark) this.autoMark.checkCb = () => this.setAuto();
    // Builds a handler for either direction: the sign button opens the menu, and a tap on the
    // menu's own box closes it.
    const openMenu = (isOpen: boolean) => () => {
      vbox_parent.visible = isOpen;
    };
    EngineUtil.bindClickEvent(btn_sign, openMenu(true));
    EngineUtil.bindClickEvent(vbox_parent, openMenu(false));
    this.choices.forEach((box, choice) => {
      EngineUtil.bindClickEvent(box, () => {
        // The choice must be stored first, because setAuto sends whatever is stored.
        this.showChoice(choice);
        this.setAuto();
      });
    });
  }

  override afterShow(): void {
    // Cleared before the redraw, so the view opens with nothing marked even if the same stones are
    // still in the bag.
    this.selected.clear();
    this.refreshView();
    this.ui.list.scrollTo(0);
    this.ui.vbox_parent.visible = false;
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { list, no_energy, select_num, shard_num } = this.ui;
    const { stone_list = [], auto_decompose = false, rare = 1 } = m.energystone_m.bagData ?? {};
    // Drops the marks of stones that have left the bag, before the list and the totals are drawn
    // from the map. Deleting the current key while iterating over a Map is well defined.
    for (const id of this.selected.keys()) if (!stone_list.some((stone) => stone.id === id)) this.selected.delete(id);
    this.autoMark?.setCheckShow(auto_decompose);
    // Rarity 1 is choice 0, which is box4. Without bag data the defaults are rarity 1 and
    // automatic decomposition off.
    this.showChoice(rare - 1);
    // The same limit serves for padding and for cutting, so a fuller bag shows just its first
    // POPUP_CELLS entries here.
    showRecords(list, ['frame', 'icon'], stoneEntries(stone_list, POPUP_CELLS).slice(0, POPUP_CELLS));
    list.visible = stone_list.length > 0;
    no_energy.visible = !list.visible;
    this.count();
    // The lines below replace what count has just written, so they have to run after it: with
    // nothing marked, the shard total is hidden and the bag's capacity is shown.
    if (this.selected.size > 0) return;
    shard_num.visible = false;
    select_num.text = `0/${m.st.generalCfg(STONE_CAPACITY) ?? 0}`;
  }

  private get autoMark(): CheckBoxComp | undefined {
    return this.ui.check_auto.getComponent(CheckBoxComp);
  }

  // ── Stones ──

  private toggle(id: Id, itemId: number): void {
    // Map.delete returns false for a missing key, so one call both unmarks a marked stone and
    // detects an unmarked one. A stone that is marked again moves to the end of the order.
    if (!this.selected.delete(id)) this.selected.set(id, itemId);
    this.ui.list.refresh();
    this.count();
  }

  private count(): void {
    const { select_num, shard_num, btn_decom } = this.ui;
    btn_decom.gray = this.selected.size === 0;
    // Takes the amount from the first yield of each marked stone, and 0 where there is no row or
    // yield. Two stones that yield 5 and 8 show 13.
    const shards = [...this.selected.values()].map((kind) => stoneRow(kind)?.resolve_item[0]?.[1] ?? 0);
    shard_num.visible = true;
    shard_num.text = String(shards.reduce((sum, count) => sum + count, 0));
    select_num.text = `${this.selected.size} / ${POPUP_CELLS}`;
  }

  private decompose(): void {
    // The marks are not cleared here. A successful reply replaces the bag's list and redraws this
    // view, which drops the stones that are gone, while a failed request leaves the marks in place
    // for another try.
    if (this.selected.size > 0) void EnergyStoneModel.reqDecom([...this.selected.keys()]);
    else showRefusal('没有选中能量石');
  }

  // ── Automatic decomposition ──

  private get choices(): readonly NodeWith<{ sign: Label }>[] {
    // Ordered by rising rarity and not by position on the screen: the place in this array plus 1
    // is the rarity that is sent.
    const { box4, box3, box2, box1 } = this.ui;
    return [box4, box3, box2, box1];
  }

  private showChoice(choice: number): void {
    this.choice = choice;
    const box = this.choices[choice];
    this.ui.select_sign.text = box ? childrenOf(box).sign.text : '';
  }

  /**
   * Sends both settings together. If the check box component is missing, automatic decomposition
   * is sent as off.
   */
  private setAuto(): void {
    void EnergyStoneModel.reqAuto(this.autoMark?.isCheck ?? false, this.choice + 1);
  }
}
