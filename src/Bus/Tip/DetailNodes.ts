/*
 * Makes the labels, pictures, rich texts, text boxes and item cells of detail tips and reuses them
 * through one pool per kind. A getter takes a node from its pool, or makes one if the pool is
 * empty, and sets it up for the new use; `recycle` detaches it and puts it back. A text box owns
 * its line labels, which return to their own pool when the lines are replaced or the box is
 * recycled. Nobody may keep using a recycled node, because the next getter may hand it out again.
 */
import { Box, type DisplayNode, HtmlText, Image, Label, NodeEvent, set } from '#engine';
import type { Has } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';

export const FONT_SIZE = 22;
export const CLIP_WIDTH = 418;
export const GREY = '#b2adad';

/** A line of a text box. `more` follows it in green and shows what the next level adds. */
export interface TextLine {
  readonly text: string;
  readonly color?: string;
  readonly more?: string;
}
export type Lines = readonly (string | TextLine)[];

const LINE_HEIGHT = 1.4 * FONT_SIZE;
const WRAPPED_GAP = 6;
const MORE_COLOR = '#62E643';
const TITLE_HEIGHT = 46;

type ItemBox = Box & Has<{ img_bg: Image; img_fg: Image; stars: Box; _count: Label; _name: Label }>;

type Kind = 'label' | 'image' | 'richtext' | 'textbox' | 'item';
type Kinds = { label: Label; image: Image; richtext: HtmlText; textbox: Box; item: ItemBox };

/** Creates and pools the nodes that a detail panel is built from. */
export class DetailNodes {
  private readonly cache: { [K in Kind]: Kinds[K][] } = { label: [], image: [], richtext: [], textbox: [], item: [] };
  /**
   * Tells `recycle` which pool a node belongs to. A node without an entry was not taken from here.
   */
  private readonly kinds = new WeakMap<DisplayNode, Kind>();

  /**
   * Sets all of these properties again, because a pooled label may still have the colour, wrapping
   * or position of its last use. A width and height of NaN remove a fixed size, so the label
   * measures its text.
   */
  getLabel(color = GREY, name = ''): Label {
    const label = this.take('label', () => new Label());
    return set(label, {
      color,
      name,
      font: 'SimHei',
      fontSize: FONT_SIZE,
      bold: false,
      align: 'left',
      wordWrap: false,
      text: '',
      width: Number.NaN,
      height: Number.NaN,
      x: 0,
      y: 0,
    });
  }

  getRichText(markup: string, leading = 0): HtmlText {
    const text = this.take('richtext', () => new HtmlText());
    set(text.style, { fontSize: FONT_SIZE - 2, color: GREY, family: 'SimHei', wordWrap: true, leading });
    text.size(CLIP_WIDTH - 10, Number.NaN);
    text.pos(0, 0).innerHTML = RichTextUtil.convertAll(markup);
    return text;
  }

  getImage(skin: string): Image {
    const image = this.take('image', () => new Image());
    image.skin = skin;
    return image;
  }

  /** Returns a heading with lines below it. With `wrapWidth` the lines wrap. */
  getTextBox(title: string, lines: Lines, wrapWidth?: number): Box {
    const box = this.take('textbox', makeTextBox);
    // Relies on the order in which `makeTextBox` adds the children: background, heading, group.
    const [, heading] = box.children;
    if (heading instanceof Label) heading.text = title;
    this.setLines(box, lines, wrapWidth);
    return box;
  }

  countLines(box: DisplayNode): number {
    return linesOf(box)?.numChildren ?? 0;
  }

  setLines(box: DisplayNode, lines: Lines, wrapWidth?: number): void {
    const group = linesOf(box);
    if (!group) return;
    // The old labels go back first, so the new lines can reuse them. Three lines without wrapping
    // then stand at 0, 30.8 and 61.6, which makes the group 92.4 high and the box 138.4.
    this.recycleChildren(group);
    let y = 0;
    for (const line of lines) {
      const { text, color, more } = typeof line === 'string' ? { text: line } : { ...line };
      const label = this.getLabel(color);
      if (wrapWidth) set(label, { width: wrapWidth, wordWrap: true });
      label.text = text;
      group.addChild(label).pos(0, y);
      if (more) group.addChild(set(this.getLabel(MORE_COLOR), { text: more })).pos(label.width + 12, y);
      // A wrapped label has its final height only once its text and width are set, so the step is
      // measured here, after both.
      y += wrapWidth ? label.height + WRAPPED_GAP : LINE_HEIGHT;
    }
    group.height = y;
    box.height = TITLE_HEIGHT + y;
  }

  /** Returns an item cell: a framed icon with stars, count and name. */
  getItem(nameRight = false): ItemBox {
    const item = this.take('item', makeItem);
    const name = childrenOf(item)._name;
    // Default position of the name, below the icon.
    const place = { x: -5, y: 110, align: 'center', fontSize: 20 } as const;
    set(name, nameRight ? { x: 112, y: 34, align: 'left', fontSize: 26 } : place);
    // Undoes the smaller scale that a gift box gives its cells, which a pooled cell would
    // otherwise keep.
    item.size(nameRight ? 200 : 110, nameRight ? 110 : 136).scale(1);
    return item;
  }

  /** Removes a node from the panel and returns it to the pool. */
  recycle(node: DisplayNode): void {
    const kind = this.kinds.get(node);
    node.removeSelf();
    // Nodes that belong to the panel's scene, such as its head boxes, have no kind. They are
    // detached but not pooled.
    if (!kind) return;
    // Each use of a cell adds its own click handler. Left in place, the old one would open the tip
    // of an earlier item as well.
    if (kind === 'item') node.offAll(NodeEvent.CLICK);
    if (kind === 'textbox') this.recycleChildren(linesOf(node));
    // A picture may carry an effect and a fixed size from `comp_Epithet_Eff`. Both must go, or the
    // next picture would show the effect or be stretched.
    if (node instanceof Image) {
      m.ueMgr.removeAll(node);
      node.size(Number.NaN, Number.NaN).skin = '';
    }
    (this.cache[kind] as DisplayNode[]).push(node);
  }

  private recycleChildren(box: DisplayNode | null): void {
    // Iterates over a copy, because `recycle` removes each child from the box during the loop.
    for (const child of [...(box?.children ?? [])]) this.recycle(child);
  }

  private take<K extends Kind>(kind: K, make: () => Kinds[K]): Kinds[K] {
    const node = this.cache[kind].pop() ?? make();
    this.kinds.set(node, kind);
    return node;
  }
}

const linesOf = (textBox: DisplayNode): DisplayNode | null => textBox.getChildByName('group');

function makeTextBox(): Box {
  const box = set(new Box(), { name: 'text', width: CLIP_WIDTH });
  box.addChild(set(new Image(), { skin: 'uiRes/common2/lab_prop_fontbg.png' }));
  const heading = { font: 'SimHei', fontSize: FONT_SIZE, color: '#D6E6FD', bold: true };
  box.addChild(set(new Label(), heading)).pos(29, 8);
  box.addChild(set(new Box(), { name: 'group', width: CLIP_WIDTH - 14 })).pos(14, 50);
  return box;
}

/**
 * The part names must match those in `ItemBox`, since the cast at the end does not check them.
 */
function makeItem(): ItemBox {
  const item = set(new Box(), { name: 'item' });
  const part = <T extends DisplayNode>(node: T, name: string, place: Partial<T>): T =>
    item.addChild(Object.assign(node, { name }, place));
  part(new Image(), 'img_bg', { x: 1, width: 100, height: 100 });
  part(new Image(), 'img_fg', { x: 9, y: 8, width: 84, height: 84 });
  const stars = part(new Box(), 'stars', { x: 12, y: 78, width: 78, height: 26 });
  for (let i = 0; i < 3; i++) stars.addChild(set(new Image(), { width: 26, height: 26 }));
  const outline = { stroke: 2, strokeColor: '#0a1018' };
  const count = { width: 90, align: 'right', y: 70, fontSize: 20, color: '#ffffff', ...outline } as const;
  part(new Label(), '_count', count);
  part(new Label(), '_name', { width: 110, fontSize: 20, color: '#f9ab47', overflow: 'shrink', ...outline });
  return item as ItemBox;
}
