import { type List, Script } from '#engine';

/** Space that the sign leaves above and below itself. */
const GAP = 24;

/** Centres a faint sign in the ground below a short list, its sibling. Without room there, the sign is hidden. */
export class ListSign extends Script {
  list!: List;

  override onLateUpdate(): void {
    const { owner, list } = this;
    const used = list.array.length > 0 ? list.contentLength : list.height;
    const room = list.height - used;
    owner.visible = room >= owner.height + 2 * GAP;
    owner.y = list.y + used + (room - owner.height) / 2;
  }
}
