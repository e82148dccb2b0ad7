import { chunk } from 'es-toolkit';
import { List, type Panel, set } from '#engine';
import { type PageArrows, SwipePages } from '#src/Bus/Common/SwipePages';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';

/** Distance from one page to the next. */
const PITCH = 615;

interface PagedCellsOptions<Item, Page extends CellList> {
  readonly panel: Panel;
  /** Template for the pages. It is never shown. */
  readonly page: Page;
  /** Fills the cells after the last item. */
  readonly filler: Item;
  readonly draw: (cell: CellOf<Page>, item: Item) => void;
  readonly tap: (item: Item) => void;
  readonly arrows?: PageArrows;
}

/** Shows items on as many swipeable pages as they need. */
export class PagedCells<Item, Page extends CellList> {
  private readonly pages: List<Item>[] = [];
  private readonly swipes: SwipePages;
  private count = 0;

  constructor(private readonly options: PagedCellsOptions<Item, Page>) {
    const { panel, page, arrows } = options;
    page.visible = false;
    this.swipes = new SwipePages(panel, { pitch: PITCH, count: () => this.count, arrows });
  }

  /** Shows the items from the first page on, with at least `fewest` pages. */
  show(items: readonly Item[], fewest = 0): void {
    const { page, filler } = this.options;
    const size = page.repeatX * page.repeatY;
    this.count = Math.max(fewest, Math.ceil(items.length / size));
    const free = Array.from({ length: this.count * size - items.length }, () => filler);
    const cells = chunk([...items, ...free], size);
    while (this.pages.length < this.count) this.pages.push(this.addPage(this.pages.length));
    for (const [index, list] of this.pages.entries()) {
      list.visible = index < this.count;
      list.array = cells[index] ?? [];
    }
    this.swipes.rewind();
  }

  refresh(): void {
    for (const list of this.pages) list.refresh();
  }

  private addPage(index: number): List<Item> {
    const { panel, page, draw, tap } = this.options;
    const { repeatX, repeatY, spaceX, spaceY, itemRender, width, height } = page;
    const list = new List() as List<Item> & { readonly $cell: Page['$cell'] };
    set(list, { repeatX, repeatY, spaceX, spaceY, itemRender });
    list.size(width, height).pos(index * PITCH, 0);
    cellsOf<Page['$cell'], Item>(list, { draw, tap });
    return panel.addChild(list);
  }
}
