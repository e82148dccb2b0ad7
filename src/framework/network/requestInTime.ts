import type { Requests } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { NetCallback, ReplyTo, RequestId } from './RequestRecord';

const TIME_OUT_MS = 10_000;

/**
 * Answers with what `judge` makes of the reply; without one the player is told so, and nobody waits any longer.
 * A reply that comes late is still judged.
 */
export function requestInTime<Request extends RequestId, Judgement>(
  id: Request,
  body: Requests[Request],
  judge: (reply: ReplyTo<Request>) => Judgement,
  tooLate = '请求超时!',
): Promise<Judgement | undefined> {
  return new Promise((answer) => {
    const timeOut = setTimeout(() => {
      D2TweenEffectUtil.showTipsDownToUp(tooLate, 35, true);
      answer(undefined);
    }, TIME_OUT_MS);
    const onReply: NetCallback<ReplyTo<Request>> = ({ data }) => {
      clearTimeout(timeOut);
      answer(judge(data));
    };
    m.netMgr.request(id, body, onReply, { onDropped: () => clearTimeout(timeOut) });
  });
}
