import { type DisplayNode, Sprite } from '#engine';
import type { UIBaseComp } from '../view/UIBaseComp';
import type { LayerMgr } from './LayerMgr';

declare module '#src/engine/core/DisplayNode' {
  interface DisplayNode {
    /** The view whose root this node is. */
    uuipanel?: UIBaseComp;
  }
}

/** One layer of the stage, as large as the stage. Clicks on its empty parts reach what lies below. */
export class LLayer extends Sprite {
  private root: DisplayNode | null = null;

  constructor(
    readonly layerName: string,
    readonly layerType: number,
    readonly layerMgr: LayerMgr,
  ) {
    super();
    this.name = layerName;
    this.mouseThrough = true;
    for (const edge of ['left', 'right', 'top', 'bottom'] as const) this[edge] = 0;
  }

  onAdd(root: DisplayNode): void {
    this.root = root;
    root.addChild(this);
  }

  onHide(): void {
    this.removeSelf();
  }

  /** Comes back above all other layers. */
  onShow(): void {
    this.root?.addChild(this);
  }

  onNodeAdd(node: DisplayNode): void {
    this.addChild(node);
  }

  /** Hides the views, the topmost first, and takes off all other nodes. */
  removeAll(): void {
    for (const child of [...this.children].reverse()) {
      if (child.uuipanel) child.uuipanel.onHide();
      else child.removeSelf();
    }
  }
}
