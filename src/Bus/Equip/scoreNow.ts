import { isExpired } from '#src/Bus/Bag/ItemStore';
import type { Pt_GoodsMsg } from '#src/proto';

/** Returns the score of a piece in the bag or on a hero. An expired rental is worth nothing. */
export const scoreNow = (piece: Pick<Pt_GoodsMsg, 'score' | 'valid_time'>): number =>
  isExpired(piece) ? 0 : piece.score;
