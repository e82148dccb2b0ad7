/*
 * Shows the stored genes in a popup, filtered by star and level, and moves them to the bag. Every
 * change of filter or mode ends in draw, which reads the store anew and rebuilds the rows. A tap
 * opens a gene's details in single mode and ticks it in multi-select mode. Both modes take genes
 * out through takeOut.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneStorageViewUI } from '#src/ui/scenes/Gene/GeneStorageViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { CAPACITY } from './GeneBagUIView';
import { GeneSorting } from './GeneSorting';
import { GeneLocation } from './GeneStore';
import { type GeneLook, geneFiles, lookOf, openGene, showGene, toggleTick } from './geneCells';

declare global {
  interface Views {
    GeneStorageUIView: GeneStorageUIView;
  }
}

type GeneCell = CellOf<GeneStorageViewUI['list_gene']>;

interface Row {
  readonly id: Id;
  readonly gene: GeneLook;
  readonly name: string;
  readonly lv: string;
  readonly rank: string;
}

const rowOf = (gene: Pt_GeneMsg): Row => ({
  id: gene.id,
  gene: lookOf(gene),
  name: m.st.GetGeneItemData(gene.base_id)?.name ?? '',
  lv: `Lv.${gene.strg_rank}`,
  rank: `变异等级: ${gene.strg_rank}`,
});

/** The gene storage. */
export class GeneStorageUIView extends UIPanel<GeneStorageViewUI> {
  static readonly _name = 'GeneStorageUIView';
  static readonly ress = [...GeneStorageViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  /** True in multi-select mode, where several genes can be taken out at once. */
  private _isMultiState = false;
  /**
   * Holds ids rather than rows, because draw replaces the rows each time. Cleared on hiding and on
   * each change of mode.
   */
  private readonly selected = new Set<Id>();
  declare private sorting: GeneSorting;

  override afterInit(): void {
    this.ui = new GeneStorageViewUI();
    const { popView, list_gene, btn_state, btn_decompose, btn_repository } = this.ui;
    popUpOf(popView, () => this.onHide());
    this.sorting = new GeneSorting(this.ui, () => this.draw());
    cellsOf(list_gene, { draw: (cell, row: Row) => this.drawRow(cell, row), tap: ({ id }) => this.onGene(id) });
    EngineUtil.bindClickEvent(btn_state, () => this.switchMode(true));
    EngineUtil.bindClickEvent(btn_repository, () => this.switchMode(false));
    // Despite its name, this button takes out the ticked genes. With none ticked, GenePullToBag
    // shows a tip and sends nothing.
    EngineUtil.bindClickEvent(btn_decompose, () => this.takeOut([...this.selected]));
  }

  override onUpdateUI(): void {
    this.draw();
  }

  override afterHide(): void {
    this.selected.clear();
    this.sorting.close();
  }

  /**
   * Serves both as the capacity shown and as the limit passed on when ticking genes; 0 if the
   * setting is missing.
   */
  private get maxNum(): number {
    return m.st.generalCfg(CAPACITY) ?? 0;
  }

  private draw(): void {
    const { num, list_gene, none_tips, btn_state, btn_decompose, btn_repository } = this.ui;
    // Counts the whole storage, not just the genes that pass the filters.
    num.text = `${m.gene_m.gene_repository_num()}/${this.maxNum}`;
    this.sorting.draw();
    const genes = m.gene_m.gene_repository(...this.sorting.choices);
    // Only what the player sees stays selected.
    for (const id of this.selected) if (!genes.some((gene) => gene.id === id)) this.selected.delete(id);
    // Assigned after the selection is pruned, since drawRow reads the ticks from it.
    list_gene.array = genes.map(rowOf);
    none_tips.visible = genes.length === 0;
    btn_state.visible = !this._isMultiState && genes.length > 0;
    btn_decompose.visible = this._isMultiState;
    btn_repository.visible = this._isMultiState;
  }

  private drawRow(cell: GeneCell, item: Row): void {
    const { id, gene } = item;
    cell.name.text = item.name;
    cell.lv.text = item.lv;
    cell.rank.text = item.rank;
    showGene(cell, gene);
    cell.tickBg.visible = this._isMultiState;
    cell.tick.visible = this.selected.has(id);
  }

  private switchMode(isMulti: boolean): void {
    this._isMultiState = isMulti;
    this.selected.clear();
    this.draw();
  }

  private onGene(id: Id): void {
    if (this._isMultiState) {
      if (toggleTick(this.selected, id, this.maxNum)) this.ui.list_gene.refresh();
      return;
    }
    // Looked up at tap time; if the gene has left the storage, the tap does nothing.
    const gene = m.gene_m.oneGeneByUid(id, GeneLocation.storage);
    const takeOut = async (): Promise<void> => {
      // Called before the request goes out, so that the reply can be checked against it before the
      // details are closed.
      const isAwaited = expectReply();
      if ((await this.takeOut([id])) && isAwaited()) m.tip_m.hideDetail();
    };
    if (gene) void openGene(gene, [['取出', takeOut]]);
  }

  /**
   * A refusal or an empty list returns false and leaves rows and ticks as they were.
   */
  private async takeOut(ids: readonly Id[]): Promise<boolean> {
    const isOut = await m.gene_m.GenePullToBag(ids);
    if (isOut) this.draw();
    return isOut;
  }
}
