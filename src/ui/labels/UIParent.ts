import {
  Button,
  ComboBox,
  type DisplayNode,
  Label,
  List,
  NodeEvent,
  Panel,
  Script,
  Sprite,
  stage,
  TextInput,
  timer,
  View,
} from '#engine';
import { type TextNode, type UIBase, UICombox, UIInput, UILabel } from './UIBase';

/**
 * Label layer of a view: draws the view's texts in one box above its other content. The texts follow their controls and
 * hide with them. Lists, panels and scenes within the view have label layers of their own.
 */
export class UIParent extends Script {
  readonly comps = new Set<UIBase>();
  readonly labelBox = new Sprite();

  override onEnable(): void {
    this.labelBox.name = 'labelBox';
    this.labelBox.mouseThrough = true;
    (this.owner.getChildByName('main_box') ?? this.owner).addChild(this.labelBox);
    this.countLabel();
  }

  /** After what else the frame moves. */
  override onLateUpdate(): void {
    if (stage.changed.length > 0) timer.callLater(this, this.alignAll);
  }

  override onDestroy(): void {
    this.labelBox.destroy();
  }

  /** Takes a text, or the node that draws it, into the box. */
  addLabel(field: TextNode | string, comp?: UIBase): TextNode | null {
    if (comp) this.comps.add(comp);
    if (!field) return null;
    if (typeof field !== 'string') return this.labelBox.addChild(field);
    const label = this.labelBox.addChild(new Label());
    label.text = field;
    return label;
  }

  /** A label's text or place has changed. */
  onChange(_name: string, _node?: DisplayNode): void {
    this.alignAll();
  }

  countLabel(): void {
    if (this.owner.getChildByName('main_box')) this.findNextTextComp(this.owner);
  }

  /** Takes over the texts below a node. What is hidden at the moment or cut off by a mask keeps its own. */
  findNextTextComp(node: DisplayNode): void {
    const { children } = node instanceof Panel ? node.contentBox : node;
    for (const child of [...children]) {
      if (child === this.labelBox || !child.visible || child.mask || child.scrollRect) continue;
      if (child instanceof ComboBox) addOnce(child, UICombox);
      else if (child instanceof Button) continue;
      else if (child instanceof TextInput) addOnce(child, UIInput);
      else if (child instanceof Label) addOnce(child, UILabel);
      else if (child instanceof List) addOnce(child, UIList);
      else if (child instanceof Panel || child instanceof View) addOnce(child, UIParent).findNextTextComp(child);
      else this.findNextTextComp(child);
    }
  }

  private alignAll(): void {
    for (const comp of this.comps) comp.alignPos();
  }
}

/** Label layer of a list: its box lies above the cells and scrolls with them. */
export class UIList extends UIParent {
  override onEnable(): void {
    const list = this.owner as List;
    this.labelBox.name = 'labelBox';
    this.labelBox.mouseThrough = true;
    this.labelBox.zOrder = 1;
    list.contentBox.addChild(this.labelBox);
    for (const cell of list.cells) this.findNextTextComp(cell);
    list.off(NodeEvent.RENDER, this, this.onCell).on(NodeEvent.RENDER, this, this.onCell);
  }

  private onCell(cell: DisplayNode): void {
    this.findNextTextComp(cell);
  }
}

const addOnce = <T extends Script>(node: DisplayNode, type: new () => T): T =>
  node.getComponent(type) ?? node.addComponent(type);
