/*
 * Ties the arena's state, fight flow and pages into one module that other code reaches as
 * `m.arena_m`. Server data and requests live in the model and the course of a fight in the flow;
 * aliases and accessors pass both on. `initModule` resets the model, then runs `onFuncOpen` at
 * once or leaves it to an event, and that step registers the window and the listeners. Fresh main
 * data reaches the main page through `onShowArenaView`, while the season pages read the same
 * `arenaItem` through this module.
 */
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { refetchLater } from '#src/framework/network/keepFresh';
import type { Pt_war_command } from '#src/proto';
import { ArenaBattle } from './ArenaBattle';
import { ArenaDailyRewardUIView } from './ArenaDailyRewardUIView';
import { ArenaFlow } from './ArenaFlow';
import { ArenaMain } from './ArenaMain';
import { ArenaModel } from './ArenaModel';
import { ArenaPopup } from './ArenaPopup';
import { ArenaSeasonLastUIView } from './ArenaSeasonLastUIView';
import { ArenaSeasonUIView } from './ArenaSeasonUIView';
import { Arena_Const, type ArenaItem, type ArenaPanel } from './arenaTypes';
import { ARENA_VIEW_ID, ArenaPage, registArenaWindow } from './arenaWindow';

declare global {
  interface Modules {
    arena_m: ArenaModule;
  }
}

/** The arena: server-matched PvP fights with seasons, tiers and rewards. */
@Injectable(moduleInjector)
export class ArenaModule extends Module {
  static override readonly _name = 'arena_m';

  /** True during a matched fight. No new match can start until its result arrives. */
  isBattleing = false;
  /**
   * Must stay above the flow and the aliases further down: field initializers run in order, and
   * those read `this.model` and `this.flow` while the module is being constructed.
   */
  private readonly model = new ArenaModel();
  private readonly flow = new ArenaFlow(this.model);
  /** True until the page has been opened other than by its tab. After that only the daily reward lights the dot. */
  isFirstShow = true;

  override afterStart(): void {
    const pages = [ArenaMain, ArenaDailyRewardUIView, ArenaSeasonUIView, ArenaSeasonLastUIView];
    for (const view of [...pages, ArenaPopup, ArenaBattle]) m.uiMgr.registUI(view);
  }

  /**
   * The model is reset first, because `init` replaces `arenaItem` and reloads the tiers that the
   * pages read. If the arena is already open, no event is awaited.
   */
  readonly initModule = (): void => {
    this.model.init();
    if (m.YMain.get_is_open(ARENA_VIEW_ID)) this.onFuncOpen();
    else m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
  };

  /** Runs for whichever function opens first; the window's buttons check their own visibility. */
  readonly onFuncOpen = (): void => {
    // Taking the listener off keeps a second opened function from registering the window and the
    // push listener again. After a direct call from `initModule` there is no listener to remove.
    m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    registArenaWindow();
    this.receive_Disconnect();
    refetchLater(this.refetch, this);
    m.YMain.closeAtReconnect(this.model.search);
  };

  /**
   * The model skips the callback while `challenge_total` is zero, so nothing is redrawn before the
   * first main data has arrived. After a refused request the callback still runs and the pages
   * redraw with the counts they had.
   */
  private refetch(): void {
    void this.model.refetch(() => {
      this.onShowArenaView();
      for (const page of [ArenaDailyRewardUIView, ArenaSeasonUIView, ArenaSeasonLastUIView]) {
        void m.uiMgr.shownUI(page)?.onUpdateUI();
      }
    });
  }

  // ── The window ──

  readonly showArenaUIView = async (): Promise<void> => {
    // Cleared before the request, so a dot refreshed by the reply already sees the page as
    // visited. With fights left but no award waiting, `displayRedDot` then gives false.
    this.isFirstShow = false;
    const isReady = await openAndRequest(
      Arena_Const.TAB_ARENA_NAME,
      ArenaPage.main,
      () => this.send_ChallengeNum(),
      'Loading..',
    );
    // `send_ChallengeNum` resolves with true even when the server refuses, so a refusal alone does
    // not turn up here as a failed request.
    if (isReady) this.onShowArenaView();
  };

  /** The main page, or undefined if it has never been shown. */
  get arenaExpView(): ArenaMain | undefined {
    return m.uiMgr.getUI(ArenaMain);
  }

  readonly onShowArenaView = (): void => {
    // The dates are stored even if the main page is hidden, because the page of the current season
    // reads them through `openDate` and `closeDate`.
    const { race_date_begin, race_date_end } = this.arenaItem.challengeDatas.race_data;
    this.model.setArenaItem(race_date_begin, race_date_end);
    // `getUI` alone is not enough, as it can also return a page that was shown earlier and is now
    // hidden.
    if (m.uiMgr.isShowing(ArenaMain)) this.arenaExpView?.updateCurArenaInfoShow();
  };

  readonly showPanel1 = (): Promise<void> => showPage(ArenaPage.main);
  readonly showPanel2 = (): Promise<void> => showPage(ArenaPage.dailyReward);
  readonly showPanel3 = (): Promise<void> => showPage(ArenaPage.season);
  readonly showPanel4 = (): Promise<void> => showPage(ArenaPage.lastSeason);
  /**
   * Hiding addresses the page itself through the UI manager, whereas showing goes through the tab
   * window that contains it.
   */
  readonly hidePanel1 = (): void => m.uiMgr.hideUI(ArenaPage.main);
  readonly hidePanel2 = (): void => m.uiMgr.hideUI(ArenaPage.dailyReward);
  readonly hidePanel3 = (): void => m.uiMgr.hideUI(ArenaPage.season);
  readonly hidePanel4 = (): void => m.uiMgr.hideUI(ArenaPage.lastSeason);

  // ── Red dots ──

  /** Returns whether the main screen button shows a red dot. */
  readonly displayRedDot = (): boolean => this.displayMainRedDot() || this.displayRedDotGetAward();
  /** Fetches the data from the server first if necessary. */
  readonly displayMainRedDot = (): boolean => this.model.displayRedDot() && this.isFirstShow;
  /**
   * True while yesterday's award is above zero and not yet marked as taken: an award of 50 with
   * the flag unset lights the dot, an award of 0 does not.
   */
  readonly displayRedDotGetAward = this.model.displayRedDotGetAward;

  // ── Fights ──

  readonly send_Fight_With_Friend = this.flow.fightFriend;
  readonly reConnectArenaFight = this.flow.reConnectArenaFight;
  readonly onPersonBossReFight = this.flow.onPersonBossReFight;
  readonly continueFight = this.flow.continueFight;
  /** Shows or refreshes the popup with the given panel. */
  readonly showPopup = this.flow.showPopup;
  readonly openArena = this.flow.openArena;
  /** Requests the report of the matched fight. */
  readonly requestFight = this.flow.requestFight;

  // ── Server state ──

  get arenaItem(): ArenaItem {
    // Read anew at each access, since `init` replaces the object. A reference captured in a field
    // would keep pointing at the state from before the reset.
    return this.model.arenaItem;
  }
  /**
   * Zero until `onShowArenaView` has copied the season's dates into the model.
   */
  get openDate(): number {
    return this.model.getOpenDate();
  }
  get closeDate(): number {
    return this.model.getCloseDate();
  }
  get popupType(): ArenaPanel | undefined {
    return this.model.popupType;
  }
  set popupType(panel: ArenaPanel | undefined) {
    this.model.popupType = panel;
  }
  get battleCommand(): Pt_war_command | undefined {
    return this.model.battleCommand;
  }
  /**
   * Writes through to the model, so `clearBatterCommand` and `send_Battle_Normal` work on the same
   * report.
   */
  set battleCommand(report: Pt_war_command | undefined) {
    this.model.battleCommand = report;
  }
  get battleFriendCommand(): Pt_war_command | undefined {
    return this.model.battleFriendCommand;
  }
  set battleFriendCommand(report: Pt_war_command | undefined) {
    this.model.battleFriendCommand = report;
  }

  /**
   * These aliases can be called without their owner, because the model defines its methods as
   * arrow functions bound to itself.
   */
  readonly clearBatterCommand = this.model.clearBatterCommand;
  readonly clearBatterFriendCommand = this.model.clearBatterFriendCommand;
  readonly getCurCfgByScore = this.model.getCurCfgByScore;
  readonly getIsDoubleChallange = this.model.getIsDoubleChallange;
  readonly setIsDoubleChallange = this.model.setIsDoubleChallange;
  readonly popupBuyDialog = this.model.popupBuyDialog;
  readonly receive_Disconnect = this.model.receive_Disconnect;
  readonly send_ChallengeNum = this.model.send_ChallengeNum;
  readonly send_BuyChallenge = this.model.send_BuyChallenge;
  readonly send_StartMatch = this.model.send_StartMatch;
  /**
   * Waits for the server's answer and tells the player that the search timed out. `dropMatch`
   * waits for nothing, shows nothing and also ends the running fight.
   */
  readonly send_CancelMatch = this.model.send_CancelMatch;
  readonly dropMatch = this.model.dropMatch;
  /**
   * Overlapping calls are all answered by the first reply to arrive, so a caller may receive the
   * report that another one requested.
   */
  readonly send_Battle_Normal = this.model.send_Battle_Normal;
  readonly send_Battle_Reward = this.model.send_Battle_Reward;
  readonly send_Get_Yesterday_Award = this.model.send_Get_Yesterday_Award;
  readonly send_Season_Data = this.model.send_Season_Data;
  readonly send_Season_Last_Data = this.model.send_Season_Last_Data;
  readonly send_Yesterday_Can_Get = this.model.send_Yesterday_Can_Get;
  readonly send_Exit = this.model.send_Exit;
}

const showPage = (page: ArenaPage): Promise<void> => m.common_tab.showETabViewByType(Arena_Const.TAB_ARENA_NAME, page);
