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
 * Counts, for each picture that a node on the stage shows, one user of the atlas that holds it. Whoever displays nodes
 * for long and wants their atlases let go afterwards tells it when they come and go.
 */
export class LSkinMgr extends Module {
  static override readonly _name = 'gSkinMgr';

  /** The skin that each displayed node showed when it was last told of. */
  private readonly skins = new WeakMap<DisplayNode, string>();
  private readonly displayed = new WeakSet<DisplayNode>();

  /** The node has come onto the stage. It gets back the picture that `onUnDisplay` took. */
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

  /** The node has left the stage. Unless `force` is set it lets its picture go. */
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

  /** To be called before a displayed node takes another picture. */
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

  private eachBelow(node: DisplayNode, tell: (node: DisplayNode) => void): void {
    tell(node);
    for (const child of node.children) this.eachBelow(child, tell);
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
