import { type DisplayNode, List, NodeEvent } from '#engine';
import { frameOf } from '#src/Bus/Bag/goodsLook';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { QualityColor } from '#src/config/quality';
import { showNode, showSkin, showText } from '#src/ui/children';
import { write } from './materialCells';
import type { CategoryEntry, RecipeEntry } from './RecipeModel';

const HEADER = 68;
const ROW = 76;
const GROUND = 'uiRes/common1/row.png';
const CHOSEN = 'uiRes/common1/row_on.png';

/** Categories one below the other; a tap on one's name folds its recipes away. */
export class CategoryList {
  private categories: readonly CategoryEntry[] = [];
  private chosen: RecipeEntry | undefined;
  /** By the category's row. */
  private readonly folded = new Set<number>();

  constructor(
    private readonly list: List,
    private readonly choose: (category: number, entry: number) => void,
  ) {
    list.placeCell = (cell, index) => void cell.pos(0, this.topOf(index));
    list.renderHandler = (cell: DisplayNode, index: number) => this.drawCategory(cell, index);
  }

  show(categories: readonly CategoryEntry[], chosen?: RecipeEntry): void {
    this.categories = categories;
    this.chosen = chosen;
    this.list.repeatY = Math.max(1, categories.length);
    this.list.height = this.topOf(categories.length);
    this.list.array = categories;
  }

  private heightOf(category: CategoryEntry): number {
    return HEADER + (this.isFolded(category) ? 0 : ROW * category.composeSmallItems.length);
  }
  private topOf(index: number): number {
    return this.categories.slice(0, index).reduce((sum, category) => sum + this.heightOf(category), 0);
  }
  private isFolded({ composeAllCfg }: CategoryEntry): boolean {
    return this.folded.has(composeAllCfg.id);
  }

  private drawCategory(cell: DisplayNode, index: number): void {
    const category = this.categories[index];
    const header = cell.getChildByName('titleBox');
    const recipes = cell.getChildByName('childBoxList');
    if (!category || !header || !(recipes instanceof List)) return;
    const { composeAllCfg, composeSmallItems } = category;
    const isFolded = this.isFolded(category);
    showText(header, 'title', composeAllCfg.name);
    const arrow = header.getChildByName('toggleBtn');
    if (arrow) arrow.rotation = isFolded ? 0 : 180;
    header.offAll(NodeEvent.CLICK).on(NodeEvent.CLICK, this, () => this.fold(composeAllCfg.id));
    recipes.visible = !isFolded;
    recipes.repeatY = composeSmallItems.length;
    untypedCellsOf<RecipeEntry>(recipes, {
      draw: (row, entry) => this.drawRecipe(row, entry),
      tap: (_, entry) => this.choose(index, entry),
    });
    recipes.array = composeSmallItems;
  }

  private fold(id: number): void {
    if (!this.folded.delete(id)) this.folded.add(id);
    this.show(this.categories, this.chosen);
  }

  private drawRecipe(row: DisplayNode, entry: RecipeEntry): void {
    const item = m.st.GetItemData(entry.composeCfg.item_id);
    showSkin(row, 'ground', entry === this.chosen ? CHOSEN : GROUND);
    showSkin(row, 'frame', frameOf(item?.rare));
    showSkin(row, 'icon', item?.src ?? '');
    write(row, 'itemname', item?.name ?? '', QualityColor[item?.rare ?? 0]);
    showText(row, 'left', entry.composeSuccess ? '' : '已达上限');
    showNode(row, 'itemRedDot', entry.isItemCompose);
  }
}
