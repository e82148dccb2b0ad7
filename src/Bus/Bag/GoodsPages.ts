/*
 * Lays out a store's stacks over a row of list pages inside one scrolling panel. The constructor
 * creates the pages from the capacity, and SwipePages moves between them and reports each turn,
 * which updates the dots and the caller. `fill` then only deals new records out to the existing
 * lists, whose cells pass drawing and taps on to the options.
 */
import { chunk } from 'es-toolkit';
import { Ease, type Label, type List, type Panel, Tween } from '#engine';
import { addPageLike, type PageArrows, SwipePages } from '#src/Bus/Common/SwipePages';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellList, CellOf } from '#src/ui/children';
import type { BagStack } from './bagTypes';
import type { GoodsCell } from './goodsLook';
import { drawGoods, emptyGoods, type GoodsRecord, goodsRecord } from './goodsLook';

/**
 * A capacity of 70 gives two pages, and 71 gives three.
 */
const PAGE_CELLS = 35;
const PITCH = 647;
/** The rise animation starts one cell plus `gap` below the resting position. */
const RISE = { gap: 7, ms: 500 };

/** The nodes that a screen must provide for the pages. */
interface PagesUI {
  readonly list_panel: Panel;
  /** Template for the cell layout of a page. It is never shown. */
  readonly goodsList: CellList<GoodsCell>;
  readonly cur_good_num: Label;
  /** Page indicator dots. */
  readonly page_list?: List;
}

interface PagesOptions {
  readonly capacity: number;
  /** Distance from one page to the next. */
  readonly pitch?: number;
  /**
   * Independent of the number of pages; no dots are made if it is left out.
   */
  readonly dots?: number;
  readonly arrows?: PageArrows;
  readonly onTurned?: (page: number) => void;
  readonly tap: (id: Id, itemId: number) => void;
  readonly draw?: (cell: CellOf<CellList<GoodsCell>>, record: GoodsRecord) => void;
}

/** Shows the cells of an item store on swipeable pages. */
export class GoodsPages {
  private readonly pages: readonly List[];
  private readonly swipes: SwipePages;
  private readonly restY: number;
  private readonly pitch: number;

  constructor(
    private readonly ui: PagesUI,
    private readonly options: PagesOptions,
  ) {
    const { list_panel, page_list } = ui;
    // Taken before any animation moves the panel. Reading it during a rise would make a position
    // on the way the new resting place.
    this.restY = list_panel.y;
    // Must be set before the pages are made, because `addPage` places each one by it.
    this.pitch = options.pitch ?? PITCH;
    this.pages = Array.from({ length: Math.ceil(options.capacity / PAGE_CELLS) }, (_, page) => this.addPage(page));
    if (page_list) page_list.array = Array.from({ length: options.dots ?? 0 }, (_, index) => index + 1);
    const layout = { pitch: this.pitch, count: () => this.pages.length, arrows: options.arrows };
    this.swipes = new SwipePages(list_panel, layout, (page) => {
      if (page_list) page_list.selectedIndex = page;
      options.onTurned?.(page);
    });
  }

  get count(): number {
    return this.pages.length;
  }

  turnTo(page: number): void {
    this.swipes.turnTo(page);
  }

  /** Scrolls back to the first page. */
  rewind(): void {
    this.swipes.rewind();
  }

  rise(): void {
    const { list_panel } = this.ui;
    // Stops a rise still under way, so that two tweens do not both move the panel.
    Tween.clearAll(list_panel);
    // With a resting y of 100 and cells 110 high, the panel starts at 217. `backOut` carries it
    // slightly past 100 before it settles.
    list_panel.y = this.restY + (this.pages[0]?.cellHeight ?? 0) + RISE.gap;
    Tween.to(list_panel, { y: this.restY }, RISE.ms, Ease.backOut);
  }

  fill(ids: readonly Id[], stackOf: (id: Id) => BagStack | undefined): void {
    const { capacity } = this.options;
    this.ui.cur_good_num.text = `${ids.length}/${capacity}`;
    // An id without a stack, or a stack without a record, adds no cell.
    const held = ids.flatMap((id) => {
      const stack = stackOf(id);
      return (stack && goodsRecord(stack)) || [];
    });
    // With 40 stacks and a capacity of 70 there are 30 free cells: page 0 gets 35 stacks, page 1
    // the other 5 and all 30 free cells.
    const free = Math.max(0, capacity - ids.length);
    const cells = chunk([...held, ...Array.from({ length: free }, () => emptyGoods)], PAGE_CELLS);
    for (const [index, page] of this.pages.entries()) page.array = cells[index];
  }

  private addPage(page: number): List {
    const { goodsList, list_panel } = this.ui;
    const list = addPageLike(goodsList, list_panel, page, this.pitch);
    cellsOf(list, {
      // The caller's step runs second, so it can change the look that `drawGoods` has just set.
      draw: (cell, record: GoodsRecord) => {
        drawGoods(cell, record);
        this.options.draw?.(cell, record);
      },
      // A record without an id or an item id, such as a free place, ignores the tap.
      tap: ({ id, tab_id }) => {
        if (id && tab_id) this.options.tap(id, tab_id);
      },
    });
    return list;
  }
}
