/*
 * Adopts the page's environment record at start-up, completes it with what the native shell
 * reports, and gives the rest of the program one place to reach host functions. afterStart() has
 * to run before the record is read, since until then it holds browser defaults. Wrappers for
 * optional host functions do nothing or answer at once where the host lacks them. loadSubPkg()
 * brings in the game program and polls until its global entry point appears.
 */
import { loader } from '#assets';
import { timer } from '#engine';
import { Module } from '../app/Module';
import { parseObject } from '../util/json';
import { EBuildType, EChannelId, type EEnv, EEnvFunc, type EnvRecord, type PayCallback, SysInfo } from './Env';
import { H5Env } from './H5Env';

declare global {
  interface Modules {
    env: EnvMgr;
  }
  /** The game program, once it is loaded. */
  var appMain: { startUp(): Promise<void> } | undefined;
}

const POLL_MS = 50;
/** The shell returns this if its build has no API server configured. */
const NO_URL = 'http_js_url';

/** Holds the environment record and wraps the host's functions. */
export class EnvMgr extends Module {
  static override readonly _name = 'env';

  env: EnvRecord = new H5Env();

  override afterStart(): void {
    // Taken before the record is replaced, so that a page record without an SDK still gets the
    // default one.
    const { sdk } = this.env;
    if (globalThis.env) this.env = globalThis.env;
    this.env.sdk ??= sdk;
    this.complete();
  }

  isEnv(kind: EEnv): boolean {
    return this.env.env === kind;
  }

  isChannel(id: EChannelId): boolean {
    return this.env.game_channel_id === id;
  }

  hasFunc(name: string): boolean {
    // Looks at the record's member alone. A method with an empty body counts as present, as
    // H5Env's postException does.
    return Boolean(Reflect.get(this.env, name));
  }

  execFunc(name: string): unknown {
    return this.env.nativeBridge?.(name);
  }

  execFuncValue(name: string, value: string): unknown {
    return this.env.nativeBridgeWithValue?.(name, value);
  }

  get pubVer(): string {
    return globalThis.pubVer ?? '';
  }

  get pubTime(): string {
    return globalThis.pubTime ?? '';
  }

  get isRelease(): boolean {
    return this.env.buildType === EBuildType.release;
  }

  /** Whether this is the review build. */
  get isBanshu(): boolean {
    return this.isChannel(EChannelId.banshu);
  }

  hideEnvLoading(): void {
    this.env.hideEnvLoading();
  }

  /** Loads and starts the game program. `done` is called once, when its start-up has begun. */
  loadSubPkg(done: () => void): void {
    // A named function made for each call, because the timer needs the same reference to clear it.
    const poll = (): void => {
      timer.clear(this, poll);
      // The loader may report success before the script has set appMain, so this checks again
      // every 50 ms.
      if (!globalThis.appMain) {
        timer.once(POLL_MS, this, poll);
        return;
      }
      // Not awaited: `done` runs while start-up is still going on, and a later rejection is just
      // logged.
      globalThis.appMain.startUp().catch((error: unknown) => ELog.e('appMain.startUp', error));
      done();
    };
    this.env.loadSubPkg(poll, () => {
      // Stops polling that an earlier success report may have begun; the retry starts its own with
      // the same `done`.
      timer.clear(this, poll);
      ELog.e(`not loaded: ${bundleName}`);
      offerRetry(() => this.loadSubPkg(done));
    });
  }

  initSdk(): void {}

  startupSdk(callback: (result?: string) => void): void {
    if (this.env.startupSdk) this.env.startupSdk(callback);
    else callback();
  }

  recharge(order: object, callback: PayCallback): void {
    if (this.env.recharge) this.env.recharge(order, callback);
    else callback(0, 1);
  }

  postException(text: string): void {
    this.env.postException?.(text);
  }

  postOpenId(): void {
    this.execFuncValue(EEnvFunc.postOpenId, m.platform.data.openId ?? '');
  }

  openTapTap(): void {
    this.execFuncValue(EEnvFunc.openTapTap, this.env.appid);
  }

  /** Asks the native shell for a screenshot and passes the file's path back to it. */
  createScreenshot(): void {
    const file = globalThis.nativeShell?.captureScreen('captureScreen.png');
    if (file) this.execFuncValue(EEnvFunc.screenshotResult, file);
  }

  reload(): void {
    m.preLoad.reload();
  }

  /** Completes the record with values from the native shell. */
  private complete(): void {
    const { env } = this;
    if (env.cdn.trim()) loader.baseUrl = env.cdn;
    // The shell's channel wins over the build's. "30004" gives 30004, while "abc" or no answer
    // gives 0 and leaves the record as it is.
    const channel = this.askNumber(EEnvFunc.getGameChannelId);
    if (channel) {
      env.game_channel_id = channel;
      env.channelDesc = String(channel);
    }
    env.channel_id = this.askNumber(EEnvFunc.getChannelId) || env.channel_id;
    env.imei = this.ask(EEnvFunc.getImei) || 'unknown';
    const url = this.ask(EEnvFunc.getHttpUrl);
    if (url && url !== NO_URL) env.httpUrl = url;
    // Starts from the "web" defaults, so {"cpu":"arm"} changes `cpu` and leaves the other fields.
    env.sys = Object.assign(new SysInfo(), parseObject(this.ask(EEnvFunc.getSys)));
    env.pub ??= '';
    const { pubVer, pubTime } = this;
    // Comes last, so that the host receives the channel chosen above.
    env.config?.({ pubVer, pubTime, channelId: env.game_channel_id, channelDesc: env.channelDesc });
  }

  private ask(name: EEnvFunc): string {
    // Turns a missing answer into "", not the text "undefined", so callers can test it with `||`.
    return String(this.execFunc(name) ?? '');
  }

  private askNumber(name: EEnvFunc): number {
    // parseInt gives NaN for text without a leading number; 0 then stands for no answer.
    return Number.parseInt(this.ask(name), 10) || 0;
  }
}
