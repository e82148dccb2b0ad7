import type { Replies } from '#src/proto';

export class YueKaProxy {
  /** Asks for the cards that the player holds. */
  readonly tagLogReq = (done?: (cards: Replies[10540001]) => void): void => {
    m.netMgr.tagLogReq(10540001, { id: 1 }, (isFine, cards, code) => {
      if (!isFine) {
        m.netMgr.showNetError(code);
        return;
      }
      m.yueka_m.noteCards(cards);
      done?.(cards);
    });
  };

  /** Claims today's reward of a card. */
  readonly tagLogReqReward = (cardId: number, done?: () => void): void => {
    m.netMgr.tagLogReq(10540002, { card_id: cardId }, (isFine, _, code) => {
      if (isFine) done?.();
      else m.netMgr.showNetError(code);
    });
  };
}
