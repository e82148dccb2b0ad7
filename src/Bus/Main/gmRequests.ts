import type { Replies, Requests } from '../../proto';
import { D2TweenEffectUtil } from '../../ui/tips/D2TweenEffectUtil';

/** Has the server carry out a command of the game masters. */
export function SendGMOrderProto(command: Requests[10000001], done?: (reply: Replies[10000001]) => void): void {
  m.netMgr.request(10000001, command, ({ data }) => data && done?.(data));
}

/** The saved states of the player. */
export function SendGetGMLoadInfo(done: (reply: Replies[10000004]) => void): void {
  m.netMgr.request(10000004, { id: 1 }, ({ data }) => {
    if (data.res.result === 1) done(data);
    else D2TweenEffectUtil.showTipsDownToUp(m.st.errorCodeTips(data.res.result), 26, true);
  });
}
