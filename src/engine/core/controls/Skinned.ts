import { DisplayNode } from '../DisplayNode';
import { Skin } from './Skin';

/** A node that draws a picture, or parts of it. */
export abstract class Skinned extends DisplayNode {
  protected readonly source = new Skin(() => this.onPicture());

  /** Path of the picture; '' for none. */
  get skin(): string {
    return this.source.path;
  }
  set skin(path: string) {
    this.source.path = path ?? '';
  }

  /** Called when the picture is loaded or removed. */
  protected onPicture(): void {
    this.onSizeChange();
  }

  protected override renewPictures(): void {
    this.source.renew();
  }
}
