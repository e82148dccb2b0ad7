import { chunk } from 'es-toolkit';
import { type DisplayNode, Ease, List, Tween } from '#engine';
import type { Id } from '../../proto';
import type { BagViewUI } from '../../ui/scenes/Bag/BagViewUI';
import { cellsOf } from '../Common/listCells';
import { SwipePages } from '../Common/SwipePages';
import type { BagStack } from './bagTypes';
import { drawGoods, emptyGoods, type GoodsRecord, goodsRecord } from './goodsLook';

const PAGE_CELLS = 35;
/** From one page to the next. */
const PITCH = 647;
const RISE = { from: 99, ms: 500 };

interface PagesOptions {
  readonly capacity: number;
  /** Dots below the pages. */
  readonly dots: number;
  readonly tap: (id: Id, itemId: number) => void;
  readonly draw?: (cell: DisplayNode, record: GoodsRecord) => void;
}

/** The cells of a place of items, on pages that are turned by swipes. */
export class GoodsPages {
  private readonly pages: readonly List<GoodsRecord>[];
  private readonly swipes: SwipePages;
  private readonly restY: number;

  constructor(
    private readonly ui: BagViewUI,
    private readonly options: PagesOptions,
  ) {
    const { list_panel, page_list } = ui;
    this.restY = list_panel.y;
    this.pages = Array.from({ length: Math.ceil(options.capacity / PAGE_CELLS) }, (_, page) => this.addPage(page));
    page_list.array = Array.from({ length: options.dots }, (_, index) => index + 1);
    const layout = { pitch: PITCH, count: () => this.pages.length };
    this.swipes = new SwipePages(list_panel, layout, (page) => {
      page_list.selectedIndex = page;
    });
  }

  /** The first page, and none after it. */
  rewind(): void {
    this.swipes.rewind();
  }

  rise(): void {
    const { list_panel } = this.ui;
    Tween.clearAll(list_panel);
    list_panel.y = this.restY + RISE.from;
    Tween.to(list_panel, { y: this.restY }, RISE.ms, Ease.backOut);
  }

  fill(ids: readonly Id[], stackOf: (id: Id) => BagStack | undefined): void {
    const { capacity } = this.options;
    this.ui.cur_good_num.text = `${ids.length}/${capacity}`;
    const held = ids.flatMap((id) => {
      const stack = stackOf(id);
      return (stack && goodsRecord(stack)) || [];
    });
    const free = Math.max(0, capacity - ids.length);
    const cells = chunk([...held, ...Array.from({ length: free }, () => emptyGoods)], PAGE_CELLS);
    for (const [index, page] of this.pages.entries()) page.array = cells[index];
  }

  private addPage(page: number): List<GoodsRecord> {
    const { goodsList, list_panel } = this.ui;
    const { repeatX, repeatY, spaceX, spaceY, itemRender } = goodsList;
    const list = new List<GoodsRecord>();
    Object.assign(list, { name: String(page), repeatX, repeatY, spaceX, spaceY, itemRender });
    list.size(goodsList.width, goodsList.height).pos(page * PITCH, 0);
    cellsOf<GoodsRecord>(list, {
      draw: (cell, record) => {
        drawGoods(cell, record);
        this.options.draw?.(cell, record);
      },
      tap: ({ id, tab_id }) => {
        if (id && tab_id) this.options.tap(id, tab_id);
      },
    });
    return list_panel.addChild(list);
  }
}
