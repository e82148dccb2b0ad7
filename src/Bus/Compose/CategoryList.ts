/*
 * Lays out categories of differing height below one another, each with a header and a nested list
 * of recipes. The owner passes the data to show and learns of a tapped recipe through the choose
 * callback, as category index and entry index. Which categories are folded is kept here by row id,
 * so it outlasts new data. Folding changes the positions of all later categories, so it runs show
 * again with the stored data.
 */
import { frameOf } from '#src/Bus/Bag/goodsLook';
import { QualityColor } from '#src/config/quality';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import type { ComposeViewUI } from '#src/ui/scenes/Compose/ComposeViewUI';
import { write } from './materialCells';
import type { CategoryEntry, RecipeEntry } from './RecipeModel';

const HEADER = 68;
const ROW = 98;
const GROUND = 'uiRes/common1/row.png';
type CategoryCell = CellOf<ComposeViewUI['parentList']>;

const CHOSEN = 'uiRes/common1/row_on.png';

/** A vertical list of categories. Tapping a category's name collapses its recipes. */
export class CategoryList {
  private categories: readonly CategoryEntry[] = [];
  private chosen: RecipeEntry | undefined;
  /** Row ids of the collapsed categories. */
  private readonly folded = new Set<number>();

  constructor(
    private readonly list: ComposeViewUI['parentList'],
    private readonly choose: (category: number, entry: number) => void,
  ) {
    // Cells differ in height, so each one is placed by the sum of the heights above it instead of
    // by a fixed step.
    list.placeCell = (cell, index) => void cell.pos(0, this.topOf(index));
    cellsOf(list, {
      draw: (cell, category: CategoryEntry, index) => this.drawCategory(cell, category, index),
      buttons: { titleBox: ({ composeAllCfg }) => this.fold(composeAllCfg.id) },
    });
  }

  show(categories: readonly CategoryEntry[], chosen?: RecipeEntry): void {
    this.categories = categories;
    this.chosen = chosen;
    this.list.repeatY = Math.max(1, categories.length);
    // An index one past the end gives the total height, as topOf then adds up every category.
    this.list.height = this.topOf(categories.length);
    this.list.array = categories;
  }

  /** Unfolds a category and returns its position. */
  reveal(index: number): number {
    const category = this.categories[index];
    // fold toggles, so calling it on an open category would close it. An index out of range is
    // skipped here.
    if (category && this.isFolded(category)) this.fold(category.composeAllCfg.id);
    return this.topOf(index);
  }

  private heightOf(category: CategoryEntry): number {
    // Three recipes give 68 + 3 * 98 = 362, and the same category folded gives 68. A category
    // after these two would start at 430.
    return HEADER + (this.isFolded(category) ? 0 : ROW * category.composeSmallItems.length);
  }
  private topOf(index: number): number {
    return this.categories.slice(0, index).reduce((sum, category) => sum + this.heightOf(category), 0);
  }
  private isFolded({ composeAllCfg }: CategoryEntry): boolean {
    return this.folded.has(composeAllCfg.id);
  }

  private drawCategory(cell: CategoryCell, category: CategoryEntry, index: number): void {
    const recipes = cell.childBoxList;
    const { composeAllCfg, composeSmallItems } = category;
    const isFolded = this.isFolded(category);
    cell.title.text = composeAllCfg.name;
    cell.toggleBtn.rotation = isFolded ? 0 : 180;

    recipes.visible = !isFolded;
    recipes.repeatY = composeSmallItems.length;
    // Set again with each draw, because the tap has to report the index of the category that the
    // cell shows now.
    cellsOf(recipes, {
      draw: (row, entry: RecipeEntry) => this.drawRecipe(row, entry),
      tap: (_, entry) => this.choose(index, entry),
    });
    recipes.array = composeSmallItems;
  }

  private fold(id: number): void {
    // delete returns true if the id was there, which unfolds the category. Otherwise the id is
    // added and the category folds.
    if (!this.folded.delete(id)) this.folded.add(id);
    this.show(this.categories, this.chosen);
  }

  private drawRecipe(row: CellOf<CategoryCell['childBoxList']>, entry: RecipeEntry): void {
    const item = m.st.GetItemData(entry.composeCfg.item_id);
    // Compared by identity, so the chosen entry has to be the very object in the categories, not a
    // copy with the same content.
    row.ground.skin = entry === this.chosen ? CHOSEN : GROUND;
    row.frame.skin = frameOf(item?.rare);
    row.icon.skin = item?.src ?? '';
    // An item without data gets an empty name and icon, and the colour of quality 0.
    write(row.itemname, item?.name ?? '', QualityColor[item?.rare ?? 0]);
    row.left.text = entry.composeSuccess ? '' : '已达上限';
    row.itemRedDot.visible = entry.isItemCompose;
  }
}
