import { MilitaryMsg, type Sc_10590001 } from '#src/proto';

export class MilitaryProxy {
  /** Hears of the player's rank and of its task. */
  listenerStatus(onStatus: (status: Sc_10590001) => void): void {
    m.netMgr.tagLogOn(MilitaryMsg.rank, (isFine, status) => {
      if (isFine) onStatus(status);
    });
  }

  /** Rises to the next rank. The rank itself comes as a status. */
  upReq(done: () => void): void {
    m.netMgr.request2(MilitaryMsg.promote, { id: 0 }, done);
  }
}
