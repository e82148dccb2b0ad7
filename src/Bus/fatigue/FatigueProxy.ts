import type { Replies, ResData } from '#src/proto';

export class FatigueProxy {
  listenAlert(heard: () => void): void {
    m.netMgr.tagLogOn(10620001, heard);
  }

  listenReg(heard: () => void): void {
    m.netMgr.tagLogOn(10620002, heard);
  }

  /** Its result is the reason, so it is never "success". */
  listenOffline(heard: (reason: ResData) => void): void {
    m.netMgr.tagLogOn(10620004, (_, { res }) => heard(res));
  }

  regReq(name: string, card: string, answered: (reply: Replies[10620003]) => void): void {
    m.netMgr.request(10620003, { name, card }, ({ data }) => answered(data));
  }
}
