/*
 * Fills a popup with one chest's contents: goods, genes, bosses and a role unlock, each in a box
 * that is hidden when it has nothing to show. A subclass supplies the scene through `makeUI`, and
 * `afterInit` binds cell drawing and taps to it, so `onUpdateUI` only has to replace data. Sizes
 * are settled from the inside out: `fillRows` sizes the lists, the boss and gene boxes follow
 * their lists, and the window follows the redrawn column. The close callback is held from the
 * update until the popup hides.
 */
import { type DisplayNode, type Image, type Label, type List, set, type VBox } from '#engine';
import { itemLook } from '#src/Bus/Common/itemLook';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { chestRow } from './stages';

export interface ChestDetails {
  readonly id: number;
  /** Called once, when the popup closes. */
  readonly cb?: () => void;
}

/** The nodes that the scenes of both popups share. */
interface ChestUI extends DisplayNode {
  readonly popView: DisplayNode;
  readonly camp_vbox: VBox;
  readonly box_item: DisplayNode;
  readonly box_role: DisplayNode;
  readonly box_boss: DisplayNode;
  readonly box_gene: DisplayNode;
  readonly item_list: CellList<{ frame: Image; icon: Image; num: Label }>;
  readonly gene_list: CellList<{ icon: Image; name: Label }>;
  readonly boss_list: CellList<{ boss_head: Image; boss_name: Label; boss_place: Label }>;
  readonly unlock_role: Label;
}

const ITEM_COLUMNS = 5;
const GENE_COLUMNS = 3;
/** Window height without its sections. */
const FRAME_HEIGHT = 118;

interface Goods {
  readonly itemId: number;
  readonly count: number;
}

/** Base class of the popups that show what a main-line chest contains and unlocks. */
export abstract class StageChestView<UI extends ChestUI> extends UIPanel<UI> {
  override labelType = LabelType.Dynamic;
  /** Number of visible gene rows; more of them scroll. */
  protected abstract readonly geneRows: number;
  private frame!: PopUpWindowComp;
  private cb: ChestDetails['cb'];

  protected abstract makeUI(): UI;

  override afterInit(): void {
    this.ui = this.makeUI();
    const { popView, item_list, gene_list, boss_list } = this.ui;
    this.frame = popUpOf(popView, () => this.onHide());
    cellsOf(item_list, { draw: drawGoods, tap: ({ itemId }) => void GameUtil.openItemsTip(itemId) });
    cellsOf(gene_list, { draw: drawGene, tap: showGene });
    cellsOf(boss_list, { draw: drawBoss });
  }

  /**
   * A call without details uses id 0, and an id that has no row falls back to an empty object, so
   * the lists become empty and the sections hide instead of failing.
   */
  override onUpdateUI({ id, cb }: ChestDetails = { id: 0 }): void {
    this.cb = cb;
    const { awards = [], create_new_chara, boss_unlock = [], gene_collection = [] } = chestRow(id) ?? {};
    const { ui } = this;
    const { box_item, box_role, box_boss, box_gene, camp_vbox } = ui;
    const goods = awards.map(([itemId, count]): Goods => ({ itemId, count }));
    fillRows(ui.item_list, goods, ITEM_COLUMNS);
    fillRows(ui.gene_list, gene_collection, GENE_COLUMNS, this.geneRows);
    fillRows(ui.boss_list, boss_unlock, 1);
    ui.unlock_role.text = `开启第${create_new_chara}角色创建`;
    box_item.visible = goods.length > 0;
    box_role.visible = Boolean(create_new_chara);
    box_boss.visible = boss_unlock.length > 0;
    box_gene.visible = gene_collection.length > 0;
    for (const [box, list] of [
      [box_boss, ui.boss_list],
      [box_gene, ui.gene_list],
    ] as const)
      box.height = list.y + list.height;
    camp_vbox.redraw();
    this.frame.setHeight(camp_vbox.height + FRAME_HEIGHT);
  }

  override afterHide(): void {
    const { cb } = this;
    // Cleared before the call, so that a second hide cannot repeat the callback, and a callback
    // that opens the popup again does not lose the new one.
    this.cb = undefined;
    cb?.();
  }
}

/** Fills a list and sizes it to its cells, up to `mostRows` rows. */
function fillRows(list: List, items: readonly unknown[], mostColumns: number, mostRows = Infinity): void {
  // Counts at least one column, as the row count below does, since an empty list would otherwise
  // get a size of minus one gap.
  const columns = Math.max(1, Math.min(items.length, mostColumns));
  // With 7 genes in 3 columns, 3 rows are needed; if `geneRows` is 2, `rows` becomes 2 and the
  // list counts as overflowing.
  const needed = Math.max(1, Math.ceil(items.length / mostColumns));
  const rows = Math.min(needed, mostRows);
  set(list, { repeatX: columns, repeatY: rows, vScrollBarSkin: needed > rows ? '' : null });
  list.array = items;
  const { cellWidth, cellHeight, spaceX, spaceY } = list;
  // Each cell brings one gap and the last gap is taken off: 5 cells of 100 with gaps of 10 are 540
  // wide.
  list.size(columns * (cellWidth + spaceX) - spaceX, rows * (cellHeight + spaceY) - spaceY);
}

function drawGoods({ frame, icon, num }: CellOf<ChestUI['item_list']>, { itemId, count }: Goods): void {
  const look = itemLook(itemId, count);
  frame.skin = look.frame;
  icon.skin = look.icon;
  num.text = look.num;
}

function drawGene({ icon, name }: CellOf<ChestUI['gene_list']>, id: number): void {
  const gene = m.st.GetGeneItemData(id);
  icon.skin = gene?.icon ?? '';
  name.text = gene?.name ?? '';
}

async function showGene(id: number): Promise<void> {
  const details = await m.tip_m.showDetail();
  await details?.gene([id, 1, 1]);
}

function drawBoss({ boss_head, boss_name, boss_place }: CellOf<ChestUI['boss_list']>, id: number): void {
  const copy = m.st.getNeutralCopyItem(id);
  // Shows the first boss of the copy; without a copy or a boss the texts stay blank.
  const boss = copy?.boss_id?.[0];
  boss_head.skin = boss ? m.st.getMonsterHeadIcon(boss) : '';
  boss_name.text = (boss && m.st.getMonster(boss)?.monstername) || '';
  boss_place.text = copy?.instance_name ?? '';
}
