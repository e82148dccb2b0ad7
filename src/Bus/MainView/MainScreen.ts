/*
 * Defines what `main_m` can ask of the main screen. The module first fills the screen in
 * `initScreen` and later passes on single changes. Calls go one way: the methods return nothing,
 * so the state stays with the module.
 */
import type { DisplayNode } from '#engine';
import type { Id } from '#src/proto';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import type { UIBaseComp } from '#src/ui/view/UIBaseComp';
import type { BtnLists, CitySwitch, MainBtnItem, MainViewState } from './mainTypes';

/** The button lists at the sides of the screen. */
export enum SideList {
  /**
   * Has the value 0, so a side must not be tested for truthiness.
   */
  leftTop,
  left,
  right,
}

/** The screen that `main_m` draws on. With `rebuild` a list is refilled; otherwise only its cells are redrawn. */
export interface MainScreen {
  readonly taskBox: MainViewUI['taskBox'];
  readonly task_on: DisplayNode;

  /**
   * Gets the caller's `noField`, not the stored one: for `NONE` it is false by default, although
   * `main_m.noField` becomes true.
   */
  changeShowByState(state: MainViewState, noField: boolean): void;

  initLeftBtn(data: CitySwitch): void;
  updateLeftBtn(data?: CitySwitch): void;
  initBottomBtns(list: readonly MainBtnItem[]): void;
  updateBottomBtns(list: readonly MainBtnItem[]): void;
  updateCultivateBtnList(list: readonly MainBtnItem[], rebuild?: boolean): void;
  updateRightOrLeftBtnList(lists: BtnLists, side: SideList, rebuild?: boolean): void;
  updateFloatBtnList(lists: BtnLists, rebuild?: boolean): void;
  updateFirendBtn(button: MainBtnItem | undefined, rebuild?: boolean): void;
  updateMailBtn(button: MainBtnItem | undefined, rebuild?: boolean): void;
  updateStongerBtn(button: MainBtnItem | undefined): void;
  updateVipBtn(button: MainBtnItem | undefined): void;
  initExpPoolBtn(button: MainBtnItem | undefined): void;
  updateExpPoolBtn(button: MainBtnItem | undefined): void;

  updateCoinNumShow(types: readonly number[]): void;
  /**
   * `old` is missing when the pool is first drawn or a hero's data changes.
   */
  onExpChange(change: { readonly old?: number; readonly now: number }): void;
  onRoleExpChange(exp: number): void;
  onHeroHpChange(shares: ReadonlyMap<Id, number>): void;
  /**
   * The new value comes first here, and `old` is 0 on the first fill.
   */
  onPlayerPowerChange(now: number, old: number): void;
  onHangUpExpChange(): void;

  updateHandUpInfoShow(): void;
  showChallengeBtn(isGotoMap: boolean): void;
  hideChallengeBtn(): void;
  setTipsUI(tips: UIBaseComp): void;
  refreshShortChat(): void;
  setShortChatVisible(visible: boolean): void;
  showFinish(): void;
  /**
   * Here each old value precedes its new one.
   */
  upDateIncome(oldExp: number, exp: number, oldGold: number, gold: number): void;
  showHandIncome(): void;
  updateFatigueIcon(): void;
  getHandAwardCallBack(): void;
  initAwardBox(): void;
}
