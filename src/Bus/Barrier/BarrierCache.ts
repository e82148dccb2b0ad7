import { sortBy } from 'es-toolkit';
import { DateUtil } from '#src/framework/time/DateUtil';
import type {
  Id,
  Pt_AttList,
  Pt_BarrierHero,
  Pt_BarrierItem,
  Pt_BarrierRank,
  Pt_war_command,
  Sc_10610021,
} from '#src/proto';
import { type BarrierReward, rewardsOf } from './BarrierReward';
import { AwardType, TEAM_SIZE } from './barrierTypes';

/** What the server has told of the barrier. */
export class BarrierCache {
  /** The fighters by their places; empty until the player has named them in this window. */
  hids: readonly Id[] = [];
  /** In the order of `hids`. */
  heros: readonly Pt_BarrierHero[] = [];
  /** Who fights next. */
  battleHid: Id = 0;
  /** What the buffs of this window have added. */
  attrs: readonly Pt_AttList[] = [];
  /** The current layer, a row of `cfg_instanceSingleRole`. */
  copyId = 1;
  dateBegin = new Date(0);
  dateEnd = new Date(0);
  /** Every layer is cleared. */
  clearance = false;
  rankList: readonly Pt_BarrierRank[] = [];
  rankSelf: Pt_BarrierRank | undefined;
  buffItemList: readonly Pt_BarrierItem[] = [];
  shopList: readonly number[] = [];
  /** Of the last fight. */
  rewards: readonly BarrierReward[] = [];
  battleCmd: Pt_war_command | undefined;
  /** The layer that the last mop-up has reached. */
  mopupId = 0;
  mopupRewards: readonly BarrierReward[] = [];

  private buffRows: readonly Tables['cfg_instanceSingleAward'][] | undefined;

  /** Milliseconds until the event ends; 0 before it begins. */
  get leftTime(): number {
    const now = DateUtil.serverTime;
    return now >= this.dateBegin.getTime() ? this.dateEnd.getTime() - now : 0;
  }

  get buffItemCfgs(): readonly Tables['cfg_instanceSingleAward'][] {
    this.buffRows ??= sortBy(
      [...(m.st.table.cfg_instanceSingleAward?.rows.values() ?? [])].filter(({ type }) => type === AwardType.buff),
      ['order'],
    );
    return this.buffRows;
  }

  // ── Fighters ──

  isFighter(hid: Id): boolean {
    return this.hids.includes(hid);
  }

  getFighter(slot: number): Id | undefined {
    return this.hids[slot] || undefined;
  }

  /** Places without a fighter hold 0. */
  setFighter(slot: number, hid: Id): void {
    this.hids = Array.from({ length: TEAM_SIZE }, (_, place) => (place === slot ? hid : (this.hids[place] ?? 0)));
  }

  getHeroBlood(slot: number): Pt_BarrierHero | undefined {
    return this.heros[slot];
  }

  /** Keeps the chosen fighter while it lives, else chooses the first that does. False when all have fallen. */
  selectedBattleHid(): boolean {
    const chosen = this.battleHid ? this.getHeroBlood(this.hids.indexOf(this.battleHid)) : undefined;
    if (chosen && chosen.blood > 0) return true;
    const next = this.heros.find(({ blood }) => blood > 0);
    if (next) this.battleHid = next.hid;
    return next !== undefined;
  }

  getBuffItem(id: number): Pt_BarrierItem | undefined {
    return this.buffItemList.find((item) => item.id === id);
  }

  // ── What the server tells ──

  updateInfo(info: Sc_10610021): void {
    this.updateHero(info.hero_blood);
    this.battleHid = info.hero_battle;
    this.attrs = info.att_list;
    this.copyId = info.id;
    this.dateBegin = new Date(info.date_begin * 1000);
    this.dateEnd = new Date(info.date_end * 1000);
    this.clearance = info.clearance;
  }

  updateHero(heroes: readonly Pt_BarrierHero[]): void {
    this.heros = heroes;
    this.hids = heroes.map(({ hid }) => hid);
  }

  /** Without a layer the current one stays. */
  updateBattleCmd(report: Pt_war_command | null | undefined, layerId: number | undefined): void {
    this.battleCmd = report ?? undefined;
    if (layerId) this.copyId = layerId;
  }

  updateRank(list: readonly Pt_BarrierRank[]): void {
    this.rankList = sortBy(list, ['rank_id']);
    this.rankSelf = list.find(({ role_id }) => role_id === m.YMain.plyId);
  }

  updateShop(offers: readonly number[] | undefined): void {
    this.shopList = offers ?? [];
  }

  /** The merchant may have the same offer twice. */
  removeShop(id: number): void {
    const place = this.shopList.indexOf(id);
    this.shopList = this.shopList.filter((_, index) => index !== place);
  }

  updateBuffItem(items: readonly Pt_BarrierItem[]): void {
    this.buffItemList = items;
  }

  /** `change` −1: one was used. */
  updateBuffItemCount(id: number, change: number): void {
    const item = this.getBuffItem(id);
    if (!item) return;
    item.num += change;
    item.use_num -= change;
  }

  updateReward(awardId: number | undefined): void {
    this.rewards = awardId ? rewardsOf(awardId) : [];
  }

  updateMopupReward(layerId: number, awardIds: readonly number[]): void {
    this.mopupId = layerId;
    this.mopupRewards = awardIds.flatMap(rewardsOf);
  }
}
