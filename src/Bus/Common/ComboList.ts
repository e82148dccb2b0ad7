import { type List, set } from '#engine';
import { ComboListRunTime } from './ComboListRunTime';

/** The list with a box of details, made in code. */
export class ComboList<Item = unknown> extends ComboListRunTime<Item> {
  /** Takes the place of a list of a scene, which ends. */
  copyAndReplace(list: List<Item>): void {
    const { parent, name, itemRender, spaceX, spaceY, x, y, width, height } = list;
    set<ComboList<Item>>(this, { name, itemRender, spaceX, spaceY });
    this.size(width, height).pos(x, y);
    this.vScrollBarSkin = '';
    parent?.addChildAt(this, parent.getChildIndex(list));
    list.destroy();
  }
}
