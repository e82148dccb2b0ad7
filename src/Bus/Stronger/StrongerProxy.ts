import { CommonUtil } from '#src/framework/util/CommonUtil';
import { GrowthMsg, type Pt_guide_strengthen, StageMsg } from '#src/proto';

/** Storage key that remembers a lost last fight for the next login. */
export const LAST_RESULT_KEY = 'STRONGER_LAST_BATTLE_RESULT';
const LOST = 2;

/** Listens for the server's advice after lost fights. */
export class StrongerProxy {
  constructor(private readonly onAdvice: (ways: readonly Pt_guide_strengthen[]) => void) {}

  listen(): void {
    m.netMgr.tagLogOn(
      StageMsg.lastBattleEnded,
      (_, reply) => {
        if (reply) CommonUtil.setItem(LAST_RESULT_KEY, String(reply.results === LOST));
      },
      '战斗结果推送',
    );
  }

  readonly requestStongerGuideTip = (): void => {
    m.netMgr.tagLogReq(
      GrowthMsg.ways,
      { id: 0 },
      (isFine, reply, code) => {
        if (isFine) this.onAdvice(reply.guide_info);
        else m.netMgr.showNetError(code);
      },
      '我要变强',
    );
  };
}
