import type { Requests } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { NetCallback, ReplyTo, RequestId } from './RequestRecord';

const TIME_OUT_MS = 10_000;

/**
 * Resolves with the result of `judge` for the reply. On a time-out, shows `tooLate` and resolves with undefined. A late
 * reply is still passed to `judge`.
 */
export function requestInTime<Request extends RequestId, Judgement>(
  id: Request,
  body: Requests[Request],
  judge: (reply: ReplyTo<Request>) => Judgement,
  tooLate = '请求超时!',
): Promise<Judgement | undefined> {
  return new Promise((resolve) => {
    const timeOut = setTimeout(() => {
      D2TweenEffectUtil.showTipsDownToUp(tooLate, 35, true);
      resolve(undefined);
    }, TIME_OUT_MS);
    const onReply: NetCallback<ReplyTo<Request>> = ({ data }) => {
      clearTimeout(timeOut);
      resolve(judge(data));
    };
    m.netMgr.request(id, body, onReply, { onDropped: () => clearTimeout(timeOut) });
  });
}
