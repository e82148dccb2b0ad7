/*
 * Leads the player from the sign-in through the account name to a server, then hands that server
 * to the login module to connect. Clicks and the Enter key end in the same methods: signIn loads
 * the SDK and opens the account panel if there is still no id, and a confirmed name sets the id,
 * shows the server step and requests the servers. `server` copies the cache's selection on each
 * onUpdateUI, and the enter button can only be enabled while it is set.
 */
import { restorePictures } from '#assets';
import { type DisplayNode, NodeEvent, services, timer } from '#engine';
import { settings } from '#src/config/settings';
import { LayerType } from '#src/ui/layers/LayerType';
import { LoginViewUI } from '#src/ui/scenes/login/LoginViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { EChannelId, EEnv } from '../env/Env';
import { EPostStep } from '../startup/EPostStep';
import { LoadingUIViewV2 } from '../startup/LoadingUIViewV2';
import { AccountPanel } from './AccountPanel';
import { EnterKey } from './EnterKey';
import { fold, unfold } from './fold';
import { NoticeUIView } from './NoticeUIView';
import { ServerListUIView } from './ServerListUIView';
import { EServerStatus, type ServerRecord, ServerStatus } from './ServerRecord';

declare global {
  interface Views {
    LoginUIView: LoginUIView;
  }
}

/** Time after which the enter button works again, in case entering has failed. */
const RETRY_MS = 3000;

/** The login screen. Its steps are the sign-in method, the account name if needed, and the server. */
export class LoginUIView extends UIPanel<LoginViewUI> {
  static readonly _name = 'LoginUIView';

  override layerType = LayerType.PageLayer;

  /**
   * `declare` creates no field on construction; afterInit sets it once the UI it needs exists.
   */
  declare private accountPanel: AccountPanel;
  private readonly enterKey = new EnterKey(() => this.onEnterKey());
  private server: ServerRecord | undefined;

  override afterInit(): void {
    this.ui = new LoginViewUI();
    const { ui } = this;
    ui.bg.skin = m.login.bgSkin;
    ui.img_name.skin = m.login.gameNameImg;
    this.accountPanel = new AccountPanel(ui, (name) => this.onAccount(name));
    this.showTexts();
    // `enter` is wrapped, so that an argument of the click event cannot land in its `isRetry`
    // parameter.
    const clicks: [DisplayNode, () => void][] = [
      [ui.btn_openLogin, this.signIn],
      [ui.btn_enter, () => this.enter()],
      [ui.selectedSvrBox, () => m.uiMgr.showUI(ServerListUIView)],
      [ui.backBtn, this.back],
      [ui.btn_notice, this.openNotice],
      [ui.btn_xieyi, () => m.env.env.sdk?.showUAgreement?.()],
    ];
    for (const [button, onClick] of clicks) button.on(NodeEvent.CLICK, this, onClick);
    timer.frameOnce(1, this, this.showFirst);
  }

  override onShow(): void {
    super.onShow();
    this.enterKey.isOn = true;
    // The view may have been left with the button disabled by `enter`.
    this.enableEnter();
  }

  override onHide(): void {
    super.onHide();
    this.enterKey.isOn = false;
  }

  /** Shows the selected server and, the first time, any new notice. */
  override onUpdateUI(): void {
    const { view_selectAccount, backBtn, chooseSev } = this.ui;
    view_selectAccount.visible = false;
    backBtn.visible = false;
    this.accountPanel.hide();
    this.showServer();
    // The visible server box marks that this step was reached before, so later updates do not
    // request the notice again.
    if (chooseSev.visible) return;
    chooseSev.visible = true;
    m.login.proxy.reqNotice((notice) => {
      // The player may have entered the game before the notice arrives.
      if (this.isShow()) void m.uiMgr.showAndUpdateUI(NoticeUIView, notice);
    }, true);
  }

  override onResize(): void {
    this.layoutBgMax();
  }

  private showTexts(): void {
    const { ui } = this;
    const { env, pubTime } = m.env;
    ui.btn_xieyi.visible = Boolean(env.sdk?.showUAgreement);
    ui.txt_ver.text = pubTime;
    ui.txt_pub.text = env.pub;
    const { site, culture } = settings.licences;
    // The licence labels appear only for the h5 environment on the dev channel.
    const isWebSite = m.env.isEnv(EEnv.h5) && m.env.isChannel(EChannelId.dev);
    for (const [label, { text, url }] of [[ui.txt_beian, site] as const, [ui.txt_ww, culture] as const]) {
      label.visible = isWebSite;
      label.text = text;
      label.on(NodeEvent.CLICK, this, () => services.openPage(url));
    }
  }

  private showFirst(): void {
    // onUpdateUI may have moved on to the server step within that one frame, and the sign-in panel
    // must then stay hidden.
    if (!this.ui.chooseSev.visible) unfold(this.ui.view_selectAccount);
  }

  private showServer(): void {
    const { svrName, clip_state } = this.ui;
    this.server = m.login.cache.selected;
    svrName.text = this.server?.name ?? '选择服务器';
    clip_state.index = this.server ? ServerStatus.getEStatus(this.server.status) : EServerStatus.Gray;
    this.enableEnter();
  }

  private enableEnter(): void {
    this.ui.btn_enter.enabled = this.server !== undefined;
  }

  private signIn(): void {
    // Keeps Enter from starting a second sign-in while the SDK loads.
    this.enterKey.isOn = false;
    m.preLoad.loadSdk(() => {
      this.enterKey.isOn = true;
      // If there is a channel SDK, logging in with just a name is not allowed.
      if (!m.platform.data.openId && !m.env.env.autoRegiest) this.openAccountPanel();
    }, false);
  }

  private openAccountPanel(): void {
    fold(this.ui.view_selectAccount);
    this.ui.backBtn.visible = true;
    this.accountPanel.show();
  }

  private back(): void {
    this.ui.backBtn.visible = false;
    this.accountPanel.hide();
    unfold(this.ui.view_selectAccount);
  }

  private onAccount(name: string): void {
    // The id is set before the requests go out, since the server history is asked for by account.
    m.platform.data.openId = name;
    this.onUpdateUI();
    m.login.reqHistServerList();
  }

  private openNotice(): void {
    // Leaves out the flag with which onUpdateUI asks for new notices only.
    m.login.proxy.reqNotice((notice) => void m.uiMgr.showAndUpdateUI(NoticeUIView, notice));
  }

  /**
   * The visible panel tells the current step, so a press does what that step's main button would
   * do.
   */
  private onEnterKey(): void {
    if (this.ui.view_selectAccount.visible) this.signIn();
    else if (this.accountPanel.isShown) this.accountPanel.confirm();
    else this.enter();
  }

  /** `isRetry` is true for the second attempt, which follows an automatic sign-in. */
  private enter(isRetry = false): void {
    this.enterKey.isOn = false;
    if (!m.platform.data.openId) {
      // Stops here, or a sign-in that yields no id would call `enter` again and again.
      if (isRetry) return;
      m.preLoad.loadSdk(() => this.enter(true), false);
      showRefusal('账号未登陆');
      return;
    }
    const { server } = this;
    if (!m.login.cache.isSevOpen || !server) {
      showRefusal('服务器未开启');
      return;
    }
    // Prevents a second entry by click while this one is under way; the timer enables the button
    // again after 3000 ms.
    this.ui.btn_enter.enabled = false;
    timer.once(RETRY_MS, this, this.enableEnter);
    // If there is nothing to restore, the view leaves at once, without waiting for a promise.
    const restoring = restorePictures(LoadingUIViewV2.ress);
    if (restoring) void restoring.then(() => this.leaveFor(server));
    else this.leaveFor(server);
  }

  /** The loading screen follows at once, and would be black if its pictures were not ready. */
  private leaveFor(server: ServerRecord): void {
    // Hiding comes first, so that a notice arriving from now on finds `isShow()` false and opens
    // no popup over the game.
    this.onHide();
    m.uiMgr.hideUI(NoticeUIView);
    m.uiMgr.hideUI(ServerListUIView);
    m.login.connectSev(server);
    m.login.pushStepData(EPostStep.enterGame);
  }
}
