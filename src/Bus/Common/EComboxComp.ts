import { type DisplayNode, Handler, Label, type List, NodeEvent, type NodePointerEvent, Script } from '#engine';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';

/** An item shows its `label`, unless the view draws it in a way of its own. */
type Item = object;

type SelectBoxRenderer = (selectBox: DisplayNode | null, index: number) => void;
type ClickHandler = (list: List, owner: DisplayNode) => void;

/** Box that shows one item and opens a list of all. */
export class EComboxComp<T extends Item = Item> extends Script {
  list!: List<T>;
  /** Shows the chosen item. */
  selectBox: DisplayNode | null = null;
  /** The list opens downwards; the arrow turns the other way. */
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

  /** Begins to work. `onSelect` hears of every choice. */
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

  /** Replaces what a tap on the box does. */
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
  /** Shows the item without telling anyone. */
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

  private onOwner(): void {
    this.openClick(this.list, this.owner);
  }

  /** A release ends here: the box behind the list would open it again. */
  private onCell(event: NodePointerEvent, index: number): void {
    if (event.kind !== NodeEvent.UP) return;
    event.stopPropagation();
    if (index !== this.index) this.selectIndex = index;
    this.hideList();
  }
}

const labelOf = (item: Item | undefined): string => (item && 'label' in item ? String(item.label) : '');
