/*
 * Draws the reagent page: a list with counts and red dots, and the details of the selected reagent
 * with a button that repeats its use while held. onUpdateUI rebuilds the entries from the config
 * table, the bag and the reagent module, then selects one by id, because `defaultId` survives a
 * rebuild while `chosen` is just a position. A use goes through the module, which calls onUpdateUI
 * again when it refreshes the red dots.
 */
import type { Label } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { showRules } from '#src/Bus/Common/showRules';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { usesAt } from '#src/config/reagentLimits';
import { GameUtil } from '#src/framework/game/GameUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { StrengthenReagentUI } from '#src/ui/scenes/equip/StrengthenReagentUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { REAGENT_PAGE } from './reagentPage';

declare global {
  interface Views {
    reagentmain: ReagentMain;
  }
}

type EntryCell = CellOf<StrengthenReagentUI['_items']>;

const { common2 } = ResConfig.engineUIRes.atlas;
const SOME = '#e5e5e5';
const NONE = '#fd3f3f';
/** Describes the uses at the highest rank, which has no next limit. */
const highestData = (used: number, limit: number) => `已使用[color='#62E643']${used}/${limit}[-]，使用上限已达最高`;
const HIGHEST_WARN = '使用次数已达上限';

/**
 * What a cell shows, as of the last onUpdateUI. Count and red dot don't follow the bag by
 * themselves; they change when the list is rebuilt.
 */
interface Entry {
  readonly id: number;
  readonly _icon: string;
  readonly _quality: string;
  readonly _num: string;
  readonly hasRedDot: boolean;
}

/** The page for using reagents, each up to the limit of the player's military rank. */
export class ReagentMain extends UIPanel<StrengthenReagentUI> {
  static readonly _name = REAGENT_PAGE;
  static readonly ress = [...StrengthenReagentUI.ress, 'uiRes/imgs/img_reagent_a.png', common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** The reagent that redraws keep, or 0 if the next one shall propose one with a red dot. */
  private defaultId = 0;
  /**
   * Position of the selected cell, or -1 if nothing has been selected since the page was last
   * hidden.
   */
  private chosen = -1;

  override afterInit(): void {
    this.ui = new StrengthenReagentUI();
    const { _items, _item, _describe, rule_tips, _txt2 } = this.ui;
    RichTextUtil.setStyle(_describe, {
      width: 640,
      height: 76,
      fontSize: 24,
      color: '#E5E5E5',
      leading: 7,
      family: 'MicrosoftYaHei',
      align: 'center',
    });
    cellsOf(_items, {
      draw: (cell, entry: Entry) => this.drawEntry(cell, entry),
      tap: ({ id }, index) => {
        // Without the id, the next rebuild would jump back to the reagent selected before.
        this.defaultId = id;
        this.select(index);
      },
    });
    EngineUtil.bindClickEvent(_item, () => this.entry && void GameUtil.openItemsTip(this.entry.id));
    const explain = (): void => showRules(LanguageId.PERSON_RULE, LanguageId.PERSON_RULE_DES_2);
    for (const node of [rule_tips, _txt2]) EngineUtil.bindClickEvent(node, explain);
    // Both callbacks look up the entry when they are called, so they follow the selection although
    // they are bound just once.
    this.press?.holdTo(
      () => this.use(),
      () => this.entry?.id,
    );
  }

  override onLanguage(): void {
    this.ui._txt1.text = m.st.getLanguage(LanguageId.REAGENT_TXT1);
    this.ui._txt2.text = m.st.getLanguage(LanguageId.REAGENT_TXT2);
  }

  override afterShow(): void {
    // Takes over the id that showPanel was given. With 0, onUpdateUI makes the choice.
    this.defaultId = m.reagent.defaultId;
    this.onUpdateUI();
  }

  override afterHide(): void {
    this.press?.buttonUp();
    this.ui._items.scrollTo(0);
    // Tells onUpdateUI that the next selection is a fresh opening and not a move away from a
    // used-up reagent, so it catches no tap.
    this.chosen = -1;
  }

  override onUpdateUI(): void {
    const entries = [...m.st.table.cfg_reagent.rows.values()].map(({ id }) => entryOf(id));
    this.ui._items.array = entries;
    if (!this.defaultId) {
      // The last one of another reagent has just been used, and the second tap of a double tap must not use this one.
      if (this.chosen >= 0) catchSecondTap();
      this.defaultId = (entries.filter(({ hasRedDot }) => hasRedDot).at(-1) ?? entries[0])?.id ?? 0;
    }
    // Searches by id in the new entries, since the position could belong to another reagent.
    const wanted = entries.findIndex(({ id }) => id === this.defaultId);
    this.select(wanted);
    this.scrollToMiddle(wanted);
  }

  private get press(): ButtonLongPress | undefined {
    return this.ui.btn_use.getComponent(ButtonLongPress);
  }
  /**
   * Comes from the list's current array, so each rebuild replaces the object even if the same
   * reagent stays selected.
   */
  private get entry(): Entry | undefined {
    return this.ui._items.getItem(this.chosen) as Entry | undefined;
  }

  // ── The list ──

  private drawEntry(cell: EntryCell, entry: Entry): void {
    cell._icon.skin = entry._icon;
    cell._quality.skin = entry._quality;
    cell._num.text = entry._num;
    cell._reddot.visible = entry.hasRedDot;
    colorCount(cell, entry);
    // Compares objects, not ids. This works because the drawn entry and the selected one come from
    // the same array.
    cell._outLight.visible = entry === this.entry;
  }

  private select(index: number): void {
    this.chosen = index;
    // The outline depends on `chosen`, so the cells have to be drawn again after it changes.
    this.ui._items.refresh();
    this.showDetails();
  }

  private scrollToMiddle(index: number): void {
    const { scrollBar, cellWidth, width } = this.ui._items;
    if (scrollBar) scrollBar.value = cellWidth * (index + 1) - (width - cellWidth) / 2;
  }

  // ── The selection ──

  private showDetails(): void {
    const { entry } = this;
    const row = entry && m.st.table.cfg_reagent.row(entry.id);
    if (!entry || !row) return;
    const { _item, _reagentName, _describe, btn_use, txt_max, _txt1, _attributes, box_next } = this.ui;
    const { used, limit, next, isHighest } = usesOf(row);
    // False only when the limit is used up and no higher rank raises it. With 2 of 2 used and a
    // higher limit to come, the button stays visible but is disabled; at the highest limit, the
    // text for the maximum replaces it.
    const canGrow = used < limit || !isHighest;
    // Reads the bag directly, while the count shown below comes from the entry.
    btn_use.enabled = m.bag_m.getBagNumByItemId(row.id) > 0 && used < limit;
    for (const node of [btn_use, _txt1, box_next]) node.visible = canGrow;
    txt_max.visible = !canGrow;
    const { _icon, _quality, _num } = childrenOf(_item);
    _icon.skin = entry._icon;
    _quality.skin = entry._quality;
    _num.text = entry._num;
    colorCount(childrenOf(_item), entry);
    const item = m.st.GetItemData(row.id);
    _reagentName.text = item?.name ?? '';
    _reagentName.color = QualityColor[item?.rare ?? 0] ?? QualityColor[0]!;
    const data = isHighest
      ? highestData(used, limit)
      : text(LanguageId.REAGENT_DATA, used, limit, rankName(next[0]), next[1]);
    _describe.innerHTML = RichTextUtil.convertColor(data);
    const gains = row.attribute.map(([id, value]) => {
      const attribute = m.st.getAttrDataById(id);
      // Gives the total for a number of uses, not the step between two. With a value of 30 and 2
      // uses so far, `now` is based on 60 and `next` on 90.
      const after = (count: number) => `+${FormatUtil.returnValOfType(value * count, attribute?.display_rule) ?? ''}`;
      const name = (attribute?.display_name ?? '') + after(used);
      return { now: text(LanguageId.COM_ALLROLE, name), next: after(used + 1) };
    });
    showRecords(
      _attributes,
      ['_txt'],
      gains.map(({ now }) => ({ _txt: now })),
    );
    this.ui._arrows.array = gains;
    showRecords(
      this.ui._attributes_add,
      ['_txt'],
      gains.map((gain) => ({ _txt: gain.next })),
    );
  }

  // ── Repeated use while the button is held ──

  private async use(): Promise<void> {
    const { entry } = this;
    const row = entry && m.st.table.cfg_reagent.row(entry.id);
    if (!row) return;
    const { used, limit, next, isHighest } = usesOf(row);
    // The button is disabled at the limit, but a hold can call this repeatedly, so the limit is
    // checked before each request. Reaching it ends the hold and tells the player which rank
    // raises the limit, or that none does.
    if (used >= limit) {
      this.press?.buttonUp();
      showRefusal(isHighest ? HIGHEST_WARN : text(LanguageId.REAGENT_WARN, rankName(next[0])));
      return;
    }
    // After the last one is used, the list moves on to another reagent.
    this.defaultId = m.bag_m.getBagNumByItemId(row.id) > 1 ? row.id : 0;
    // The module may redraw the page before this resolves, so `defaultId` has to be set before the
    // request. A failed use also ends the hold, which stops further requests.
    if (!(await m.reagent.send_UseReagent(row.id))) this.press?.buttonUp();
    // The page may have been hidden while the request was under way.
    if (this.isShow()) this.showDetails();
  }
}

function colorCount(cell: { _num: Label }, { _num }: Entry): void {
  // The count has already been turned into text, hence the comparison with '0'.
  cell._num.color = _num === '0' ? NONE : SOME;
}

function entryOf(id: number): Entry {
  const item = m.st.GetItemData(id);
  const count = m.bag_m.getBagNumByItemId(id);
  return {
    id,
    _icon: item?.src ?? '',
    _quality: rareFrameSrc[item?.rare ?? 1] ?? '',
    _num: String(count),
    hasRedDot: m.reagent.oneRedDot(id),
  };
}

/**
 * Joins the number used with the limit at the current rank. At the last limit, `next` names a rank
 * that has already been reached: with limits for ranks 1, 2 and 3, rank 2 gets 3 as the next one,
 * while rank 3 gets 3 again, and 3 <= 3 makes `isHighest` true.
 */
function usesOf({ id, up_limit }: Tables['cfg_reagent']) {
  const { rank } = m.military.cache;
  const uses = usesAt(up_limit, rank);
  return { used: m.reagent.oneReagentUsedNum(id), ...uses, isHighest: uses.next[0] <= rank };
}

const rankName = (rank: number): string => m.st.table.cfg_heroMilitaryrank.row(rank)?.name ?? '';
