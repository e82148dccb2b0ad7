/*
 * Lets the player pick how many spare stones of each kind to decompose, and sends the choice. The
 * selection is the model's `dec_map`, keyed by `base_id`, so the cells' events, the select-all
 * button and `decReq` work on the same map. Opening the panel or changing a filter goes through
 * `updateList`, which empties the selection, while single steps go through `choose`, which keeps
 * the other kinds. The stones on offer are computed afresh from the bag on each read of `slots`.
 */
import { timer } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRules } from '#src/Bus/Common/showRules';
import { TopCoinType } from '#src/config/currency';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NatureDecUI } from '#src/ui/scenes/Nature/NatureDecUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { CAPACITY } from './NatureBag';
import { NaturePage } from './natureWindow';
import { StoneFilters } from './StoneFilters';
import type { StoneSlot } from './view/NatureBagRender';
import { NatureDecRender, spare } from './view/NatureDecRender';

declare global {
  interface Views {
    NatureDec: NatureDec;
  }
}

/** Text ids of the rules. */
const RULES = [53300, 53301];

/** Turns spare talent stones into shards. */
export class NatureDec extends UIPanel<NatureDecUI> {
  static readonly _name = 'NatureDec';
  static readonly ress = NatureDecUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private filters: StoneFilters;

  override afterInit(): void {
    this.ui = new NatureDecUI();
    const { popView, combox_type, combox_career, list, btn_all, btn_dec, box_help } = this.ui;
    popUpOf(popView, () => this.onHide());
    this.filters = new StoneFilters(combox_type, combox_career, () => this.updateList());
    cellsOf(list, { draw: (cell, slot: StoneSlot) => (cell.node as NatureDecRender).update(slot) });
    EngineUtil.bindClickEvent(btn_all, this.onBtnAllClick, this);
    EngineUtil.bindClickEvent(btn_dec, this.decompose, this);
    EngineUtil.bindClickEvent(box_help, () => showRules(...RULES));
  }

  override afterShow(): void {
    this.whileShown(NatureDecRender.addSingle, (slot) => this.choose(slot, 1));
    this.whileShown(NatureDecRender.delSingle, (slot) => this.choose(slot, -1));
    this.updateList();
  }

  /**
   * Drops the selection because `decReq` sends the whole map: kinds hidden by a new filter would
   * otherwise still be decomposed.
   */
  updateList(): void {
    this.chosen.clear();
    this.showTotal();
    timer.callLater(this, this.drawStones);
  }

  /** Selects all spare stones that the filters show. */
  onBtnAllClick(): void {
    this.chosen.clear();
    for (const slot of this.slots) this.chosen.set(slot.stones.base_id, spare(slot));
    this.refresh();
  }

  private get chosen(): Map<number, number> {
    return m.nature_m.model.dec_map;
  }

  /**
   * Stones are wrapped before filtering because `spare` takes a slot. The cut to the capacity
   * comes first, as in the bag, so both panels draw on the same stones.
   */
  private get slots() {
    return m.nature_m.model.stone_list
      .slice(0, CAPACITY)
      .map((stones) => ({ stones }))
      .filter((slot) => spare(slot) > 0 && this.filters.passes(slot.stones));
  }

  private drawStones(): void {
    const { slots } = this;
    // The length can't be negative, since `slots` holds at most `CAPACITY` entries. With 12 spare
    // kinds, 198 empty cells follow.
    const empty = Array.from({ length: CAPACITY - slots.length }, () => ({ stones: undefined }));
    this.ui.list.array = [...slots, ...empty];
  }

  private choose(slot: StoneSlot, step: number): void {
    const kind = slot.stones?.base_id ?? 0;
    const count = (this.chosen.get(kind) ?? 0) + step;
    // Keeps the count between 0 and the spare number. With 3 spare, a step up from 3 gives min(3,
    // 4) = 3, and a step down from 0 gives max(0, -1) = 0. A kind may therefore stay in the map
    // with count 0, so readers must test the count and not the presence of the key.
    this.chosen.set(kind, Math.max(0, Math.min(spare(slot), count)));
    this.refresh();
  }

  private refresh(): void {
    this.ui.list.refresh();
    this.showTotal();
  }

  private showTotal(): void {
    // Sums only the shards: 4 stones of a kind that yields 10 of the `nature` currency add 40. A
    // kind that yields another currency, or has no table row, adds 0.
    const gains = Array.from(this.chosen, ([kind, count]) => {
      const [currency, amount] = m.st.table.cfg_talentStone.row(kind)?.decompose ?? [0, 0];
      return currency === TopCoinType.nature ? count * amount : 0;
    });
    this.ui.txt_num.text = String(gains.reduce((sum, gain) => sum + gain, 0));
    // `every` is true for an empty map, so the button is also gray when nothing has been chosen.
    this.ui.btn_dec.gray = [...this.chosen.values()].every((count) => count === 0);
  }

  private async decompose(): Promise<void> {
    // A failed request leaves the selection and the list as they are, so the player can try again.
    if (!(await m.nature_m.model.decReq())) return;
    this.showTotal();
    // Draws directly instead of calling `updateList`, which would clear what the player selected
    // while the request was running.
    this.drawStones();
    // The bag needs no request of its own here, because it draws from the `stone_list` that
    // `decReq` has just updated.
    m.uiMgr.shownUI(NaturePage.bag)?.onUpdateUI();
  }
}
