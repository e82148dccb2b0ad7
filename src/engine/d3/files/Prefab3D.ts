import { Sprite3D } from '../Sprite3D';
import type { Contents3D } from './Contents3D';

/** A loaded ".lh" file. It is a sprite itself and the template for any number of clones. */
export class Prefab3D extends Sprite3D {
  constructor(private readonly contents: Contents3D) {
    super(contents.root.name);
    contents.hold();
    contents.fill(this, contents.root);
  }

  /** Builds a new sprite from the file. */
  clone(): Sprite3D {
    const { root } = this.contents;
    return this.contents.fill(new Sprite3D(root.name), root);
  }

  override destroy(): void {
    if (this.destroyed) return;
    super.destroy();
    this.contents.letGo();
  }
}
