import type { Image } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';
import { PopUpFrame } from './PopUpFrame';

/** A popup frame with an image as its title. */
export class GetEquipPopWinComp extends PopUpFrame {
  title: Image | null = null;
  protected override readonly bind = EngineUtil.bindUpEventEx;

  updateTitle(picture: string): void {
    if (this.title) this.title.skin = picture;
  }
}
