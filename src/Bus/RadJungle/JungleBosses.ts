/*
 * Holds the boss table, the bosses' state from the server and the price of the next entry, and
 * derives the red dot from them. RadJungleBossMapInit reads the tables once; getClass,
 * getRadBossOneData and getEntryNum call it themselves. Both server requests report the entries
 * used, which setCost turns into a price. updateDot runs when the entries left change or when the
 * bag's stock of the cost item does.
 */
import { showOwners } from '#src/Bus/BossCommon/fieldBosses';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import type { Pair } from '#src/config/rows/Row';
import { ask, isFine, SUCCESS } from '#src/framework/network/replies';
import { JungleMsg, type Pt_RadBossMsg, type Sc_10140001 } from '#src/proto';
import { refuseBy } from '#src/ui/tips/refusals';
import { action, observable } from '#src/ui/view/observable';

export type JungleRow = Tables['cfg_instanceBossRadiation'];

/** The jungle's bosses by class, and the cost of the next entry. */
export class JungleBosses {
  needInit = true;
  t_RadBoss: ReadonlyMap<string, JungleRow> | undefined;
  /** Copy ids of each class, in table order. */
  readonly sortClassArr = new Map<string, number[]>();
  safe_id: number | undefined;
  MaxEntryNum: number | undefined;
  /** The highest death count listed in the copy's `reborn_time` column. */
  max_dead_num: number | undefined;
  canEntryNum = 0;
  item_cost: Pair | readonly [] = [];
  /** The bosses' state from the server's last message. */
  readonly rbInfoListMap = new Map<number, Pt_RadBossMsg>();
  curClassId: string | undefined;
  private _isFirst = false;
  @observable private accessor _ifRadBossDotTips: boolean | undefined = undefined;

  /** Today's first entry is free. */
  get isFirst(): boolean {
    return this._isFirst;
  }

  // ── The tables ──

  readonly RadJungleBossMapInit = (): void => {
    if (!this.needInit) return;
    this.needInit = false;
    const rows = m.st.table.cfg_instanceBossRadiation.rows;
    this.t_RadBoss = rows;
    for (const { id, sort, map_safety_id } of rows.values()) {
      // The first row that has a safe zone decides; later rows cannot change it.
      this.safe_id ??= map_safety_id;
      this.sortClassArr.set(sort, [...(this.sortClassArr.get(sort) ?? []), id]);
    }
    this.max_dead_num = m.st.getCopyMaxRebornNum(ECopy.RedJungle);
    this.MaxEntryNum = m.st.getCopyChangeNum(ECopy.RedJungle);
    this.setCost(0);
    // Must follow setCost(0), which sets the flag to true. Until the server has reported a count,
    // no entry passes as free.
    this._isFirst = false;
    // The needInit check above keeps this listener from being added twice.
    m.bag_m.item_num_change.add(this.onItemsChange, this);
  };

  readonly getClass = (): string[] => {
    this.RadJungleBossMapInit();
    return [...this.sortClassArr.keys()];
  };
  readonly getRadBossOneData = (copyId?: number): JungleRow | undefined => {
    this.RadJungleBossMapInit();
    return this.t_RadBoss?.get(String(copyId));
  };
  readonly getCurClassCopyArr = (): readonly number[] | undefined => this.sortClassArr.get(this.curClassId ?? '');
  readonly getAllRBMapOneData = (copyId?: number): Pt_RadBossMsg | undefined => this.rbInfoListMap.get(copyId ?? 0);

  // ── Server messages ──

  /** Returns the result code. */
  readonly getEntryNum = async (): Promise<number> => {
    this.RadJungleBossMapInit();
    const { res, challenge_num } = await ask(JungleMsg.challenges, { id: 1 });
    if (res.result !== SUCCESS) {
      ELog.e(`10140002 --error-- ${m.st.errorCodeTips(res.result)}`);
      return res.result;
    }
    this.setCost(challenge_num);
    // With a maximum of 3 and 5 entries used, this gives 0 instead of -2.
    const left = Math.max(0, (this.MaxEntryNum ?? 0) - challenge_num);
    // Has to be compared before the field is overwritten below.
    const isChanged = left !== this.canEntryNum;
    this.canEntryNum = left;
    if (isChanged) this.updateDot();
    return res.result;
  };

  readonly getrdInfo = async (): Promise<Sc_10140001> => {
    const reply = await ask(JungleMsg.bosses, { id: 1 });
    if (!isFine(reply)) {
      refuseBy(reply.res);
      return reply;
    }
    this.setCost(reply.challenge_num);
    // Emptied and refilled in place, because the module hands out this same Map. Clearing drops
    // bosses that the new reply no longer lists.
    this.rbInfoListMap.clear();
    for (const boss of reply.boss_msg_list) this.rbInfoListMap.set(boss.id, boss);
    m.wboss_m.onBossInfoUpdate.dispatch(this.rbInfoListMap);
    return reply;
  };

  readonly showWbLogUI = (copyId: number): void => showOwners(this.getAllRBMapOneData(copyId));

  /** Entries beyond the cost list use its last price. */
  private setCost(used: number): void {
    const costs = m.st.getCopyOneData(ECopy.RedJungle)?.item_cost ?? [];
    this._isFirst = used === 0;
    // With three prices, 1 entry used takes index 1, and 5 used take index 2. An empty list gives
    // index -1, which finds nothing, so the cost becomes [].
    this.item_cost = costs[Math.min(used, costs.length - 1)] ?? [];
  }

  // ── Red dot ──

  readonly getIfRadBossDotTips = (): boolean | undefined => this._ifRadBossDotTips;

  @action setIfRadBossDotTips(isDotted: boolean): void {
    this._ifRadBossDotTips = isDotted;
  }

  /** Whether the bag holds the cost of the next entry. */
  get isCostMet(): boolean {
    const [itemId, count = 0] = this.item_cost;
    // An empty cost leaves itemId undefined and counts as met, as does the free entry.
    return this._isFirst || itemId === undefined || m.bag_m.getNumByTabId(itemId) >= count;
  }

  private updateDot(): void {
    this.setIfRadBossDotTips(this.canEntryNum > 0 && this.isCostMet);
    m.main_m.updateBtnById(MainButton.jungle);
  }

  private onItemsChange([itemIds]: readonly [itemIds: readonly number[]]): void {
    const [itemId] = this.item_cost;
    // Changes to other items cannot affect the dot, so they are ignored.
    if (itemId !== undefined && itemIds.includes(itemId)) this.updateDot();
  }
}
