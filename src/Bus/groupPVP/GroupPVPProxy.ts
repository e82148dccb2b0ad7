/*
 * Carries the mode's requests and pushes between the server and the cache. A request without a
 * usable reply leaves the cache as it was and resolves to false. Push listeners that change the
 * cache do so before their callback, so the callback can read the new state from there. Changes to
 * the point rewards also go on to the module, which redraws the red dots.
 */
import { EGroupPVPRank } from '#src/config/groupPvp';
import { NetProxy } from '#src/framework/network/NetProxy';
import { onPush } from '#src/framework/network/onPush';
import { askFor, showFailure } from '#src/framework/network/replies';
import { GroupArenaMsg, type Id, type Sc_10640007, type Sc_10640014 } from '#src/proto';
import type { GroupPVPCache } from './GroupPVPCache';

type Done = () => void;

/** The messages of group PvP. Each updates the cache first. Requests resolve with whether they succeeded. */
export class GroupPVPProxy extends NetProxy<GroupPVPCache> {
  async infoReq(): Promise<boolean> {
    const info = await askFor(GroupArenaMsg.season, { id: 0 });
    if (info) this._cache.onInfoRes(info);
    return Boolean(info);
  }

  async matchReq(): Promise<boolean> {
    // Stores nothing itself: the state and the teams of the match arrive as pushes, through
    // `listenStatus` and `listenMatch`.
    return Boolean(await askFor(GroupArenaMsg.match, { id: 0 }));
  }

  /**
   * The position in the list is the position in the line-up. The server refuses a list that is not
   * made up of the team's three members, each named once.
   */
  async teamSeqReq(roleIds: Id[]): Promise<boolean> {
    return Boolean(await askFor(GroupArenaMsg.setOrder, { role_id: roleIds }));
  }

  /** Reports a bout as watched. Returns whether the server has accepted that. */
  async battleNextReq(seq: number): Promise<boolean> {
    return Boolean(await askFor(GroupArenaMsg.nextBattle, { seq }));
  }

  /** Returns whether the cache now holds the match's result. */
  async battleRewardReq(): Promise<boolean> {
    // The server also pushes this message unasked, see `listenReward`. Both ways end in the same
    // cache method.
    const result = await askFor(GroupArenaMsg.result, { id: 0 });
    if (result) this._cache.updateBattleReward(result);
    return Boolean(result);
  }

  async buyNumReq(): Promise<boolean> {
    const counts = await askFor(GroupArenaMsg.buyChallenge, { id: 0 });
    if (counts) this._cache.updateChallengeNum(counts.challenge_num, counts.challenge_total, true);
    return Boolean(counts);
  }

  async getRankReq(type: EGroupPVPRank): Promise<boolean> {
    const ranking = await askFor(GroupArenaMsg.ranking, { type });
    if (ranking) this._cache.updateRank(type, ranking.rank_item);
    return Boolean(ranking);
  }

  /**
   * The past season has a message of its own without a type, so its rows are filed under `last`
   * here.
   */
  async getRankLastReq(): Promise<boolean> {
    const ranking = await askFor(GroupArenaMsg.lastRanking, { id: 0 });
    if (ranking) this._cache.updateRank(EGroupPVPRank.last, ranking.rank_item);
    return Boolean(ranking);
  }

  async getPointRewardReq(id: number): Promise<boolean> {
    if (!(await askFor(GroupArenaMsg.claimPointsReward, { id }))) return false;
    // The claim has to be in the cache before `updatePoint` runs, because that recomputes the red
    // dot from the cache.
    this._cache.onGetPointReward(id);
    m.groupPvp.updatePoint();
    return true;
  }

  // ── Pushes ──

  listenOpen(callback: Done): void {
    const take = (season: Sc_10640007): void => {
      this._cache.onOpenRes(season);
      callback();
    };
    onPush(GroupArenaMsg.seasonTimes, take, showFailure);
  }

  listenStatus(callback: Done): void {
    onPush(GroupArenaMsg.matchState, (state) => {
      this._cache.updateStatus(state);
      callback();
    });
  }

  listenMatch(callback: Done): void {
    onPush(GroupArenaMsg.teams, (teams) => {
      this._cache.matchUpdate(teams);
      callback();
    });
  }

  listenWarcmd(callback: Done): void {
    onPush(GroupArenaMsg.battle, (bout) => {
      this._cache.updateWarcmd(bout);
      callback();
    });
  }

  listenReward(callback: Done): void {
    onPush(GroupArenaMsg.result, (result) => {
      this._cache.updateBattleReward(result);
      callback();
    });
  }

  listenOffLine(callback: (ended: Sc_10640014) => void): void {
    onPush(GroupArenaMsg.endedOffline, callback);
  }

  listenPointRewardRed(): void {
    onPush(GroupArenaMsg.rewardWaiting, () => {
      // The flag is set by hand and `updatePoint(false)` leaves it alone, so the dot lights even
      // if the cached points don't yet show a reward.
      this._cache.updatePointRewardRed(true);
      m.groupPvp.updatePoint(false);
    });
  }
}
