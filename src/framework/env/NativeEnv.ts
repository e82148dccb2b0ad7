import { set } from '#engine';
import { type BuildInfo, EBuildType, EEnv, type EnvRecord, type PayCallback } from './Env';

declare global {
  /** The native app that hosts the page on phones. */
  var nativeShell: NativeShell | undefined;
}

export interface NativeShell {
  call(name: string): unknown;
  callWithValue(name: string, value: string): unknown;
  callWithCallback(name: string, callback: (result?: string) => void): void;
  callWithValueAndCallback(name: string, value: string, callback: PayCallback): void;
  /** Hides the shell's own loading screen. */
  hideLoading?(): void;
  /** Saves a screenshot in the shell's folder and returns its path. */
  captureScreen(file: string): string;
  onBackKey?: () => void;
}

/** Environment record for the native shell. A build overrides these defaults with its own values. */
export class Env implements EnvRecord {
  env = EEnv.native;
  envDesc = 'native';
  httpUrl = '';
  cdn = '';
  appid = '';
  game_channel_id = 1;
  channelDesc = 'dev';
  channel_id = 1;
  pid = 1;
  autoRegiest = true;
  pub = '';
  buildType = EBuildType.release;
  showFPS = false;
  imei = 'unknown';

  constructor(
    private readonly shell: NativeShell,
    build: Partial<EnvRecord> = {},
  ) {
    set<Env>(this, build);
  }

  hideEnvLoading(): void {
    this.shell.hideLoading?.();
  }

  loadSubPkg(done: () => void, failed: () => void): void {
    loadLib(bundleName, undefined, failed);
    done();
  }

  config(build: BuildInfo): void {
    this.shell.callWithValue('config', JSON.stringify(build));
  }

  startupSdk(callback: (result?: string) => void): void {
    this.shell.callWithCallback('loginSDK', callback);
  }

  recharge(order: object, callback: PayCallback): void {
    this.shell.callWithValueAndCallback('recharge', JSON.stringify(order), callback);
  }

  getImei(): unknown {
    return this.shell.call('getDeviceUuid');
  }

  postException(text: string): void {
    this.shell.callWithValue('postException', text);
  }

  nativeBridge(name: string): unknown {
    return this.shell.call(name);
  }

  nativeBridgeWithValue(name: string, value: string): unknown {
    return this.shell.callWithValue(name, value);
  }
}
