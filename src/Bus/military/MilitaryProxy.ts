import type { Replies } from '#src/proto';

export class MilitaryProxy {
  /** Hears of the player's rank and of its task. */
  listenerStatus(onStatus: (status: Replies[10590001]) => void): void {
    m.netMgr.tagLogOn(10590001, (isFine, status) => {
      if (isFine) onStatus(status);
    });
  }

  /** Rises to the next rank. The rank itself comes as a status. */
  upReq(done: () => void): void {
    m.netMgr.request2(10590002, { id: 0 }, done);
  }
}
