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

/** The barrier state received from the server. */
export class BarrierCache {
  /** Fighter ids by slot. Empty until the player has chosen them for the current event. */
  hids: readonly Id[] = [];
  /** Hero states, in the same order as `hids`. */
  heros: readonly Pt_BarrierHero[] = [];
  /** The hero who fights next. */
  battleHid: Id = 0;
  /** Attribute bonuses from the buffs gained in the current event. */
  attrs: readonly Pt_AttList[] = [];
  /** The current layer, a row of `cfg_instanceSingleRole`. */
  copyId = 1;
  dateBegin = new Date(0);
  dateEnd = new Date(0);
  /** True when every layer is cleared. */
  clearance = false;
  rankList: readonly Pt_BarrierRank[] = [];
  rankSelf: Pt_BarrierRank | undefined;
  buffItemList: readonly Pt_BarrierItem[] = [];
  shopList: readonly number[] = [];
  /** Rewards of the last fight. */
  rewards: readonly BarrierReward[] = [];
  battleCmd: Pt_war_command | undefined;
  /** The layer that the last mop-up reached. */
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
      [...m.st.table.cfg_instanceSingleAward.rows.values()].filter(({ type }) => type === AwardType.buff),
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

  /** Empty slots hold 0. */
  setFighter(slot: number, hid: Id): void {
    this.hids = Array.from({ length: TEAM_SIZE }, (_, place) => (place === slot ? hid : (this.hids[place] ?? 0)));
  }

  getHeroBlood(slot: number): Pt_BarrierHero | undefined {
    return this.heros[slot];
  }

  /**
   * Keeps the selected fighter if it is alive, otherwise selects the first living one. Returns false if all are dead.
   */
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

  // ── Server updates ──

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

  /** Keeps the current layer if `layerId` is not given. */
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

  /** Removes only the first match, because the shop may list the same offer twice. */
  removeShop(id: number): void {
    const place = this.shopList.indexOf(id);
    this.shopList = this.shopList.filter((_, index) => index !== place);
  }

  updateBuffItem(items: readonly Pt_BarrierItem[]): void {
    this.buffItemList = items;
  }

  /** A `change` of −1 means that one was used. */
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
