/*
 * Shows the contents of a choice gift as cells and uses the gift with the one that the player
 * picks. On each show the drop's items and genes are turned into Choice records, which the list
 * binds by field name and drawChoice() completes. A tap goes through choose(), which keeps the
 * record in `chosen`, and confirm() passes its id to the bag. The drop id and the number of gifts
 * are not parameters: they are read from m.bag_m, so they have to be set there before the view is
 * shown.
 */
import { partition } from 'es-toolkit';
import { geneFrame, showStars } from '#src/Bus/Common/geneLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { GeneEntry, Pair } from '#src/config/rows/Row';
import { cellsOf, showRecords } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SelGoodsViewUI } from '#src/ui/scenes/Bag/SelGoodsViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BagItemType } from './bagTypes';
import { frameOf } from './goodsLook';

declare global {
  interface Views {
    NSelOneGoodsUIView: NSelOneGoodsUIView;
  }
}

type SelCell = CellOf<SelGoodsViewUI['sel_list']>;

const { headicon } = ResConfig.engineUIRes.atlas;

const NO_ICON = 'uiRes/headicon/head_icon.png';
const ITEM_LIGHT = 'uiRes/headicon/light.png';
const GENE_LIGHT = 'uiRes/gene/lab_genes_02.png';
const NO_CLASS = '未获得此职业，请选择其他基因组！';

/**
 * Fixed list size for more choices than fit in one row.
 */
const SEVERAL_ROWS = { width: 509, height: 250 };
/**
 * For one row the width follows the count: three choices take 3 * 92 = 276, plus two gaps of
 * spaceX, plus the margin of 20.
 */
const ONE_ROW = { cell: 92, height: 125, margin: 20 };

/**
 * Items and genes share this record, so one list can show both. The fields frame, skin, role_skin,
 * num and name are bound to the cell's children by name; the others are read in drawChoice() and
 * choose().
 */
interface Choice {
  readonly tab_id: number;
  readonly frame: string;
  readonly skin: string;
  readonly role_skin: string;
  readonly num: string;
  readonly name: string;
  readonly ifChip: boolean;
  readonly star_rank: number;
  /** True if the player has no hero of the gene's class. */
  readonly isLocked: boolean;
}

/** Lets the player choose one item from a choice gift. */
export class NSelOneGoodsUIView extends UIPanel<SelGoodsViewUI> {
  static readonly _name = 'NSelOneGoodsUIView';
  static readonly ress = [...SelGoodsViewUI.ress, headicon];
  override layerType = LayerType.PopUpUILayer;

  private chosen: Choice | undefined;
  /**
   * Picture that marks the chosen cell. It is set once per show, so a gift that has both items and
   * genes uses the gene light for its item cells too.
   */
  private light = ITEM_LIGHT;

  override afterInit(): void {
    this.ui = new SelGoodsViewUI();
    const { sel_list, btn_sure, popView } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_sure, this.confirm, this);
    cellsOf(sel_list, {
      draw: (cell, choice: Choice) => this.drawChoice(cell, choice),
      tap: (choice) => this.choose(choice),
    });
  }

  override onLanguage(): void {
    this.ui.v_title.text = text(LanguageId.COM_SELECT, 1);
  }

  override afterShow(): void {
    const drop = m.bag_m.getCurDrop_id();
    if (!drop) {
      showRefusal('缺少参数');
      this.onHide();
      return;
    }
    const items = m.st.getGiftContItem(drop);
    const genes = m.st.getGiftContGene(drop);
    if (!items && !genes) return;
    this.light = genes ? GENE_LIGHT : ITEM_LIGHT;
    // The choice applies to all gifts that are opened together.
    const gifts = m.bag_m.getCur_num();
    // A missing table gives an empty list, and flatMap drops the ids for which itemChoice()
    // returned no record.
    const itemChoices = (items ?? []).flatMap((item) => itemChoice(item, gifts));
    const geneChoices = (genes ?? []).flatMap((gene) => geneChoice(gene, gifts));
    // Genes that can be picked come before locked ones, and partition keeps the order within each
    // group: locked A, open B, locked C become B, A, C.
    const [open, locked] = partition(geneChoices, ({ isLocked }) => !isLocked);
    this.show([...itemChoices, ...open, ...locked]);
  }

  /**
   * Forgets the choice, so that the next gift starts without one and confirm() refuses until a
   * cell is tapped.
   */
  override afterHide(): void {
    this.chosen = undefined;
    this.ui.txt_chosen.text = '';
  }

  private show(choices: readonly Choice[]): void {
    const { sel_list } = this.ui;
    const { cell, height, margin } = ONE_ROW;
    const count = choices.length;
    showRecords(sel_list, ['frame', 'skin', 'role_skin', 'num', 'name'], choices);
    if (count > sel_list.repeatX) sel_list.size(SEVERAL_ROWS.width, SEVERAL_ROWS.height);
    else sel_list.size(cell * count + (count - 1) * sel_list.spaceX + margin, height);
    // The margin is on the right only.
    sel_list.centerX = count > sel_list.repeatX ? 0 : margin / 2;
  }

  private drawChoice(cell: SelCell, choice: Choice): void {
    // Choices are compared by item id. Before a tap `chosen` is undefined, which equals no id, so
    // no cell is lit.
    cell.light.skin = choice.tab_id === this.chosen?.tab_id ? this.light : '';
    cell.chip.visible = choice.ifChip;
    showStars(cell.stars, choice.star_rank);
    cell.node.gray = choice.isLocked;
  }

  /**
   * A locked choice is refused with the reason and leaves an earlier choice in place.
   */
  private choose(choice: Choice): void {
    if (choice.isLocked) {
      showRefusal(NO_CLASS);
      return;
    }
    this.chosen = choice;
    // The light depends on `chosen`, so the cells are redrawn after it has been set.
    this.ui.sel_list.refresh();
    // The cells of items are pictures without a name.
    this.ui.txt_chosen.text = `${choice.name || m.st.GetItemName(choice.tab_id)} ${choice.num}`;
  }

  private confirm(): void {
    if (!this.chosen) {
      showRefusal('请选择物品！');
      return;
    }
    // The id is handed over before the view hides, because afterHide() drops the choice.
    m.bag_m.useCurGoods(this.chosen.tab_id);
    this.onHide();
  }
}

/**
 * A count of one is left out. An entry of 2 with 3 gifts opened together gives 2 * 3 = 6, shown as
 * "x6".
 */
const amount = (count: number): string => (count > 1 ? `x${count}` : '');

/**
 * Returns one record, or an empty array if the item is missing from the table. The name stays
 * empty, and choose() looks it up when it is needed.
 */
function itemChoice([id, count]: Pair, gifts: number): Choice[] {
  const item = m.st.GetItemData(id);
  if (!item) return [];
  const look = { frame: frameOf(item.rare), skin: item.src, role_skin: '', num: amount(count * gifts) };
  return [{ ...look, tab_id: id, name: '', ifChip: item.type === BagItemType.chips, star_rank: 0, isLocked: false }];
}

function geneChoice([id, star, level, count]: GeneEntry, gifts: number): Choice[] {
  const gene = m.st.GetGeneItemData(id);
  if (!gene) return [];
  const { role_limit, icon, name } = gene;
  // The head is looked up just for genes that are limited to a class; the others get no head
  // picture.
  const head = (role_limit && m.st.GetHeroHeadRes(role_limit)) || '';
  const look = { frame: geneFrame(level), skin: icon || NO_ICON, role_skin: head, num: amount(count * gifts), name };
  return [{ ...look, tab_id: id, ifChip: false, star_rank: star, isLocked: !m.role_m.careerLimit(role_limit) }];
}
