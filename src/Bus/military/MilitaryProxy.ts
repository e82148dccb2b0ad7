import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { MilitaryMsg, type Sc_10590001 } from '#src/proto';

export class MilitaryProxy {
  /** Listens for pushes about the player's rank and its task. */
  listenerStatus(onStatus: (status: Sc_10590001) => void): void {
    onPush(MilitaryMsg.rank, onStatus);
  }

  /** Requests the promotion. The new rank arrives as a status push. */
  async upReq(): Promise<boolean> {
    return Boolean(await askFor(MilitaryMsg.promote, { id: 0 }));
  }
}
