import { DisplayNode } from '../DisplayNode';
import type { Point } from '../geometry';
import { type Callback, runCallback } from '../Handler';
import { NodeEvent, type PointerEvent } from '../NodeEvent';
import { buildNode, type SceneFile } from '../scene';
import { timer } from '../Timer';
import { Sprite } from './Box';
import { lasting } from './lasting';
import { HScrollBar, type ScrollBar, VScrollBar } from './ScrollBar';
import { setting } from './setting';

type CellClass = new () => DisplayNode;

/** Cell layout: `perLine` cells across the scroll direction, and `lines` visible lines. */
interface Grid {
  readonly perLine: number;
  readonly lines: number;
  readonly pitchX: number;
  readonly pitchY: number;
}

const PAGE_TIME = 200;
/** The most that `enlargesCells` adds to the cells' scale. */
const LARGEST_GAIN = 0.2;
const cellEvents = [
  NodeEvent.CLICK,
  NodeEvent.DOWN,
  NodeEvent.UP,
  NodeEvent.MOVE,
  NodeEvent.OVER,
  NodeEvent.OUT,
] as const;

/**
 * Shows the items of `array` in cells of one kind. Only visible cells exist, and a scrolling list recycles them. Cells
 * are created and filled at the end of the frame, or earlier if one is accessed.
 *
 * Each cell gets its item as `dataSource`, which fills its named children. The list then emits RENDER and calls
 * `renderHandler` with (cell, index). A child named "_selected" is visible only in the selected cell.
 */
export class List<Item = unknown> extends DisplayNode {
  @setting accessor spaceX = 0;
  @setting accessor spaceY = 0;
  /** The list's spare height goes between its `repeatY` rows, instead of showing more of them. */
  @setting accessor spreadsRows = false;
  /** As `spreadsRows` moves the rows apart, the cells get larger too, up to a fifth, and the gaps between them smaller. */
  @setting accessor enlargesCells = false;
  /**
   * If the items do not fill the list's height, cells grow up to this multiple of the template's `layoutHeight`. Needs
   * `repeatX`, or `repeatY` if the list scrolls sideways.
   */
  @setting accessor cellGrowth = 1;
  /** Replaces the template's width in the layout, for cells that are resized as they are drawn. 0 keeps it. */
  @setting accessor itemWidth = 0;
  /** Cells run from right to left. */
  @setting accessor reverseX = false;
  /** Cells run from bottom to top. */
  @setting accessor reverseY = false;

  readonly contentBox = this.addChild(new Sprite());

  /** Index of the selected item, −1 for none. */
  protected selection = -1;
  /** Index of the item in the first cell. */
  protected firstIndex = 0;
  protected shown: DisplayNode[] = [];

  private items: readonly Item[] = [];
  private template: SceneFile | CellClass | null = null;
  private spare: DisplayNode[] = [];
  private batches: DisplayNode[] = [];
  private keepsCells = false;
  private wantedX = 0;
  private wantedY = 0;
  private runsDown: boolean | undefined;
  private bar: ScrollBar | null = null;
  private listensToCells = false;
  private selects = false;
  private onRender: Callback;
  private onSelect: Callback;
  private onMouse: Callback;

  // ── Items ──

  get array(): readonly Item[] {
    return this.items;
  }
  set array(items: readonly Item[] | null | undefined) {
    this.items = items ?? [];
    this.selection = Math.min(this.selection, this.items.length - 1);
    this.refresh();
  }

  /** Accepts an array, so that a list inside a cell gets its items from the cell's record. */
  override get dataSource(): unknown {
    return super.dataSource;
  }
  override set dataSource(data: unknown) {
    if (Array.isArray(data)) this.array = data;
    else super.dataSource = data;
  }

  getItem(index: number): Item | undefined {
    return this.items[index];
  }

  /** Replaces one item and redraws only its cell. */
  setItem(index: number, item: Item): void {
    if (index < 0 || index >= this.items.length) return;
    this.items = this.items.map((old, i) => (i === index ? item : old));
    const cell = this.getCell(index);
    if (cell) this.renderItem(cell, index);
  }

  changeItem(index: number, item: Item): void {
    this.setItem(index, item);
  }

  deleteItem(index: number): void {
    this.array = this.items.filter((_, i) => i !== index);
  }

  /** Redraws all cells at the end of the frame. */
  refresh(): void {
    timer.callLater(this, this.build);
  }

  redraw(): void {
    this.refresh();
  }

  // ── Look ──

  /** Template or class that cells are created from. */
  get itemRender(): SceneFile | CellClass | null {
    return this.template;
  }
  set itemRender(template: SceneFile | CellClass | null) {
    if (template === this.template) return;
    this.template = template;
    this.dropCells();
  }

  /** Keeps cells instead of recycling them, in batches that are each cached as a bitmap. */
  get cacheContent(): boolean {
    return this.keepsCells;
  }
  set cacheContent(keeps: boolean) {
    if (keeps === this.keepsCells) return;
    this.keepsCells = keeps;
    this.dropCells();
  }

  /** Cells per row. Defaults to as many as fit into the width. */
  get repeatX(): number {
    return this.wantedX || (this.vertical ? this.grid.perLine : this.grid.lines);
  }
  set repeatX(count: number) {
    this.wantedX = count;
    this.refresh();
  }

  /** Visible rows. Defaults to as many as fit into the height, or to all if no height is set. */
  get repeatY(): number {
    return this.wantedY || (this.vertical ? this.grid.lines : this.grid.perLine);
  }
  set repeatY(count: number) {
    this.wantedY = count;
    this.refresh();
  }

  /** Whether items fill row by row rather than column by column. Defaults to the scroll bar's direction. */
  get vertical(): boolean {
    return this.runsDown ?? this.bar?.vertical ?? true;
  }
  set vertical(vertical: boolean) {
    this.runsDown = vertical;
    this.refresh();
  }

  get cellWidth(): number {
    return this.itemWidth || (this.sample?.width ?? 0);
  }

  get cellHeight(): number {
    const { sample, cellGrowth } = this;
    const designed = sample?.layoutHeight;
    if (designed === undefined || cellGrowth <= 1 || !this.hasHeight || this.items.length === 0) {
      return sample?.height ?? 0;
    }
    const lines = this.vertical ? Math.ceil(this.items.length / (this.wantedX || 1)) : this.wantedY || 1;
    const room = Math.floor((this.roomForCells + this.spaceY) / lines) - this.spaceY;
    return Math.max(designed, Math.min(room, Math.floor(designed * cellGrowth)));
  }

  /** The cells that exist, in the order of their items. */
  get cells(): readonly DisplayNode[] {
    this.buildNow();
    return this.shown;
  }

  /** Returns null if the item currently has no cell. */
  getCell(index: number): DisplayNode | null {
    this.buildNow();
    return index < this.items.length ? (this.shown[index - this.firstIndex] ?? null) : null;
  }

  // ── Selection and input ──

  /** Whether tapping a cell selects it. */
  get selectEnable(): boolean {
    return this.selects;
  }
  set selectEnable(selects: boolean) {
    this.selects = selects;
    if (selects) this.listenToCells();
  }

  /** −1 for none; set it to let the same item be selected again. A change emits CHANGE and calls `selectHandler`. */
  get selectedIndex(): number {
    return this.selection;
  }
  set selectedIndex(index: number) {
    if (index === this.selection) return;
    this.selection = index;
    this.onIndexChange(index);
  }

  get selectedItem(): Item | undefined {
    return this.items[this.selection];
  }
  set selectedItem(item: Item | undefined) {
    this.selectedIndex = item === undefined ? -1 : this.items.indexOf(item);
  }

  /** Called with (cell, index) whenever a cell gets an item. */
  get renderHandler(): Callback {
    return this.onRender;
  }
  set renderHandler(handler: Callback) {
    this.onRender = lasting(handler);
    this.refresh();
  }

  /** Called with the index of every new selection. */
  get selectHandler(): Callback {
    return this.onSelect;
  }
  set selectHandler(handler: Callback) {
    this.onSelect = lasting(handler);
  }

  /** Called with (event, index) for every pointer event of a cell. */
  get mouseHandler(): Callback {
    return this.onMouse;
  }
  set mouseHandler(handler: Callback) {
    this.onMouse = lasting(handler);
    if (handler) this.listenToCells();
  }

  // ── Scrolling and pages ──

  /** Picture of the thumb. '' scrolls without a thumb, and null disables scrolling. */
  get vScrollBarSkin(): string | null {
    return this.bar?.vertical ? this.bar.skin : null;
  }
  set vScrollBarSkin(skin: string | null) {
    this.setBar(VScrollBar, skin);
  }

  get hScrollBarSkin(): string | null {
    return this.bar && !this.bar.vertical ? this.bar.skin : null;
  }
  set hScrollBarSkin(skin: string | null) {
    this.setBar(HScrollBar, skin);
  }

  get scrollBar(): ScrollBar | null {
    this.buildNow();
    return this.bar;
  }

  /** Index of the item in the first cell. */
  get startIndex(): number {
    this.buildNow();
    return this.firstIndex;
  }
  set startIndex(index: number) {
    this.scrollTo(index);
  }

  get totalPage(): number {
    return Math.ceil(this.items.length / this.pageLength);
  }

  get page(): number {
    return Math.floor(this.startIndex / this.pageLength);
  }
  set page(page: number) {
    this.scrollTo(page * this.pageLength);
  }

  /** Scrolls so that the item's line comes first. */
  scrollTo(index: number): void {
    this.buildNow();
    if (this.bar) {
      this.bar.stopScroll();
      this.bar.value = this.offsetOf(index);
      return;
    }
    const { perLine } = this.grid;
    this.firstIndex = Math.max(0, Math.floor(index / perLine) * perLine);
    this.renderItems();
  }

  tweenTo(index: number, ms = PAGE_TIME, done?: Callback): void {
    const bar = this.scrollBar;
    if (!bar) {
      this.scrollTo(index);
      runCallback(done);
      return;
    }
    bar.tweenTo(this.offsetOf(index), ms, done);
  }

  override destroy(): void {
    for (const cell of this.spare) cell.destroy();
    super.destroy();
  }

  // ── Methods for subclasses to override ──

  protected createItem(): DisplayNode {
    if (!this.template) return new Sprite();
    return typeof this.template === 'function' ? new this.template() : buildNode(this.template);
  }

  /** Returns the position of an item's cell in the content box. */
  protected positionOf(index: number): Point {
    const { perLine, lines, pitchX, pitchY } = this.grid;
    const at = this.bar ? index : index - this.firstIndex;
    const line = Math.floor(at / perLine);
    const place = at % perLine;
    const { vertical, reverseX, reverseY } = this;
    const [column, row] = vertical ? [place, line] : [line, place];
    const [columns, rows] = vertical ? [perLine, lines] : [lines, perLine];
    return {
      x: (reverseX ? columns - 1 - column : column) * pitchX,
      y: (reverseY ? rows - 1 - row : row) * pitchY,
    };
  }

  placeCell(cell: DisplayNode, index: number): void {
    const { x, y } = this.positionOf(index);
    cell.pos(x, y);
    if (this.cellGrowth > 1) cell.height = this.cellHeight;
    if (this.enlargesCells) this.enlarge(cell);
  }

  renderItem(cell: DisplayNode, index: number): void {
    const exists = index >= 0 && index < this.items.length;
    cell.visible = exists;
    cell.dataSource = exists ? this.items[index] : null;
    if (!exists) return;
    this.event(NodeEvent.RENDER, [cell, index]);
    runCallback(this.onRender, [cell, index]);
  }

  /** Positions and draws the cells from `from` (inclusive) to `to` (exclusive). */
  renderItems(from = 0, to = this.shown.length): void {
    this.shown.slice(from, to).forEach((cell, i) => {
      const index = this.firstIndex + from + i;
      this.placeCell(cell, index);
      this.renderItem(cell, index);
    });
    this.changeSelectStatus();
  }

  /** Returns the first visible line at a scroll position. */
  protected lineAt(value: number): number {
    return Math.max(0, Math.floor(value / (this.pitch || 1)));
  }

  /** Length of all lines together. */
  get contentLength(): number {
    const space = this.vertical ? this.gapY : this.spaceX;
    return Math.max(0, Math.ceil(this.items.length / this.grid.perLine) * this.pitch - space);
  }

  updateScrollRange(): void {
    const { bar } = this;
    if (!bar) return;
    bar.scrollSize = this.pitch;
    bar.fit(this.contentLength, this.vertical ? this.height : this.width);
  }

  /** Called when the scroll position changes. */
  protected onScroll(): void {
    this.buildNow();
    const { bar } = this;
    if (!bar) return;
    const line = this.lineAt(bar.value);
    if (this.keepsCells) this.addBatches(line);
    else this.showFrom(line * this.grid.perLine);
    this.clip();
  }

  protected onIndexChange(index: number): void {
    this.changeSelectStatus();
    this.event(NodeEvent.CHANGE, index);
    runCallback(this.onSelect, index);
  }

  protected changeSelectStatus(): void {
    this.shown.forEach((cell, i) => {
      const mark = cell.getChildByName('_selected');
      if (mark) mark.visible = this.firstIndex + i === this.selection;
    });
  }

  // ── Internals ──

  /** The height that the cells may fill together. */
  protected get roomForCells(): number {
    return this.height;
  }

  /** Scales a cell while the whole grid keeps its size. */
  private enlarge(cell: DisplayNode): void {
    const { cellWidth, cellHeight, gapY } = this;
    const scale = 1 + Math.min(LARGEST_GAIN, (gapY - this.spaceY) / cellHeight / 2);
    const shrink = (count: number, size: number, gap: number): number =>
      count > 1 ? 1 - (size * (scale - 1)) / ((count - 1) * (size + gap)) : 1;
    cell.scale(scale);
    cell.pos(cell.x * shrink(this.wantedX, cellWidth, this.spaceX), cell.y * shrink(this.wantedY, cellHeight, gapY));
  }

  /** Distance from one line to the next. */
  protected get pitch(): number {
    return this.vertical ? this.grid.pitchY : this.grid.pitchX;
  }

  protected override onSizeChange(): void {
    this.refresh();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return Math.max(0, this.repeatX * this.grid.pitchX - this.spaceX);
  }

  protected override measureHeight(): number {
    return Math.max(0, this.repeatY * this.grid.pitchY - this.gapY);
  }

  protected override showValue(value: string | number | boolean): void {
    this.selectedIndex = Number(value);
  }

  private get pageLength(): number {
    return this.repeatX * this.repeatY;
  }

  private get gapY(): number {
    const gaps = this.spreadsRows ? this.wantedY - 1 : 0;
    return this.spaceY + (gaps > 0 ? Math.floor(this.spareHeight / gaps) : 0);
  }

  private get grid(): Grid {
    const pitchX = this.cellWidth + this.spaceX;
    const pitchY = this.cellHeight + this.gapY;
    const x = { wanted: this.wantedX, pitch: pitchX, space: this.spaceX, room: this.hasWidth ? this.width : undefined };
    const y = {
      wanted: this.wantedY,
      pitch: pitchY,
      space: this.gapY,
      room: this.hasHeight ? this.height : undefined,
    };
    const [across, along] = this.vertical ? [x, y] : [y, x];
    const { length } = this.items;
    const whole = ({ pitch, space, room = 0 }: typeof x): number =>
      pitch > 0 ? Math.max(1, Math.floor((room + space + 0.01) / pitch)) : 1;

    let perLine = across.wanted;
    if (!perLine && across.room !== undefined) perLine = whole(across);
    if (!perLine) perLine = along.wanted && !this.bar ? Math.max(1, Math.ceil(length / along.wanted)) : 1;

    let lines = along.wanted;
    if (along.room === undefined) lines ||= Math.max(1, Math.ceil(length / perLine));
    // A scrolling list also needs cells for a partly visible line.
    else if (this.bar) lines = Math.max(lines, along.pitch > 0 ? Math.ceil(along.room / along.pitch) : 1);
    else lines ||= whole(along);
    return { perLine, lines, pitchX, pitchY };
  }

  /** Any one cell, used to measure the cell size. */
  protected get sample(): DisplayNode | undefined {
    if (this.shown.length === 0 && this.spare.length === 0) this.spare.push(this.createItem());
    return this.shown[0] ?? this.spare[0];
  }

  /** Scroll position at which an item's line comes first. */
  private offsetOf(index: number): number {
    const { x, y } = this.positionOf(index);
    return this.vertical ? y : x;
  }

  protected buildNow(): void {
    timer.runCallLater(this, this.build);
  }

  private build(): void {
    if (this.destroyed) return;
    const { perLine, lines } = this.grid;
    if (!this.keepsCells) this.fitCells(Math.min((this.bar ? lines + 1 : lines) * perLine, this.items.length));
    this.updateScrollRange();
    if (this.bar) this.firstIndex = this.keepsCells ? 0 : this.lineAt(this.bar.value) * perLine;
    else if (this.firstIndex >= this.items.length) this.firstIndex = 0;
    if (this.keepsCells) this.addBatches(this.lineAt(this.bar?.value ?? 0));
    this.renderItems();
    this.clip();
    if (!this.hasWidth || !this.hasHeight) super.onSizeChange();
  }

  private fitCells(count: number): void {
    while (this.shown.length > count) this.spare.push(this.shown.pop()!.removeSelf());
    while (this.shown.length < count) this.shown.push(this.contentBox.addChild(this.takeCell()));
  }

  private takeCell(): DisplayNode {
    const cell = this.spare.pop() ?? this.createItem();
    if (this.listensToCells && !cell.has(NodeEvent.OVER)) this.listenToCell(cell);
    return cell;
  }

  /** Creates the missing cells for the visible range that starts at `line`, plus some beyond it. */
  private addBatches(line: number): void {
    const { perLine, lines } = this.grid;
    const page = (lines + 1) * perLine;
    const needed = Math.min((line + lines + 1) * perLine, this.items.length);
    while (this.shown.length < needed) {
      const from = this.shown.length;
      const batch = this.contentBox.addChild(new Sprite());
      batch.cacheAsBitmap = true;
      this.batches.push(batch);
      const count = Math.min(page, this.items.length - from);
      for (let i = 0; i < count; i++) this.shown.push(batch.addChild(this.takeCell()));
      this.renderItems(from);
    }
  }

  /** Recycles the cells that scrolled out at one end for the items that come in at the other. */
  private showFrom(first: number): void {
    const shift = first - this.firstIndex;
    if (shift === 0) return;
    const { shown } = this;
    this.firstIndex = first;
    if (Math.abs(shift) >= shown.length) {
      this.renderItems();
    } else if (shift > 0) {
      shown.push(...shown.splice(0, shift));
      this.renderItems(shown.length - shift);
    } else {
      shown.unshift(...shown.splice(shift));
      this.renderItems(0, -shift);
    }
  }

  private clip(): void {
    const { bar, vertical, width, height } = this;
    const value = bar?.value ?? 0;
    this.contentBox.scrollRect = bar ? { x: vertical ? 0 : value, y: vertical ? value : 0, width, height } : null;
  }

  private dropCells(): void {
    for (const node of [...this.shown, ...this.spare, ...this.batches]) node.destroy();
    this.shown = [];
    this.spare = [];
    this.batches = [];
    this.refresh();
  }

  private setBar(type: new () => ScrollBar, skin: string | null): void {
    const fits = this.bar instanceof type;
    if (this.bar && (skin === null ? fits : !fits)) {
      this.bar.destroy();
      this.bar = null;
    }
    if (skin !== null) {
      this.bar ??= this.addChild(new type().serve(this)).on(NodeEvent.CHANGE, this, () => this.onScroll());
      this.bar.skin = skin;
    }
    this.refresh();
  }

  private listenToCells(): void {
    if (this.listensToCells) return;
    this.listensToCells = true;
    for (const cell of this.shown) this.listenToCell(cell);
  }

  private listenToCell(cell: DisplayNode): void {
    for (const kind of cellEvents) cell.on(kind, this, this.onCellEvent, [cell]);
  }

  private onCellEvent(cell: DisplayNode, event: PointerEvent): void {
    const index = this.firstIndex + this.shown.indexOf(cell);
    if (event.kind === NodeEvent.CLICK && this.selects) this.selectedIndex = index;
    runCallback(this.onMouse, [event, index]);
  }
}
