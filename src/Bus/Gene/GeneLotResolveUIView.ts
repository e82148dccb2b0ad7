/*
 * Lets the player pick genes from the bag and decompose them in one request. Opening the panel
 * applies menu entry 0, which turns the genes offered by m.gene_m into rows that all start
 * selected. A tap flips one row and moves the running total in getMaterial by its gain, and
 * drawSums then rebuilds the count and the gain text. A successful request drops the sent rows and
 * recounts the rest. Callers of show must clear getMaterial first, because show adds to it.
 */
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { ChoiceMenu } from '#src/Bus/Common/ChoiceMenu';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Pair } from '#src/config/rows/Row';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneLotResolveViewUI } from '#src/ui/scenes/Gene/GeneLotResolveViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { type GeneLook, geneFiles, lookOf, showGene } from './geneCells';
import { type DecomposeRule, filterRule } from './geneFilters';

declare global {
  interface Views {
    GeneLotResolveUIView: GeneLotResolveUIView;
  }
}

type GeneCell = CellOf<GeneLotResolveViewUI['list_gene']>;

const ALL = '全部';

/**
 * In a rule with base_id the number is how many copies stay, so 2 gives 相同基因保留2个. Otherwise a
 * strg_rank above 0 is a fixed level limit, and 0 stands for the level already absorbed.
 */
function ruleText(rule: DecomposeRule): string {
  if ('base_id' in rule) return `相同基因保留${rule.base_id}个`;
  return rule.strg_rank > 0 ? `低于${rule.strg_rank}级` : '等级低于已吸收';
}

interface Row {
  readonly id: Id;
  readonly gain: Pair | undefined;
  readonly gene: GeneLook;
  readonly lv: string;
  isSelected: boolean;
}

const rowOf = (gene: Pt_GeneMsg): Row => ({
  id: gene.id,
  gain: m.st.GetGeneResolveGain(gene.base_id),
  gene: lookOf(gene),
  lv: `${gene.strg_rank}级`,
  isSelected: true,
});

/** Decomposes many genes from the bag at once. */
export class GeneLotResolveUIView extends UIPanel<GeneLotResolveViewUI> {
  static readonly _name = 'GeneLotResolveUIView';
  static readonly ress = [...GeneLotResolveViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  private readonly filters = [ALL, ...filterRule.decompose.map(ruleText)];
  private rows: readonly Row[] = [];
  /** Yield of the selected genes by item id. An item stays in the map with 0 once it has appeared. */
  private readonly getMaterial = new Map<number, number>();
  /**
   * Assigned in afterInit; declare keeps the class from emitting a field for it.
   */
  declare private menu: ChoiceMenu;

  override afterInit(): void {
    this.ui = new GeneLotResolveViewUI();
    const { popView, sort_box, sort_list, btn_filter, list_gene, txt_gain, btn_resolve, btn_cancel } = this.ui;
    popUpOf(popView, () => this.onHide());
    this.menu = new ChoiceMenu(sort_box, sort_list);
    RichTextUtil.setStyle(txt_gain, { width: 500, fontSize: 22, align: 'center', valign: 'middle', color: '#FFFFFF' });
    EngineUtil.bindClickEvent(btn_filter, () =>
      this.menu.open(btn_filter, this.filters, (index) => this.choose(index)),
    );
    cellsOf(list_gene, { draw: drawRow, tap: (row) => this.toggle(row) });
    EngineUtil.bindClickEvent(btn_resolve, this.resolve, this);
    EngineUtil.bindClickEvent(btn_cancel, this.onHide, this);
    const mark = this.ui.check_auto.getComponent(CheckBoxComp);
    mark?.setCheckShow(m.gene_m.isAutoDecompose);
    // Attached after the stored setting has been drawn, so that first drawing cannot reach this
    // callback and send a request.
    if (mark) mark.checkCb = (isOn) => m.gene_m.setAutoDecompose(isOn ? 1 : 0);
  }

  override afterShow(): void {
    this.choose(0);
  }

  override afterHide(): void {
    this.menu.close();
  }

  private choose(filter: number): void {
    childrenOf(this.ui.btn_filter).label.text = this.filters[filter]!;
    this.getMaterial.clear();
    // The menu has the entry for all genes in front of the rules, so entry 0 becomes -1, meaning
    // no rule, and entry 2 becomes rule 1.
    this.show(m.gene_m.decompose_filter(filter - 1).map(rowOf));
  }

  private show(rows: readonly Row[]): void {
    this.rows = rows;
    for (const row of rows) if (row.isSelected) this.addGain(row, 1);
    this.ui.list_gene.array = rows;
    this.ui.none_tips.visible = rows.length === 0;
    this.drawSums();
  }

  /**
   * Changes the row in place. The list holds the same object and has to be refreshed to redraw the
   * tick.
   */
  private toggle(row: Row): void {
    row.isSelected = !row.isSelected;
    this.addGain(row, row.isSelected ? 1 : -1);
    this.ui.list_gene.refresh();
    this.drawSums();
  }

  /**
   * With 5 of an item in the map and a gain of 2, selecting the row gives 7 and deselecting it
   * gives 5 again. Rows without a gain are skipped.
   */
  private addGain({ gain }: Row, sign: 1 | -1): void {
    if (gain) this.getMaterial.set(gain[0], (this.getMaterial.get(gain[0]) ?? 0) + sign * gain[1]);
  }

  private drawSums(): void {
    const { num, txt_gain, btn_resolve } = this.ui;
    const count = this.rows.filter(({ isSelected }) => isSelected).length;
    num.text = `${count}/${this.rows.length}`;
    btn_resolve.gray = count === 0;
    const gains = [...this.getMaterial].sort(([a], [b]) => a - b).map(([id, count]) => `(${id})${count}`);
    txt_gain.innerHTML = RichTextUtil.convertItemID(`本次分解获得:${gains.join(' ')}`);
  }

  private async resolve(): Promise<void> {
    // The ids are fixed before the wait, so a tap during the request does not change which rows
    // are removed afterwards.
    const ids = this.rows.filter(({ isSelected }) => isSelected).map(({ id }) => id);
    if (!(await m.gene_m.reqResolveGene(ids))) return;
    // The remaining rows keep their selection, so the total starts from nothing and show adds up
    // those still selected, including one tapped while the request ran.
    this.getMaterial.clear();
    this.show(this.rows.filter(({ id }) => !ids.includes(id)));
  }
}

function drawRow(cell: GeneCell, item: Row): void {
  const { gene, isSelected } = item;
  cell.lv.text = item.lv;
  showGene(cell, gene);
  cell.tick.visible = isSelected;
}
