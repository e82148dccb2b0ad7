/*
 * Lets the user pick one of several comma-separated options from a drop-down list. A click opens
 * the list on the stage, and a click on a row comes back through the list's mouse handler, which
 * closes the list and sets `selectedIndex`. The selection changes only in that setter, so caption,
 * row colours, CHANGE and the select handler stay in step. While the list is open, a listener on
 * the stage closes it on a press elsewhere.
 */
import { type Callback, runCallback } from '../Handler';
import { NodeEvent, type PointerEvent } from '../NodeEvent';
import { stage } from '../Stage';
import { Button } from './Button';
import { Label } from './Label';
import { List } from './List';
import { lasting } from './lasting';
import { setting } from './setting';

class ComboItem extends Label {
  constructor() {
    super();
    this.valign = 'middle';
    this.padding = '0,12,0,12';
  }
}

/** A button that shows the selected option and opens a list of all options. Emits CHANGE. */
export class ComboBox extends Button {
  /** Number of rows visible at once. */
  @setting accessor visibleNum = 6;
  /** Font size in the list; 0 uses the button's. */
  @setting accessor itemSize = 0;
  @setting accessor listColor = '#1d2937';
  @setting accessor listBorderColor = '#5c7085';
  @setting accessor selectedColor = '#ffc861';

  /** The drop-down list. It is a child of the stage while open. */
  readonly list = new List<string>();
  private texts: readonly string[] = [];
  private selection = -1;
  private onSelect: Callback;

  constructor() {
    super();
    const { list } = this;
    list.itemRender = ComboItem;
    list.repeatX = 1;
    list.vScrollBarSkin = '';
    list.renderHandler = (cell: ComboItem, index: number) => this.renderItem(cell, index);
    list.mouseHandler = (event: PointerEvent, index: number) => this.choose(event, index);
    // The list hangs on the stage rather than on this node, so it has to be removed separately
    // when the combo box is no longer displayed.
    this.on(NodeEvent.UNDISPLAY, this, this.close);
  }

  /** The button that shows the selection: the combo box itself. */
  get button(): Button {
    return this;
  }

  /** The options, separated by commas. */
  get labels(): string {
    return this.texts.join();
  }
  /**
   * Keeps the selected index and emits no CHANGE. The caption becomes the option now at that
   * index, or empty if there is none: index 2 with "a,b" shows nothing.
   */
  set labels(labels: string) {
    this.texts = labels ? labels.split(',') : [];
    this.list.array = this.texts;
    this.label = this.selectedLabel;
  }

  /** −1 if nothing is selected. */
  get selectedIndex(): number {
    return this.selection;
  }
  set selectedIndex(index: number) {
    if (index === this.selection) return;
    this.selection = index;
    this.label = this.selectedLabel;
    this.list.refresh();
    this.event(NodeEvent.CHANGE, index);
    runCallback(this.onSelect, index);
  }

  get selectedLabel(): string {
    return this.texts[this.selection] ?? '';
  }
  /**
   * An unknown label gives −1 and so clears the selection; of duplicates, the first is selected.
   */
  set selectedLabel(label: string) {
    this.selectedIndex = this.texts.indexOf(label);
  }

  get selectHandler(): Callback {
    return this.onSelect;
  }
  set selectHandler(handler: Callback) {
    this.onSelect = lasting(handler);
  }

  get isOpen(): boolean {
    return this.list.displayedInStage;
  }

  open(): void {
    const { list, texts } = this;
    if (this.isOpen || texts.length === 0 || !this.displayedInStage) return;
    const height = this.height * Math.min(this.visibleNum, texts.length);
    const above = this.localToGlobal({ x: 0, y: 0 });
    const below = this.localToGlobal({ x: 0, y: this.height });
    // On the stage the list doesn't inherit the scale of this node's parents, so it is measured
    // here: a height of 40 that spans 80 on the stage gives 2. A height of 0 falls back to 1.
    const scale = (below.y - above.y) / this.height || 1;
    const fits = below.y + height * scale <= stage.height;
    list.scale(scale).size(this.width, height);
    list.pos(above.x, fits ? below.y : above.y - height * scale);
    list.refresh();
    stage.addChild(list);
    stage.on(NodeEvent.DOWN, this, this.onPress);
  }

  close(): void {
    stage.off(NodeEvent.DOWN, this, this.onPress);
    this.list.removeSelf();
  }

  override destroy(): void {
    this.list.destroy();
    super.destroy();
  }

  protected override click(): void {
    if (this.isOpen) this.close();
    else this.open();
    super.click();
  }

  protected override showValue(value: string | number | boolean): void {
    if (typeof value === 'string') this.labels = value;
    else this.selectedIndex = Number(value);
  }

  private renderItem(cell: ComboItem, index: number): void {
    cell.size(this.width, this.height);
    cell.bgColor = this.listColor;
    cell.borderColor = this.listBorderColor;
    cell.fontSize = this.itemSize || this.labelSize;
    cell.color = index === this.selection ? this.selectedColor : this.labelColors.split(',')[0]!;
  }

  private choose(event: PointerEvent, index: number): void {
    if (event.kind !== NodeEvent.CLICK) return;
    // Closing first means that CHANGE listeners already find the list closed.
    this.close();
    this.selectedIndex = index;
  }

  /** A tap anywhere else only closes the list. */
  private onPress({ target, touchId }: PointerEvent): void {
    // A press on the combo box itself is left to `click`, which would otherwise find the list
    // closed and open it again.
    if (this.contains(target) || this.list.contains(target)) return;
    stage.pointer.cancelClick(touchId);
    this.close();
  }
}
