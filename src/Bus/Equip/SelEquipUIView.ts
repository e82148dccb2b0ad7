/*
 * Fills a paged list with the bag pieces that fit the selected part, leaving out expired ones, and
 * shows links to places that give such equipment when none remain. Each opening starts a fill,
 * which waits for the server's expiry answers before it touches the list. A tapped piece closes
 * this view and opens its detail popup, from where it can be worn. Pages are kept between openings
 * and only refilled.
 */
import { Label, NodeEvent, set } from '#engine';
import { fadeIfEmpty } from '#src/Bus/Bag/goodsLook';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { ItemType } from '#src/config/itemKinds';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import type { Id, Pt_GoodsMsg } from '#src/proto';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SelEquipViewUI } from '#src/ui/scenes/equip/SelEquipViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { EquipPartId } from './equipParts';
import { isPetOver } from './isPetOver';
import { PagedCells } from './PagedCells';

declare global {
  interface Views {
    SelEquipUIView: SelEquipUIView;
  }
}

const { headicon } = ResConfig.engineUIRes.atlas;
const NO_PICTURE = 'uiRes/headicon/head_icon.png';
const LINK = {
  fontSize: 24,
  color: '#2ce309',
  underline: true,
  height: 34,
  valign: 'middle',
  mouseEnabled: true,
} as const;

/** Returns the `cfg_general` row that lists where equipment for a part can be obtained. */
function waysRow(part: number): number {
  // The pet and mecha slots have rows of their own, so they are tested before the armour group.
  // Part 8 is in DEFENSE_PARTID and gives 51, while part 6 is not and gives 52.
  if (part === EquipPartId.PET_PARTID) return 54;
  if (part === EquipPartId.MECHA_PARTID) return 53;
  return EquipPartId.DEFENSE_PARTID.some((id) => id === part) ? 51 : 52;
}

interface Piece {
  readonly id?: Id;
  readonly tab_id?: number;
  readonly frame: string;
  readonly skin: string;
  readonly num: string;
  readonly goodsType: number;
  /** Comparison with the worn piece. Undefined if there is nothing to compare or no difference. */
  readonly arrow?: 'up' | 'down';
}

/**
 * Has no id, so showPiece ignores a tap on it, and its empty skin is what drawPiece passes to
 * fadeIfEmpty.
 */
const filler: Piece = { frame: rareFrameSrc[1]!, skin: '', num: '', goodsType: 0 };

/** Offers the bag's equipment for one part of the current hero. */
export class SelEquipUIView extends UIPanel<SelEquipViewUI> {
  static readonly _name = 'SelEquipUIView';
  static readonly ress = [...SelEquipViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  declare private cells: PagedCells<Piece, SelEquipViewUI['page']>;
  /** Incremented on every fill, so that replies for an earlier one can be ignored. */
  private turn = 0;

  override afterInit(): void {
    this.ui = new SelEquipViewUI();
    const { black, btn_close, list_panel, page, l_arrow, r_arrow } = this.ui;
    for (const node of [black, btn_close]) EngineUtil.bindClickEvent(node, this.onHide, this);
    this.cells = new PagedCells({
      panel: list_panel,
      page,
      filler,
      draw: drawPiece,
      // Discards the promise explicitly, because the tap handler returns nothing.
      tap: (piece) => void this.showPiece(piece),
      arrows: [l_arrow, r_arrow],
    });
  }

  override afterShow(): void {
    void this.fill();
  }

  private async fill(): Promise<void> {
    // If a second fill starts while the first waits, the first holds 1 and the field holds 2, so
    // the first returns without drawing.
    const turn = ++this.turn;
    const part = m.equip_m.getEquipPart();
    const { box_gain, scrollTips_box, list_panel } = this.ui;
    // Hide the lists until the expiry checks return, or they would still show another part's pieces.
    for (const box of [box_gain, list_panel]) box.visible = false;
    const pieces = m.bag_m.getBagEquipsByPart(part) ?? [];
    // Promise.all keeps the order of its input, so areOver[index] belongs to pieces[index] in the
    // filter below.
    const areOver = await Promise.all(pieces.map(isOver));
    if (turn !== this.turn) return;
    // Pieces without an item row make pieceOf return undefined, and flatMap drops them through the
    // empty array.
    const shown = pieces.filter((_, index) => !areOver[index]).flatMap((piece) => pieceOf(piece) ?? []);
    const isEmpty = shown.length === 0;
    box_gain.visible = isEmpty;
    scrollTips_box.visible = !isEmpty;
    list_panel.visible = !isEmpty;
    this.cells.show(shown);
    if (isEmpty) this.showWays(part);
  }

  private async showPiece({ id, tab_id }: Piece): Promise<void> {
    if (!id || !tab_id) return;
    if (!m.st.getEquipItem(tab_id)) {
      ELog.w('装备表无此装备！', tab_id);
      return;
    }
    // Closes before the popup is awaited, so the list cannot be tapped again while it loads.
    this.onHide();
    const wear = (): void => {
      m.tip_m.hideDetail();
      m.equip_m.wearInEquip(id);
    };
    const panel = await (await m.tip_m.showDetail()).bag(tab_id, id);
    panel?.comp_BtnArray([['穿戴', wear, MAIN_ACTION]]);
  }

  private showWays(part: number): void {
    const { html_box } = this.ui;
    // Walks a copy, since destroying a link can shorten the children list during the loop.
    for (const link of [...html_box.children]) link.destroy();
    // The ids sit in a nested list: a `value2` of [[390201]] gives [390201]. A missing row or a
    // first entry that is no array leaves the box without links.
    const [viewIds] = m.st.generalCfgItem(waysRow(part))?.value2 ?? [];
    for (const viewId of Array.isArray(viewIds) ? viewIds : []) {
      const row = m.st.getUIViewItem(viewId);
      if (!row) continue;
      const link = set(new Label(), { ...LINK, text: row.name });
      // Handed over as a callback, so openViewById decides when this view and the equipment window
      // close.
      link.on(NodeEvent.CLICK, this, () => void m.main_m.openViewById(viewId, () => this.leave()));
      html_box.addChild(link);
    }
  }

  private leave(): void {
    this.onHide();
    m.uiMgr.hideUI('EquipUIView');
    m.common_tab.hideETabView();
  }
}

/**
 * Asks the server only about items with an activation time; others resolve to false without a
 * request.
 */
const isOver = async ({ id, base_id }: Pt_GoodsMsg): Promise<boolean> =>
  Boolean(m.st.GetItemData(base_id)?.activation_time) && isPetOver(id);

/**
 * Compares with the worn score: against 10, a score of 12 gives 'up' and 8 gives 'down'. An equal
 * score, or no worn score, leaves `arrow` out altogether. A rarity of 0 or none takes the frame of
 * rarity 1.
 */
function pieceOf({ id, base_id, num, score }: Pt_GoodsMsg): Piece | undefined {
  const item = m.st.GetItemData(base_id);
  if (!item) return undefined;
  const worn = m.equip_m.getCurEqScore();
  return {
    id,
    tab_id: base_id,
    frame: rareFrameSrc[item.rare || 1]!,
    skin: item.src || NO_PICTURE,
    num: num > 1 ? String(num) : '',
    goodsType: item.type,
    ...(worn !== undefined && worn !== score && { arrow: score > worn ? 'up' : 'down' }),
  };
}

function drawPiece(cell: CellOf<SelEquipViewUI['page']>, { skin, goodsType, arrow }: Piece): void {
  fadeIfEmpty(cell, skin);
  cell.chip.visible = goodsType === ItemType.Chip;
  cell.better.visible = Boolean(arrow);
  // The skin is set only when there is an arrow; otherwise the hidden image keeps its former one.
  if (arrow) cell.better.skin = `uiRes/headicon/ty_arrow_${arrow}.png`;
}
