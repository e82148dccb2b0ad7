import { delay } from 'es-toolkit';
import { NodeEvent, stage, timer } from '#engine';
import type { TipsDialogConfig } from '#src/Bus/CommonTips/tipsTypes';
import { ONLINE_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { onPush } from '#src/framework/network/onPush';
import { EPostStep } from '#src/framework/startup/EPostStep';
import { IdentityMsg, LoginMsg, type ResData } from '#src/proto';
import { WINDOW_LAYERS } from '#src/ui/layers/LayerType';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import type { Heartbeat } from './Heartbeat';
import type { LoginFlow } from './LoginFlow';

/** The pause before each attempt. After the last attempt the player is asked. */
const PAUSES_MS = [0, 1000, 2000, 4000] as const;
/** On a silent line each attempt takes long, so no further one begins after this time. */
const PATIENCE_MS = 15_000;
/** A connection that is lost again within this time goes on with the next attempt, not with the first. */
const STEADY_MS = 3000;
/** How often the server is tried while the player is asked. */
const PROBE_MS = 5000;
/** The player sees nothing of a shorter interruption. */
const UNSEEN_MS = 1000;

type Outcome = 'back' | 'refused' | 'lost';

const untilVisible = (): Promise<void> =>
  new Promise((resolve) => {
    stage.once(NodeEvent.VISIBILITY, null, () => resolve());
  });

/**
 * Reconnects when the connection is lost, and asks the player only if that fails. While the page is hidden it waits.
 */
export class Reconnect {
  private isTrying = false;
  /** The number of attempts since the connection was last steady. */
  private tries = 0;
  private backSince = Number.NEGATIVE_INFINITY;
  /** Ends the current attempt. */
  private onLost: (() => void) | undefined;
  private isCovering = false;
  /** The open question whether to try again. */
  private dialog: TipsDialogConfig | undefined;
  /** The server's reason for closing the connection. */
  private dismissal: ResData | null = null;

  constructor(
    private readonly loginFlow: LoginFlow,
    private readonly heartbeat: Heartbeat,
  ) {}

  /** After a dismissal only the player may reconnect: two devices with one account would push each other out for ever. */
  readonly listenDismissal = (): void => {
    const note = ({ res }: { readonly res: ResData }): void => {
      this.dismissal = res;
    };
    for (const id of [LoginMsg.AccountDoubleOnlineProto, IdentityMsg.forcedOffline] as const) onPush(id, note, note);
  };

  onClosed(event: unknown): void {
    this.heartbeat.stop();
    ELog.e('closeNet', event);
    m.login.pushStepData(EPostStep.netWeak);
    if (this.isTrying) this.onLost?.();
    else if (this.dialog || !this.loginFlow.needsConnection) return;
    else if (this.dismissal) {
      // They would still show what the player has changed on another device.
      m.uiMgr.hideLayers(WINDOW_LAYERS);
      this.showNetCloseTips();
    } else void this.restore();
  }

  readonly showNetCloseTips = (): void => {
    const sureBtn = { btnName: '重新登录', cb: () => m.preLoad.reload() };
    if (this.isForgotten()) {
      this.ask({ content: '服务器上已没有该角色，请重新登录', sureBtn, needsAnswer: true });
      return;
    }
    const { result, param } = this.dismissal ?? {};
    this.ask({
      content: m.netMgr.getErrByCode(result, param) || '很抱歉,网络已经断开,请刷新重启',
      sureBtn,
      cancelBtn: { btnName: '尝试重连', cb: () => void this.onReload() },
      needsAnswer: true,
    });
    if (this.dismissal) return;
    stage.on(NodeEvent.VISIBILITY, this, this.onVisibility);
    m.gEventMgr.on(ONLINE_EVENT, this.restart, this);
  };

  /** Tries again because the player wants it. */
  readonly onReload = async (): Promise<void> => {
    const end = this.restart();
    void this.cover();
    await end;
  };

  private restart(): Promise<void> {
    this.tries = 0;
    return this.restore();
  }

  /** Connects and logs in again, then resends all requests that still await a reply. */
  private async restore(): Promise<void> {
    if (this.isTrying) return;
    this.isTrying = true;
    this.closeDialog();
    this.dismissal = null;
    if (performance.now() - this.backSince > STEADY_MS) this.tries = 0;
    let outcome: Outcome;
    do {
      if (!stage.isVisible) {
        await untilVisible();
        this.tries = 0;
      }
      outcome = await this.tryRepeatedly();
    } while (outcome === 'lost' && !stage.isVisible);
    this.isTrying = false;
    this.uncover();
    if (this.loginFlow.isOutdated) return;
    if (outcome !== 'back' || this.isForgotten()) {
      this.showNetCloseTips();
      if (outcome === 'lost' && !this.dismissal) timer.loop(PROBE_MS, this, this.probe);
      return;
    }
    this.backSince = performance.now();
    m.netMgr.resume(() => m.gEventMgr.event(RECONNECTED_EVENT));
  }

  private async tryRepeatedly(): Promise<Outcome> {
    const covering = setTimeout(() => void this.cover(), UNSEEN_MS);
    const end = performance.now() + PATIENCE_MS;
    let outcome: Outcome = 'lost';
    while (outcome === 'lost' && stage.isVisible && this.tries < PAUSES_MS.length && performance.now() < end) {
      await delay(PAUSES_MS[this.tries++]!);
      if (stage.isVisible) outcome = await this.attempt();
    }
    clearTimeout(covering);
    return outcome;
  }

  /** A server that refuses the login has told the player why, so it is not asked again. */
  private attempt(): Promise<Outcome> {
    return new Promise((resolve) => {
      this.onLost = () => resolve('lost');
      this.loginFlow.connectNet((isConnected) => {
        if (isConnected) this.loginFlow.loginSvr(false, (isFine) => resolve(isFine ? 'back' : 'refused'));
        else resolve('lost');
      });
    });
  }

  /** Returns whether the server no longer has the role that this page is playing. */
  private isForgotten(): boolean {
    return this.loginFlow.hasNoRole && m.YMain.plyId !== 0;
  }

  private ask(dialog: TipsDialogConfig): void {
    this.dialog = dialog;
    void m.common_tips.showTipsDialog(dialog);
  }

  private closeDialog(): void {
    timer.clear(this, this.probe);
    stage.off(NodeEvent.VISIBILITY, this, this.onVisibility);
    m.gEventMgr.off(ONLINE_EVENT, this.restart, this);
    if (this.dialog) void m.common_tips.closeTipsDialog(this.dialog);
    this.dialog = undefined;
  }

  /** The server may be back after a restart, of which the page hears nothing. */
  private async probe(): Promise<void> {
    const { dialog } = this;
    if ((await m.netMgr.getNet().probe()) && this.dialog === dialog) await this.restart();
  }

  private onVisibility(isVisible: boolean): void {
    if (isVisible) void this.restart();
  }

  /** Another wait may cover the screen already. It then stays after the reconnect, until its reply arrives. */
  private async cover(): Promise<void> {
    if (m.uiMgr.isShowing(WaitChangeUIView)) return;
    this.isCovering = true;
    await m.YMain.showChangeWait();
    if (this.isCovering) m.YMain.updateWaitViewContent('正在重连...', 0);
  }

  private uncover(): void {
    if (this.isCovering) m.YMain.hideChangeWait();
    this.isCovering = false;
  }
}
