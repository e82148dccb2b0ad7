import { roleKey } from '#src/Bus/Common/roleKey';
import { onPush } from '#src/framework/network/onPush';
import { askFor } from '#src/framework/network/replies';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { GrowthMsg, type Pt_guide_strengthen, StageMsg } from '#src/proto';

/** Returns the storage key that remembers a lost last fight for the player's next login. */
export const lastResultKey = (): string => roleKey('STRONGER_LAST_BATTLE_RESULT');
const LOST = 2;

/** Listens for the server's advice after lost fights. */
export class StrongerProxy {
  constructor(private readonly onAdvice: (ways: readonly Pt_guide_strengthen[]) => void) {}

  listen(): void {
    onPush(StageMsg.lastBattleEnded, ({ results }) => CommonUtil.setItem(lastResultKey(), String(results === LOST)));
  }

  readonly requestStongerGuideTip = async (): Promise<void> => {
    const reply = await askFor(GrowthMsg.ways, { id: 0 });
    if (reply) this.onAdvice(reply.guide_info);
  };
}
