import { partition, sortBy } from 'es-toolkit';
import type { ReplyTo } from '#src/framework/network/RequestRecord';
import { ask, isFine } from '#src/framework/network/replies';
import type { BloodlineMsg, Requests } from '#src/proto';
import { BLOOD_PROTO, BloodLineConst } from './BloodLineConst';
import { type BloodLineItem, countOf, getAttItems, getBloodLineItemByLvId, getCostItems } from './BloodLineItem';
import { BloodLineMockSvr } from './BloodLineMockSvr';

const { UP_RANK_LV, ONLY_UP_RANK } = BloodLineConst.bloodType;

function isActive({ bloodCfg: { blood_type }, bloodLvCfg: { lv = 0, rank } }: BloodLineItem): boolean {
  return (blood_type === UP_RANK_LV && lv > 0) || (blood_type === ONLY_UP_RANK && rank > 0);
}

/** The player's bloodlines and their levels. After the first list, they are updated locally on each upgrade. */
export class BloodLineModel {
  /** One entry per bloodline, keyed by its current level row id. */
  readonly bloodItemMap = new Map<number, BloodLineItem>();
  /** Bloodlines in display order. */
  bloodIems: BloodLineItem[] = [];
  /** True if any bloodline can be upgraded now. */
  hasBloodCanUp = false;
  private readonly places = new Map<number, number>();
  private mock: BloodLineMockSvr | undefined;

  readonly getBloodLineItemByLvId = getBloodLineItemByLvId;
  readonly getAttItems = getAttItems;
  readonly getCostItems = getCostItems;

  getBloodItem(lvId: number): BloodLineItem | undefined {
    return this.bloodIems[this.places.get(lvId) ?? -1];
  }

  // ── Requests ──

  /**
   * Enables canned replies for trying the page without a server. Every bloodline can then be upgraded. Production builds
   * leave this out.
   */
  activeMock(): void {
    if (import.meta.env.DEV) this.mock ??= new BloodLineMockSvr();
  }

  async reqBloods(): Promise<boolean> {
    ELog.w('【血脉】请求血脉列表');
    const reply = await this.ask(BLOOD_PROTO.REQ_BLOODS, { id: 1 });
    ELog.w('【血脉】请求血脉列表返回', reply);
    if (!isFine(reply)) {
      logError(reply.res.result);
      return false;
    }
    for (const lvId of this.bloodItemMap.keys()) if (!reply.blood_list.includes(lvId)) this.bloodItemMap.delete(lvId);
    for (const lvId of reply.blood_list) if (!this.bloodItemMap.has(lvId)) this.updateBloodLineItem(lvId);
    this.sortBloodItems();
    return true;
  }

  /** Returns whether the upgrade succeeded, and the server's error. */
  async reqUpBloodLv(lvId: number): Promise<readonly [isFine: boolean, error: string | undefined]> {
    if (!Number.isFinite(lvId)) {
      ELog.w('【血脉】请求升级血脉，血脉id为空');
      return [false, undefined];
    }
    ELog.w('【血脉】请求血脉升级:', lvId);
    const reply = await this.ask(BLOOD_PROTO.REQ_UP, { id: lvId });
    ELog.w('【血脉】请求血脉升级返回:', reply);
    const isRaised = isFine(reply) && reply.id > 0;
    if (isRaised) this.updateBloodItemData(lvId);
    else logError(reply.res.result);
    return [isRaised, m.netMgr.getErrByCode(reply.res.result)];
  }

  private ask<Id extends BloodlineMsg.REQ_BLOODS | BloodlineMsg.REQ_UP>(
    id: Id,
    body: Requests[Id],
  ): Promise<ReplyTo<Id>> {
    if (!this.mock) return ask(id, body);
    return new Promise((resolve) => m.netMgr.mockRequest(id, body, ({ data }) => resolve(data)));
  }

  // ── Records ──

  /** Adds the bloodline at a row, or advances it to the next row if it is already there. */
  updateBloodLineItem(lvId: number): BloodLineItem | undefined {
    const known = this.bloodItemMap.get(lvId);
    const item = known ? known.nextBloodLineItem : getBloodLineItemByLvId(lvId);
    if (!item) return undefined;
    this.bloodItemMap.delete(lvId);
    this.bloodItemMap.set(item.lvId, item);
    item.nextBloodLineItem = getBloodLineItemByLvId(item.lvId + 1);
    item.isUpRank = (item.nextBloodLineItem?.bloodLvCfg.rank ?? 0) > item.bloodLvCfg.rank;
    item.attItems = getAttItems(item);
    return item;
  }

  /** Advances a bloodline to its next row without changing its list position. */
  updateBloodItemData(lvId: number): void {
    const place = this.places.get(lvId);
    const item = this.updateBloodLineItem(lvId);
    if (!item || place === undefined) return;
    this.bloodIems[place] = item;
    this.places.delete(lvId);
    this.places.set(item.lvId, place);
    ELog.w('血脉列表', this.bloodIems);
  }

  /** Active ones come first. */
  sortBloodItems(): void {
    const items = sortBy([...this.bloodItemMap.values()], ['lvId']);
    this.bloodIems = partition(items, isActive).flat();
    this.places.clear();
    this.bloodIems.forEach(({ lvId }, place) => {
      this.places.set(lvId, place);
    });
  }

  // ── Costs ──

  updateCostData(item: BloodLineItem): void {
    for (const cost of item.upgradeCost) cost.now = countOf(cost.id);
    const isPaid = item.upgradeCost.length > 0 && item.upgradeCost.every(({ now, total }) => now >= total);
    item.isCanUp = isPaid || this.mock !== undefined;
  }

  updateAllBloodCost(): void {
    for (const item of this.bloodIems) this.updateCostData(item);
    this.hasBloodCanUp = this.bloodIems.some(({ isCanUp }) => isCanUp);
  }
}

const logError = (code: number): void => ELog.e(`code:${code},msg:${m.netMgr.getErrByCode(code)}`);
