/*
 * Shows the gene kinds of one class at a time, with collection progress, and unlocks kinds that
 * are ready. Two sections share the lists: `openTab` requests one, and `takeRows` turns the reply
 * into class rows and settles the chosen class before `drawGenes` fills the kinds. Since replies
 * can arrive late, the code compares the section again after waiting and drops a reply that no
 * longer fits. Unlocking asks the server first, plays the effect, and then reloads the section
 * through `refresh`.
 */
import { type DisplayNode, NodeEvent } from '#engine';
import { showRules } from '#src/Bus/Common/showRules';
import { LanguageId } from '#src/config/LanguageId';
import { askFor } from '#src/framework/network/replies';
import { GeneBookMsg, type Sc_10650001 } from '#src/proto';
import { cellsOf, showRecords } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { Choice } from '#src/ui/choice';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneBookViewUI } from '#src/ui/scenes/Gene/GeneBookViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type BookEntry, type BookRow, BookType, bookRows, canUnlockAny, inBookOrder, kindsByClass } from './bookRows';
import { geneFiles, openGene } from './geneCells';
import { GenePage } from './genePages';
import { showTabs, tabFiles } from './tabButtons';

declare global {
  interface Views {
    GeneBookView: GeneBookView;
  }
}

type GeneCell = CellOf<GeneBookViewUI['list_gene']>;

/** Position within a cell of the lock-breaking effect. */
const BURST = { x: 346, y: 44 };
const GENERAL = { skin: 'uiRes/headicon/general.png', name: '通用' };

/**
 * `entry` travels with the texts so that taps and the search in `unlock` can get back to the kind.
 */
interface Cell {
  readonly entry: BookEntry;
  readonly skin: string;
  readonly name: string;
  readonly dec: string;
  readonly mask: { readonly limit: string };
}

/** The gene book, which lists the discovered genes by class. */
export class GeneBookView extends UIPanel<GeneBookViewUI> {
  static readonly _name = GenePage.book;
  static readonly ress = [...GeneBookViewUI.ress, ...geneFiles, ...tabFiles];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * The section on screen. It changes only after its rows were accepted, so `refresh` does not
   * reload one that was turned down.
   */
  private select_type: BookType = BookType.own;
  /** The section that was requested last. */
  private askedType: BookType = BookType.own;
  private readonly chosenClass = new Choice<number>();
  /**
   * Taken from the latest reply for the own section and also used to build the other one.
   * `afterShow` opens the own section first, which fills it.
   */
  private unlock_hero_list: readonly number[] = [];
  private rows: readonly BookRow[] = [];
  private kinds: ReturnType<typeof kindsByClass> = {};
  /** Genes whose unlocking was requested, so that a second tap during the effect is not refused. */
  private readonly unlocking = new Set<number>();

  override afterInit(): void {
    this.ui = new GeneBookViewUI();
    // Grouped once, as the kinds come from a configuration table and not from a reply.
    this.kinds = kindsByClass(m.st.table.cfg_gene.rows.values());
    const { btn_own, btn_other, btn_left, btn_right, btn_rule, list_role, list_gene } = this.ui;
    EngineUtil.bindClickEvent(btn_own, () => void this.openTab(BookType.own));
    EngineUtil.bindClickEvent(btn_other, () => void this.openTab(BookType.others));
    EngineUtil.bindClickEvent(btn_left, () => this.selectRow(list_role.selectedIndex - 1));
    EngineUtil.bindClickEvent(btn_right, () => this.selectRow(list_role.selectedIndex + 1));
    EngineUtil.bindClickEvent(btn_rule, () => showRules(LanguageId.DUN_RULE, LanguageId.GENE_BOOK_RULE));
    cellsOf(list_role, {
      draw: (cell, row: BookRow) => {
        cell.dot.visible = canUnlockAny(row);
      },
      tap: (_, index) => this.selectRow(index),
    });
    cellsOf(list_gene, { draw: drawGene, tap: ({ entry }, index, { target }) => this.onGene(entry, index, target) });
    // The arrows follow the scroll position of the class list, not the selected class.
    list_role.scrollBar?.on(NodeEvent.CHANGE, this, this.drawArrows);
  }

  override afterShow(): void {
    this.chosenClass.reset();
    void this.openTab(BookType.own);
  }

  // ── Classes ──

  private async openTab(type: BookType): Promise<void> {
    this.askedType = type;
    const reply = await m.gene_m.reqGeneBook(type);
    // Read after the wait and before `takeRows` changes the choice, to find out below whether the
    // class has changed.
    const before = this.chosenClass.key;
    // Another section was chosen meanwhile.
    if (!reply || type !== this.askedType || !this.isShow() || !this.takeRows(type, reply)) return;
    this.select_type = type;
    const { btn_own, btn_other, list_role, list_gene } = this.ui;
    showTabs([btn_own, btn_other], type === BookType.own ? btn_own : btn_other);
    // If the class stayed the same, both lists keep their scroll position.
    if (this.chosenClass.key !== before) for (const list of [list_role, list_gene]) list.scrollTo(0);
    this.drawArrows();
  }

  /** A section without classes leaves the current one on screen. */
  private takeRows(type: BookType, reply: Sc_10650001): boolean {
    if (type === BookType.own) this.unlock_hero_list = reply.gene_list.map(({ hero_id }) => hero_id);
    const rows = bookRows(type, this.kinds, reply, this.unlock_hero_list);
    // Checked before any field or list is replaced, so the rows on screen and `this.rows` still
    // belong together after a refusal.
    if (rows.length === 0) {
      showRefusal('已拥有所有职业');
      return false;
    }
    this.rows = rows;
    const { list_role } = this.ui;
    list_role.array = rows.map((row) => ({ ...row, ...lookOfClass(row.classId) }));
    const classes = rows.map(({ classId }) => classId);
    // Without a class to keep, the first one with something to unlock is proposed, or else the
    // first of the list.
    const chosen = this.chosenClass.keep(classes, (rows.find(canUnlockAny) ?? rows[0])?.classId);
    // The list may be ordered differently from before, so the index is derived anew from the
    // class.
    list_role.selectedIndex = rows.findIndex(({ classId }) => classId === chosen);
    this.drawGenes();
    return true;
  }

  private selectRow(wanted: number): void {
    // Keeps the arrow buttons within the list: with four rows, -1 becomes 0 and 4 becomes 3.
    const index = Math.min(Math.max(0, wanted), this.rows.length - 1);
    this.chosenClass.choose(this.rows[index]?.classId);
    this.ui.list_role.selectedIndex = index;
    this.drawGenes();
    // Done here and not in `drawGenes`, so that a reload after unlocking does not throw the player
    // back to the top.
    this.ui.list_gene.scrollTo(0);
  }

  private drawArrows(): void {
    const { btn_left, btn_right, list_role } = this.ui;
    // Without a scroll bar the three values are 0, and both arrows get the end picture.
    const { value = 0, min = 0, max = 0 } = list_role.scrollBar ?? {};
    const skinOf = (isAtEnd: boolean): string => `uiRes/common2/ty_btn_arrow_0${isAtEnd ? 2 : 1}.png`;
    btn_left.skin = skinOf(value <= min);
    btn_right.skin = skinOf(value >= max);
  }

  // ── Kinds ──

  private drawGenes(): void {
    const { list_role, list_gene, txt_progress } = this.ui;
    // Reads the selected index, so callers must set it on the list before drawing.
    const { entries = [] } = this.rows[list_role.selectedIndex] ?? {};
    txt_progress.text = `收集进度${entries.filter(({ unlock_yet }) => unlock_yet).length}/${entries.length}`;
    showRecords(list_gene, ['skin', 'name', 'dec', 'mask'], inBookOrder(entries).map(cellOf));
  }

  private onGene(entry: BookEntry, index: number, target: DisplayNode): void {
    const cell = this.ui.list_gene.getCell(index);
    if (!cell) return;
    // An unlockable kind reacts to a tap anywhere on its cell, an unlocked one just to a tap on
    // its picture.
    if (entry.can_unlock) void this.unlock(entry.kind.id);
    else if (entry.unlock_yet && target === childrenOf(cell).skin) {
      // The book knows kinds and not owned genes, so the details are shown for one star and level
      // 1.
      void openGene({ base_id: entry.kind.id, star_rank: 1, strg_rank: 1 });
    }
  }

  private async unlock(gene_id: number): Promise<void> {
    if (this.unlocking.has(gene_id)) return;
    this.unlocking.add(gene_id);
    if (!(await askFor(GeneBookMsg.record, { gene_id }))) {
      // A failed request frees the kind for another try. After a success the id stays in the set.
      this.unlocking.delete(gene_id);
      return;
    }
    m.gene_m.allRelatedRedot();
    const { list_gene } = this.ui;
    // The player may have scrolled or chosen another class meanwhile.
    const cell = list_gene.getCell((list_gene.array as Cell[]).findIndex(({ entry }) => entry.kind.id === gene_id));
    // Without a cell there is nothing to play the effect on, so the section is reloaded at once.
    if (!cell) {
      void this.refresh();
      return;
    }
    // Hides the lock by hand, because the list is reloaded only when the effect has ended.
    childrenOf(cell).lock.visible = false;
    m.ueMgr.show(UEConst.UE_ANI_GENE_UNLOCK_BOOM, cell, BURST, () => void this.refresh());
  }

  /** Reloads the section and keeps the selected class. */
  private async refresh(): Promise<void> {
    const type = this.select_type;
    const reply = await m.gene_m.reqGeneBook(type);
    if (reply && type === this.select_type && this.isShow()) this.takeRows(type, reply);
  }
}

/**
 * Class 0 stands for genes without a class and gets the general picture and name.
 */
const lookOfClass = (classId: number) =>
  classId ? { skin: m.st.GetHeroHeadRes(classId) ?? '', name: m.st.GetHeroData(classId)?.name ?? '' } : GENERAL;

/**
 * Being ready to unlock takes precedence over the stage hint. Chapter 3, section 5 with a first
 * award of two items gives "通关3-5后解锁" and the item's name with "x2"; further awards are not
 * mentioned.
 */
function limitOf({ kind, unlock_yet, can_unlock }: BookEntry): string {
  if (can_unlock) return '可解锁';
  const stage = kind.instanceplot ? m.st.table.cfg_instanceplot.row(kind.instanceplot) : undefined;
  const [award] = kind.awards ?? [];
  if (unlock_yet || !stage || !award) return '';
  return `通关${stage.chapter}-${stage.section}后解锁，可获得${m.st.GetItemName(award[0])}x${award[1]}`;
}

const cellOf = (entry: BookEntry): Cell => ({
  entry,
  skin: entry.kind.icon,
  name: entry.kind.name,
  dec: entry.kind.dec ?? '',
  mask: { limit: limitOf(entry) },
});

function drawGene(cell: GeneCell, item: Cell): void {
  const { entry } = item;
  cell.skin.skin = item.skin;
  cell.name.text = item.name;
  cell.dec.text = item.dec;
  cell.mask.visible = !entry.unlock_yet;
  cell.dot.visible = entry.can_unlock;
  // `unlock` hides this node directly, and a list cell can be drawn again for another kind, so it
  // has to be switched back on.
  childrenOf(cell.mask).lock.visible = true;
}
