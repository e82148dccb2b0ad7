import {
  type DisplayNode,
  type HScrollBar,
  List,
  NodeEvent,
  type NodePointerEvent,
  type Panel,
  set,
  stage,
} from '#engine';

/** Minimum swipe distance. A shorter swipe snaps back to its page. */
const SWIPE = 80;
const TURN_MS = 100;
/** Alpha of an arrow with no page beyond it. */
const FADED = 0.2;

/** They turn one page backwards and forwards. */
export type PageArrows = readonly [back: DisplayNode, forth: DisplayNode];

interface PagesLayout {
  /** Distance from one page to the next. */
  readonly pitch: number;
  readonly count: () => number;
  readonly arrows?: PageArrows;
}

/** Turns the pages that lie side by side in a panel, one with each swipe or tap on an arrow. */
export class SwipePages {
  private readonly bar: HScrollBar;
  private shown = 0;

  constructor(
    panel: Panel,
    private readonly layout: PagesLayout,
    private readonly onTurned?: (page: number) => void,
  ) {
    panel.hScrollBarSkin = '';
    this.bar = panel.hScrollBar!;
    set(this.bar, { mouseWheelEnable: false, inertia: false });
    panel.on(NodeEvent.DOWN, this, this.watch);
    layout.arrows?.[0].on(NodeEvent.CLICK, this, () => this.turnBy(-1));
    layout.arrows?.[1].on(NodeEvent.CLICK, this, () => this.turnBy(1));
  }

  /** Shows the first page. */
  rewind(): void {
    this.bar.stopScroll();
    this.bar.value = 0;
    this.settle(0);
  }

  turnTo(page: number): void {
    this.bar.tweenTo(page * this.layout.pitch, TURN_MS, () => this.settle(page));
  }

  private turnBy(step: number): void {
    const page = this.shown + step;
    if (page >= 0 && page < this.layout.count()) this.turnTo(page);
  }

  private settle(page: number): void {
    this.shown = page;
    const { arrows, count } = this.layout;
    if (arrows) {
      arrows[0].alpha = page > 0 ? 1 : FADED;
      arrows[1].alpha = page < count() - 1 ? 1 : FADED;
    }
    this.onTurned?.(page);
  }

  private watch({ stageX }: NodePointerEvent): void {
    const start = this.bar.value;
    const turn = (): void => this.turn(start, stage.mouseX - stageX);
    this.bar.offAll(NodeEvent.DRAG_END).once(NodeEvent.DRAG_END, this, turn);
  }

  private turn(start: number, distance: number): void {
    const { pitch, count } = this.layout;
    const pages = Math.abs(distance) < SWIPE ? 0 : -Math.sign(distance);
    const target = Math.round(start / pitch) + pages;
    // Past the first and last page, the panel springs back on its own.
    if (target >= 0 && target < count()) this.turnTo(target);
  }
}

/** Adds a page to a panel: a list with the same size, grid and cells as `pattern`. */
export function addPageLike<Cell>(
  pattern: List & { readonly $cell: Cell },
  panel: Panel,
  page: number,
  pitch: number,
): List & { readonly $cell: Cell } {
  const { repeatX, repeatY, spaceX, spaceY, itemRender, enlargesCells } = pattern;
  const list = new List() as List & { readonly $cell: Cell };
  set(list as List, { name: String(page), repeatX, repeatY, spaceX, spaceY, itemRender, enlargesCells });
  list.size(pattern.width, pattern.height).pos(page * pitch, 0);
  // On a tall screen the rows move apart as far as the panel has grown.
  set(list as List, { grow: 1, spreadsRows: true });
  return panel.addChild(list);
}
