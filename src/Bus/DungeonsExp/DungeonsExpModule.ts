/*
 * Connects the experience dungeon to the rest of the game and is what its views use as
 * `m.dungeons_exp_m`. It registers the three views, adds the page to its tab window once a
 * function is open, and refreshes the counts on a refetch. State and requests belong to the
 * private model: the getters read through to it, and the request fields are the model's own
 * functions.
 */
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { refetchLater } from '#src/framework/network/keepFresh';
import { addPage } from '#src/ui/tab/addPage';
import { DungeonsExpBattle } from './DungeonsExpBattle';
import { DungeonsExpMain } from './DungeonsExpMain';
import { DungeonsExpModel } from './DungeonsExpModel';
import { DungeonsExpPopup } from './DungeonsExpPopup';
import { DungeonsExpUtil } from './DungeonsExpUtil';
import type { DungeonExpItem, ExpPopupType } from './dungeonsExpTypes';

declare global {
  interface Modules {
    dungeons_exp_m: DungeonsExpModule;
  }
}

/** Row of `cfg_uiview`. */
const VIEW_ID: ViewId = 391804;
const PAGE = 'DungeonsExpMain';

/** The experience dungeon: the team fights waves of monsters for a fixed time and earns experience for kills. */
@Injectable(moduleInjector)
export class DungeonsExpModule extends Module {
  static override readonly _name = 'dungeons_exp_m';

  /** The setting for buying inspires automatically when a run starts. */
  autoInspire: InspireRecord | undefined;
  /**
   * Must stay above the fields that copy functions from it, such as `displayRedDot`, because class
   * fields are initialized in the order they are written.
   */
  private readonly model = new DungeonsExpModel();

  override afterStart(): void {
    for (const view of [DungeonsExpMain, DungeonsExpBattle, DungeonsExpPopup]) m.uiMgr.registUI(view);
  }

  readonly initModule = (): void => {
    this.model.init();
    refetchLater(this.refetch, this);
    if (m.YMain.get_is_open(VIEW_ID)) this.onFuncOpen();
    else m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  };

  /** Runs for whichever function opens first; the window's button checks its own visibility. */
  readonly onFuncOpen = (): void => {
    // Unsubscribes first, so that functions opening later do not add the page again.
    m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    addPage(DungeonsExpMain, VIEW_ID, { window: DungeonsExpUtil.TAB_DUNGEONS_EXP_NAME, dot: this.displayRedDot });
  };

  private async refetch(): Promise<void> {
    // The answer is also true when no counts were loaded yet or the request failed, so a fight is
    // not dropped without evidence. If the run began at 500 and the server now reports 900, a
    // later run exists and the overlay leaves this one.
    const isLatest = await this.model.refetch();
    m.uiMgr.shownUI(DungeonsExpMain)?.refreshChallengeCount();
    if (!isLatest) m.uiMgr.shownUI(DungeonsExpBattle)?.leaveLostRun();
  }

  // ── The page ──

  readonly showDungeonsExpUIView = async (): Promise<void> => {
    // The page is redrawn only after the counts have arrived. On failure it keeps what it showed.
    if (await openAndRequest(DungeonsExpUtil.TAB_DUNGEONS_EXP_NAME, PAGE, this.model.send_ChallengeNum)) {
      m.uiMgr.getUI(DungeonsExpMain)?.updateCurDungeonsExpInfoShow();
    }
  };

  readonly hidePanel = (): void => m.uiMgr.hideUI(PAGE);
  readonly displayRedDot = this.model.displayRedDot;
  readonly popupBuyDialog = this.model.popupBuyDialog;

  // ── The run ──

  readonly send_EnterBattle = this.model.send_EnterBattle;
  readonly addExp = this.model.addExp;
  readonly send_Fight_over = this.model.send_Fight_over;
  readonly send_Inspire = this.model.send_Inspire;
  readonly send_GetAgain = this.model.send_GetAgain;
  readonly send_Exit = this.model.send_Exit;

  /** The run's experience, abbreviated. */
  get exp(): string {
    // The kill bonus can make the total fractional, so it is rounded down first: 1234.5 gives
    // "1234". From 10,000 on, whole units are shown, so 25,600 becomes 3 units.
    return DungeonsExpUtil.formatExp(Math.floor(this.reward.total_exp));
  }

  // ── Server state ──

  get challenge(): DungeonExpItem['challengeDatas'] {
    return this.model.dungeonExpItem.challengeDatas;
  }
  get battle(): DungeonExpItem['battleDatas'] {
    return this.model.dungeonExpItem.battleDatas;
  }
  get reward(): DungeonExpItem['rewardDatas'] {
    // Returns the model's live object, not a copy. The battle overlay writes `phase_id` through
    // it.
    return this.model.dungeonExpItem.rewardDatas;
  }
  get buffer(): DungeonExpItem['bufferDatas'] {
    return this.model.dungeonExpItem.bufferDatas;
  }
  get isCoolTime(): boolean {
    return this.model.isCoolTime;
  }
  set isCoolTime(isCooling: boolean) {
    this.model.isCoolTime = isCooling;
  }
  /** Seconds until the next run. */
  get coolSeconds(): number {
    return this.model.coolSeconds;
  }
  get popupType(): ExpPopupType | undefined {
    return this.model.popupType;
  }
  set popupType(panel: ExpPopupType | undefined) {
    this.model.popupType = panel;
  }
  /** Number of challenges that the run uses. */
  get times(): number {
    // Set by `send_EnterBattle`, and used during the fight to scale the inspire bonus.
    return this.model.times;
  }

  /** Sets the callback for each inspire purchase. */
  set inspireEvent(listener: (() => void) | undefined) {
    // There is room for one listener, so setting another replaces the first.
    this.model.inspireEvent = listener;
  }
}
