/*
 * Draws one detail tip at a time by collecting rows in two queues and stacking them when
 * `buildView` runs. The usual path is `clearPanel`, then making rows with the `comp_` methods,
 * queueing them and calling `buildView`. Buttons, the hero list and the list of sources are placed
 * by the finished panel's height, so they come after the layout. The chosen hero and count live in
 * one shared object that is passed to the button handlers. A serial number, raised on each clear,
 * keeps late replies out of a newer tip.
 */
import { uniqBy } from 'es-toolkit';
import { type Box, type DisplayNode, Ease, type HtmlText, type Image, set, stage, Tween, timer } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { openSource } from '#src/Bus/Common/openSource';
import { wayLook } from '#src/Bus/Common/wayLook';
import type { GeneEntry } from '#src/config/rows/Row';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { DateUtil } from '#src/framework/time/DateUtil';
import { cellsOf, showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DetailsViewUI } from '#src/ui/scenes/Tip/DetailsViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { attributeParse } from './attributeLines';
import { CountBox } from './CountBox';
import { DetailNodes, type Lines } from './DetailNodes';
import type { DetailButton, DetailChoice, DetailPanel, SkillContext } from './detailTypes';
import { HeroPicker } from './HeroPicker';
import { fillArmourHead, fillHead, fillItemHead, fillSkillHead, type Head } from './headBoxes';
import { IconCells } from './IconCells';

declare global {
  interface Views {
    DetailsView: DetailsView;
  }
}

const GAP = 20;
const TOP = 6;
const MAX_HEIGHT = 860;
const CLIP_X = 14;
/** Number of time parts to show, down to seconds. */
const TIME_PARTS = 5;
const LINE = 'uiRes/common2/ty_img_line.png';
const BLUE = 'uiRes/common2/ty_btn_blue_small.png';

interface Access {
  readonly fg: string;
  readonly name: string;
  readonly open?: () => void;
}

/**
 * The panel in which every detail tip is drawn. Callers queue rows, some fixed and some in a scrolling area, and
 * `buildView` lays them out. Its nodes are pooled.
 */
export class DetailsView extends UIPanel<DetailsViewUI> implements DetailPanel {
  static readonly _name = 'DetailsView';
  static readonly ress = DetailsViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * The counter and the hero picker write to this object and button handlers receive it, so it is
   * reset in place and must not be replaced. `roleid` is 0 until a hero is chosen.
   */
  readonly outParam: DetailChoice = { roleid: 0, count: 1 };
  readonly attributeParse = attributeParse;

  private readonly nodes = new DetailNodes();
  private readonly cells = new IconCells(this.nodes);
  readonly comp_item_items = this.cells.item;
  readonly comp_item_gene = this.cells.gene;

  /** The fixed rows and the rows of the scrolling area, from top to bottom. */
  private comps: DisplayNode[] = [];
  private clips: DisplayNode[] = [];
  /** Rows with a separator below them, and rows that share their line with the next one. */
  private readonly lined = new Set<DisplayNode>();
  private readonly parallel = new Set<DisplayNode>();
  private lines: Image[] = [];
  /** Serial number of the current tip. */
  private tip = 0;
  private btnList: readonly DetailButton[] | undefined;
  private followUp: (() => void) | null | undefined;
  declare private picker: HeroPicker;
  declare private counter: CountBox;

  override afterInit(): void {
    this.ui = new DetailsViewUI();
    const { black_mask, view_common, comp_list_btn, comp_list_role, list_access, comp_count } = this.ui;
    EngineUtil.bindClickEvent(black_mask, () => m.tip_m.hideDetail(this, true));
    cellsOf(comp_list_btn, {
      draw: ({ btn }, [label, , skin = BLUE]: DetailButton) => set(btn, { label, skin }),
      tap: ([, run]) => run(this.outParam),
    });
    cellsOf(list_access, { tap: (access: Access) => this.follow(access) });
    this.picker = new HeroPicker(comp_list_role, (heroId) => {
      this.outParam.roleid = heroId;
    });
    this.counter = new CountBox(this.ui, this.outParam);
    // Both nodes leave the scene here and appear only when a tip queues them. `comp_BtnArray`
    // later looks at the parent to see whether the tip has buttons yet.
    comp_count.removeSelf();
    comp_list_btn.removeSelf();
    view_common.alpha = 0;
  }

  /** With `clear` the panel is emptied and returned to the pool. */
  override onHide(clear = true): void {
    const wasShown = this.isShow();
    super.onHide();
    // A panel hidden behind another tip keeps its rows, so it can be shown again without being
    // rebuilt.
    if (!clear) return;
    this.clearPanel();
    if (wasShown) m.tip_m.recoverPanel(this);
  }

  // ── Queues ──

  compsQueue<T extends DisplayNode | null | undefined>(node: T, index?: number, line = false): T {
    if (!node) return node;
    this.comps.push(node);
    this.setLine(node, line);
    const { view_common } = this.ui;
    // `index` sets only the drawing order among the children. From top to bottom the rows follow
    // `comps`, which is the order of the calls.
    view_common.addChildAt(node, index ?? view_common.numChildren);
    return node;
  }

  clipQueue<T extends DisplayNode | null | undefined>(node: T, index?: number, line = false): T {
    if (!node) return node;
    const { comp_clip } = this.ui;
    // The first scrolling row queues the scrolling area itself as a fixed row. Fixed rows queued
    // earlier therefore stand above the area, and later ones below it.
    if (this.clips.length === 0) this.compsQueue(comp_clip).x = CLIP_X;
    // Here `index` is the place in the column: with rows A and B, index 1 puts the new row between
    // them.
    this.clips.splice(index ?? this.clips.length, 0, node);
    this.setLine(node, line);
    comp_clip.addChild(node);
    return node;
  }

  /** Adds or removes the separator below a queued row. */
  setLine(node: DisplayNode, line = true): void {
    if (line) this.lined.add(node);
    else this.lined.delete(node);
  }

  /**
   * The buttons wait here until `layRows` has set the height of the panel, because they are
   * aligned with its bottom edge.
   */
  set insetButton(buttons: readonly DetailButton[]) {
    this.btnList = buttons;
  }

  // ── Rows ──

  comp_HeadBox(itemId?: number, second = false): Box {
    const box = this.headBox(second);
    if (itemId) fillItemHead(box, itemId);
    return box;
  }

  comp_Head(head: Head): Box {
    const box = this.headBox(false);
    fillHead(box, head);
    return box;
  }

  comp_HeadBoxBySkillId(skillId: number, context?: SkillContext | null, second = false): Box {
    const box = this.headBox(second);
    fillSkillHead(box, skillId, context ?? {}, second);
    return box;
  }

  comp_ArmorEquipBox(partId: number): Box {
    fillArmourHead(this.ui.comp_ArmorEquip, partId);
    return this.ui.comp_ArmorEquip;
  }

  comp_TextBox(title: string, lines: Lines = [], wrapWidth?: number): Box {
    return this.nodes.getTextBox(title, lines, wrapWidth);
  }

  /** Replaces the lines of a text box, up to the number that it already has. */
  changeLines(box: DisplayNode | undefined, lines: Lines): void {
    const held = box ? this.nodes.countLines(box) : 0;
    if (box && held > 0) this.nodes.setLines(box, lines.slice(0, held));
  }

  comp_RichText(markup: string, leading?: number): HtmlText {
    return this.nodes.getRichText(markup, leading);
  }

  changeText(row: HtmlText, markup: string): void {
    row.innerHTML = RichTextUtil.convertAll(markup);
  }

  comp_Label(text: string): DisplayNode {
    return set(this.nodes.getLabel(), { text });
  }

  /** The image must already be loaded, because the layout needs its size. */
  comp_Image(skin: string, x?: number): Image {
    const image = this.nodes.getImage(skin);
    image.x = x ?? this.middleOf(image.width);
    return image;
  }

  comp_Epithet_Eff(effectId: number, x?: number): Image {
    const image = this.nodes.getImage('');
    // Without a skin the image has no size of its own, so the layout depends on this one. The
    // effect stays attached until `recycle` removes it.
    image.size(256, 128).x = x ?? this.middleOf(256);
    m.ueMgr.show(effectId, image);
    return image;
  }

  /** Queues the contents of a gift box, three per row. */
  comp_drop_item(dropId?: number): void {
    if (!dropId) {
      ELog.w('DetailView：dropId is undefine, please check the cfg_item table!');
      return;
    }
    const drop = m.st.table.cfg_drop.row(dropId);
    const items = (drop?.show_item ?? []).map((item) => this.comp_item_items(item).scale(0.9));
    // A cell is 110 wide, so the pitch is 99 + 27 = 126, the same as 110 + 16 for the genes below.
    // The three columns start at 11, 137 and 263.
    this.queueInLines(items, 3, (items[0]?.width ?? 0) * 0.9 + 27);
    const genes = (drop?.show_gene ?? []).map(([id, star, level]: GeneEntry) => this.comp_item_gene([id, star, level]));
    this.queueInLines(genes, 3, (genes[0]?.width ?? 0) + 16);
  }

  /** Queues cells in rows of `perLine`. */
  queueInLines(cells: readonly DisplayNode[], perLine: number, pitch: number): void {
    cells.forEach((cell, index) => {
      cell.x = 11 + (index % perLine) * pitch;
      // Marks the cells that do not end their line. Of five cells, three per line, these are 0, 1
      // and 3; cells 2 and 4 move the layout down. Without the second test an incomplete last line
      // would add no height.
      if (index % perLine < perLine - 1 && index < cells.length - 1) this.parallel.add(cell);
      this.clipQueue(cell);
    });
  }

  comp_Count(initial = 1, max = 1, onChange?: (count: number) => void): Box {
    this.counter.reset(initial, max, onChange);
    return this.ui.comp_count;
  }

  comp_RoleList(): void {
    if (!this.picker.open()) return;
    const { view_common } = this.ui;
    const { list } = this.picker;
    this.compsQueue(list);
    // The list goes below the present bottom edge, so the panel should be laid out already. A
    // panel 500 high with a list of 90 grows to 600.
    list.y = view_common.height;
    view_common.height += list.height + GAP / 2;
    this.center();
  }

  comp_BtnArray(buttons: readonly DetailButton[]): void {
    const { comp_list_btn, view_common } = this.ui;
    const isThere = comp_list_btn.parent === view_common;
    // The screen and the tip itself may offer the same action.
    const present = isThere ? (comp_list_btn.array as DetailButton[]) : [];
    // The first entry with a label wins, so a new button replaces a present one of the same name.
    // Buttons left in a detached list come from an earlier tip and are not merged.
    comp_list_btn.array = uniqBy([...buttons, ...present], ([label]) => label);
    if (!isThere) this.compsQueue(comp_list_btn);
    timer.callLater(this, this.placeButtons);
  }

  /** Toggles the list of an item's sources. */
  comp_Access(viewIds: readonly ViewId[], followUp?: (() => void) | null, itemId = 0): void {
    const { comp_access, list_access, view_common } = this.ui;
    if (comp_access.parent === view_common) {
      // The row must leave `comps` as well, or a later layout would still reserve space for it.
      this.comps = this.comps.filter((row) => row !== comp_access);
      comp_access.removeSelf();
      return;
    }
    this.followUp = followUp;
    showRecords(
      list_access,
      ['fg', 'name'],
      viewIds.map((id): Access => {
        const row = m.st.getUIViewItem(id);
        // A view without a table row still gets a cell, labelled with its id. With no `open`, a
        // tap on it just runs the follow-up and closes the tips.
        if (!row) return { fg: '', name: String(id) };
        const { icon, name } = wayLook(row);
        return { fg: icon, name, open: () => openSource(id, itemId, () => clearWayTo(id)) };
      }),
    );
    this.compsQueue(comp_access);
    comp_access.pos(0, view_common.height - 10);
  }

  // ── Layout ──

  /** Lays the queued rows out at the end of the frame. */
  buildView(): Promise<this> {
    return new Promise((resolve) => {
      const build = (): void => {
        this.layRows();
        resolve(this);
      };
      timer.callLater(this, build);
    });
  }

  /** Resolves only if the panel was not cleared meanwhile, so that an earlier tip adds nothing to the next one. */
  whileOpen<Result>(pending: Promise<Result>): Promise<Result> {
    // Remembers the serial number at the time of the call. For a tip that has been cleared since,
    // the promise stays pending and the code awaiting it does not continue.
    const { tip } = this;
    return new Promise((resolve) => {
      void pending.then((result) => {
        if (this.tip === tip) resolve(result);
      });
    });
  }

  clearPanel(): void {
    const { comp_clip, view_common } = this.ui;
    this.tip++;
    timer.clearAll(this);
    Tween.clearAll(view_common);
    this.outParam.roleid = 0;
    this.counter.reset();
    this.btnList = undefined;
    // Nodes from the pools go back to them. Nodes of the scene, such as the head boxes and the
    // button list, are only detached and can be queued again.
    for (const row of [...this.lines, ...this.comps, ...this.clips]) this.nodes.recycle(row);
    this.lines = [];
    this.comps = [];
    this.clips = [];
    this.lined.clear();
    this.parallel.clear();
    comp_clip.height = 0;
    view_common.height = GAP;
    // Keep it invisible until it is laid out, which may have to wait for a reply from the server.
    view_common.alpha = 0;
  }

  /** Updates the remaining time every second. */
  countTimer(seconds: number, text: HtmlText, label: string): void {
    // One countdown runs per panel, since a new call cancels the pending one. At 0 the text is
    // drawn a last time and no further call is scheduled.
    timer.clear(this, this.countTimer);
    text.innerHTML = `${label}: ${DateUtil.getFormatBySecond(seconds, DateUtil.TIME_FORMAT_5, TIME_PARTS)}`;
    if (seconds > 0) timer.once(1000, this, this.countTimer, [seconds - 1, text, label]);
  }

  private layRows(): void {
    const { comp_clip, view_common } = this.ui;
    const content = this.layScrolled();
    const fixed = this.comps.filter((row) => row !== comp_clip);
    const heights = fixed.reduce((sum, row) => sum + row.height, 0);
    // With two fixed rows of 120 and 60 and the scrolling area, 860 - 4 * 20 - 180 = 600 is left.
    // Content of 750 is cut to 600 and scrolls, while content of 300 gets an area of 300.
    const room = MAX_HEIGHT - (this.comps.length + 1) * GAP - heights;
    comp_clip.height = Math.min(content, room);
    comp_clip.scrollTo(0, 0);
    if (content > room) timer.callLater(comp_clip, this.padScroll);

    this.counter.show();
    let y = TOP;
    for (const row of this.comps) {
      row.y = y;
      y += row.height + GAP;
      if (!this.isSeparated(row)) continue;
      // A separator widens the gap. A row 100 high at 6 moves `y` to 126 and then to 146, and the
      // line is drawn at 136.
      y += GAP;
      this.addLine(view_common, 1, y - GAP / 2);
    }
    view_common.height = Math.min(MAX_HEIGHT, y);
    this.rise();
    // The rows are already stacked, so a button list that joins `comps` now takes no space among
    // them. Being in `comps` lets `clearPanel` detach it.
    if (this.btnList) this.comp_BtnArray(this.btnList);
  }

  private layScrolled(): number {
    let y = GAP;
    for (const row of this.clips) {
      row.y = y;
      // A row that shares its line leaves `y` alone, so the last cell of the line decides how far
      // the next line moves down.
      if (this.parallel.has(row)) continue;
      y += row.height * row.scaleY + GAP;
      if (!this.isSeparated(row)) continue;
      this.addLine(this.ui.comp_clip, 0, y);
      y += GAP;
    }
    return y;
  }

  /** The last row of the tip has nothing to be separated from. */
  private isSeparated(row: DisplayNode): boolean {
    const { comps, clips } = this;
    // The last scrolling row counts as the scrolling area itself. Its separator is left out only
    // if no fixed row follows the area; otherwise it divides the two.
    const isLast = comps.at(-1) === (row === clips.at(-1) ? this.ui.comp_clip : row);
    return this.lined.has(row) && !isLast;
  }

  /** Adds padding below the last row. */
  private readonly padScroll = (): void => {
    const bar = this.ui.comp_clip.vScrollBar;
    if (bar && bar.max > 0) bar.max += GAP;
  };

  private addLine(parent: DisplayNode, index: number, y: number): void {
    const line = this.nodes.getImage(LINE);
    parent.addChildAt(line, index);
    line.pos((parent.width - line.width) / 2, y);
    this.lines.push(line);
  }

  /** Leaves room for what stands to the right of the body. */
  private center(right = 0): void {
    const { view_common, main_box } = this.ui;
    // Subtracting the position of `main_box` makes the result relative to it. With that at 0, a
    // stage 1000 wide, a panel of 460 and buttons of 120 give x = 210, so panel and buttons
    // together look centred.
    view_common.pos(
      -main_box.x + (stage.width - view_common.width - right) / 2,
      -main_box.y + (stage.height - view_common.height) / 2,
    );
  }

  /** Animates the panel into the middle of the screen. */
  private rise(right = 0): void {
    const { view_common } = this.ui;
    // `placeButtons` may call this while the first animation still runs. That one is stopped and
    // the final position and opacity are set before `Tween.from`, which animates towards the
    // values it finds.
    Tween.clearAll(view_common);
    view_common.alpha = 1;
    this.center(right);
    Tween.from(view_common, { y: view_common.y + 40, alpha: 0 }, 220, Ease.backOut);
  }

  private placeButtons(): void {
    const { comp_list_btn, view_common } = this.ui;
    comp_list_btn.height = comp_list_btn.array.length * comp_list_btn.cellHeight;
    this.rise(comp_list_btn.width);
    comp_list_btn.pos(view_common.width - 10, view_common.height - comp_list_btn.height);
    m.gEventMgr.event(UIEventKey.UI_BUILDED_EVENT_KEY);
  }

  /**
   * Both boxes belong to the scene and are refilled for each tip. `second` allows two heads in one
   * tip, for example to compare them.
   */
  private headBox(second: boolean): DetailsViewUI['comp_head'] {
    return second ? this.ui.comp_head2 : this.ui.comp_head;
  }

  private middleOf(width: number): number {
    return (this.ui.comp_clip.width - width) / 2;
  }

  private follow({ open }: Access): void {
    if (isHeldByCopy()) return;
    open?.();
    this.followUp?.();
    m.tip_m.hideDetail();
  }
}

/** Closes the windows that would cover a link's target. */
function clearWayTo(viewId: ViewId): void {
  m.uiMgr.hideLayers(LayerType.TopUILayer | LayerType.PopUpUILayer);
  if (viewId === FIELD_VIEW_ID) m.common_tab.hideETabView();
}
