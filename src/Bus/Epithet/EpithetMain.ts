/*
 * Draws the title window: a list of types, where the selected type unfolds a box with its titles.
 * Taps send requests through the title module, and refreshAfter rebuilds the entries and redraws
 * once a reply has succeeded. The flags in an entry are computed at that moment, so a change in
 * the module shows here only after a rebuild. Between replies, a timer redraws the remaining times
 * and fetches the list again when a title has run out.
 */
import { set } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { sumById } from '#src/config/sumById';
import { EpithetMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EpithetMainUI } from '#src/ui/scenes/Epithet/EpithetMainUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ofKind, type TitleEntry, titleEntries, titleKinds, validity } from './titleEntries';

declare global {
  interface Views {
    epithetmain: EpithetMain;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;

type TitleCell = CellOf<EpithetMainUI['epithets']>;

const TICK_MS = 2000;
const ROW_HEIGHT = 146;
const BOX_WIDTH = 750;
/** Height of the box when it has no titles. */
const NOTHING = 0.1;
/**
 * Place and rotation of the mark on a type's row, for the selected type and for the others.
 */
const open = { x: 652, y: 30, rotation: 0 };
const closed = { x: 693, y: 49, rotation: 180 };

/** Lists the titles by type. The player wears one for its attributes and displays one above the leader. */
export class EpithetMain extends UIPanel<EpithetMainUI> {
  static readonly _name = 'epithetmain';
  static readonly ress = [...EpithetMainUI.ress, 'res/atlas/uiRes/title.atlas', common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * One entry for each configured title, owned or not, as of the last successful reply; empty
   * before the first one.
   */
  private entries: readonly TitleEntry[] = [];

  override afterInit(): void {
    this.ui = new EpithetMainUI();
    const { list, detailsBox, epithets, btn_activated, hint } = this.ui;
    hint.text = m.st.getLanguage(LanguageId.EPITHET_TXT);
    list.combox = detailsBox;
    list.judgeFunc = (index) => {
      this.showKind(index);
      return true;
    };
    cellsOf(list, { draw: (cell, kind: (typeof titleKinds)[number]) => this.drawKind(cell, kind) });
    cellsOf(epithets, {
      draw: (cell, entry: TitleEntry) => this.drawTitle(cell, entry),
      buttons: {
        bg: (entry) => this.look(entry),
        cb_display: (entry) => this.toggleShown(entry),
        cb_att: (entry) => this.toggleWorn(entry),
      },
    });
    EngineUtil.bindClickEvent(btn_activated, () => void showTotals());
  }

  override afterShow(): void {
    void m.common_tab.showETabViewByType(TabViewType.Equip, EpithetMain._name);
    // Starts without a selected type: showKind ignores -1, and refreshAfter fills the box only for
    // an index of 0 or more.
    this.ui.list.forceSelect(-1);
    this.ui.list.array = titleKinds;
    void this.refreshAfter(m.epithet.send_EpithetInfo());
    this.loopWhileShown(TICK_MS, this.showTimes);
  }

  /**
   * drawTitle removes an effect only when it redraws the cell, so effects still on the cells have
   * to be removed here.
   */
  override afterHide(): void {
    for (const cell of this.ui.epithets.cells) m.ueMgr.removeAll(childrenOf(cell).eff);
  }

  /**
   * Takes a request that is already under way. If it fails, the window keeps what it shows; if it
   * succeeds, the module has stored the new state by now, so the worn ids are read after the wait.
   */
  private async refreshAfter(change: Promise<boolean>): Promise<void> {
    if (!(await change)) return;
    this.entries = titleEntries(m.epithet.wear);
    const { list } = this.ui;
    list.refresh();
    // Calls fill and not showKind, which would scroll the list back to the top after each reply.
    if (list.selectedIndex >= 0) this.fill(list.selectedIndex);
  }

  // ── Kinds ──

  private drawKind(cell: CellOf<EpithetMainUI['list']>, { type, name }: (typeof titleKinds)[number]): void {
    const { list } = this.ui;
    const isOpen = titleKinds[list.selectedIndex]?.type === type;
    set(cell.select, isOpen ? open : closed);
    cell.name.text = name;
    cell.redDot.visible = this.entries.some(({ cfg, isNew }) => isNew && cfg.title_type === type);
  }

  private showKind(index: number): void {
    if (index < 0) return;
    this.fill(index);
    this.ui.list.scrollTo(0);
  }

  /**
   * Makes the title list as high as all its rows: three titles give 146 * 3 + 6 = 444. A type
   * without titles still gets one row, but almost no height. The box is resized only when the
   * height differs.
   */
  private fill(index: number): void {
    const { epithets, detailsBox } = this.ui;
    const entries = ofKind(this.entries, titleKinds[index]?.type ?? 0);
    const height = entries.length > 0 ? ROW_HEIGHT * entries.length + 6 : NOTHING;
    epithets.repeatY = Math.max(1, entries.length);
    epithets.size(BOX_WIDTH, height);
    epithets.array = entries;
    if (detailsBox.height !== height) detailsBox.size(BOX_WIDTH, height);
  }

  // ── Titles ──

  private drawTitle(cell: TitleCell, entry: TitleEntry): void {
    const { cfg, owned, isShown, isWorn, isNew } = entry;
    // Cells are reused, so the effect of the title shown before must go first.
    m.ueMgr.removeAll(cell.eff);
    if (cfg.title_ue_id) m.ueMgr.show(cfg.title_ue_id, cell.eff);
    // An effect takes the place of the still picture.
    cell.icon.visible = !cfg.title_ue_id;
    cell.icon.skin = cfg.title_path;
    cell.redDot.visible = isNew;
    drawTime(cell, entry);
    cell.node.gray = !owned;
    childrenOf(cell.cb_display).mark.visible = isShown;
    childrenOf(cell.cb_att).mark.visible = isWorn;
    // Titles the player lacks can't be worn or displayed, but a tap on their background still
    // opens the details.
    for (const box of [cell.cb_display, cell.cb_att]) box.mouseEnabled = owned !== undefined;
  }

  /**
   * Opening the details also marks an owned title as seen. The tip doesn't wait for that reply.
   */
  private look({ cfg, owned }: TitleEntry): void {
    if (owned && !owned.view_flag) void this.refreshAfter(m.epithet.send_viewDetails(cfg.id));
    void m.tip_m.showDetail().then((panel) => panel.epithet(cfg.id));
  }

  private toggleShown({ cfg, isShown }: TitleEntry): void {
    void this.refreshAfter(isShown ? m.epithet.send_Remove_Display(cfg.id) : m.epithet.send_Wear_Display(cfg.id));
  }

  private toggleWorn({ cfg, owned, isWorn }: TitleEntry): void {
    void this.refreshAfter(isWorn ? m.epithet.send_Remove_Att(cfg.id) : this.wear(cfg.id, owned));
  }

  /**
   * Wearing a title also counts as seeing it. The flag is set here without waiting for the second
   * reply, so that the rebuild in refreshAfter, which follows at once, already draws the title
   * without its red dot.
   */
  private async wear(id: number, owned: TitleEntry['owned']): Promise<boolean> {
    const isWorn = await m.epithet.send_Wear_Attribute(id);
    if (isWorn && owned && !owned.view_flag) {
      owned.view_flag = true;
      void m.epithet.send_viewDetails(id);
    }
    return isWorn;
  }

  // ── Time ──

  /** The server decides what happens to expired titles. */
  private showTimes(): void {
    for (const cell of this.ui.epithets.cells) {
      // A cell may have no title, for example when the type is empty.
      const entry = cell.dataSource as TitleEntry | undefined;
      if (entry) drawTime(childrenOf(cell), entry);
    }
    const hasExpired = this.entries.some(({ owned }) => owned?.surplus_time === 0);
    // While a list request is unanswered no other is sent, since this runs every two seconds and
    // would repeat it.
    if (hasExpired && !m.netMgr.isUnanswered(EpithetMsg.list)) void this.refreshAfter(m.epithet.send_EpithetInfo());
  }
}

function drawTime(cell: TitleCell, { owned }: TitleEntry): void {
  const [word, time] = validity(owned);
  cell.state.text = word;
  // Without a time, the state text is centred.
  cell.state.y = time ? 0 : 20;
  cell.time.text = time;
}

/** Shows the total bonus of all the player's titles. */
async function showTotals(): Promise<void> {
  const panel = await m.tip_m.detailPanel();
  if (!panel) return;
  const ids = m.epithet.activatedEpithetId;
  if (ids.length === 0) {
    const label = panel.comp_Label(m.st.getLanguage(LanguageId.EPITHET_NONE_ACTIVATED));
    panel.clipQueue(label).x = (panel.ui.comp_clip.width - label.width) / 2;
  } else {
    const pairs = ids.flatMap((id) => m.st.table.cfg_title.row(id)?.activation_attributes ?? []);
    // Sorted by attribute id, so the order doesn't depend on the order of the titles.
    const sums = [...sumById(pairs)].sort(([a], [b]) => a - b);
    const count = text(LanguageId.EPITHET_ALL_ACTIVATED, ids.length);
    panel.clipQueue(panel.comp_TextBox(count, panel.attributeParse(sums)));
  }
  await panel.buildView();
}
