import { chunk } from 'es-toolkit';
import { type DisplayNode, Ease, type HScrollBar, List, NodeEvent, type NodePointerEvent, stage, Tween } from '#engine';
import type { Id } from '../../proto';
import type { BagViewUI } from '../../ui/scenes/Bag/BagViewUI';
import { cellsOf } from '../Common/listCells';
import type { BagStack } from './bagTypes';
import { drawGoods, emptyGoods, type GoodsRecord, goodsRecord } from './goodsLook';

const PAGE_WIDTH = 610;
const PAGE_CELLS = 35;
/** From one page to the next. */
const PITCH = 647;
/** A shorter swipe goes back to its page. */
const SWIPE = 80;
const TURN_MS = 100;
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
  private readonly bar: HScrollBar;
  private readonly restY: number;

  constructor(
    private readonly ui: BagViewUI,
    private readonly options: PagesOptions,
  ) {
    const { list_panel, page_list } = ui;
    this.restY = list_panel.y;
    this.pages = Array.from({ length: Math.ceil(options.capacity / PAGE_CELLS) }, (_, page) => this.addPage(page));
    page_list.array = Array.from({ length: options.dots }, (_, index) => index + 1);
    list_panel.hScrollBarSkin = '';
    this.bar = list_panel.hScrollBar!;
    Object.assign(this.bar, { mouseWheelEnable: false, inertia: false });
    list_panel.on(NodeEvent.DOWN, this, this.watchSwipe);
  }

  /** The first page, and none after it. */
  rewind(): void {
    this.bar.stopScroll();
    this.bar.value = 0;
    this.ui.page_list.selectedIndex = 0;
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

  private watchSwipe({ stageX }: NodePointerEvent): void {
    const { bar } = this;
    const start = bar.value;
    const turn = (): void => this.turn(start, stage.mouseX - stageX);
    bar.offAll(NodeEvent.DRAG_END).once(NodeEvent.DRAG_END, this, turn);
  }

  private turn(start: number, distance: number): void {
    const pages = Math.abs(distance) < SWIPE ? 0 : -Math.sign(distance);
    const target = Math.round(start / PAGE_WIDTH + pages);
    // Beyond the first and the last page the panel springs back by itself.
    if (target < 0 || target >= this.pages.length) return;
    this.bar.tweenTo(target * PITCH, TURN_MS, () => {
      this.ui.page_list.selectedIndex = target;
    });
  }
}
