/*
 * Shows two grids, one of fashions and one of footprints, for the hero that `m.fashion_m` holds as
 * the current one. `afterInit` describes each grid as a shelf, so that drawing and tapping share
 * one code path. Picking a hero stores its id and redraws both grids from it. Each redraw pairs
 * every table row with the hero's record of that outfit, and both the look of a cell and the
 * effect of a tap follow from this pair.
 */
import { LanguageId } from '#src/config/LanguageId';
import { formatText } from '#src/config/placeholders';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WardrobeViewUI } from '#src/ui/scenes/Fashion/WardrobeViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FashionPopupType, WARDROBE_CONST } from './fashionConst';
import { openPopup, outfitFiles } from './OutfitPage';
import type { OutfitRow, Outfits, Owned } from './Outfits';

declare global {
  interface Views {
    WardrobeView: WardrobeView;
  }
}

/**
 * Data of one cell. `data` is undefined as long as the hero does not own the outfit.
 */
interface Entry {
  readonly cfg: OutfitRow;
  readonly data: Owned | undefined;
}

/** One of the two grids. */
interface Shelf {
  readonly list: WardrobeViewUI['childBoxList'];
  readonly outfits: Outfits<OutfitRow>;
  /** Language ids of the activation prompt. */
  readonly question: readonly [text: number, yes: number, no: number];
  /**
   * Gets the hero and the outfit id, but only once the prompt is confirmed.
   */
  readonly activate: (hid: Id, id: number) => unknown;
  readonly open: (hid: Id) => unknown;
}

const { frameSkin, viewKey } = WARDROBE_CONST;
const CELLS_IN_ROW = 4;

/** Lists all outfits and how many of them a hero owns. */
export class WardrobeView extends UIPanel<WardrobeViewUI> {
  static readonly _name = viewKey.mainView;
  static readonly ress = [...WardrobeViewUI.ress, ...outfitFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Stays empty until `afterInit` has created the nodes; a redraw before that draws nothing.
   */
  private shelves: readonly Shelf[] = [];

  override afterInit(): void {
    this.ui = new WardrobeViewUI();
    const { attrBtn, childBoxList, childBoxList2 } = this.ui;
    EngineUtil.bindClickEvent(attrBtn, () => openPopup(FashionPopupType.attr_ward));
    const { FASHION_TIP_DES, FASHION_TIP_SUBMIT, FASHION_TIP_CANCEL } = LanguageId;
    const { TRACK_TIP_DES, TRACK_TIP_SUBMIT, TRACK_TIP_CANCEL } = LanguageId;
    // The `open` and `activate` functions are handed over detached from `m.fashion_m` and later
    // called plainly, so they must not take `this` from the call.
    this.shelves = [
      {
        list: childBoxList,
        outfits: m.fashion_m.fashions,
        open: m.fashion_m.showFashionView,
        question: [FASHION_TIP_DES, FASHION_TIP_SUBMIT, FASHION_TIP_CANCEL],
        activate: m.fashion_m.ActiveFashion,
      },
      {
        list: childBoxList2,
        outfits: m.fashion_m.footprints,
        open: m.fashion_m.showFootPrintView,
        question: [TRACK_TIP_DES, TRACK_TIP_SUBMIT, TRACK_TIP_CANCEL],
        activate: m.fashion_m.ActiveFootPrint,
      },
    ];
    for (const shelf of this.shelves) {
      // The tap handler closes over its shelf, which gives `onTap` the matching prompt and
      // request.
      cellsOf(shelf.list, { draw: drawOutfit, tap: (entry) => this.onTap(shelf, entry) });
    }
  }

  override afterShow(): void {
    void this.showHeroes();
  }

  override onUpdateUI(): void {
    const hid = m.fashion_m.getCurHid();
    for (const { list, outfits } of this.shelves) {
      const owned = outfits.ownedBy(hid);
      // Undefined leaves the grid with its former entries. An empty array is truthy, so it gets
      // past this check and draws every outfit as locked.
      if (!owned) continue;
      const entries = outfits.rows.map((cfg): Entry => ({ cfg, data: owned.find(({ id }) => id === cfg.id) }));
      // Rounds up so that a partly filled last row counts: 9 entries in rows of 4 need 3 rows.
      list.repeatY = Math.ceil(entries.length / CELLS_IN_ROW);
      list.array = entries;
    }
  }

  private async showHeroes(): Promise<void> {
    const first = m.role_m.getAllHeroids()[0];
    // Falls back to the first hero only if none is chosen yet. Without heroes nothing is set.
    if (!m.fashion_m.getCurHid() && first) m.fashion_m.setCurHid(first);
    const pick = (hid: Id): void => {
      m.equip_m.setCurShowHeroId(hid, m.role_m.getRoleIdByHid(hid) ?? 0);
      // Has to come before the redraw, because `onUpdateUI` reads the hero back from
      // `m.fashion_m`.
      m.fashion_m.setCurHid(hid);
      this.onUpdateUI();
    };
    const hasRedDot = (hid: Id): boolean =>
      m.fashion_m.getCurFashionCanActive(hid) || m.fashion_m.getCurFootPrintCanActive(hid);
    await m.common_tab.showRoleListIn(this.ui.main_box, pick, hasRedDot, null, { centerX: 0, top: 0 });
    // Waits for the role list above, as the selection is made in that list.
    m.common_tab.selectRoleByHid(m.fashion_m.getCurHid());
  }

  private onTap({ question, activate, open }: Shelf, { cfg, data }: Entry): void {
    const hid = m.fashion_m.getCurHid();
    // A row without an activation cost gives undefined for both.
    const [item, count] = cfg.activation_cost?.[0] ?? [];
    const price = m.st.GetItemData(item);
    // Owned outfits and those whose cost item has no data lead to their page; only the others get
    // the prompt.
    if (data || !price) {
      open(hid);
      return;
    }
    // One piece of an item called `pattern` reads 【pattern】*1 in the prompt.
    const cost = RichTextUtil.HtmlDivFont(`【${price.name}】*${count}`, ColorConst.COLOR_RED, false, 28);
    const [content, yes, no] = question.map((id) => m.st.getLanguage(id));
    void m.common_tips.showTipsDialog({
      title: m.st.getLanguage(LanguageId.COM_TIP),
      content: formatText(content!, cost),
      sureBtn: { btnName: yes, cb: () => activate(hid, cfg.id) },
      cancelBtn: { btnName: no },
    });
  }
}

function drawOutfit(cell: CellOf<Shelf['list']>, { cfg, data }: Entry): void {
  // An outfit without a record counts as level 0.
  const level = data?.lvl ?? 0;
  cell.name.text = cfg.name;
  cell.level.text = `Lv.${level}`;
  cell.lock.visible = !data;
  cell.itemQuality.skin = level > 0 ? frameSkin.unlockSkin : frameSkin.lockSkin;
  cell.itemIcon.skin = `hero_pics/${cfg.closet_icon}`;
  const [item = 0, count = 0] = cfg.activation_cost?.[0] ?? [];
  const isKnown = m.st.GetItemData(item) !== undefined;
  // The dot needs a cost item with data, level 0 and enough pieces in the bag: at a cost of 2,
  // holding 1 shows no dot and holding 2 does.
  cell.itemRedDot.visible = isKnown && level === 0 && m.bag_m.getBagNumByItemId(item) >= count;
  cell.itemIcon.gray = isKnown && level === 0;
}
