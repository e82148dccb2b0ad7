import {
  Button,
  boundsOf,
  ComboBox,
  type DisplayNode,
  Label,
  List,
  NodeEvent,
  Panel,
  type Rect,
  type Script,
  Sprite,
  stage,
  TextInput,
  timer,
  View,
} from '#engine';
import { LabelLayer, type TextNode, type UIBase, UICombox, UIInput, UILabel } from './UIBase';

/**
 * Label layer of a view: draws the view's texts in one box above its other content. The texts follow their controls and
 * hide with them. Lists, panels and scenes within the view have label layers of their own.
 *
 * A node that was hidden when the view opened or was added later, such as a keypad, may cover the texts. It keeps its
 * own texts, and while it is visible the covered ones are drawn by their controls.
 */
export class UIParent extends LabelLayer {
  readonly comps = new Set<UIBase>();
  readonly labelBox = new Sprite();
  private readonly covers = new Set<DisplayNode>();
  private coveredAreas: readonly Rect[] = [];

  override onEnable(): void {
    this.labelBox.name = 'labelBox';
    this.labelBox.mouseThrough = true;
    this.content.addChild(this.labelBox);
    this.countLabel();
  }

  /** Aligns the texts after everything else has moved in this frame. */
  override onLateUpdate(): void {
    if (stage.changed.length > 0) timer.callLater(this, this.alignAll);
  }

  override onDestroy(): void {
    this.labelBox.destroy();
  }

  /** Adds a text, or the node that draws it, to the label box. */
  addLabel(field: TextNode | string, comp?: UIBase): TextNode | null {
    if (comp) this.comps.add(comp);
    if (!field) return null;
    if (typeof field !== 'string') return this.labelBox.addChild(field);
    const label = this.labelBox.addChild(new Label());
    label.text = field;
    return label;
  }

  /** Called when a label's text or position changes. */
  onChange(_name: string, _node?: DisplayNode): void {
    this.alignAll();
  }

  countLabel(): void {
    if (this.content !== this.owner) this.findNextTextComp(this.content);
  }

  /** Whether something covers this area, given in the space of the label box's parent. */
  isCovered(area: Rect): boolean {
    return this.coveredAreas.some((cover) => overlaps(cover, area));
  }

  /** Moves the texts below a node into the layer. Hidden, masked and clipped nodes keep their own texts. */
  findNextTextComp(node: DisplayNode): void {
    const { children } = node instanceof Panel ? node.contentBox : node;
    for (const child of [...children]) {
      if (!child.visible && !(child instanceof Label)) this.covers.add(child);
      if (child === this.labelBox || this.covers.has(child)) continue;
      if (!child.visible || child.mask || child.scrollRect) continue;
      if (child instanceof ComboBox) addOnce(child, UICombox);
      else if (child instanceof Button) continue;
      else if (child instanceof TextInput) addOnce(child, UIInput);
      else if (child instanceof Label) addOnce(child, UILabel);
      else if (child instanceof List) addOnce(child, UIList);
      else if (child instanceof Panel || child instanceof View) {
        const inner = addOnce(child, UIParent);
        inner.findNextTextComp(inner.content);
      } else this.findNextTextComp(child);
    }
  }

  /** Only the texts inside "main_box" are moved, if the view has one. */
  private get content(): DisplayNode {
    return this.owner.getChildByName('main_box') ?? this.owner;
  }

  private alignAll(): void {
    this.coveredAreas = this.findCoveredAreas();
    for (const comp of this.comps) comp.alignPos();
  }

  private findCoveredAreas(): Rect[] {
    const space = this.labelBox.parent;
    if (!space) return [];
    for (const later of space.children.slice(space.getChildIndex(this.labelBox) + 1)) this.covers.add(later);
    const areas: Rect[] = [];
    for (const cover of this.covers) {
      if (!space.contains(cover)) this.covers.delete(cover);
      else if (isShownIn(cover, space)) areas.push(areaIn(cover, space));
    }
    return areas;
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

function isShownIn(node: DisplayNode, space: DisplayNode): boolean {
  return node === space || (node.visible && node.parent !== null && isShownIn(node.parent, space));
}

/** Returns a node's bounds in the space of one of its ancestors. */
function areaIn(node: DisplayNode, space: DisplayNode): Rect {
  let area = node.getBounds();
  for (let at = node.parent; at && at !== space; at = at.parent) {
    const { x, y, width, height } = area;
    area = boundsOf([at.toParent({ x, y }), at.toParent({ x: x + width, y: y + height })]);
  }
  return area;
}

const overlaps = (a: Rect, b: Rect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;

const addOnce = <T extends Script>(node: DisplayNode, type: new () => T): T =>
  node.getComponent(type) ?? node.addComponent(type);
