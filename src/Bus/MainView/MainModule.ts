import { type DisplayNode, Signal, stage } from '#engine';
import { openHome } from '#src/Bus/Common/openScene';
import { MainButton } from '#src/config/buttonIds';
import { TopCoinType } from '#src/config/currency';
import { EXP_POOL_VIEW_ID, FIELD_VIEW_ID, MAIN_CITY_VIEW_ID, ViewIdConst } from '#src/config/viewIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { UILoadStateType } from '#src/ui/manager/ViewLoader';
import type { UIBaseComp } from '#src/ui/view/UIBaseComp';
import { ButtonRegistry } from './ButtonRegistry';
import { ChatChannels } from './ChatChannels';
import { HandIncome } from './HandIncome';
import type { MainScreen } from './MainScreen';
import { MainStates } from './MainStates';
import { BtnLocalType, type CitySwitch, type MainBtnItem, MainViewState } from './mainTypes';
import { redraw } from './redraw';
import { TopFrameUIView } from './TopFrameUIView';
import { ViewOpener } from './ViewOpener';

declare global {
  interface Modules {
    main_m: MainModule;
  }
}

/** The task bar at the side of the main screen. */
export interface MainTaskBar {
  updateShow(isShown: boolean): void;
  unfold(): Promise<void>;
  updateTaskBox(): void;
  onMilitaryTaskUpdate(): void;
  checkCanCreateRole(): void;
}

/** Buttons that are not in any list, by view id. */
const ownButtons: ReadonlyMap<number, number> = new Map([
  [MAIN_CITY_VIEW_ID, MainButton.city],
  [FIELD_VIEW_ID, MainButton.field],
  [EXP_POOL_VIEW_ID, MainButton.expPool],
]);

const { MAIN_CITY, FIELD, NONE } = MainViewState;

/** Manages the main screen's buttons, red dots and states, and opens the features' screens. It draws nothing itself. */
@Injectable(moduleInjector)
export class MainModule extends Module {
  static override readonly _name = 'main_m';
  static TaskBar: (new (taskBox: MainScreen['taskBox'], tab: DisplayNode) => MainTaskBar) | undefined;

  /** Emitted with the id of a button that was redrawn. */
  readonly onBtnUpdate = new Signal<[btnId: number]>();
  /** The stage size, which other views use for their layout. */
  curStageWidth = stage.width;
  curStageheigth = stage.height;
  /** Undefined until the screen has been shown for the first time. */
  screen: MainScreen | undefined;

  private readonly buttons = new ButtonRegistry();
  private readonly opener = new ViewOpener();
  private readonly states = new MainStates(this);
  private readonly income = new HandIncome(() => this.screen);
  private readonly chat = new ChatChannels();
  private taskBar: MainTaskBar | undefined;
  private citySwitch: CitySwitch = { btnMap: {}, curBtnState: FIELD };

  override afterStart(): void {
    this.chat.listen();
  }

  override afterLogin(): Promise<void> {
    return this.income.start();
  }

  /** Registers the buttons from the tables and listens to everything that the screen displays. */
  initModule(): void {
    const { buttons } = this;
    buttons.register();
    const btnMap = { [MAIN_CITY]: buttons.get(MainButton.city), [FIELD]: buttons.get(MainButton.field) };
    this.citySwitch = { btnMap, curBtnState: FIELD };
    const { YMain, battle_m, gEventMgr } = m;
    YMain.coinItemChange.add(this.updateCoinNumShow);
    YMain.poolExpChange.add((change) => this.screen?.onExpChange(change));
    // The highest hero level decides how much the pool holds.
    m.role_m.roleDataChange.add(() => this.screen?.onExpChange({ now: YMain.expPool }));
    YMain.onSelfTeamHpChange.add((shares) => this.screen?.onHeroHpChange(shares));
    YMain.fightPowerChange.add(({ now, old }) => this.screen?.onPlayerPowerChange(now, old));
    battle_m.hangUpExpSpeedChange.add(() => this.screen?.onHangUpExpChange());
    gEventMgr.on(FUNC_OPEN_EVENT_KEY, this.onFuncOpen, this);
    // Until the field opens, the income line names the task that opens it.
    m.task_m.onTaskComplete.add(() => this.screen?.onHangUpExpChange());
  }

  // ── Buttons ──

  /** Recomputes the button's red dot and redraws it. */
  updateBtnById(btnId: number): void {
    const button = this.buttons.get(btnId);
    if (!button) return;
    this.updateBtnByLocal(button.cfg.local);
    this.onBtnUpdate.dispatch(btnId);
  }

  /** Redraws the buttons of a place. With `rebuild` its list is refilled first. */
  updateBtnByLocal(place: BtnLocalType, rebuild = false): void {
    if (this.screen) redraw(this.screen, this.buttons, place, rebuild);
  }

  activeBtn(btnId: number): void {
    const button = this.buttons.get(btnId);
    if (!button) return;
    this.buttons.activate(button);
    this.updateBtnByLocal(button.cfg.local, true);
  }

  unActiveBtn(btnId: number): void {
    const button = this.buttons.get(btnId);
    if (!button) {
      ELog.w(`按钮不存在:id${btnId}`);
      return;
    }
    this.buttons.deactivate(button);
    this.updateBtnByLocal(button.cfg.local, true);
  }

  isBtnActive(btnId: number): boolean {
    return this.buttons.get(btnId)?.isActive ?? false;
  }

  getButton(btnId: number): MainBtnItem | undefined {
    return this.buttons.get(btnId);
  }

  getBtnNodeById(btnId: number): DisplayNode | undefined {
    return this.buttons.get(btnId)?.node;
  }

  lockBtnById(btnId: number): void {
    this.updateBtnOpen(btnId, false);
  }

  unLockBtnById(btnId: number): void {
    this.updateBtnOpen(btnId, true);
  }

  /** Applies the server's open state of a button. The button shows only if all of its views are open. */
  updateBtnOpen(btnId: number, isOpen: boolean): void {
    const button = this.buttons.get(btnId);
    if (!button) return;
    m.funcOpen.updateBtnOpenBySev(btnId, isOpen);
    button.isLock = !m.funcOpen.cache.isBtnOpen(btnId);
    if (button.isLock) this.unActiveBtn(btnId);
    else this.activeBtn(btnId);
  }

  // ── Features' screens ──

  readonly openViewById = this.opener.openViewById;
  readonly getViewRedDotById = this.opener.getViewRedDotById;
  readonly onBtnClick = this.opener.onBtnClick;

  readonly onVipBtnClick = (): Promise<void> => this.onBtnClick(this.buttons.get(MainButton.vip));
  readonly onBuffBtnClick = (): Promise<void> => this.onBtnClick(this.buttons.get(MainButton.buff));

  onChallengeBtnClick(): void {
    m.battle_m.onChallengeBtnClick();
  }

  /** Handles a tap on a team portrait. `index` starts after the leader; the empty last portrait adds a hero. */
  onRoleHeadClick(head: { readonly hid: unknown } | null | undefined, index: number): void {
    if (!this.states.enableOpenEquip || !head) return;
    if (!head.hid) {
      m.role_m.createNextRole();
      return;
    }
    const hero = m.role_m.getRoleByIndex(index + 1);
    if (!hero) return;
    if (m.YMain.get_is_open(ViewIdConst.UI_EQUIP)) void m.equip_m.showEquipUIByJumpHid(hero.h_id);
  }

  // ── States ──

  get curViewState(): MainViewState | undefined {
    return this.states.curViewState;
  }
  get noField(): boolean {
    return this.states.noField;
  }
  set enableOpenEquip(isEnabled: boolean) {
    this.states.enableOpenEquip = isEnabled;
  }

  readonly showMainView = this.states.showMainView;
  readonly setAside = this.states.setAside;
  readonly showNoneMainView = (): Promise<void> => this.showMainView(NONE);

  /** Hides the screen without changing its state. */
  hideMainView(): void {
    m.uiMgr.hideUI(TopFrameUIView);
  }

  /** Returns to the city, or to the stage if the city is still locked. */
  async showMainScene(): Promise<void> {
    const { maincity_m, battle_m } = m;
    const isCityOpen = m.YMain.get_is_open(MAIN_CITY_VIEW_ID);
    await openHome(() => (isCityOpen ? maincity_m.show() : battle_m.showMatchUI()));
  }

  showScreen(): Promise<MainScreen | undefined> {
    return m.uiMgr.showUI(TopFrameUIView);
  }
  get isScreenShown(): boolean {
    return m.uiMgr.isShowing(TopFrameUIView);
  }
  /** Whether the screen's files could not be loaded. */
  get hasScreenFailed(): boolean {
    return m.uiMgr.isState(TopFrameUIView, UILoadStateType.LOADERR);
  }

  /** Fills the screen when it is shown for the first time. */
  initScreen(screen: MainScreen): void {
    const { buttons } = this;
    const { bottomFixedFunc, bottomCultivateFunc, rightActivityFunc, leftBaseFunc } = BtnLocalType;
    const { leftTopBtn, midFloatBtn, mailBtn, firendBtn, stongerBtn } = BtnLocalType;
    m.funcOpen.checkFuncOpen();
    this.screen = screen;
    screen.initLeftBtn(this.citySwitch);
    screen.initExpPoolBtn(buttons.get(MainButton.expPool));
    screen.updateVipBtn(buttons.get(MainButton.vip));
    screen.initBottomBtns(buttons.listsOf(bottomFixedFunc)?.fixed_main ?? []);
    screen.updateCultivateBtnList(buttons.listsOf(bottomCultivateFunc)?.fixed_main ?? []);
    for (const place of [rightActivityFunc, leftBaseFunc, leftTopBtn, midFloatBtn, mailBtn, firendBtn, stongerBtn])
      this.updateBtnByLocal(place, true);
    const { expPool, hp_perc, fightPower } = m.YMain;
    this.updateCoinNumShow();
    screen.onExpChange({ now: expPool });
    screen.onRoleExpChange(expPool);
    screen.onHeroHpChange(hp_perc);
    screen.onPlayerPowerChange(fightPower, 0);
    screen.onHangUpExpChange();
    this.taskBar = MainModule.TaskBar && new MainModule.TaskBar(screen.taskBox, screen.task_on);
  }

  // ── Idle income ──

  readonly isShowHandIncome = this.income.isShowHandIncome;

  get isHandBossOver(): boolean {
    return this.income.isHandBossOver;
  }
  get preBattleId(): number {
    return this.income.preBattleId;
  }

  // ── Chat ──

  readonly chatChanelMap = this.chat.chatChanelMap;
  readonly openChatView = this.chat.openChatView;
  readonly openChatChanel = this.chat.openChatChanel;
  readonly closeChatChanel = this.chat.closeChatChanel;

  // ── Parts of the screen; these do nothing before it is shown ──

  readonly updateCoinNumShow = (): void => this.screen?.updateCoinNumShow([TopCoinType.gold_coin, TopCoinType.diamond]);
  updateHandUpInfoShow = (): void => this.screen?.updateHandUpInfoShow();
  showMainChallengeBtn = (isGotoMap = false): void => this.screen?.showChallengeBtn(isGotoMap);
  hideMainChallengeBtn = (): void => this.screen?.hideChallengeBtn();
  setTipsUI = (tips: UIBaseComp): void => this.screen?.setTipsUI(tips);
  refreshShortChat = (): void => this.screen?.refreshShortChat();
  setShortChatVisible = (isVisible: boolean): void => this.screen?.setShortChatVisible(isVisible);
  showFinishDownToUp = (): void => this.screen?.showFinish();
  showHandIncome = (): void => this.screen?.showHandIncome();
  updateFatigueIcon = (): void => this.screen?.updateFatigueIcon();
  updateRoleExp = (exp: number): void => this.screen?.onRoleExpChange(exp);
  getHandAwardCallBack = (): void => this.screen?.getHandAwardCallBack();
  initAwardBox = (): void => this.screen?.initAwardBox();

  // ── The task bar ──

  showMainTaskGuide = (): void => this.taskBar?.updateShow(true);
  hideMainTaskGuide = (): void => this.taskBar?.updateShow(false);
  unfoldTaskBar = async (): Promise<void> => this.taskBar?.unfold();
  checkCanCreateRole = (): void => this.taskBar?.checkCanCreateRole();
  onMilitaryTaskUpdate(): void {
    this.taskBar?.updateTaskBox();
    this.taskBar?.onMilitaryTaskUpdate();
  }

  /** Shows a button as soon as one of its views is unlocked. Floating buttons are shown by their features instead. */
  private onFuncOpen({ view_id }: { view_id: ViewId }): void {
    const btnId = ownButtons.get(view_id) ?? m.st.getUIViewItem(view_id)?.btnId;
    const button = btnId ? this.buttons.get(btnId) : undefined;
    if (!button) return;
    button.isLock = false;
    if (view_id === EXP_POOL_VIEW_ID) this.screen?.updateExpPoolBtn(button);
    else if (ownButtons.has(view_id)) this.screen?.updateLeftBtn();
    else if (button.cfg.local !== BtnLocalType.midFloatBtn) this.activeBtn(button.id);
  }
}
