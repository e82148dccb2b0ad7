import type { DisplayNode, Point } from '#engine';

export type EffectRow = Tables['cfg_uecontrol'];

/** Callback for the end of an effect. */
export type EffectEnd = (() => void) | null;

/**
 * One use of a pooled node. Asynchronous work, such as a load, must check that the node's current use is still the one
 * it was started for.
 */
export interface EffectUse {
  readonly row: EffectRow;
  readonly position: Point | null | undefined;
  readonly done: EffectEnd | undefined;
  /** Milliseconds since the last step. */
  time: number;
}

/** Plays the effects of one kind: creates or reuses their nodes and advances them. */
export abstract class UIEffect<Node extends DisplayNode = DisplayNode, Use extends EffectUse = EffectUse> {
  /** Name given to every node. It starts with "ue_". */
  abstract readonly ueName: string;

  /** Nodes in use, in the order in which they were shown. */
  protected readonly queue_work = new Map<Node, Use>();
  protected readonly queue_free: Node[] = [];

  init(): void {}

  /** Returns undefined if the parent already has this looping effect. The meaning of `option` depends on the kind. */
  abstract create(
    row: EffectRow,
    parent: DisplayNode,
    position?: Point | null,
    done?: EffectEnd,
    option?: unknown,
  ): Node | undefined;

  /** Only frame animations can be paused and resumed. */
  pause(_node: DisplayNode): void {}
  resume(_node: DisplayNode): void {}

  owns(node: DisplayNode): node is Node {
    return this.queue_work.has(node as Node);
  }

  removeOne(node: DisplayNode): void {
    if (this.owns(node)) this.free(node);
  }

  /** Removes every effect of this kind from the parent, whatever its id. */
  removeAll(parent: DisplayNode): void {
    const nodes = [...this.queue_work.keys()].filter((node) => parent.getChildIndex(node) >= 0);
    for (const node of nodes.reverse()) this.removeOne(node);
  }

  onLoop(ms: number): void {
    for (const [node, use] of [...this.queue_work]) {
      // An earlier step may have ended it.
      if (this.queue_work.get(node) !== use) continue;
      // The node was destroyed with its parent.
      if (node.destroyed) this.free(node);
      else if (use.row.interval) this.step(node, use, ms);
    }
  }

  protected abstract make(): Node;
  protected abstract execute(node: Node, use: Use, ms: number): void;
  /** Releases the node's resources. The node may already be destroyed. */
  protected reset(_node: Node, _use: Use): void {}

  /** Adds a node as the parent's topmost child. */
  protected add(parent: DisplayNode | null | undefined, use: Use): Node | undefined {
    if (!parent || parent.destroyed || this.existRepeat(parent, use.row.id)) return undefined;
    let node = this.queue_free.shift();
    while (node?.destroyed) node = this.queue_free.shift();
    node ??= this.make();
    node.name = this.ueName;
    this.queue_work.set(node, use);
    return parent.addChild(node);
  }

  protected free(node: Node): void {
    const use = this.queue_work.get(node);
    if (!use) return;
    this.queue_work.delete(node);
    node.removeSelf();
    if (!node.destroyed) this.queue_free.push(node);
    this.reset(node, use);
  }

  private existRepeat(parent: DisplayNode, id: number): boolean {
    for (const [node, { row }] of this.queue_work) {
      if (row.id === id && loops(row) && parent.getChildIndex(node) >= 0) return true;
    }
    return false;
  }

  private step(node: Node, use: Use, ms: number): void {
    use.time += ms;
    if (use.time < use.row.interval!) return;
    use.time = 0;
    this.execute(node, use, ms);
  }
}

export const loops = ({ loop = 0 }: EffectRow): boolean => loop > 0;

/** Half of a length, in whole points. */
export const half = (length: number): number => Math.floor(length / 2);
