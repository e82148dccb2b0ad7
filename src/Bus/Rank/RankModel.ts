import { MainButton } from '#src/config/buttonIds';
import { askFor } from '#src/framework/network/replies';
import { type Id, RaceMsg, RatingMsg, type Sc_10660001, type Sc_10660004 } from '#src/proto';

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
      m.main_m.updateBtnById(MainButton.rankRush);
    }
    return Boolean(reply);
  };

  /** `index` counts the board's packages from 0. */
  readonly reqRushBuy = (boardId: number, index: number) =>
    askFor(RaceMsg.buy, { current_id: boardId, index_id: index + 1 });

  /** Claims the reward for the final rank on a board. */
  readonly reqGetRushAward1 = (boardId: number) => askFor(RaceMsg.claimRankReward, { current_id: boardId });

  /** Claims the reward for a target. `rowId` is a row of `cfg_rankingActivityAwards`. */
  readonly reqGetRushAward2 = (rowId: number) => askFor(RaceMsg.claimTargetReward, { finish_id: rowId });

  // ── Rating fights ──

  readonly reqGetRatingView = () => askFor(RatingMsg.list, {});
  readonly reqStartPvP = (rivalId: Id) => askFor(RatingMsg.challenge, { def_role_id: rivalId });
  readonly reqBuyTimes = () => askFor(RatingMsg.buyChallenge, {});
}
