import type { Container } from 'pixi.js';
import { View3D } from '#d3';
import { Change, type DisplayNode, type Stage } from '#engine';
import type { Tools } from './drawings/Drawing';
import { NodePainter } from './NodePainter';

/** Brings what is drawn up to date with the engine's tree: once per frame, and only what has changed. */
export class StagePainter {
  private readonly solids = new Map<DisplayNode, View3D>();

  constructor(
    private readonly stage: Stage,
    private readonly tools: Tools,
  ) {}

  get root(): Container {
    return this.painterOf(this.stage).container;
  }

  /** The 3D views that this frame shows. */
  *shown3D(): Iterable<View3D> {
    for (const [node, view] of this.solids) {
      if (!node.displayedInStage) this.solids.delete(node);
      else if (node.wasDrawn) yield view;
    }
  }

  sync(): void {
    for (const node of this.stage.changed.splice(0)) {
      const { changes } = node;
      node.changes = 0;
      if (node.destroyed) this.drop(node);
      else this.update(node, changes);
    }
  }

  /** Draws all texts anew after a change of the canvas's resolution. */
  refresh(): void {
    this.arrive(this.stage);
  }

  private painterOf(node: DisplayNode): NodePainter {
    return NodePainter.of(node, this.tools);
  }

  private update(node: DisplayNode, changes: number): void {
    const painter = this.painterOf(node);
    if (changes & Change.place) painter.place();
    else if (changes & Change.move) painter.move();
    if (changes & Change.content) {
      painter.showContent();
      this.note3D(node);
    }
    if (changes & Change.look) painter.showLook();
    if (changes & Change.children) painter.showChildren(this.arrive);
  }

  private drop(node: DisplayNode): void {
    this.solids.delete(node);
    if (node.painter instanceof NodePainter) node.painter.destroy();
  }

  private note3D(node: DisplayNode): void {
    const { content } = node;
    if (content && 'draw' in content && content.draw instanceof View3D) this.solids.set(node, content.draw);
    else this.solids.delete(node);
  }

  /** The node and all below it came onto the stage, perhaps after a long time away. */
  private readonly arrive = (node: DisplayNode): void => {
    const { painter } = node;
    if (painter instanceof NodePainter) {
      this.note3D(node);
      const { resolution } = this.tools.canvas;
      if (painter.resolution !== resolution) {
        painter.resolution = resolution;
        if (node.content?.kind === 'text') painter.showContent();
      }
    }
    for (const child of node.children) this.arrive(child);
  };
}
