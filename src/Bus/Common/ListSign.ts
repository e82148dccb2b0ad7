import { type List, Script } from '#engine';

/** Space that the sign leaves above and below itself. */
const GAP = 24;
/** The smallest share of its size that the sign shrinks to. */
const SMALLEST = 0.6;

/** Centres a faint, square sign in the ground below a short list, its sibling. Without room there, it is hidden. */
export class ListSign extends Script {
  list!: List;

  private fullSize = 0;

  override onAwake(): void {
    this.fullSize = this.owner.width;
  }

  override onLateUpdate(): void {
    const { owner, list, fullSize } = this;
    const used = list.array.length > 0 ? list.contentLength : list.height;
    const room = list.height - used;
    const side = Math.min(fullSize, room - 2 * GAP);
    owner.visible = side >= SMALLEST * fullSize;
    if (!owner.visible) return;
    owner.size(side, side);
    owner.y = list.y + used + (room - side) / 2;
  }
}
