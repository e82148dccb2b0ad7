import { askFor } from '#src/framework/network/replies';
import { CardMsg, type Sc_10540001 } from '#src/proto';

export class YueKaProxy {
  /** Asks for the cards that the player holds. */
  readonly tagLogReq = async (): Promise<Sc_10540001 | undefined> => {
    const cards = await askFor(CardMsg.list, { id: 1 });
    if (cards) m.yueka_m.noteCards(cards);
    return cards;
  };

  /** Claims today's reward of a card. */
  readonly tagLogReqReward = async (cardId: number): Promise<boolean> =>
    Boolean(await askFor(CardMsg.claimDaily, { card_id: cardId }));
}
