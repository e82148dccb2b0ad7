/*
 * Wraps the identity messages: three pushes to listen for and the registration request, whose
 * reply is returned whole for the caller to judge.
 */
import { onPush } from '#src/framework/network/onPush';
import { ask } from '#src/framework/network/replies';
import { IdentityMsg, type ResData, type Sc_10620003, type Sc_10620004 } from '#src/proto';

export class FatigueProxy {
  listenAlert(callback: () => void): void {
    onPush(IdentityMsg.playedLong, callback);
  }

  listenReg(callback: () => void): void {
    onPush(IdentityMsg.required, callback);
  }

  /** The push's result code is the reason. */
  listenOffline(callback: (reason: ResData) => void): void {
    const onOffline = ({ res }: Sc_10620004): void => callback(res);
    // The same handler takes both callback places, so the reason arrives through either of them.
    onPush(IdentityMsg.forcedOffline, onOffline, onOffline);
  }

  regReq(name: string, card: string): Promise<Sc_10620003> {
    return ask(IdentityMsg.register, { name, card });
  }
}
