import { timer } from '#engine';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { EPostStep } from '#src/framework/startup/EPostStep';
import type { Heartbeat } from './Heartbeat';
import type { LoginFlow } from './LoginFlow';

/** An attempt that takes longer than this is shown to the player as failed. */
const PATIENCE_MS = 2000;

/** Notifies the player of a lost connection and reconnects. */
export class Reconnect {
  /** True during an attempt. Only the end of that attempt shows the dialog again. */
  private isTrying = false;

  constructor(
    private readonly loginFlow: LoginFlow,
    private readonly heartbeat: Heartbeat,
  ) {}

  onClosed(event: unknown): void {
    if (!this.isTrying) this.showNetCloseTips();
    this.heartbeat.stop();
    ELog.e('closeNet', event);
    m.login.pushStepData(EPostStep.netWeak);
  }

  readonly showNetCloseTips = (): void => {
    const sureBtn = { btnName: '重新登录', cb: () => m.preLoad.reload() };
    if (this.isForgotten()) {
      m.common_tips.showTipsDialog({ content: '服务器上已没有该角色,请重新登录', sureBtn, needsAnswer: true });
      return;
    }
    m.common_tips.showTipsDialog({
      content: '很抱歉,网络已经断开,请刷新重启',
      sureBtn,
      cancelBtn: { btnName: '尝试重连', cb: () => void this.onReload() },
      needsAnswer: true,
    });
  };

  /** Connects and logs in again, then resends all requests that still await a reply. */
  readonly onReload = async (): Promise<void> => {
    this.isTrying = true;
    await m.YMain.showChangeWait();
    m.YMain.updateWaitViewContent('正在重连...', 0);
    timer.once(PATIENCE_MS, this, this.giveUp);
    this.loginFlow.connectNet((isConnected) => {
      if (!isConnected) return;
      this.loginFlow.loginSvr(false, (isFine) => {
        if (this.isForgotten()) this.giveUp();
        else if (isFine) this.succeed();
      });
    });
  };

  /** Returns whether the server no longer has the role that this page is playing. */
  private isForgotten(): boolean {
    return this.loginFlow.hasNoRole && m.YMain.plyId !== 0;
  }

  private giveUp(): void {
    this.end();
    this.showNetCloseTips();
  }

  private succeed(): void {
    this.end();
    for (const record of Object.values(m.netMgr.timerOutList)) m.netMgr.handleNetRequest(record);
    m.gEventMgr.event(RECONNECTED_EVENT);
  }

  private end(): void {
    this.isTrying = false;
    timer.clear(this, this.giveUp);
    m.YMain.hideChangeWait();
  }
}
