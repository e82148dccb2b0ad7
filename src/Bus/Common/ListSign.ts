import { List, type Panel, Script } from '#engine';

/** Space that the sign leaves above and below itself. */
const GAP = 24;
/** The smallest share of its size that the sign shrinks to. */
const SMALLEST = 0.6;

/**
 * Centres a faint, square sign in the ground below a short list or panel, its sibling. Without room there, it is hidden.
 */
export class ListSign extends Script {
  list!: List | Panel;

  private fullSize = 0;

  override onAwake(): void {
    this.fullSize = this.owner.width;
  }

  override onLateUpdate(): void {
    const { owner, list, fullSize } = this;
    const used = usedHeight(list);
    const room = list.height - used;
    const side = Math.min(fullSize, room - 2 * GAP);
    owner.visible = side >= SMALLEST * fullSize;
    if (!owner.visible) return;
    owner.size(side, side);
    owner.y = list.y + used + (room - side) / 2;
  }
}

/** An empty list counts as full, since a note of its own fills it. */
function usedHeight(list: List | Panel): number {
  if (!(list instanceof List)) return list.contentHeight;
  return list.array.length > 0 ? list.contentLength : list.height;
}
