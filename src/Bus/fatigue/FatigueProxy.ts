import { IdentityMsg, type ResData, type Sc_10620003 } from '#src/proto';

export class FatigueProxy {
  listenAlert(callback: () => void): void {
    m.netMgr.tagLogOn(IdentityMsg.playedLong, callback);
  }

  listenReg(callback: () => void): void {
    m.netMgr.tagLogOn(IdentityMsg.required, callback);
  }

  /** The push's result code is the reason, so it is never "success". */
  listenOffline(callback: (reason: ResData) => void): void {
    m.netMgr.tagLogOn(IdentityMsg.forcedOffline, (_, { res }) => callback(res));
  }

  regReq(name: string, card: string, onReply: (reply: Sc_10620003) => void): void {
    m.netMgr.request(IdentityMsg.register, { name, card }, ({ data }) => onReply(data));
  }
}
