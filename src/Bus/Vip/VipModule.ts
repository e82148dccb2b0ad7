import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { CopyFunctions } from './CopyFunctions';
import { VipChangeTip } from './VipChangeTip';
import { VipFuntionTip } from './VipFuntionTip';
import { VipUIView } from './VipUIView';
import { VipUpgradeTip } from './VipUpgradeTip';
import type { FunctionRecord } from './vipTypes';

export { EVipFunction } from './CopyFunctions';

declare global {
  interface Modules {
    vip: VipModule;
  }
}

export const VIP_VIEW: ViewId = 390102;
const PAGE = VipUIView._name;

/** The player's VIP level and the functions that it offers in copies. */
@Injectable(moduleInjector)
export class VipModule extends Module {
  static override readonly _name = 'vip';

  /** VIP levels whose gift was bought. */
  hasGifts: readonly number[] = [];
  /** Whether main-line stages continue automatically. */
  isAutoBattle = false;
  /** Row of `cfg_inspire` for each copy that has one. */
  readonly copyIdToInspireIdMap: ReadonlyMap<ECopy, number> = new Map([
    [ECopy.Dungeons, 1],
    [ECopy.WorldBoss, 3],
    [ECopy.RedJungle, 4],
    [ECopy.NeutralBoss, 5],
    [ECopy.GuildBoss, 6],
    [ECopy.DungeonsExp, 7],
    [ECopy.Hangouts, 8],
  ]);
  private grade = 0;
  private exp = 0;
  private isDotted = false;
  private readonly copies = new CopyFunctions(() => this.grade);
  /** Tells the copies about settings that are turned off outside their popup. */
  private readonly listeners = new Map<FunctionRecord, () => void>();

  override afterStart(): void {
    for (const view of [VipUIView, VipUpgradeTip, VipChangeTip, VipFuntionTip]) m.uiMgr.registUI(view);
    onceOpened(VIP_VIEW, this.onFuncOpen, this);
  }

  // ── Grade ──

  get vipGrade(): number {
    return this.grade;
  }
  set_vipGrade(grade: number): void {
    this.grade = grade;
  }
  /** Experience towards the next VIP level. */
  get vipExp(): number {
    return this.exp;
  }
  set_vipExp(exp: number): void {
    this.exp = exp;
  }

  // ── VIP functions of copies ──

  /** Returns whether any VIP level offers a function in the copy. `mask` selects functions by their bits. */
  readonly hasVipFunc = (copy: ECopy, mask?: number): boolean =>
    this.copies.isOffered(copy, mask) && m.YMain.get_is_open(VIP_VIEW);

  /** Opens the copy's VIP switches. `callback` is called for every accepted change. */
  readonly openVipFuntion = async (
    copyId: ECopy,
    callback?: (copy: ECopy, record: FunctionRecord) => void,
  ): Promise<void> => {
    if (!m.funcOpen.isOpenOrExplain(VIP_VIEW)) return;
    const cb = (copy: ECopy, record: FunctionRecord): void => {
      callback?.(copy, record);
      this.listeners.set(record, () => callback?.(copy, record));
    };
    await m.uiMgr.showAndUpdateUI(VipFuntionTip, { copyId, cb });
  };

  /** Called when the last card ends, and the VIP functions with it. */
  readonly onCardsEnd = (): void => {
    for (const [record, tell] of this.listeners) {
      record.isAutoAction = false;
      tell();
    }
    this.listeners.clear();
  };

  /** The copy's settings, which its popup and its fights share. */
  settingsOf(copy: ECopy) {
    return this.copies.settingsOf(copy);
  }

  readonly getCurTimesChallenge = this.copies.getCurTimesChallenge;
  readonly getMaxTimesChallenge = this.copies.getMaxTimesChallenge;
  readonly getTimesChallengeVipLv = this.copies.getTimesChallengeVipLv;
  readonly getAutoInspireVipLv = this.copies.getAutoInspireVipLv;
  readonly getTimesChallengeStatus = this.copies.getTimesChallengeStatus;
  readonly setTimesChallengeStatus = this.copies.setTimesChallengeStatus;
  readonly getAutoInspireStatus = this.copies.getAutoInspireStatus;
  readonly setAutoInspireStatus = this.copies.setAutoInspireStatus;
  readonly getAutoVipLv = this.copies.getAutoVipLv;

  // ── The page ──

  readonly openVipView = (): Promise<void> => m.common_tab.showETabViewByType(TabViewType.Vip, PAGE);

  private onFuncOpen(): void {
    addPage(VipUIView, VIP_VIEW, { window: TabViewType.Vip, icon: systemIcon('zhandui'), dot: this.showRedot });
    m.YMain.coinItemChange.add(this.onHoldingsChange, this);
    m.bag_m.item_num_change.add(this.onHoldingsChange, this);
  }

  // ── Red dot ──

  readonly showRedot = (): boolean => this.isDotted;

  /** Returns whether the player can buy the level's gift now or, if it has none, holds a VIP experience item. */
  readonly checkLvDot = (grade: number): boolean => {
    if (this.hasGifts.includes(grade) || grade > this.grade) return false;
    const gift = m.st.getVipLVData(grade)?.gift_item;
    return gift ? m.YMain.Diamond >= gift[2] : this.checkHasExpDan();
  };

  /** Returns whether the bag holds an item that gives VIP experience, which nobody needs at the highest level. */
  readonly checkHasExpDan = (): boolean => {
    if (!m.st.getVipLVData(this.grade + 1)) return false;
    const items = m.st.getVipLVData(this.grade)?.experience_item ?? [];
    return items.some(([itemId]) => m.bag_m.getNumByTabId(itemId) > 0);
  };

  private hasOffer(): boolean {
    const grades = [...m.st.table.cfg_viplv.rows.values()];
    return grades.some(({ lvl }) => this.checkLvDot(lvl));
  }

  /** Gold changes all the time, and hardly ever the dot. */
  private onHoldingsChange(): void {
    if (this.hasOffer() !== this.isDotted) this.upDateVipRedDot();
  }

  readonly upDateVipRedDot = (): void => {
    this.isDotted = this.hasOffer();
    m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.vip);
  };
}
