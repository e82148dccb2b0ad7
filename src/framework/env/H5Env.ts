import { loader } from '#assets';
import { type ChannelSdk, EBuildType, EEnv, type EnvRecord } from './Env';

/** Fallback SDK for when no channel has registered one. */
export class SDK_Default implements ChannelSdk {
  token = '';

  init(): void {}

  token2OpenId(token: string, callback: (openId: string) => void): void {
    ELog.i('SDK_Default,token2OpenId');
    callback(token);
  }

  checkAccount(): void {
    m.preLoad.reload();
  }
}

/** The defaults for a browser page. */
export class H5Env implements EnvRecord {
  env = EEnv.h5;
  envDesc = 'h5';
  httpUrl = '';
  cdn = '';
  appid = '';
  game_channel_id?: number;
  channelDesc?: string;
  channel_id?: number;
  pid = 1;
  autoRegiest = false;
  pub = '';
  buildType = EBuildType.debug;
  showFPS = false;
  imei = 'unknown';
  sdk: ChannelSdk = new SDK_Default();

  hideEnvLoading(): void {
    globalThis.hideLoading?.();
  }

  loadSubPkg(done: () => void, failed: () => void): void {
    // A script can be neither watched while it loads nor tried again in every browser. The files are therefore fetched
    // like all others first, and the script then takes them from the browser's cache.
    const fetched = globalThis.bundleFiles?.map((file) => loader.host.bytes(file)) ?? [];
    Promise.all(fetched).then(() => {
      loadLib(bundleName, done, failed);
      void m.manifest.loadAhead();
    }, failed);
  }

  startupSdk(callback: (result?: string) => void): void {
    callback();
  }

  config(): void {}
  postException(): void {}

  nativeBridge(_name: string): unknown {
    return undefined;
  }

  nativeBridgeWithValue(_name: string, _value: string): unknown {
    return undefined;
  }
}
