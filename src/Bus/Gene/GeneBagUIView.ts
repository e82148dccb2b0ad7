/*
 * Lists the genes in the bag with their name, class limit and description, and offers actions on a
 * tapped one. `draw` is the single path to the screen: showing, updating, a new sorting choice and
 * a successful move to storage lead there. The list holds prepared rows instead of genes, so a tap
 * hands over an id and the gene is looked up again.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneBagViewUI } from '#src/ui/scenes/Gene/GeneBagViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { GeneSorting } from './GeneSorting';
import { type GeneLook, geneFiles, limitText, lookOf, openGene, showGene } from './geneCells';
import { decomposable } from './geneFilters';
import { GenePage } from './genePages';

declare global {
  interface Views {
    GeneBagUIView: GeneBagUIView;
  }
}

/** Row of `cfg_general`: the gene capacity of both the bag and the storage. */
export const CAPACITY = 3;

/**
 * Texts are worked out once per redraw, so the cell callback merely copies them.
 */
interface Row {
  readonly id: Id;
  readonly gene: GeneLook;
  readonly name: string;
  readonly job: string;
  readonly dec: string;
}

/**
 * A gene whose `base_id` has no item data still gets a row, with an empty name and description.
 */
function rowOf(gene: Pt_GeneMsg): Row {
  const { name = '', dec = '' } = m.st.GetGeneItemData(gene.base_id) ?? {};
  const title = `${gene.strg_rank}级  ${name}`;
  return { id: gene.id, gene: lookOf(gene), name: title, job: limitText(gene.limit_id), dec };
}

/** The genes that no hero has absorbed. */
export class GeneBagUIView extends UIPanel<GeneBagViewUI> {
  static readonly _name = GenePage.store;
  static readonly ress = [...GeneBagViewUI.ress, ...geneFiles];
  override layerType = LayerType.UseCommonTabViewLayer;

  declare private sorting: GeneSorting;

  override afterInit(): void {
    this.ui = new GeneBagViewUI();
    const { list_gene, btn_repository, btn_decompose } = this.ui;
    // The callback redraws the whole list, because the sorting choices are read inside `draw`.
    this.sorting = new GeneSorting(this.ui, () => this.draw());
    cellsOf(list_gene, {
      draw: (cell, item: Row) => {
        cell.name.text = item.name;
        cell.job.text = item.job;
        cell.dec.text = item.dec;
        showGene(cell, item.gene);
      },
      tap: ({ id }) => this.showActions(id),
    });
    EngineUtil.bindClickEvent(btn_repository, () => m.gene_m.showGeneStorage());
    EngineUtil.bindClickEvent(btn_decompose, () => m.gene_m.showGeneDecompose());
  }

  override afterShow(): void {
    this.draw();
  }

  override onUpdateUI(): void {
    this.draw();
  }

  override afterHide(): void {
    this.sorting.close();
  }

  private draw(): void {
    const { num, list_gene, none_tips } = this.ui;
    num.text = `${m.gene_m.gene_bag_num()}/${m.st.generalCfg(CAPACITY) ?? 0}`;
    this.sorting.draw();
    // The choices are spread as arguments, so their order must match the parameters of `gene_bag`.
    const genes = m.gene_m.gene_bag(...this.sorting.choices);
    list_gene.array = genes.map(rowOf);
    none_tips.visible = genes.length === 0;
  }

  private showActions(id: Id): void {
    const gene = m.gene_m.oneGeneByUid(id);
    // The gene may have left the bag since the row was drawn; then nothing opens.
    if (!gene) return;
    const close = (): void => m.tip_m.hideDetail();
    const store = async (): Promise<void> => {
      // Taken before the request, so that `isAwaited` can tell afterwards whether the detail
      // window should still be closed.
      const isAwaited = expectReply();
      if (!(await m.gene_m.GenePushToEntrepot(id))) return;
      // Redraws even if the window is no longer awaited, since the gene has left the bag either
      // way.
      this.draw();
      if (isAwaited()) close();
    };
    const absorb = (): void => {
      void m.gene_m.showGeneInjection();
      close();
    };
    const decompose = (): void => {
      m.gene_m.oneDecomposeDialog(id);
      close();
    };
    const buttons: DetailButton[] = [
      ['放入仓库', store],
      ['吸收', absorb, MAIN_ACTION],
    ];
    // Offered for genes that pass `decomposable`; the other two actions are there for any gene
    // found.
    if (decomposable(gene)) buttons.push(['分解', decompose]);
    void openGene(gene, buttons);
  }
}
