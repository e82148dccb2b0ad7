import { CardMsg, type Sc_10540001 } from '#src/proto';

export class YueKaProxy {
  /** Asks for the cards that the player holds. */
  readonly tagLogReq = (done?: (cards: Sc_10540001) => void): void => {
    m.netMgr.tagLogReq(CardMsg.list, { id: 1 }, (isFine, cards, code) => {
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
    m.netMgr.tagLogReq(CardMsg.claimDaily, { card_id: cardId }, (isFine, _, code) => {
      if (isFine) done?.();
      else m.netMgr.showNetError(code);
    });
  };
}
