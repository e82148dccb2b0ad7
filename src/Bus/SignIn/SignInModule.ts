import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { ActivaCodeUIView } from './ActivaCodeUIView';
import { SignInModel } from './SignInModel';
import { SignInRewardPopUIView } from './SignInRewardPopUIView';
import { SignInUIView } from './SignInUIView';
import { openWelfare, refreshWelfareButton } from './welfare';

declare global {
  interface Modules {
    signin_m: SignInModule;
  }
}

const VIEW_ID: ViewId = 391001;

/** Daily sign-in and gift codes: the first pages of the "Welfare" window. */
@Injectable(moduleInjector)
export class SignInModule extends Module {
  static override readonly _name = 'signin_m';

  readonly model = new SignInModel();
  private isShowDot = false;

  override afterStart(): void {
    onceOpened(VIEW_ID, this.initSignInModel, this);
  }

  initSignInModel(): void {
    this.addPages();
    keepFresh(this.onCheckSignInDot, this);
  }

  readonly showSignInUIView = (): Promise<void> => openWelfare(SignInUIView);

  /** Shows the cumulative reward for a number of days. */
  showRewardPopUI(day: number) {
    return m.uiMgr.showAndUpdateUI(SignInRewardPopUIView, day);
  }

  // ── Red dots ──

  /** Returns whether today's sign-in is still open. */
  readonly showRedot = (): boolean => this.isShowDot;
  setRedDot(on: boolean): void {
    this.isShowDot = on;
  }

  /** Returns whether any page of the window has a red dot. */
  readonly showWefaleDot = (): boolean =>
    this.showRedot() || m.achievement_m.displayRedDot() || m.levelAward_m.displayRedDot() || m.cashew_m.displayRedDot();

  /** The reply sets the red dot. */
  onCheckSignInDot(): Promise<void> {
    return this.model.sendSignInData();
  }

  updateRedDot(): void {
    if (m.uiMgr.isShowing(SignInUIView)) m.common_tab.refreshETabViewBtns();
    refreshWelfareButton();
  }

  private addPages(): void {
    addPage(SignInUIView, VIEW_ID, { window: TabViewType.Welfare, dot: this.showRedot });
    addPage(ActivaCodeUIView, { title: '激活码', icon: systemIcon('jihuoma'), window: TabViewType.Welfare });
  }
}
