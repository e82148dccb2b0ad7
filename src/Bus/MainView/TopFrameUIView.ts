/*
 * Builds one node tree, shares it out among helper objects that each draw a part of it, and passes
 * calls on to the helper in charge. The helpers are made in `afterInit`, so the forwarding methods
 * work only after that. What this class decides itself is visibility: `changeShowByState` applies
 * the scene's state and combines it with `hasChallenge`, which the two challenge button methods
 * keep. The timer and the resize listener start once at creation, whereas the clock listener is
 * attached while the screen is shown and the drop listener while the state is `FIELD`.
 */
import { type DisplayNode, Handler, set, stage, timer } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { type DropEnd, SceneEvent } from '#src/d3/sceneEvents';
import { coverNames } from '#src/ecs/hud/nameCovers';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { keepFresh } from '#src/framework/network/keepFresh';
import { ServerTime } from '#src/framework/time/ServerTime';
import type { Id } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { MainViewUI } from '#src/ui/scenes/MainViewUI';
import type { UIBaseComp } from '#src/ui/view/UIBaseComp';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { MainScreen, SideList } from './MainScreen';
import { type BtnLists, BtnLocalType, type CitySwitch, type MainBtnItem, MainViewState } from './mainTypes';
import { BottomBar } from './screen/BottomBar';
import { CitySwitchButton } from './screen/CitySwitchButton';
import { onPress } from './screen/cells';
import { controlAreas } from './screen/controlAreas';
import { flyBall } from './screen/DropBalls';
import { ExpDisplays } from './screen/ExpDisplays';
import { FatigueIcon } from './screen/FatigueIcon';
import { HandAwardBox } from './screen/HandAwardBox';
import { HangUpInfo } from './screen/HangUpInfo';
import { PlayerBox } from './screen/PlayerBox';
import { riseAndFade } from './screen/riseAndFade';
import { ShortChat } from './screen/ShortChat';
import { SideLists } from './screen/SideLists';
import { SingleButtons } from './screen/SingleButtons';

declare global {
  interface Views {
    TopFrameUIView: TopFrameUIView;
  }
}

const { NONE, FIELD } = MainViewState;
const FINISH_Y = -60;
const GOODS_ICONS = ResConfig.engineUIRes.atlas.headicon;

/** The main screen over the city and the field. `main_m` drives it, and the classes in `screen/` do the drawing. */
export class TopFrameUIView extends UIPanel<MainViewUI> implements MainScreen {
  static readonly _name = 'TopFrameUIView';
  /** The icons of goods are loaded after the first scene, which shows none. */
  static readonly ress = [...MainViewUI.ress.filter((file) => file !== GOODS_ICONS), 'res/atlas/uiRes/emoji.atlas'];

  override layerType = LayerType.PageLayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  /**
   * `declare` gives only the type and creates no property, so each helper is undefined until
   * `afterInit` assigns it. It also keeps a field initializer from overwriting a value that was
   * set during the base constructor.
   */
  declare private player: PlayerBox;
  declare private citySwitch: CitySwitchButton;
  declare private bottom: BottomBar;
  declare private sides: SideLists;
  declare private singles: SingleButtons;
  declare private award: HandAwardBox;
  declare private hangUp: HangUpInfo;
  declare private exp: ExpDisplays;
  declare private chat: ShortChat;
  declare private fatigue: FatigueIcon;
  /**
   * One handler is kept for the life of the view, because `afterHide` must give `ServerTime.off`
   * the same object that `afterShow` gave to `ServerTime.on`.
   */
  private readonly clock = Handler.create(this, this.showClock, [], false);
  /** Whether there is a stage or a chapter to go on to. */
  private hasChallenge = true;

  /** Seconds since the idle reward was last claimed. */
  static get hand_time(): number {
    return HandAwardBox.time;
  }
  /**
   * Nothing is stored in this class. Reads and writes go straight to the static member of
   * `HandAwardBox`, so they work without an instance of the screen.
   */
  static set hand_time(seconds: number) {
    HandAwardBox.time = seconds;
  }
  /** Seconds until the idle reward can be claimed. */
  static get hand_cd(): number {
    return HandAwardBox.cd;
  }
  static set hand_cd(seconds: number) {
    HandAwardBox.cd = seconds;
  }

  override afterInit(): void {
    const ui = new MainViewUI();
    // `ui` is set before any helper is made, since the getters and the forwarding methods read it
    // from here.
    this.ui = ui;
    this.bottom = new BottomBar(ui);
    this.sides = new SideLists(ui);
    this.player = new PlayerBox(ui);
    this.citySwitch = new CitySwitchButton(ui);
    this.singles = new SingleButtons(ui);
    this.award = new HandAwardBox(ui.hand_award);
    this.hangUp = new HangUpInfo(ui);
    this.exp = new ExpDisplays(ui);
    this.chat = new ShortChat(ui);
    this.fatigue = new FatigueIcon(ui.icon_fatigue);
    onPress(ui.goChallenge, () => m.main_m.onChallengeBtnClick());
    onPress(ui.mapBox, () => m.map.show_chapter());
    timer.loop(1000, this, this.onTimer);
    // `getHandTime` uses `award`, so this has to come after the helpers are made. The method can
    // be passed bare because it is an arrow function, which keeps its `this`.
    keepFresh(this.getHandTime);
    // `afterHide` does not remove this listener, so a resize is also handled while the screen is
    // hidden, and the layout fits when it shows again.
    m.gEventMgr.on(EGFEventType.RESIZE_STAGE, this.onStageResize, this);
  }

  override afterShow(): void {
    this.RefreshAward();
    ServerTime.on(this.clock);
    // Draws the time at once. Otherwise the text from the last showing would stay until the
    // handler is next called.
    this.showClock();
    m.common_popUp_m.checkPops();
  }

  override afterHide(): void {
    ServerTime.off(this.clock);
    this.chat.hideEffects();
  }

  override onResize(): void {
    this.hangUp.place();
  }

  /** Unfolds the list or the task bar that hides a target of the guide. */
  async reveal(path: string): Promise<void> {
    // A path such as `204` becomes the button id 204. A path that starts with `taskBox` becomes
    // NaN, so it relies on the check below and is handled by its own branch after it.
    const button = m.main_m.getButton(Number(path));
    if (button) this.sides.reveal(button);
    if (path.startsWith('taskBox')) await m.main_m.unfoldTaskBar();
  }

  /** Finds a button for the guide. `path` is the button's id, because its position changes. */
  locateNode(path: string): DisplayNode | undefined {
    ELog.w(`[locateNode]${path}`);
    return m.main_m.getBtnNodeById(Number(path));
  }

  // ── State ──

  changeShowByState(state: MainViewState, noField: boolean): void {
    const { ui } = this;
    // Removing the listener first covers two cases: a second call with `FIELD` does not add it
    // twice, and a call with another state leaves no balls flying to a hidden chest.
    m.gEventMgr.off(SceneEvent.DROP_END, this.effectOnDeath, this);
    if (state === FIELD) m.gEventMgr.on(SceneEvent.DROP_END, this.effectOnDeath, this);
    const show = (isShown: boolean, ...nodes: DisplayNode[]): void => {
      for (const node of nodes) node.visible = isShown;
    };
    show(state === FIELD, ui.mapBox, ui.hand_award, ui.map);
    // The button needs both conditions. In the field after `hideChallengeBtn`, the first is true
    // and the second false, so the box stays hidden.
    show(state === FIELD && this.hasChallenge, ui.goChallenge_box);
    // These nodes belong to the city and the field alike, so they depend only on there being some
    // scene, not on which one.
    show(state !== NONE, ui.tipsRoot, ui.chat_area_short, ui.flostBtnList, ui.left_btn, ui.right_btn);
    show(state !== NONE, ui.left_box, ui.right_box, ui.menu, ui.exp_tips);
    this.bottom.closeMore();
    m.main_m.updateBtnByLocal(BtnLocalType.stongerBtn);
    this.updateHandUpInfoShow();
    m.YMain.resetHp();
    // Must stay last, because it overrides what was shown above. With `FIELD` and `noField`,
    // `mapBox` and `hand_award` are first made visible and then hidden again here.
    if (noField)
      show(false, ui.mapBox, ui.task_on, ui.taskBox, ui.be_stonger, ui.flostBtnList, ui.exp_tips, ui.hand_award);
  }

  get taskBox(): MainViewUI['taskBox'] {
    return this.ui.taskBox;
  }
  get task_on(): DisplayNode {
    return this.ui.task_on;
  }

  // ── Buttons ──

  initLeftBtn = (data: CitySwitch): void => this.citySwitch.update(data);
  updateLeftBtn = (data?: CitySwitch): void => this.citySwitch.update(data);
  initBottomBtns = (list: readonly MainBtnItem[]): void => this.bottom.update(list);
  updateBottomBtns = (list: readonly MainBtnItem[]): void => this.bottom.update(list);
  updateCultivateBtnList = (list: readonly MainBtnItem[], rebuild = true): void =>
    this.bottom.updateMore(list, rebuild);
  updateRightOrLeftBtnList = (lists: BtnLists, side: SideList, rebuild = true): void =>
    this.sides.update(lists, side, rebuild);
  updateFloatBtnList = (lists: BtnLists, rebuild = true): void => this.sides.updateFloating(lists, rebuild);
  /**
   * `rebuild` defaults to false for the friend and mail buttons, but to true for the lists above.
   * A caller that leaves it out therefore gets a different kind of update from each.
   */
  updateFirendBtn = (button: MainBtnItem | undefined, rebuild = false): void =>
    this.singles.updateSocial('firendBtn', button, rebuild);
  updateMailBtn = (button: MainBtnItem | undefined, rebuild = false): void =>
    this.singles.updateSocial('mailBtn', button, rebuild);
  updateStongerBtn = (button: MainBtnItem | undefined): void => this.singles.updateStronger(button);
  updateVipBtn = (button: MainBtnItem | undefined): void => this.singles.updateVip(button);
  initExpPoolBtn = (button: MainBtnItem | undefined): void => this.exp.initPool(button);
  updateExpPoolBtn = (button: MainBtnItem | undefined): void => this.exp.drawPool(button);

  /** With `isGotoMap` the chapter is done, and the button leads to the next one. */
  showChallengeBtn(isGotoMap: boolean): void {
    const { goChallenge_box, goChallenge, effect_next } = this.ui;
    // Remembered as well as shown, because `changeShowByState` sets the box's visibility anew at
    // each change of state and reads this flag to do so.
    this.hasChallenge = true;
    goChallenge_box.visible = true;
    childrenOf(goChallenge).name.text = isGotoMap ? '前往下一章' : '攻占领地';
    // The same node serves both texts, so the effect has to be hidden explicitly when the button
    // goes back from the next chapter to a stage.
    if (isGotoMap) m.ueMgr.show(UEConst.UE_ANNIU_NEXT, effect_next);
    else m.ueMgr.hide(UEConst.UE_ANNIU_NEXT, effect_next);
  }
  hideChallengeBtn(): void {
    // Without the flag, going to the city and back to the field would make the box visible again,
    // although there is nothing left to challenge.
    this.hasChallenge = false;
    this.ui.goChallenge_box.visible = false;
  }

  // ── The player ──

  updateCoinNumShow(types: readonly number[]): void {
    this.ui.currencyList.array = types;
  }
  onHeroHpChange = (shares: ReadonlyMap<Id, number>): void => this.player.showHp(shares);
  onPlayerPowerChange = (now: number, old: number): void => this.player.showPower(now, old);
  onExpChange = (change: { readonly old?: number; readonly now: number }): void => this.exp.showPool(change);
  onRoleExpChange = (exp: number): void => this.exp.showRoleExp(exp);
  updateFatigueIcon = (): void => this.fatigue.update();

  // ── Idle fight ──

  getHandTime = (): Promise<void> => this.award.requestTime();
  RefreshAward = (): void => this.award.refresh();
  getHandAwardCallBack = (): void => this.award.restart();
  initAwardBox = (): void => this.award.showEmpty();
  onHangUpExpChange = (): void => this.hangUp.showSpeed();
  updateHandUpInfoShow = (): void => this.hangUp.update();
  showHandIncome = (): void => this.hangUp.showIncome();
  upDateIncome = (oldExp: number, exp: number, oldGold: number, gold: number): void =>
    this.hangUp.setIncome(oldExp, exp, oldGold, gold);

  /** Keeps running while the screen is hidden, so that the chest's timer stays correct and covered names show again. */
  onTimer(): void {
    this.award.tick();
    coverNames(controlAreas(this.ui));
  }

  // ── Messages ──

  setTipsUI(tips: UIBaseComp): void {
    // `onShow` runs before `ui` is read, so a component that creates its nodes there is still
    // attached. One that has no `ui` afterwards is skipped.
    tips.onShow();
    if (tips.ui) this.ui.tipsRoot.addChild(tips.ui);
  }
  showFinish(): void {
    riseAndFade(this.ui.finishBox, FINISH_Y, { rise: 800, fade: 500 });
  }
  refreshShortChat = (): void => this.chat.refresh();
  setShortChatVisible(isVisible: boolean): void {
    // Lasts only until the next `changeShowByState`, which sets the same node by the scene's
    // state.
    this.ui.chat_area_short.visible = isVisible;
  }

  private showClock(): void {
    this.ui.txt_time.text = ServerTime.formet;
  }

  private effectOnDeath({ pos, rare }: DropEnd): void {
    const { ui } = this;
    const { width, height } = ui.hand_award;
    // Takes the middle of the chest in the chest's own coordinates, then converts it by way of
    // global ones into those of `ui`, where the ball flies. A chest 80 wide and 60 high gives the
    // local point (40, 30). The start is converted too, so both ends are in the same coordinates.
    const end = ui.globalToLocal(ui.hand_award.localToGlobal({ x: width / 2, y: height / 2 }));
    flyBall(ui, ui.globalToLocal(pos), end, rare);
  }

  private onStageResize(): void {
    // The listener can fire when `main_m` is not there, so the sizes are stored only if it is. The
    // icon is placed afterwards in either case.
    if (m.main_m) set(m.main_m, { curStageWidth: stage.width, curStageheigth: stage.height });
    this.fatigue.place();
  }
}
