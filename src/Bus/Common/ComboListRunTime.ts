import { type Callback, type DisplayNode, List, NodeEvent, type Point, runCallback, set } from '#engine';

const SCROLL_TIME = 200;

/** The smallest free space below the rows that is worth a picture, and its distance from them. */
const LEAST_REST = 130;
const REST_GAP = 10;

/**
 * A list whose selected row expands a details box below it. With `isFont` the box takes the row's place and the row
 * moves down. Tapping the open row collapses it.
 */
export class ComboListRunTime<Item = unknown> extends List<Item> {
  /** Offset of the box along the list. */
  space = 0;
  isFont = false;
  /**
   * Approves each selection change and may fill the box at the same time. If it is not set, nothing can be selected.
   */
  judgeFunc: ((index: number) => boolean | Promise<boolean>) | null = null;
  /** Called on every selection change. */
  updateHandler: Callback;

  private box: DisplayNode | null = null;

  constructor() {
    super();
    this.selectEnable = true;
  }

  /** The details box. */
  get combox(): DisplayNode | null {
    return this.box;
  }
  set combox(box: DisplayNode | null) {
    this.box?.off(NodeEvent.RESIZE, this, this.onComboResize);
    this.box = box;
    box?.on(NodeEvent.RESIZE, this, this.onComboResize);
    this.onComboResize();
  }

  /** A new value only takes effect once `judgeFunc` approves it. */
  override get selectedIndex(): number {
    return this.selection;
  }
  override set selectedIndex(index: number) {
    void this.judge(index);
  }

  /** Selects without calling `judgeFunc`. */
  forceSelect(index: number): void {
    this.selection = index;
    this.onIndexChange(index);
  }

  setComboxSize(width: number, height: number): void {
    this.box?.size(width, height);
  }

  /** Call this after the content of the box changes. */
  resetScrollBar(): void {
    this.scrollBar?.stopScroll();
    this.updateScrollRange();
  }

  onComboResize(): void {
    this.refresh();
  }

  override renderItems(from?: number, to?: number): void {
    const { box } = this;
    this.contentBox.visible = box !== null;
    if (!box) return;
    if (this.isOpen) this.contentBox.addChildAt(box, 0);
    else box.removeSelf();
    box[this.vertical ? 'y' : 'x'] = this.boxStart;
    super.renderItems(from, to);
    this.fitRest();
  }

  /** Shows the picture that belongs to the list in the space that its rows leave free. */
  private fitRest(): void {
    const picture = this.parent?.getChildByName(`${this.name}_rest`);
    if (!picture) return;
    const end = this.contentLength + REST_GAP;
    picture.visible = this.height - end >= LEAST_REST;
    if (picture.visible) set(picture, { y: this.y + end, height: this.height - end });
  }

  protected override positionOf(index: number): Point {
    const position = super.positionOf(index);
    const isBelow = index > this.selection || (this.isFont && index === this.selection);
    if (this.isOpen && isBelow) position[this.vertical ? 'y' : 'x'] += this.boxLength;
    return position;
  }

  override get contentLength(): number {
    return super.contentLength + (this.isOpen ? this.boxLength : 0);
  }

  protected override get roomForCells(): number {
    return this.height - (this.isOpen ? this.boxLength : 0);
  }

  /** While the box spans the top edge, the line above it still counts as the first visible one. */
  protected override lineAt(value: number): number {
    const passed = this.isOpen ? Math.min(this.boxLength, Math.max(0, value - this.boxStart)) : 0;
    return super.lineAt(value - passed);
  }

  protected override onIndexChange(index: number): void {
    if (this.box) runCallback(this.updateHandler);
    super.onIndexChange(index);
    this.refresh();
    this.buildNow();
    if (this.isOpen && this.getCell(index)) this.scrollBar?.tweenTo(this.lineOf(index) * this.pitch, SCROLL_TIME);
  }

  private get isOpen(): boolean {
    return this.box !== null && this.selection >= 0;
  }

  private get boxLength(): number {
    return this.box?.[this.vertical ? 'height' : 'width'] ?? 0;
  }

  private get boxStart(): number {
    if (!this.isOpen) return this.space - this.boxLength;
    return (this.lineOf(this.selection) + (this.isFont ? 0 : 1)) * this.pitch + this.space;
  }

  private lineOf(index: number): number {
    return Math.floor(index / (this.vertical ? this.repeatX : this.repeatY));
  }

  private async judge(index: number): Promise<void> {
    if (!(await this.judgeFunc?.(index)) || this.destroyed) return;
    if (index !== this.selection) this.forceSelect(index);
    else if (index >= 0) await this.judge(-1);
  }
}
