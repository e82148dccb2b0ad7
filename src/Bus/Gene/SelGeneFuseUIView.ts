/*
 * Lists the genes that a fusion may use up and lets the player tick as many as it needs. An update
 * for a gene kind and star sets the limit, empties the selection and fills the list. Taps then
 * change the selection, and confirming hands the ticked ids to the merge page.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SelGeneFuseViewUI } from '#src/ui/scenes/Gene/SelGeneFuseViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { type GeneLook, geneFiles, lookOf, showGene, toggleTick } from './geneCells';
import { GenePage } from './genePages';

declare global {
  interface Views {
    SelGeneFuseUIView: SelGeneFuseUIView;
  }
}

type GeneCell = CellOf<SelGeneFuseViewUI['list_gene']>;

interface Row {
  readonly id: Id;
  readonly gene: GeneLook;
  readonly name: string;
  readonly lv: string;
}

const rowOf = (gene: Pt_GeneMsg): Row => ({
  id: gene.id,
  gene: lookOf(gene),
  name: m.st.GetGeneItemData(gene.base_id)?.name ?? '',
  lv: `变异等级:${gene.strg_rank}`,
});

/** Lets the player choose the genes of other kinds that a fusion consumes. */
export class SelGeneFuseUIView extends UIPanel<SelGeneFuseViewUI> {
  static readonly _name = 'SelGeneFuseUIView';
  static readonly ress = [...SelGeneFuseViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  /** Ids in the order they were ticked. */
  private readonly selected = new Set<Id>();
  /**
   * How many genes of other kinds the fusion takes. It is 0 if the star has no such cost, and the
   * list is then empty.
   */
  private maxNum = 0;

  override afterInit(): void {
    this.ui = new SelGeneFuseViewUI();
    const { popView, list_gene, btn_sure } = this.ui;
    popUpOf(popView, () => this.onHide());
    cellsOf(list_gene, { draw: (cell, row: Row) => this.drawRow(cell, row), tap: ({ id }) => this.toggle(id) });
    EngineUtil.bindClickEvent(btn_sure, this.confirm, this);
  }

  override onUpdateUI([baseId, star]: readonly [baseId: number, star: number]): void {
    // The cost is a star followed by a count: [2, 1] asks for one gene with two stars.
    const [starOfOthers = 0, count = 0] = m.st.getGeneFuseItem(star)?.cost_other_gene ?? [];
    // The set outlives an update, so ticks made for an earlier gene would otherwise count towards
    // the new limit and be sent along.
    this.selected.clear();
    this.maxNum = count;
    const genes = count > 0 ? m.gene_m.findExcludeGene(baseId, starOfOthers) : [];
    this.ui.list_gene.array = genes.map(rowOf);
    this.ui.none_tips.visible = genes.length === 0;
    this.count();
  }

  private drawRow(cell: GeneCell, item: Row): void {
    const { id, gene } = item;
    cell.name.text = item.name;
    cell.lv.text = item.lv;
    showGene(cell, gene);
    // Read from the set and not from the row, so a refresh is enough to show a changed tick.
    cell.tick.visible = this.selected.has(id);
  }

  private toggle(id: Id): void {
    // At the limit a further tick is refused and nothing needs redrawing, but a ticked gene can
    // still be unticked.
    if (!toggleTick(this.selected, id, this.maxNum)) return;
    this.ui.list_gene.refresh();
    this.count();
  }

  private count(): void {
    this.ui.num.text = `${this.selected.size}/${this.maxNum}`;
  }

  private confirm(): void {
    this.onHide();
    // The array may hold fewer than `maxNum` ids, or none.
    m.uiMgr.updateUI(GenePage.merge, [...this.selected]);
  }
}
