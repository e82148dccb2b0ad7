import { type List, set } from '#engine';
import { ComboListRunTime } from './ComboListRunTime';

/** A `ComboListRunTime` that is created in code rather than by a scene. */
export class ComboList<Item = unknown> extends ComboListRunTime<Item> {
  /** Replaces a scene's list, which is destroyed. */
  copyAndReplace(list: List<Item>): void {
    const { parent, name, itemRender, spaceX, spaceY, x, y, width, height } = list;
    set<ComboList<Item>>(this, { name, itemRender, spaceX, spaceY });
    this.size(width, height).pos(x, y);
    this.vScrollBarSkin = '';
    parent?.addChildAt(this, parent.getChildIndex(list));
    list.destroy();
  }
}
