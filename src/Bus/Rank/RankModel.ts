import { askFor } from '#src/framework/network/replies';
import {
  type Id,
  RaceMsg,
  RatingMsg,
  type Sc_10660001,
  type Sc_10660004,
  type Sc_10680001,
  type Sc_10680002,
  type Sc_10680003,
} from '#src/proto';
import { RankButton } from './rankTypes';

/** Sends the requests for leaderboards, rating fights and rank rush. */
export class RankModel {
  rush_data: Sc_10660001 | undefined;
  rank_data: Sc_10660004 | undefined;

  // ── Boards ──

  readonly reqRankData = async (boardId: number): Promise<boolean> => {
    const reply = await askFor(RaceMsg.ranking, { id: boardId });
    if (reply) this.rank_data = reply;
    return Boolean(reply);
  };

  // ── Rank rush ──

  readonly reqRushData = async (): Promise<boolean> => {
    const reply = await askFor(RaceMsg.list, {});
    if (reply) {
      this.rush_data = reply;
      m.main_m.updateBtnById(RankButton.rush);
    }
    return Boolean(reply);
  };

  /** `index` counts the board's packages from 0. */
  readonly reqRushBuy = (boardId: number, index: number) =>
    askFor(RaceMsg.buy, { current_id: boardId, index_id: index + 1 });

  /** Claims the reward for the final rank on a board. */
  readonly reqGetRushAward1 = (boardId: number, callback?: () => void): Promise<boolean> =>
    done(askFor(RaceMsg.claimRankReward, { current_id: boardId }), callback);

  /** Claims the reward for a target. `rowId` is a row of `cfg_rankingActivityAwards`. */
  readonly reqGetRushAward2 = (rowId: number, callback?: () => void): Promise<boolean> =>
    done(askFor(RaceMsg.claimTargetReward, { finish_id: rowId }), callback);

  // ── Rating fights ──

  readonly reqGetRatingView = async (callback?: (reply: Sc_10680001) => void): Promise<Sc_10680001 | undefined> => {
    const reply = await askFor(RatingMsg.list, {});
    if (reply) callback?.(reply);
    return reply;
  };

  readonly reqStartPvP = (rivalId: Id, callback?: (reply: Sc_10680003) => void): Promise<boolean> =>
    done(askFor(RatingMsg.challenge, { def_role_id: rivalId }), callback);

  readonly reqBuyTimes = (callback?: (reply: Sc_10680002) => void): Promise<boolean> =>
    done(askFor(RatingMsg.buyChallenge, {}), callback);
}

async function done<Reply>(pending: Promise<Reply | undefined>, callback?: (reply: Reply) => void): Promise<boolean> {
  const reply = await pending;
  if (reply === undefined) return false;
  callback?.(reply);
  return true;
}
