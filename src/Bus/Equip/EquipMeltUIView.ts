/*
 * Shows the melting level with its attributes and lets the player choose which spare pieces to
 * melt. Each draw reads the current melting state, rebuilds the candidates and ticks them, then
 * sums their experience and previews the result. A tap changes one candidate and repeats only the
 * sum and the preview. The ticks are rebuilt with every draw, while the set of unticked ids lasts
 * until the page is shown again, so an update from outside keeps the player's choice.
 */
import { sumBy } from 'es-toolkit';
import type { Image } from '#engine';
import { fadeIfEmpty } from '#src/Bus/Bag/goodsLook';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Id, Pt_GoodsList } from '#src/proto';
import type { RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipMeltViewUI } from '#src/ui/scenes/Bag/EquipMeltViewUI';
import { observable, observer, render, runInAction } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { MeltState } from './Melting';
import { PagedCells } from './PagedCells';

declare global {
  interface Views {
    EquipMeltUIView: EquipMeltUIView;
  }
}

const { headicon, common2, frame } = ResConfig.engineUIRes.atlas;
const NO_PICTURE = 'uiRes/headicon/head_icon.png';

interface Candidate {
  readonly id?: Id;
  readonly tab_id?: number;
  readonly frame: string;
  readonly skin: string;
  readonly melt_num: number;
  ifTick: boolean;
}

/**
 * Pads the pages. It has no id, so `toggle` ignores taps on it and it can never be ticked.
 */
const filler: Candidate = { frame: rareFrameSrc[1]!, skin: '', melt_num: 0, ifTick: false };

/** Melts surplus equipment. Each melting level strengthens all heroes. */
@observer()
export class EquipMeltUIView extends UIPanel<EquipMeltViewUI> {
  static readonly _name = 'EquipMeltUIView';
  static readonly ress = [...EquipMeltViewUI.ress, headicon, common2, frame];
  override layerType = LayerType.PopUpUILayer;

  /** Experience from the ticked pieces. */
  @observable accessor addExpNum = 0;
  /** The ticked pieces, in the order they were ticked. */
  private readonly selected = new Map<Id, Candidate>();
  /** Those that the player has unticked since the page opened. */
  private readonly unticked = new Set<Id>();
  private level = 1;
  private exp = 0;
  /** Experience needed for the next level; 0 at the maximum level. */
  private needed = 0;
  declare private cells: PagedCells<Candidate, EquipMeltViewUI['page']>;

  override afterInit(): void {
    this.ui = new EquipMeltViewUI();
    const { UImask, btn_close, btn_back, btn_melt, btn_rule, list_panel, page } = this.ui;
    for (const node of [UImask, btn_close, btn_back]) EngineUtil.bindClickEvent(node, this.onHide, this);
    EngineUtil.bindClickEvent(btn_melt, this.melt, this);
    EngineUtil.bindClickEvent(btn_rule, () => showRules(LanguageId.RECYCLE_RULE, LanguageId.RECYCLE_RULED_DES_1));
    this.cells = new PagedCells({
      panel: list_panel,
      page,
      filler,
      draw: (cell, { skin, ifTick }) => {
        fadeIfEmpty(cell, skin);
        cell.tick.visible = ifTick;
      },
      tap: (candidate) => this.toggle(candidate),
    });
  }

  override afterShow(): void {
    // Must come before the draw, which ticks every piece whose id is not in this set.
    this.unticked.clear();
    this.draw();
  }

  override onUpdateUI(): void {
    if (this.isShow()) this.draw();
  }

  private draw(): void {
    const state = m.equip_m.getCurMeltData();
    // Without melting data, or at level 0, there is nothing to draw and the page closes itself.
    if (!state?.melting_lvl) {
      this.onHide();
      return;
    }
    const row = m.st.getMeltItem(state.melting_lvl);
    this.level = state.melting_lvl;
    this.exp = state.melting_exp;
    // A missing row counts as the maximum level, like a row with 0.
    this.needed = row?.melting ?? 0;
    const { lab_level, lab_progress, bar_now, attr_list, lab_none } = this.ui;
    lab_level.text = `等级：${this.level}`;
    lab_progress.text = this.needed > 0 ? `${this.exp}/${this.needed}` : 'MAX';
    fill(bar_now, this.needed > 0 ? this.exp / this.needed : 1);
    attr_list.array = (row?.attribute_melting ?? []).map(([id, value]): RecordOf<typeof attr_list> => {
      const { name = '', val = '' } = FormatUtil.returnAttrValItem(id, value) ?? {};
      return { name, value: `+${val}` };
    });
    lab_none.visible = attr_list.array.length === 0;
    this.offer(state);
  }

  /** Ticks all pieces but those that the player has unticked. */
  private offer({ item_list: pieces }: MeltState): void {
    // An item known to the item table but not to the equipment table closes the page. One that the
    // item table lacks too is only left out, by `candidateOf`.
    const unknown = pieces.find(({ item_id }) => m.st.GetItemData(item_id) && !m.st.getEquipItem(item_id));
    if (unknown) {
      ELog.w('装备表无此装备！', unknown.item_id);
      this.onHide();
      return;
    }
    const candidates = pieces.flatMap((piece) => candidateOf(piece, !this.unticked.has(piece.id)) ?? []);
    // Rebuilt from the new candidates, so pieces that are no longer offered cannot be sent for
    // melting.
    this.selected.clear();
    for (const candidate of candidates) {
      if (candidate.id && candidate.ifTick) this.selected.set(candidate.id, candidate);
    }
    this.cells.show(candidates, 1);
    this.ui.box_empty.visible = candidates.length === 0;
    this.count();
  }

  private toggle(candidate: Candidate): void {
    const { id } = candidate;
    if (!id) return;
    // The cells hold this same object, so changing it and refreshing is enough to move the tick.
    candidate.ifTick = !candidate.ifTick;
    if (candidate.ifTick) {
      this.selected.set(id, candidate);
      // Both collections change together; otherwise the next draw would undo the tap.
      this.unticked.delete(id);
    } else {
      this.selected.delete(id);
      this.unticked.add(id);
    }
    this.cells.refresh();
    this.count();
  }

  private count(): void {
    const sum = [...this.selected.values()].reduce((total, { melt_num }) => total + melt_num, 0);
    runInAction(() => {
      this.addExpNum = sum;
    });
    // The selection, level and experience are plain fields, so the preview is also called
    // directly: they can change while the sum stays the same, as with a piece worth 0.
    this.preview();
  }

  /** Previews the level and experience after melting. */
  @render preview(): void {
    const { addExpNum, needed, exp, level } = this;
    const { lab_gain, lab_price, lab_levels, bar_add, btn_melt } = this.ui;
    const isTop = needed === 0;
    const sum = exp + addExpNum;
    // With 0 of 10 points and a piece worth 12 the share is 1.2, which `fill` cuts to a full bar;
    // the surplus shows up in the levels gained.
    fill(bar_add, isTop ? 1 : sum / needed);
    lab_gain.text = `本次回收值：${isTop ? 0 : addExpNum}`;
    // At the highest level the pieces are sold.
    btn_melt.gray = this.selected.size === 0;
    lab_price.visible = isTop;
    lab_price.text = `可得金币：${this.price}`;
    lab_levels.visible = !isTop && sum >= needed;
    if (lab_levels.visible) lab_levels.text = `+${levelsGained(level, sum)}`;
  }

  private get price(): number {
    // The amount is the second entry of `price`: [2, 50] adds 50. Items without a price add 0.
    return sumBy([...this.selected.values()], ({ tab_id = 0 }) => m.st.GetItemData(tab_id)?.price?.[1] ?? 0);
  }

  private melt(): void {
    // The map's key is the id of the single piece, and `tab_id` goes out as `item_id`, the row in
    // the item table.
    const pieces = [...this.selected].map(([id, { tab_id = 0 }]) => ({ id, item_id: tab_id }));
    void m.equip_m.EquipMelt(pieces);
  }
}

/** The table lookup returns no value when the experience exceeds the maximum level. */
const levelsGained = (level: number, exp: number): number =>
  m.st.getAddRank(level, exp) ?? Math.max(0, m.st.table.cfg_melting.rows.size - level);

function fill(bar: Image, share: number): void {
  bar.fill = Math.min(1, share);
}

function candidateOf({ id, item_id }: Pt_GoodsList, ifTick: boolean): Candidate | undefined {
  // Items without a row yield undefined, which the caller's `flatMap` drops. A missing or zero
  // `rare` takes frame 1, and a piece without a melting value stays in the list with 0 points.
  const item = m.st.GetItemData(item_id);
  if (!item) return undefined;
  return {
    id,
    tab_id: item_id,
    frame: rareFrameSrc[item.rare || 1]!,
    skin: item.src || NO_PICTURE,
    melt_num: m.st.getEquipItem(item_id)?.melting ?? 0,
    ifTick,
  };
}
