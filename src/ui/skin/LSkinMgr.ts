import { atlasOf } from '#assets';
import { D3View, type DisplayNode } from '#engine';
import { Module } from '#src/framework/app/Module';

declare global {
  interface Modules {
    gSkinMgr: LSkinMgr;
  }
}

type Skinned = DisplayNode & { skin: string };

const hasSkin = (node: DisplayNode): node is Skinned => 'skin' in node;

/**
 * Holds one atlas reference for each picture that a node on the stage shows. Code that shows nodes for a long time and
 * wants their atlases freed afterwards calls it when they are added and removed.
 */
export class LSkinMgr extends Module {
  static override readonly _name = 'gSkinMgr';

  /** The last reported skin of each displayed node. */
  private readonly skins = new WeakMap<DisplayNode, string>();
  private readonly displayed = new WeakSet<DisplayNode>();

  /** Call when the node is added to the stage. Restores the skin that `onUnDisplay` cleared. */
  onDisplay(node: DisplayNode): void {
    if (node instanceof D3View) {
      m.gD3SkinMgr.onDisplay(node);
      return;
    }
    if (node.mask) this.eachBelow(node.mask, (part) => this.onDisplay(part));
    if (!hasSkin(node) || this.displayed.has(node)) return;
    const skin = node.skin || this.skins.get(node);
    if (!skin) return;
    this.displayed.add(node);
    this.skins.set(node, skin);
    node.skin = skin;
    this.retain(skin);
  }

  /** Call when the node leaves the stage. Releases its atlas, and clears its skin unless `force` is set. */
  onUnDisplay(node: DisplayNode, force = false): void {
    if (node instanceof D3View) {
      m.gD3SkinMgr.onUnDisplay(node);
      return;
    }
    if (node.mask) this.eachBelow(node.mask, (part) => this.onUnDisplay(part, true));
    if (!hasSkin(node) || !this.displayed.delete(node)) return;
    this.release(this.skins.get(node));
    if (!force) node.skin = '';
  }

  /** Call before changing the skin of a displayed node. */
  onChangeSkin(node: DisplayNode, skin: string | null | undefined): void {
    if (this.displayed.has(node)) this.release(this.skins.get(node));
    this.skins.set(node, skin ?? '');
    if (!skin) return;
    this.displayed.add(node);
    this.retain(skin);
  }

  onChangeMask(node: DisplayNode, mask: DisplayNode | null): void {
    if (node.mask) this.eachBelow(node.mask, (part) => this.onUnDisplay(part, true));
    if (mask) this.eachBelow(mask, (part) => this.onDisplay(part));
  }

  private eachBelow(node: DisplayNode, visit: (node: DisplayNode) => void): void {
    visit(node);
    for (const child of node.children) this.eachBelow(child, visit);
  }

  private retain(skin: string): void {
    const atlas = atlasOf(skin);
    if (atlas) m.resMgr.retainRes(atlas);
  }

  private release(skin: string | undefined): void {
    const atlas = skin && atlasOf(skin);
    if (atlas) m.resMgr.releaseRes(atlas);
  }
}
