/*
 * Lists the bag's genes for one slot of a hero, with one tab for the hero's class and one for
 * general genes. An update has to come first: it gathers the slot's data in `store`, fetches both
 * gene lists, sets the tabs' red dots and picks the tab to open. Rows and taps then rely on
 * `store`. Tapping a gene swaps this panel for the gene's details with a button to absorb it,
 * while an empty tab shows places to get genes.
 */
import { ENOUGH, SHORT } from '#src/Bus/Common/costCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { MAIN_ACTION } from '#src/Bus/Tip/detailTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { Id, Pt_GeneMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SelGeneViewUI } from '#src/ui/scenes/Gene/SelGeneViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { filledSlots, GeneLocation } from './GeneStore';
import { type GeneLook, geneFiles, limitText, lookOf, openGene, showGene } from './geneCells';
import { absorbLevel, hasGain, isGain, type SlotStore } from './slotOffers';
import { showTabs, tabFiles } from './tabButtons';

declare global {
  interface Views {
    SelGeneUIView: SelGeneUIView;
  }
}

type GeneCell = CellOf<SelGeneViewUI['list_gene']>;

/** Row of `cfg_general`: where genes can be obtained. */
const WAYS = 103;

interface Row {
  readonly source: Pt_GeneMsg;
  readonly gene: GeneLook;
  readonly name: string;
  readonly job: string;
  readonly dec: string;
  readonly need: string;
}

/**
 * A gene whose kind is not in the table still gets a row, with an empty description and only the
 * level as its name.
 */
function rowOf(gene: Pt_GeneMsg): Row {
  const { name = '', dec = '' } = m.st.GetGeneItemData(gene.base_id) ?? {};
  return {
    source: gene,
    gene: lookOf(gene),
    name: `${gene.strg_rank}级${name}`,
    job: gene.limit_id ? limitText(gene.limit_id) : '',
    dec,
    need: `吸收等级: ${absorbLevel(gene)}`,
  };
}

type Kind = 'proprietary' | 'general';

/** Offers the bag's genes for a hero's slot. */
export class SelGeneUIView extends UIPanel<SelGeneViewUI> {
  static readonly _name = 'SelGeneUIView';
  static readonly ress = [...SelGeneViewUI.ress, ...geneFiles, ...tabFiles];
  override layerType = LayerType.PopUpUILayer;

  /**
   * Undefined until `onUpdateUI` has found the hero's record. Rows are only put in the list after
   * that, so drawing and tapping can count on it.
   */
  declare private store: SlotStore;
  private genes: Readonly<Record<Kind, readonly Pt_GeneMsg[]>> = { proprietary: [], general: [] };
  declare private tabs: Readonly<Record<Kind, SelGeneViewUI['btn_general']>>;

  override afterInit(): void {
    this.ui = new SelGeneViewUI();
    const { popView, btn_proprietary, btn_general, list_gene, list_access, txt_access } = this.ui;
    popUpOf(popView, () => this.onHide());
    this.tabs = { proprietary: btn_proprietary, general: btn_general };
    EngineUtil.bindClickEvent(btn_proprietary, () => this.openTab('proprietary'));
    EngineUtil.bindClickEvent(btn_general, () => this.openTab('general'));
    cellsOf(list_gene, {
      draw: (cell, item: Row) => {
        cell.name.text = item.name;
        cell.job.text = item.job;
        cell.dec.text = item.dec;
        cell.need.text = item.need;
        this.drawRow(cell, item.source);
      },
      tap: ({ source }) => this.offer(source),
    });
    txt_access.text = m.st.getLanguage(LanguageId.GENE_ACCESS);
    cellsOf(list_access, { tap: ({ id }: { id: number }) => void this.goTo(id) });
  }

  override onUpdateUI([pos, hid]: readonly [pos: number, hid?: Id]): void {
    const record = m.gene_m.getRoleGene(hid);
    // Without a hero or a gene record the panel keeps its former content and slot.
    if (!hid || !record) return;
    const { hero_id } = record;
    // The gene in this slot is left out because the new one would take its place. Its kind is
    // therefore not in `kinds`, and it does not add to `profession_num`.
    const others = filledSlots(record).filter(({ pos_id }) => pos_id !== pos);
    const kinds = others.map(({ gene_item }) => gene_item.base_id);
    this.store = {
      hid,
      pos,
      heroGrade: m.role_m.getRoleById(hid)?.grade ?? 0,
      posGene: record.hero_genes_info.find(({ pos_id }) => pos_id === pos)?.gene_item,
      profession_num: others.filter(({ gene_item }) => gene_item.limit_id === hero_id).length,
    };
    const genesOf = (classId: number) => m.gene_m.allGeneByProfession(classId, GeneLocation.bag, kinds);
    this.genes = { proprietary: genesOf(hero_id), general: genesOf(0) };
    // Only the first class gene is tested here, whereas the general genes are all passed on. The
    // class tab can thus lack a dot although a later row has one.
    const hasOwn = hasGain(this.genes.proprietary.slice(0, 1), this.store);
    const hasGeneral = hasGain(this.genes.general, this.store);
    childrenOf(this.tabs.proprietary).dot.visible = hasOwn;
    childrenOf(this.tabs.general).dot.visible = hasGeneral;
    // General genes open first only if they alone offer a gain. With a gain in both tabs or in
    // neither, the class tab opens.
    this.openTab(hasOwn || !hasGeneral ? 'proprietary' : 'general');
  }

  private openTab(kind: Kind): void {
    const { list_gene, box_access, list_access } = this.ui;
    showTabs(Object.values(this.tabs), this.tabs[kind]);
    const rows = this.genes[kind].map(rowOf);
    list_gene.array = rows;
    // Starts at the top, even if the tab before was scrolled down.
    list_gene.scrollTo(0);
    box_access.visible = rows.length === 0;
    if (rows.length > 0) return;
    const [ways] = m.st.generalCfgItem(WAYS)?.value2 ?? [];
    // Ids without a view row are dropped, as `flatMap` adds nothing for an empty array. A missing
    // or malformed config row leaves the list empty.
    list_access.array = (Array.isArray(ways) ? ways : []).flatMap((id) => m.st.getUIViewItem(id) ?? []);
  }

  private drawRow(cell: GeneCell, gene: Pt_GeneMsg): void {
    // Reaching the level decides the colour, but the dot also needs a gain. A hero of grade 5 just
    // reaches an absorb level of 5.
    const isReached = this.store.heroGrade >= absorbLevel(gene);
    showGene(cell, lookOf(gene));
    cell.dot.visible = isReached && isGain(gene, this.store);
    cell.need.color = isReached ? ENOUGH : SHORT;
  }

  private offer(gene: Pt_GeneMsg): void {
    // Taken out at the tap, so the button still absorbs into this slot if `store` is replaced
    // while the details are open.
    const { hid, pos } = this.store;
    const absorb = (): void => {
      void m.gene_m.GeneWearProto(hid, gene.id, pos);
      m.tip_m.hideDetail();
    };
    this.onHide();
    void openGene(gene, [['吸收', absorb, MAIN_ACTION]]);
  }

  /** Closes the gene screens and opens one where more genes can be obtained. */
  private async goTo(viewId: ViewId): Promise<void> {
    // Closing is left to the callback, so both screens stay open until `openViewById` runs it.
    await m.main_m.openViewById(viewId, () => {
      this.onHide();
      m.common_tab.hideETabView();
    });
  }
}
