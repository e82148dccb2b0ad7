import type { DisplayNode, Point } from '#engine';

export type EffectRow = Tables['cfg_uecontrol'];

/** What a caller may say about an effect, beside its place. */
export type EffectEnd = (() => void) | null;

/**
 * One use of a node. Nodes are used again and again: what ends later, like a load, compares the node's current use with
 * the one it was begun for.
 */
export interface EffectUse {
  readonly row: EffectRow;
  readonly position: Point | null | undefined;
  readonly done: EffectEnd | undefined;
  /** Milliseconds since the last step. */
  time: number;
}

/** Plays the effects of one kind: makes their nodes or takes free ones, and steps them. */
export abstract class UIEffect<Node extends DisplayNode = DisplayNode, Use extends EffectUse = EffectUse> {
  /** Name of every node. It begins with "ue_". */
  abstract readonly ueName: string;

  /** Nodes in use, in the order in which they were shown. */
  protected readonly queue_work = new Map<Node, Use>();
  protected readonly queue_free: Node[] = [];

  init(): void {}

  /** Nothing when a looping effect already runs under the parent. The last argument differs between the kinds. */
  abstract create(
    row: EffectRow,
    parent: DisplayNode,
    position?: Point | null,
    done?: EffectEnd,
    option?: unknown,
  ): Node | undefined;

  /** Only frame animations do. */
  pause(_node: DisplayNode): void {}
  resume(_node: DisplayNode): void {}

  owns(node: DisplayNode): node is Node {
    return this.queue_work.has(node as Node);
  }

  removeOne(node: DisplayNode): void {
    if (this.owns(node)) this.free(node);
  }

  /** Every effect of this kind, whatever its id. */
  removeAll(parent: DisplayNode): void {
    const nodes = [...this.queue_work.keys()].filter((node) => parent.getChildIndex(node) >= 0);
    for (const node of nodes.reverse()) this.removeOne(node);
  }

  onLoop(ms: number): void {
    for (const [node, use] of [...this.queue_work]) {
      // An earlier step may have ended it.
      if (this.queue_work.get(node) !== use) continue;
      // It went with its parent.
      if (node.destroyed) this.free(node);
      else if (use.row.interval) this.step(node, use, ms);
    }
  }

  protected abstract make(): Node;
  protected abstract execute(node: Node, use: Use, ms: number): void;
  /** Lets go of what the node used. It may be destroyed. */
  protected reset(_node: Node, _use: Use): void {}

  /** Puts a node under the parent, as its topmost child. */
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
