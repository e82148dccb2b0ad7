import { MilitaryMsg, type Sc_10590001 } from '#src/proto';

export class MilitaryProxy {
  /** Listens for pushes about the player's rank and its task. */
  listenerStatus(onStatus: (status: Sc_10590001) => void): void {
    m.netMgr.tagLogOn(MilitaryMsg.rank, (isFine, status) => {
      if (isFine) onStatus(status);
    });
  }

  /** Requests the promotion. The new rank arrives as a status push. */
  upReq(done: () => void): void {
    m.netMgr.request2(MilitaryMsg.promote, { id: 0 }, done);
  }
}
