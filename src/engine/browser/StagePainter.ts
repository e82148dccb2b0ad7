import type { Container } from 'pixi.js';
import { View3D } from '#d3';
import { Change, type DisplayNode, type Stage } from '#engine';
import type { Tools } from './drawings/Drawing';
import { NodePainter } from './NodePainter';

/** Frames after which covered layers are drawn once, since pictures that nothing draws leave the graphics card. */
const KEEP_FRAMES = 600;

/** Syncs the pixi tree with the engine's tree once per frame, updating only what has changed. */
export class StagePainter {
  private readonly solids = new Map<DisplayNode, View3D>();
  /** Backgrounds that hide all below them. */
  private readonly backgrounds = new Set<DisplayNode>();
  private skipped: ReadonlySet<Container> = new Set();

  constructor(
    private readonly stage: Stage,
    private readonly tools: Tools,
  ) {}

  get root(): Container {
    return this.painterOf(this.stage).container;
  }

  /** Yields the 3D views that are on the screen in this frame, including those that a background covers. */
  *shown3D(): Iterable<View3D> {
    const backgrounds = this.shownBackgrounds();
    for (const [node, view] of this.solids) {
      if (!node.displayedInStage) this.solids.delete(node);
      else if (node.wasDrawn) {
        view.isCovered = backgrounds.some((background) => isAbove(background, node));
        yield view;
      }
    }
  }

  /** Leaves out the stage's layers below the topmost background. Call it right before drawing. */
  skipCovered(): void {
    const { children, frame } = this.stage;
    const lowest = Math.max(0, ...this.shownBackgrounds().map((node) => children.indexOf(lineTo(node)[1]!)));
    const covered = frame % KEEP_FRAMES === 0 ? [] : children.slice(0, lowest);
    const skipped = new Set(covered.map((layer) => this.painterOf(layer).container));
    for (const layer of this.skipped) if (!skipped.has(layer)) layer.renderable = true;
    for (const layer of skipped) layer.renderable = false;
    this.skipped = skipped;
  }

  /** While the canvas is lost, the changes wait in the stage's list. */
  sync(): void {
    if (this.tools.canvas.isLost) return;
    for (const node of this.stage.changed.splice(0)) {
      const { changes } = node;
      node.changes = 0;
      if (node.destroyed) this.drop(node);
      else this.update(node, changes);
    }
  }

  /** Redraws all texts after the canvas resolution has changed. */
  refresh(): void {
    this.arrive(this.stage);
  }

  private shownBackgrounds(): DisplayNode[] {
    return [...this.backgrounds].filter((node) => node.wasDrawn && isOpaque(node));
  }

  private painterOf(node: DisplayNode): NodePainter {
    return NodePainter.of(node, this.tools);
  }

  private update(node: DisplayNode, changes: number): void {
    const painter = this.painterOf(node);
    if (node.hidesBelow) this.backgrounds.add(node);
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
    this.backgrounds.delete(node);
    if (node.painter instanceof NodePainter) node.painter.destroy();
  }

  private note3D(node: DisplayNode): void {
    const { content } = node;
    if (content && 'draw' in content && content.draw instanceof View3D) this.solids.set(node, content.draw);
    else this.solids.delete(node);
  }

  /** Handles a subtree that was added to the stage, possibly after a long absence. */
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

/** Whether neither the node nor a parent is fading. */
function isOpaque(node: DisplayNode): boolean {
  for (let at: DisplayNode | null = node; at; at = at.parent) if (at.alpha < 1) return false;
  return true;
}

/** Whether the first node is drawn after the second one. Both are on the stage. */
function isAbove(node: DisplayNode, other: DisplayNode): boolean {
  const line = lineTo(node);
  const otherLine = lineTo(other);
  const fork = line.findIndex((at, i) => at !== otherLine[i]);
  if (fork < 0) return false;
  const [branch, otherBranch] = [line[fork]!, otherLine[fork]];
  if (!otherBranch) return true;
  const { children } = line[fork - 1]!;
  return children.indexOf(branch) > children.indexOf(otherBranch);
}

/** Returns the node's parents from the stage down, followed by the node. */
function lineTo(node: DisplayNode): DisplayNode[] {
  const line: DisplayNode[] = [];
  for (let at: DisplayNode | null = node; at; at = at.parent) line.unshift(at);
  return line;
}
