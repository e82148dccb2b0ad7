import { EGroupPVPRank } from '#src/config/groupPvp';
import { NetProxy } from '#src/framework/network/NetProxy';
import { askFor, isFine } from '#src/framework/network/replies';
import { GroupArenaMsg, type Id, type ResData, type Sc_10640014 } from '#src/proto';
import type { GroupPVPCache } from './GroupPVPCache';

type Done = () => void;

/** The messages of group PvP. Each updates the cache before its callback runs. */
export class GroupPVPProxy extends NetProxy<GroupPVPCache> {
  infoReq(done: Done): void {
    this.req(GroupArenaMsg.season, { id: 0 }, (info) => this._cache.onInfoRes(info), done);
  }

  matchReq(done: Done): void {
    this.req(GroupArenaMsg.match, { id: 0 }, done);
  }

  teamSeqReq(roleIds: Id[]): void {
    this.req(GroupArenaMsg.setOrder, { role_id: roleIds });
  }

  /** Reports a bout as watched. Returns whether the server has accepted that. */
  async battleNextReq(seq: number): Promise<boolean> {
    return Boolean(await askFor(GroupArenaMsg.nextBattle, { seq }));
  }

  /** Returns whether the cache now holds the match's result. */
  async battleRewardReq(): Promise<boolean> {
    const result = await askFor(GroupArenaMsg.result, { id: 0 });
    if (result) this._cache.updateBattleReward(result);
    return Boolean(result);
  }

  buyNumReq(done: Done): void {
    this.req(GroupArenaMsg.buyChallenge, { id: 0 }, ({ challenge_num, challenge_total }) => {
      this._cache.updateChallengeNum(challenge_num, challenge_total, true);
      done();
    });
  }

  getRankReq(type: EGroupPVPRank, done: Done): void {
    this.req(GroupArenaMsg.ranking, { type }, ({ rank_item }) => this._cache.updateRank(type, rank_item), done);
  }

  getRankLastReq(done: Done): void {
    this.req(GroupArenaMsg.lastRanking, { id: 0 }, ({ rank_item }) => {
      this._cache.updateRank(EGroupPVPRank.last, rank_item);
      done();
    });
  }

  getPointRewardReq(id: number, done: Done): void {
    this.req(GroupArenaMsg.claimPointsReward, { id }, () => {
      this._cache.onGetPointReward(id);
      m.groupPvp.updatePoint();
      done();
    });
  }

  // ── Pushes ──

  listenOpen(callback: Done): void {
    this.on(GroupArenaMsg.seasonTimes, (season) => {
      if (!isAccepted(season)) return;
      this._cache.onOpenRes(season);
      callback();
    });
  }

  listenStatus(callback: Done): void {
    this.on(GroupArenaMsg.matchState, (state) => {
      this._cache.updateStatus(state);
      callback();
    });
  }

  listenMatch(callback: Done): void {
    this.on(GroupArenaMsg.teams, (teams) => {
      this._cache.matchUpdate(teams);
      callback();
    });
  }

  listenWarcmd(callback: Done): void {
    this.on(GroupArenaMsg.battle, (bout) => {
      this._cache.updateWarcmd(bout);
      callback();
    });
  }

  listenReward(callback: Done): void {
    this.on(GroupArenaMsg.result, (result) => {
      // This listener also gets the reply to a refused request, which has already shown its own tip.
      if (!isFine(result)) return;
      this._cache.updateBattleReward(result);
      callback();
    });
  }

  listenOffLine(callback: (ended: Sc_10640014) => void): void {
    this.on(GroupArenaMsg.endedOffline, callback);
  }

  listenPointRewardRed(): void {
    this.on(GroupArenaMsg.rewardWaiting, () => {
      this._cache.updatePointRewardRed(true);
      m.groupPvp.updatePoint(false);
    });
  }
}

function isAccepted(push: { readonly res: ResData }): boolean {
  if (!isFine(push)) m.netMgr.showNetError(push.res.result, push.res.param);
  return isFine(push);
}
