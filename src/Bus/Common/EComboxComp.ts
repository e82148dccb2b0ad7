import { type DisplayNode, Handler, Label, type List, NodeEvent, type NodePointerEvent, Script, stage } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

/** An item shows its `label` unless the view has a custom renderer. */
type Item = object;

type SelectBoxRenderer = (selectBox: DisplayNode | null, index: number) => void;
type ClickHandler = (list: List, owner: DisplayNode) => void;

/** A combo box: shows the selected item and opens a list of all items. */
export class EComboxComp<T extends Item = Item> extends Script {
  list!: List<T>;
  /** Shows the chosen item. */
  selectBox: DisplayNode | null = null;
  /** If true the list opens downwards and the arrow is flipped. */
  isOpenInDown = false;

  private items: readonly T[] = [];
  private index = -1;
  private canOpen = true;
  private renderBox: SelectBoxRenderer = (box) => {
    const label = box?.getChildByName('label');
    if (label instanceof Label && this.selectData) label.text = labelOf(this.selectData);
  };
  private openClick: ClickHandler = () => (this.list.visible ? this.hideList() : this.openList());
  private onSelect: (item: T | undefined, index: number) => void = () => {};

  override onAwake(): void {
    this.list.vScrollBarSkin = '';
  }

  override onEnable(): void {
    stage.on(NodeEvent.DOWN, this, this.onPress);
  }

  override onDisable(): void {
    stage.off(NodeEvent.DOWN, this, this.onPress);
  }

  /** Sets up the combo box. `onSelect` is called on every selection. */
  init(onSelect: (item: T | undefined, index: number) => void): void {
    const { list, owner } = this;
    this.onSelect = onSelect;
    if (!list.renderHandler) {
      cellsOf(list as CellList<{ label: Label }>, {
        draw: ({ label }, item: T) => {
          label.text = labelOf(item);
        },
      });
    }
    list.mouseHandler = (event: NodePointerEvent, index: number) => this.onCell(event, index);
    const background = list.getChildByName('bg');
    if (background) background.zOrder = -1;
    EngineUtil.bindUpEventEx(owner, this.onOwner, this, false, [], true);
  }

  set enable(enable: boolean) {
    this.canOpen = enable;
    if (!enable) this.hideList();
  }

  setListRenderHandler(render: (cell: DisplayNode, index: number) => void, caller?: unknown): void {
    this.list.renderHandler = Handler.create(caller, render, [], false);
  }

  setSelectBoxRenderHandler(render: SelectBoxRenderer, caller?: unknown): void {
    this.renderBox = render.bind(caller);
  }

  /** Overrides the tap handler of the box. */
  setClickCb(click: ClickHandler): void {
    this.openClick = click;
  }

  openList(): void {
    if (this.canOpen) this.show(true);
  }

  hideList(): void {
    this.show(false);
  }

  get datas(): readonly T[] {
    return this.items;
  }
  set datas(items: readonly T[]) {
    this.items = items;
    this.list.array = items;
  }

  get selectIndex(): number {
    return this.index;
  }
  set selectIndex(index: number) {
    this.index = index;
    this.drawBox();
    this.onSelect(this.selectData, index);
  }

  get selectData(): T | undefined {
    return this.items[this.index];
  }
  /** Selects the item without calling `onSelect`. */
  set selectData(item: T | undefined) {
    const index = item ? this.items.indexOf(item) : -1;
    if (index < 0) return;
    this.index = index;
    this.drawBox();
  }

  private drawBox(): void {
    if (this.selectBox) this.selectBox.dataSource = this.selectData;
    this.renderBox(this.selectBox, this.index);
  }

  private show(open: boolean): void {
    this.list.visible = open;
    const arrow = this.owner.getChildByName('openBtn');
    if (arrow) arrow.rotation = open === this.isOpenInDown ? 180 : 0;
  }

  /** A tap anywhere else only closes the list. */
  private onPress({ target, touchId }: NodePointerEvent): void {
    if (!this.list.visible || this.owner.contains(target) || this.list.contains(target)) return;
    stage.pointer.cancelClick(touchId);
    this.hideList();
  }

  private onOwner(): void {
    this.openClick(this.list, this.owner);
  }

  /** Stops the release from propagating, or the box behind the list would reopen it. */
  private onCell(event: NodePointerEvent, index: number): void {
    if (event.kind !== NodeEvent.UP) return;
    event.stopPropagation();
    if (index !== this.index) this.selectIndex = index;
    this.hideList();
  }
}

const labelOf = (item: Item | undefined): string => (item && 'label' in item ? String(item.label) : '');
