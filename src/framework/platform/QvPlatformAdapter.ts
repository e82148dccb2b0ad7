import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { withoutSecrets } from '../app/Log';
import { Module } from '../app/Module';
import type { ChannelSdk } from '../env/Env';
import { parseObject } from '../util/json';
import type { RoleReport } from './Record';

declare global {
  interface Modules {
    platform: QvPlatformAdapter;
  }
}

/** Wraps the channel's SDK and holds the signed-in account. */
export class QvPlatformAdapter extends Module {
  static override readonly _name = 'platform';

  /** `openId`: the player's account, from the channel or typed by the player. */
  readonly data = { openId: '' };
  private sdk: ChannelSdk | undefined;

  init(): void {
    if (this.sdk) return;
    this.sdk = m.env.env.sdk;
    m.env.initSdk();
  }

  /**
   * Signs in through the channel. Without a channel the player types a name later. On failure, shows an error and does
   * not call back.
   */
  startup(callback: (isReady: boolean) => void): void {
    if (!m.env.env.autoRegiest) {
      callback(true);
      return;
    }
    m.env.startupSdk((result) => {
      ELog.i('startupSdk back:', withoutSecrets(result));
      if (result) this.checkToken(result, callback);
      else callback(true);
    });
  }

  /** Calls back with the text filtered for display to other players. */
  textFilter(text: string, callback: (text: string) => void): void {
    if (text && this.sdk?.textFilter) this.sdk.textFilter(text, callback);
    else callback(text);
  }

  recordRole(report: RoleReport): void {
    this.sdk?.recordRole?.(report);
  }

  private checkToken(result: string, callback: (isReady: boolean) => void): void {
    const { token = '' } = (parseObject(result) ?? {}) as { token?: string };
    this.sdk?.token2OpenId(token, (openId, error) => {
      ELog.i('token2OpenId back:', openId);
      if (error || !openId) {
        D2TweenEffectUtil.showTipsDownToUp(`校验失败:${error || '没有账号'}`);
        return;
      }
      this.data.openId = openId;
      callback(true);
    });
  }
}
