/*
 * Mirrors one node of the engine's tree in a pixi container, updating just the aspect that
 * changed. StagePainter calls the matching method for each change flag, and painters reach one
 * another through `node.painter`, where each is stored. The container holds the node's own
 * drawing, then the children's containers, then a parentless mask and the clip shape. Content,
 * masks and clips change that child list on their own, so `showChildren` has to include them when
 * it rebuilds the order.
 */
import { ColorMatrixFilter, Container, Graphics, StencilMask } from 'pixi.js';
import { type Content, type DisplayNode, set } from '#engine';
import type { Drawing, Tools } from './drawings/Drawing';
import { PictureDrawing } from './drawings/PictureDrawing';
import { Scene3DDrawing } from './drawings/Scene3DDrawing';
import { ShapesDrawing } from './drawings/ShapesDrawing';
import { SlicedDrawing } from './drawings/SlicedDrawing';
import { TextDrawing } from './drawings/TextDrawing';
import { Texture3DDrawing } from './drawings/Texture3DDrawing';
import { TiledDrawing } from './drawings/TiledDrawing';

type DrawingClass = new (tools: Tools) => Drawing;

/**
 * Pictures are left out because their class also depends on the grid. The type demands an entry
 * here for any new kind of content.
 */
const drawings: Record<Exclude<Content['kind'], 'picture'>, DrawingClass> = {
  text: TextDrawing,
  shapes: ShapesDrawing,
  scene3d: Scene3DDrawing,
  texture3d: Texture3DDrawing,
};

function drawingOf(content: Content): DrawingClass {
  if (content.kind !== 'picture') return drawings[content.kind];
  if (!content.grid) return PictureDrawing;
  return content.grid[4] ? TiledDrawing : SlicedDrawing;
}

const RADIANS = Math.PI / 180;

/**
 * One filter serves all grey nodes, so changing its matrix changes them all.
 */
const gray = new ColorMatrixFilter({ resolution: 'inherit', antialias: 'inherit' });
// Weighted by how bright the eye sees each colour, or green words would be darker than the grey ones around them.
const brightness = [0.299, 0.587, 0.114, 0, 0] as const;
// Three equal rows give red, green and blue the same value: pure green (0, 1, 0) becomes 0.587 in
// each. The last row keeps alpha.
gray.matrix = [...brightness, ...brightness, ...brightness, 0, 0, 0, 1, 0];

/** The pixi objects that draw one node of the engine's tree: its own content below its children. */
export class NodePainter {
  readonly container = new Container();
  /** Resolution at which the node's texts were drawn. */
  resolution: number;
  private drawing: Drawing | null = null;
  private clip: { readonly shape: Graphics; readonly effect: StencilMask } | null = null;
  /** A mask without a parent, positioned in this node's space. */
  private ownMask: Container | null = null;

  constructor(
    private readonly node: DisplayNode,
    private readonly tools: Tools,
  ) {
    // `StagePainter.arrive` redraws a text only if this differs from the canvas, so a new painter
    // starts up to date.
    this.resolution = tools.canvas.resolution;
  }

  /**
   * Creates the painter on first request, so a parent or a masked node can use a container before
   * that node's own changes are applied.
   */
  static of(node: DisplayNode, tools: Tools): NodePainter {
    if (!(node.painter instanceof NodePainter)) node.painter = new NodePainter(node, tools);
    return node.painter as NodePainter;
  }

  /** Fast path for the most common change: updates only position and rotation. */
  move(): void {
    const { node, container } = this;
    container.position.set(node.x, node.y);
    container.rotation = node.rotation * RADIANS;
  }

  place(): void {
    const { scaleX, scaleY, pivotX, pivotY, scrollRect } = this.node;
    this.move();
    this.container.scale.set(scaleX, scaleY);
    // Scrolling shifts the pivot: with pivot 0 and a scroll x of 30, a child at x 30 appears at
    // the node's own position.
    this.container.pivot.set(pivotX + (scrollRect?.x ?? 0), pivotY + (scrollRect?.y ?? 0));
  }

  showLook(): void {
    const { node, container } = this;
    container.visible = node.visible;
    container.alpha = node.alpha;
    if (node.gray !== !!container.filters?.length) container.filters = node.gray ? [gray] : [];
    this.showClip();
    this.showMask();
  }

  showContent(): void {
    const { content } = this.node;
    const wanted = content ? drawingOf(content) : null;
    // A drawing of the right class is kept and only shows the new content. Without content, the
    // old one is destroyed.
    if (!wanted || !(this.drawing instanceof wanted)) this.exchangeDrawing(wanted);
    if (content) this.drawing?.show(content);
    // A mask's drawing determines how it masks, so the masked node needs an update.
    if (this.node.masked?.painter instanceof NodePainter) this.node.masked.painter.showMask();
  }

  showChildren(onAttach: (child: DisplayNode) => void): void {
    const { container, node } = this;
    const wanted = node.children.map((child) => NodePainter.of(child, this.tools).container);
    if (this.drawing) wanted.unshift(this.drawing.display);
    if (this.ownMask) wanted.push(this.ownMask);
    if (this.clip) wanted.push(this.clip.shape);
    const kept = new Set(wanted);
    // Loops over a copy, since `removeChild` shortens the list.
    for (const child of [...container.children]) if (!kept.has(child)) container.removeChild(child);
    // Must be found before the insertion below, which sets the parent that this compares.
    const arrived = node.children.filter(
      ({ painter }) => painter instanceof NodePainter && painter.container.parent !== container,
    );
    // `addChildAt` also moves a view that is already inside: from A, B, C to C, A, B takes one
    // move.
    wanted.forEach((view, i) => {
      if (container.children[i] !== view) container.addChildAt(view, i);
    });
    for (const child of arrived) onAttach(child);
  }

  destroy(): void {
    // The mask may outlive this node, so it has to become drawable again.
    this.maskBy(null);
    this.drawing?.destroy();
    this.clip?.shape.destroy();
    this.container.removeFromParent();
    this.container.removeChildren();
    this.container.destroy();
    this.node.painter = null;
  }

  private exchangeDrawing(wanted: DrawingClass | null): void {
    this.drawing?.display.removeFromParent();
    this.drawing?.destroy();
    this.drawing = wanted && new wanted(this.tools);
    if (this.drawing) this.container.addChildAt(this.drawing.display, 0);
  }

  /** Applies the node's clip rectangle as a stencil. */
  private showClip(): void {
    const { scrollRect } = this.node;
    if (!scrollRect) {
      if (!this.clip) return;
      this.container.removeEffect(this.clip.effect);
      this.clip.shape.destroy();
      this.clip = null;
      return;
    }
    if (!this.clip) {
      const shape = this.container.addChild(new Graphics());
      this.clip = { shape, effect: new StencilMask({ mask: shape }) };
      this.container.addEffect(this.clip.effect);
    }
    const { x, y, width, height } = scrollRect;
    // The shape scrolls with the children: a clip from 30 to 130 with pivot 30 covers 0 to 100 at
    // the node.
    this.clip.shape.clear().rect(x, y, width, height).fill(0xffffff);
  }

  private showMask(): void {
    const { node, container } = this;
    const { mask } = node;
    const painter = mask && NodePainter.of(mask, this.tools);
    // A mask that has a parent stays in its place in the tree. One without a parent joins this
    // container, which gives it a position.
    const own = mask && !mask.parent ? painter!.container : null;
    if (this.ownMask && this.ownMask !== own) this.ownMask.removeFromParent();
    this.ownMask = own;
    if (own && own.parent !== container) container.addChild(own);
    this.maskBy(painter ? painter.maskShape() : null);
  }

  private maskBy(shape: Container | null): void {
    const before = this.container.mask;
    this.container.mask = shape;
    // pixi leaves a former mask hidden.
    if (before instanceof Container && before !== shape) set(before, { renderable: true, includeInBuild: true });
  }

  /** A single picture masks by its alpha, anything else by its outline. */
  private maskShape(): Container {
    // With even one child, a picture hands out its container, so that the children count too.
    const { drawing, container, node } = this;
    return drawing instanceof PictureDrawing && node.numChildren === 0 ? drawing.display : container;
  }
}
