/*
 * Keeps the player's data in memory and puts the login, connection, currency, chat and waiting
 * helpers behind one object, which the rest of the game reaches as `m.YMain`. A role record enters
 * through `initPlayer` or, after a reconnect, through `updatePlayer`, and both pass its parts on
 * to other modules and to the setters here. The setters for power, health and the experience pool
 * store the value first and then dispatch a signal. The helpers are built as fields, and further
 * fields below republish their functions, so the order of the fields matters. State that changes
 * later is read through getters instead.
 */
import { Signal, set } from '#engine';
import { tellForgottenFight } from '#src/Bus/Common/cutFight';
import { showEnding } from '#src/Bus/Common/showEnding';
import { EFuncOpenType } from '#src/Bus/FuncOpen/FuncOpenCache';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import type { EGFApp } from '#src/framework/app/EGFApp';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { EventName } from '#src/framework/events/EventName';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import type { ServerRecord } from '#src/framework/login/ServerRecord';
import { onPush } from '#src/framework/network/onPush';
import { type Id, LoginMsg, type Pt_RoleInfo } from '#src/proto';
import { action, observable } from '#src/ui/view/observable';
import { ChangeWait } from './ChangeWait';
import { ChatStorage } from './ChatStorage';
import { getCopyChallengeNum } from './copyChallenges';
import { ExpPool } from './ExpPool';
import { SendGetGMLoadInfo, SendGMOrderProto } from './gmRequests';
import { Heartbeat } from './Heartbeat';
import { LoginFlow } from './LoginFlow';
import { NewRelease } from './NewRelease';
import { Purse } from './Purse';
import type { Change } from './playerTypes';
import { Reconnect } from './Reconnect';
import { TapWait } from './TapWait';

/**
 * This merges `YMain` into the global `Modules` interface for the type checker only and registers
 * nothing at run time. The key is the same text as `_name` below.
 */
declare global {
  interface Modules {
    YMain: YMainModule;
  }
}

/** Bit mask of the first recharge's three rewards. */
const ALL_AWARDS = 7;

/** The player's identity, currencies and login state. Most members delegate to the helper classes in this folder. */
@Injectable(moduleInjector)
export class YMainModule extends Module {
  static override readonly _name = 'YMain';

  /**
   * Dispatched by each call of `set_expPool`, with the amounts before and after.
   */
  readonly poolExpChange = new Signal<[change: Change]>();
  /** Emitted even if the value is unchanged. */
  readonly fightPowerChange = new Signal<[change: Change]>();
  /**
   * Carries the shares of the whole team, not just those that have changed.
   */
  readonly onSelfTeamHpChange = new Signal<[shares: ReadonlyMap<Id, number>]>();

  /** The role id; 0 before the login. */
  plyId: Id = 0;
  headFrame = 0;
  /** Creation time of the role in seconds; 0 before the login. */
  createTime = 0;
  /** Time of the last level-up in seconds, or -1 if there was none. */
  upLevelTime = -1;

  @observable private accessor nickname = '';
  @observable private accessor headicon_id = 0;
  private exp_pool = 0;
  private power = 0;
  /**
   * Empty until `initPlayer` calls `resetHp`.
   */
  private hpShares: ReadonlyMap<Id, number> = new Map();

  /**
   * The helpers must stay above the fields that copy their functions, because field initialisers
   * run from top to bottom. A copy placed higher would read a property of undefined.
   */
  private readonly purse = new Purse();
  /**
   * The pool gets a function and not the number, since a number passed here would stay at 0 for
   * good.
   */
  private readonly pool = new ExpPool(() => this.exp_pool);
  private readonly wait = new ChangeWait();
  private readonly tapWait = new TapWait();
  private readonly heartbeat = new Heartbeat();
  private readonly chat = new ChatStorage();
  private readonly newRelease = new NewRelease();
  /**
   * `LoginFlow` and `Reconnect` need each other. The arrow function reads `this.reconnect` only
   * when a connection closes, by which time the field below is set. Passing
   * `this.reconnect.onClosed` directly would fail here.
   */
  private readonly loginFlow = new LoginFlow(
    this.app,
    (event) => this.reconnect.onClosed(event),
    () => this.newRelease.demandReload(),
  );
  /**
   * It shares the one `LoginFlow` and the one `Heartbeat` with this module, so the login state it
   * checks and the heartbeat it stops are those that the fields below expose.
   */
  private readonly reconnect = new Reconnect(this.loginFlow, this.heartbeat);

  constructor(protected override readonly app: EGFApp) {
    super(app);
  }

  // ── Player identity ──

  get nickName(): string {
    return this.nickname;
  }
  @action set_nickName(name: string): void {
    this.nickname = name;
  }
  get headiconId(): number {
    return this.headicon_id;
  }
  @action set_headiconId(id: number): void {
    this.headicon_id = id;
  }
  get accountId(): string {
    return m.login.account_id;
  }
  get curServer(): ServerRecord | undefined {
    return m.login.curServer;
  }
  get gameServerIP(): string {
    return this.curServer?.host ?? '';
  }
  /** The leader's level. */
  get plyLv(): number {
    // Without a leader, as before the role record has arrived, the level counts as 1, so callers
    // can compare it without a check.
    return m.role_m.getRoleByIndex(0)?.grade ?? 1;
  }

  /** Stores the role record from the login. */
  initPlayer(role: Pt_RoleInfo | null): void {
    // An account that has no role yet logs in with null. Then `plyId` stays 0, by which
    // `Reconnect` tells such a player from one whose role the server has lost.
    if (!role) return;
    const { vip } = m;
    this.set_headiconId(role.headicon_id);
    this.set_nickName(role.nickname);
    this.headFrame = role.frame_id;
    vip.set_vipGrade(role.vip_grade);
    vip.set_vipExp(role.vip_exp);
    this.purse.fill(role.asset);
    // This also dispatches `fightPowerChange`. On the first login `old` is 0, so a role with a
    // power of 500 is reported as a change from 0 to 500.
    this.set_fightPower(role.fighting);
    m.role_m.rolesMapInit(role);
    // Must follow `rolesMapInit`, because the hero ids come from `role_m`.
    this.resetHp();
    this.plyId = role.role_id;
    m.setting_m.checkPlayerCache();
    this.takeFirstCharge(role);
  }

  /** Stores the role record after a reconnect and emits the events that the lost pushes would have caused. */
  updatePlayer(role: Pt_RoleInfo | null): void {
    if (!role) return;
    this.set_headiconId(role.headicon_id);
    this.set_nickName(role.nickname);
    this.headFrame = role.frame_id;
    // Compared before the setter below overwrites the old grade.
    const isNewGrade = role.vip_grade !== m.vip.vipGrade;
    m.vip.set_vipGrade(role.vip_grade);
    m.vip.set_vipExp(role.vip_exp);
    // Sent after both VIP values are stored, so that a listener doesn't read the new grade
    // together with the old experience.
    if (isNewGrade) m.gEventMgr.event(EventName.VIP_GRADE_CHANGE, role.vip_grade);
    this.purse.update(role.asset);
    // The setter dispatches even for an equal value, so the comparison here keeps a reconnect
    // without changes silent. The pool below is treated likewise.
    if (role.fighting !== this.power) this.set_fightPower(role.fighting);
    if (role.exp_pool !== this.exp_pool) this.set_expPool(role.exp_pool);
    // Unlike `initPlayer`, this method leaves the health shares alone. Calling `resetHp` here
    // would set a wounded team back to full health in the middle of a fight.
    m.role_m.updateRoles(role);
    this.takeFirstCharge(role);
  }

  /**
   * Stores the state of the first recharge and decides on its button. With `recharge_award` at 3
   * two of the three bits are set, 3 is less than 7, and the button may show. At 7 nothing is left
   * to take, so `isOpen` is false and `updateBtnOpen` is told to close it. A player who has
   * recharged and still has a reward to take goes through `openBtnEarly` instead.
   */
  private takeFirstCharge(role: Pt_RoleInfo): void {
    const { active_m, main_m, funcOpen } = m;
    active_m.setHasGotNum(role.recharge_award);
    set(active_m, { hasCharged: role.first_recharge, curDay: role.recharge_already_day });
    const isOpen = role.recharge_award < ALL_AWARDS && !m.env.isBanshu;
    if (isOpen && role.first_recharge) funcOpen.openBtnEarly(MainButton.firstCharge);
    else main_m.updateBtnOpen(MainButton.firstCharge, isOpen);
  }

  // ── Strength ──

  get fightPower(): number {
    return this.power;
  }
  /**
   * The field is written before the dispatch, so a listener that reads `fightPower` gets the new
   * value. Going from 100 to 120 dispatches `old` 100 and `now` 120.
   */
  set_fightPower(now: number): void {
    const old = this.power;
    this.power = now;
    this.fightPowerChange.dispatch({ old, now });
  }
  _listenPowerChange(): void {
    onPush(LoginMsg.powerChanged, ({ fighting }) => this.set_fightPower(fighting));
  }
  /** Each hero's health as a fraction of its maximum, by hero id. */
  get hp_perc(): ReadonlyMap<Id, number> {
    return this.hpShares;
  }
  /**
   * Replaces the whole map, so a hero missing from `shares` has no entry afterwards. Listeners
   * receive the same map object that `hp_perc` returns.
   */
  set_hp_perc(shares: ReadonlyMap<Id, number>): void {
    this.hpShares = shares;
    this.onSelfTeamHpChange.dispatch(shares);
  }
  /**
   * Gives each hero of the player full health: the ids 3 and 5 become a map from 3 to 1 and from 5
   * to 1.
   */
  resetHp(): void {
    this.set_hp_perc(new Map(m.role_m.getAllHeroids().map((hid) => [hid, 1])));
  }

  // ── Currencies ──

  readonly coinItemChange = this.purse.coinItemChange;
  /**
   * These fields hold the helper's own functions. Called as `m.YMain.getMoney(...)`, a plain
   * method would get this module as `this` and not the purse, so what is handed out in this way
   * has to be bound to its helper, as the arrow properties of `Reconnect` and `TapWait` are.
   */
  readonly listenCurrencyChange = this.purse.listenCurrencyChange;
  readonly getMoney = this.purse.getMoney;
  readonly getCoinById = this.purse.getCoinById;
  readonly getCurrencyItemByType = this.purse.getCurrencyItemByType;
  readonly getCurrencyItemByTypes = this.purse.getCurrencyItemByTypes;
  readonly isMoneyEnough = this.purse.isMoneyEnough;
  readonly setCoinsShow = this.purse.setCoinsShow;
  readonly addAssets = this.purse.addAssets;
  readonly stopAssets = this.purse.stopAssets;

  /**
   * A getter, because a field would keep whatever the purse returned at construction.
   */
  get coinItems() {
    return this.purse.coinItems;
  }
  /** The currencies that the current screen displays. */
  get coins() {
    return this.purse.coins;
  }
  get goldCoin(): number {
    return this.getMoney(TopCoinType.gold_coin);
  }
  get Diamond(): number {
    return this.getMoney(TopCoinType.diamond);
  }
  get honner(): number {
    return this.getMoney(TopCoinType.honner);
  }

  // ── Experience pool ──

  readonly showExpPool = this.pool.showExpPool;
  readonly showExpPop = this.pool.showExpPop;
  readonly showExpCard = this.pool.showExpCard;
  readonly showExpBaby = this.pool.showExpBaby;
  readonly getExpPoolMax = this.pool.getExpPoolMax;
  readonly checkExpPoolisFull = this.pool.checkExpPoolisFull;
  readonly checkExpPoolisFull2 = this.pool.checkExpPoolisFull2;
  readonly tipExpPoolisFull = this.pool.tipExpPoolisFull;
  readonly tipExpPoolFull = this.pool.tipExpPoolFull;

  get expPool(): number {
    return this.exp_pool;
  }
  /**
   * Works like `set_fightPower`. As the field is written first, the function given to `ExpPool`
   * already returns the new amount while listeners run.
   */
  set_expPool(now: number): void {
    const old = this.exp_pool;
    this.exp_pool = now;
    this.poolExpChange.dispatch({ old, now });
  }

  // ── Functions ──

  /** Returns whether a row of `cfg_uiview` is unlocked. With `showTip` the player is shown why it isn't. */
  get_is_open(viewId: ViewId, showTip = false): boolean {
    return m.funcOpen.isOpen(viewId, showTip);
  }
  /** Stores whether the server has opened or closed the view. */
  set_is_open(viewId: ViewId, isOpen: boolean): void {
    m.funcOpen.cache.setOpen(viewId, isOpen, EFuncOpenType.Sev);
    m.funcOpen.updateOpen(viewId);
  }
  /** Whether the conditions of a row of `cfg_functionopen` hold. */
  isOpen(funcId: FuncId): boolean {
    return !m.funcOpen.cache.notFuncOpen(funcId, false);
  }
  isLimit(level: number, count: number): boolean {
    return m.role_m.lvLimit(level, count);
  }
  readonly getCopyChallengeNum = getCopyChallengeNum;

  // ── Login and connection ──

  readonly connectNet = this.loginFlow.connectNet;
  readonly connectSvr = this.loginFlow.connectSvr;
  readonly loginSvr = this.loginFlow.loginSvr;
  readonly createPlayer = this.loginFlow.createPlayer;
  readonly isNewPlayer = this.loginFlow.isNewPlayer;
  readonly doBeforeLoginGame = this.loginFlow.doBeforeLoginGame;
  readonly doAfterLoginGame = this.loginFlow.doAfterLoginGame;
  readonly showScene = this.loginFlow.showScene;
  readonly resumeFight = this.loginFlow.resumeFight;
  /**
   * This one comes from the `fights` object inside the login flow, which is read once, at
   * construction.
   */
  readonly closeAtReconnect = this.loginFlow.fights.closeAtReconnect;

  readonly StartHeartBeat = this.heartbeat.StartHeartBeat;
  readonly startEmptyHeartBeat = this.heartbeat.startEmptyHeartBeat;
  readonly hearBeatLoop = this.heartbeat.hearBeatLoop;
  readonly listenDismissal = this.reconnect.listenDismissal;
  readonly watchRelease = this.newRelease.listen;
  /**
   * Call this before the first scene is shown. `once` hears only a later event and, unlike
   * `afterLogin`, doesn't check whether the login has already ended.
   */
  listenEndings(): void {
    onPush(LoginMsg.fightEnded, ({ text }) => showEnding(text));
    m.gEventMgr.once(LOGIN_END_EVENT, tellForgottenFight);
  }
  readonly showNetCloseTips = this.reconnect.showNetCloseTips;
  readonly onReload = this.reconnect.onReload;

  get heartBeatTime(): number {
    return this.heartbeat.heartBeatTime;
  }
  /** True once the first scene is shown. */
  get isLoginEnd(): boolean {
    return this.loginFlow.isLoginEnd;
  }
  /** True if a fight outlived the last connection and resumes after the login. */
  get isReconnect(): boolean {
    return this.loginFlow.isReconnect;
  }
  /**
   * Writes through to the login flow, which holds the only copy of the flag.
   */
  set isReconnect(isReconnect: boolean) {
    this.loginFlow.isReconnect = isReconnect;
  }
  get isLoggingIn(): boolean {
    return this.loginFlow.isLoggingIn;
  }
  get isPreloading(): boolean {
    return m.preLoad.isShowLoading();
  }

  // ── Waiting ──

  readonly showChangeWait = this.wait.showChangeWait;
  /**
   * `Reconnect` covers the screen through `m.YMain` with these functions: it shows the wait, then
   * sets its text, and hides it only if it has shown it itself.
   */
  readonly updateWaitViewContent = this.wait.updateWaitViewContent;
  readonly hideChangeWait = this.wait.hideChangeWait;
  readonly listenTaps = this.tapWait.listenTaps;

  // ── Chat ──

  readonly ChatProto = this.chat.ChatProto;
  readonly requesChatViableChanel = this.chat.requesChatViableChanel;
  readonly forgetChannel = this.chat.forgetChannel;
  readonly forgetSpeaker = this.chat.forgetSpeaker;
  readonly ListenChat = this.chat.ListenChat;
  readonly ListenHistoryChat = this.chat.ListenHistoryChat;
  readonly upDateAndSaveChatMsgs = this.chat.upDateAndSaveChatMsgs;
  readonly ChatTxtInit = this.chat.ChatTxtInit;
  readonly generalInsertTxt = this.chat.generalInsertTxt;
  readonly allChannelPartStorageInit = this.chat.allChannelPartStorageInit;
  readonly getChatTxtByType = this.chat.getChatTxtByType;
  readonly getTotalChanelTxt = this.chat.getTotalChanelTxt;
  readonly getSystemChanelTxt = this.chat.getSystemChanelTxt;
  readonly getAllChannelChatTxt = this.chat.getAllChannelChatTxt;
  readonly getLastestChatTxtType = this.chat.getLastestChatTxtType;
  readonly ShellSort4 = this.chat.ShellSort4;

  /** Channel of the newest message. */
  get newTxtType(): number {
    // Read from the chat helper on each access, since it changes as messages arrive.
    return this.chat.newTxtType;
  }

  // ── Others ──

  readonly SendGMOrderProto = SendGMOrderProto;
  readonly SendGetGMLoadInfo = SendGetGMLoadInfo;

  /**
   * While the top frame isn't showing the call does nothing, and nothing is kept here to be shown
   * later.
   */
  taskFinishPopout(): void {
    if (m.uiMgr.isShowing('TopFrameUIView')) m.main_m.showFinishDownToUp();
  }
}
