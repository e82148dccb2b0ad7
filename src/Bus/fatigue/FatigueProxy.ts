import { IdentityMsg, type ResData, type Sc_10620003 } from '#src/proto';

export class FatigueProxy {
  listenAlert(heard: () => void): void {
    m.netMgr.tagLogOn(IdentityMsg.playedLong, heard);
  }

  listenReg(heard: () => void): void {
    m.netMgr.tagLogOn(IdentityMsg.required, heard);
  }

  /** The push's result code is the reason, so it is never "success". */
  listenOffline(heard: (reason: ResData) => void): void {
    m.netMgr.tagLogOn(IdentityMsg.forcedOffline, (_, { res }) => heard(res));
  }

  regReq(name: string, card: string, answered: (reply: Sc_10620003) => void): void {
    m.netMgr.request(IdentityMsg.register, { name, card }, ({ data }) => answered(data));
  }
}
