import { isFine } from '#src/framework/network/replies';
import { type Cs_10000001, GmMsg, type Sc_10000001, type Sc_10000004 } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';

/** Sends a GM command to the server. */
export function SendGMOrderProto(command: Cs_10000001, done?: (reply: Sc_10000001) => void): void {
  m.netMgr.request(GmMsg.GMProto, command, ({ data }) => data && done?.(data));
}

/** Requests the player's saved states. */
export function SendGetGMLoadInfo(done: (reply: Sc_10000004) => void): void {
  m.netMgr.request(GmMsg.GMLoadInfo, { id: 1 }, ({ data }) => {
    if (isFine(data)) done(data);
    else refuseBy(data.res);
  });
}
