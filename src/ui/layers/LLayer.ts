import { type DisplayNode, Sprite } from '#engine';
import type { UIBaseComp } from '../view/UIBaseComp';
import type { LayerMgr } from './LayerMgr';

declare module '#src/engine/core/DisplayNode' {
  interface DisplayNode {
    /** The view that has this node as its root. */
    uuipanel?: UIBaseComp;
  }
}

/** A stage-sized layer. Clicks on its empty areas pass through. */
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

  /** Adds the layer again, above all others. */
  onShow(): void {
    this.root?.addChild(this);
  }

  onNodeAdd(node: DisplayNode): void {
    this.addChild(node);
  }

  /** Hides the views, topmost first, and removes all other nodes. */
  removeAll(): void {
    for (const child of [...this.children].reverse()) {
      if (child.uuipanel) child.uuipanel.onHide();
      else child.removeSelf();
    }
  }
}
