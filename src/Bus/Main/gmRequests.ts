import { isFine } from '#src/framework/network/answers';
import type { Replies, Requests } from '#src/proto';
import { showRefusal } from '#src/ui/tips/refusals';

/** Has the server carry out a command of the game masters. */
export function SendGMOrderProto(command: Requests[10000001], done?: (reply: Replies[10000001]) => void): void {
  m.netMgr.request(10000001, command, ({ data }) => data && done?.(data));
}

/** The saved states of the player. */
export function SendGetGMLoadInfo(done: (reply: Replies[10000004]) => void): void {
  m.netMgr.request(10000004, { id: 1 }, ({ data }) => {
    if (isFine(data)) done(data);
    else showRefusal(m.st.errorCodeTips(data.res.result));
  });
}
