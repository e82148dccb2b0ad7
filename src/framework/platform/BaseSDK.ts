import type { ChannelSdk } from '../env/Env';

/** Registers itself as the page's channel, unless the page has one already. */
export abstract class BaseSDK implements ChannelSdk {
  /** Token of the last sign-in. */
  token = '';

  constructor() {
    if (globalThis.env) globalThis.env.sdk ??= this;
    this.init();
  }

  abstract init(): void;
  abstract token2OpenId(token: string, callback: (openId: string, error?: string) => void): void;
  abstract checkAccount(): void;
}
