import { sortBy } from 'es-toolkit';
import { challengePrice } from '#src/Bus/Common/challengeOffer';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import {
  type EGroupPVPRank,
  EGroupPVPStatus,
  GROUP_PVP_FUNCTION,
  GROUP_SIZE,
  groupPVPCopyId,
  groupPVPMatchTotal,
  groupPVPTeamSeqTotal,
  type SeasonBoard,
  WarResult,
} from '#src/config/groupPvp';
import { DateUtil } from '#src/framework/time/DateUtil';
import { StringUtil } from '#src/framework/util/StringUtil';
import type {
  Pt_arena_role_info,
  Pt_fighter_data,
  Pt_groupPVP_data,
  Pt_groupPVP_rank,
  Pt_war_command,
  Sc_10640001,
  Sc_10640002,
  Sc_10640004,
  Sc_10640007,
  Sc_10640013,
  Sc_10640015,
} from '#src/proto';
import { GroupPVPText } from './groupPVPTypes';

type Member = Pt_arena_role_info;
/** A slot in a line-up. It is empty while the server is still searching. */
export type Slot = Member | undefined;

const SEASON_START = { day: 1, hour: 5 };

/** The server's state of the season and the running match. */
export class GroupPVPCache {
  dateBegin = new Date(DateUtil.serverTime);
  dateEnd = this.dateBegin;
  challengeNum = 1;
  challengeTotal = 0;
  buyNum = 0;
  buyTotal = 0;
  pointData: Pt_groupPVP_data = { rank: 0, rank_score: 0, rank_num: 0, rank_cross: 0, rank_reward_get: [] };
  pointRewardRed = false;
  status = EGroupPVPStatus.default;
  matchResult: { readonly team_self: readonly Slot[]; readonly team_enemy: readonly Slot[] } | undefined;
  /** The running bout, or the last one. */
  bout: Sc_10640002 | undefined;
  warResult: Sc_10640015 | undefined;

  /** Start times of the two countdowns, in `DateUtil.steadyTime`. */
  private matchStart: number | undefined;
  private teamSeqStart: number | undefined;
  private readonly ranks = new Map<EGroupPVPRank, readonly Pt_groupPVP_rank[]>();

  // ── The season ──

  /** Milliseconds left in the season: 0 before it, negative after it. */
  get leftTime(): number {
    const now = DateUtil.serverTime;
    return now >= this.dateBegin.getTime() ? this.dateEnd.getTime() - now : 0;
  }

  get funcOpen(): boolean {
    return m.YMain.isOpen(GROUP_PVP_FUNCTION);
  }

  get buyPrice(): number {
    return challengePrice(ECopy.GroupPVP, this.buyNum);
  }

  onOpenRes({ begin_time, end_time }: Pick<Sc_10640007, 'begin_time' | 'end_time'>): void {
    this.dateBegin = new Date(begin_time * 1000);
    this.dateEnd = new Date(end_time * 1000);
  }

  onInfoRes(info: Sc_10640001): void {
    this.onOpenRes(info);
    this.updateChallengeNum(info.challenge_num, info.challenge_total);
    this.buyNum = info.buy_num;
    this.buyTotal = info.buy_total;
    this.pointData = info.arena_data ?? this.pointData;
  }

  updateChallengeNum(left: number, total: number, isBought = false): void {
    this.challengeNum = left;
    this.challengeTotal = total;
    if (isBought) this.buyNum++;
  }

  /** `offset` is 0 for the running season and -1 for the last one. */
  getSeasonTimeStr(offset = 0): string {
    // A season is named after the month in which it begins, even before 05:00 on the first of the next month.
    const month = DateUtil.serverClock(this.dateBegin.getTime()).getUTCMonth() + offset + 12;
    return [month, month + 1]
      .map((index) => text(GroupPVPText.date, (index % 12) + 1, SEASON_START.day, SEASON_START.hour))
      .join('-');
  }

  /** Names every weekday, but only the hours of the last one. */
  getOpenTimeStr(): string {
    const days = m.st.table.cfg_instance.row(groupPVPCopyId)?.open_duration ?? [];
    const [, ...hours] = days.at(-1) ?? [];
    const weekdays = days.map(([weekday]) => StringUtil.getCStr(weekday)).join('、');
    return text(GroupPVPText.openTime, weekdays + hours.map((time) => time.split(':', 2).join(':')).join('-'));
  }

  // ── Before the bouts ──

  updateStatus({ status, time_left }: Sc_10640013): void {
    this.updateStatus2(status, time_left);
  }

  updateStatus2(status: EGroupPVPStatus, secondsLeft = 0): void {
    const startOf = (total: number): number => DateUtil.steadyTime - 1000 * (total - secondsLeft);
    this.status = status;
    if (status === EGroupPVPStatus.match) this.matchStart = startOf(groupPVPMatchTotal);
    else if (status === EGroupPVPStatus.setSeq) this.teamSeqStart = startOf(groupPVPTeamSeqTotal);
    else if (status !== EGroupPVPStatus.wait) this.matchResult = undefined;
  }

  get matchTimeLeft(): number {
    return secondsLeftOf(groupPVPMatchTotal, this.matchStart);
  }

  get teamSeqTime(): number {
    return secondsLeftOf(groupPVPTeamSeqTotal, this.teamSeqStart);
  }

  matchUpdate({ team_self, team_enemy }: Sc_10640004): void {
    const slotsOf = (team: readonly Member[]): Slot[] =>
      Array.from({ length: Math.max(GROUP_SIZE, team.length) }, (_, index) => team[index]);
    this.matchResult = { team_self: slotsOf(team_self), team_enemy: slotsOf(team_enemy) };
  }

  /** Whether both line-ups are full. */
  get hasMatchResult(): boolean {
    const { matchResult } = this;
    return matchResult !== undefined && [...matchResult.team_self, ...matchResult.team_enemy].every(Boolean);
  }

  get isLeader(): boolean {
    const heroId = m.role_m.getFighters()[0]?.h_id;
    return this.matchResult?.team_self.some((member) => member?.leader && member.hero_id === heroId) ?? false;
  }

  // ── The running bout ──

  updateWarcmd(bout: Sc_10640002): void {
    this.bout = bout;
  }

  get warSeq(): number {
    return this.bout?.seq ?? 0;
  }
  get warCmd(): Pt_war_command | undefined {
    return this.bout?.war_command ?? undefined;
  }
  get isAttacker(): boolean {
    return this.bout?.is_attacker ?? false;
  }
  get warHasNext(): boolean {
    return this.bout?.has_next ?? false;
  }
  /** The heroes of the two members who fight, each with the main hero first. */
  get warSelf(): readonly Pt_fighter_data[] {
    return this.bout?.role_self ?? [];
  }
  get warEnemy(): readonly Pt_fighter_data[] {
    return this.bout?.role_enemy ?? [];
  }
  get isWin(): boolean {
    return this.bout?.war_result === (this.isAttacker ? WarResult.attackers : WarResult.defenders);
  }
  get isDraw(): boolean {
    return this.bout?.war_result === WarResult.draw;
  }

  /** Returns the members who wait, or with `all` the whole team. */
  teamSelf(all = false): readonly Member[] {
    return (this.bout?.team_self ?? []).filter((_, index) => all || index !== this.indexSelf);
  }

  /** Like `teamSelf`, but the waiting members are in reverse order. */
  teamEnemy(all = false): readonly Member[] {
    const team = this.bout?.team_enemy ?? [];
    return all ? team : team.filter((_, index) => index !== this.indexEnemy).reverse();
  }

  /** The fighting members' indexes in their teams. */
  get indexSelf(): number | undefined {
    return placeOf(this.warSelf, this.bout?.team_self);
  }
  get indexEnemy(): number | undefined {
    return placeOf(this.warEnemy, this.bout?.team_enemy);
  }
  get teamSelfLeader(): Slot {
    return leaderOf(this.teamSelf(true));
  }
  get teamEnemyLeader(): Slot {
    return leaderOf(this.teamEnemy(true));
  }

  updateBattleReward(result: Sc_10640015): void {
    this.warResult = result;
  }

  // ── Rewards and boards ──

  hasGetPointReward(id: number): boolean {
    return this.pointData.rank_reward_get.includes(id);
  }

  /** With the id 0 it returns whether any reward can be claimed. */
  canGetPointReward(id = 0, skipsTaken = true): boolean {
    if (!id) return this.getPointRewards(false).some((row) => this.canGetPointReward(row.id));
    const row = m.st.table.cfg_groupRankingAward.row(id);
    if (!row || (skipsTaken && this.hasGetPointReward(id))) return false;
    return this.pointData.rank_score >= row.integration;
  }

  /** With `isSorted`, claimable rewards come first. */
  getPointRewards(isSorted = true): Tables['cfg_groupRankingAward'][] {
    const rows = [...m.st.table.cfg_groupRankingAward.rows.values()];
    return isSorted ? sortBy(rows, [({ id }) => Number(!this.canGetPointReward(id)), 'id']) : rows;
  }

  onGetPointReward(id: number): void {
    this.pointData.rank_reward_get = [...this.pointData.rank_reward_get, id];
  }

  updatePointRewardRed(isOn: boolean): void {
    this.pointRewardRed = isOn;
  }

  getRankListRewards(board: SeasonBoard): Tables['cfg_groupSeasonAward'][] {
    return [...m.st.table.cfg_groupSeasonAward.rows.values()].filter(({ type }) => type === board);
  }

  getRanks(type: EGroupPVPRank): readonly Pt_groupPVP_rank[] {
    return this.ranks.get(type) ?? [];
  }

  updateRank(type: EGroupPVPRank, board: readonly Pt_groupPVP_rank[]): void {
    this.ranks.set(type, board);
  }
}

const secondsLeftOf = (total: number, start: number | undefined): number =>
  start === undefined ? 0 : Math.max(0, total - Math.floor((DateUtil.steadyTime - start) / 1000));

const leaderOf = (team: readonly Member[]): Slot => team.find(({ leader }) => leader) ?? team[0];

function placeOf([fighter]: readonly Pt_fighter_data[], team: readonly Member[] = []): number | undefined {
  const index = team.findIndex(({ hero_id }) => hero_id === fighter?.hid);
  return index < 0 ? undefined : index;
}
