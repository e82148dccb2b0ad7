import { CommonUtil } from '#src/framework/util/CommonUtil';
import type { Pt_guide_strengthen } from '#src/proto';

/** Whether the last fight was lost, for the next login. */
export const LAST_RESULT_KEY = 'STRONGER_LAST_BATTLE_RESULT';
const LOST = 2;

/** What the server tells about lost fights and ways to grow. */
export class StrongerProxy {
  constructor(private readonly onAdvice: (ways: readonly Pt_guide_strengthen[]) => void) {}

  listen(): void {
    m.netMgr.tagLogOn(
      10040055,
      (_, reply) => {
        if (reply) CommonUtil.setItem(LAST_RESULT_KEY, String(reply.results === LOST));
      },
      '战斗结果推送',
    );
  }

  readonly requestStongerGuideTip = (): void => {
    m.netMgr.tagLogReq(
      10430002,
      { id: 0 },
      (isFine, reply, code) => {
        if (isFine) this.onAdvice(reply.guide_info);
        else m.netMgr.showNetError(code);
      },
      '我要变强',
    );
  };
}
