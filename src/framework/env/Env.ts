/** Kind of host. */
export enum EEnv {
  h5,
  native,
  wx,
}

export enum EBuildType {
  debug = 'debug',
  release = 'release',
}

/** Game channels: the publisher's releases of the game. */
export enum EChannelId {
  dev = 1,
  /** The review build, which hides payment and the opening story. */
  banshu = 2,
  taptap = 10001,
  other = 10002,
  pvroTest = 30001,
  pvroNative = 30002,
  pvroPre = 30003,
  pvro = 30004,
}

/** Members of the environment record and functions of the native shell. */
export enum EEnvFunc {
  getGameChannelId = 'getGameChannelId',
  getChannelId = 'getChannelId',
  config = 'config',
  startupSdk = 'startupSdk',
  openTapTap = 'openTapTap',
  postException = 'postException',
  postOpenId = 'postOpenId',
  getImei = 'getImei',
  recharge = 'recharge',
  showUAgreement = 'showUAgreement',
  recordRole = 'recordRole',
  screenshotResult = 'screenshotResult',
  exitDialog = 'exitDialog',
  getHttpUrl = 'getHttpUrl',
  getSys = 'getSys',
}

export class SysInfo {
  platform = 'web';
  network = 'web';
  phone_model = 'web';
  system = 'web';
  system_version = 'web';
  cpu = 'web';
  cpu_version = 'web';
  memory = 'web';
  resolution = 'web';
  ip = 'web';
}

/** The SDK of a publishing channel. */
export interface ChannelSdk {
  /** Token of the last sign-in. */
  token: string;
  init(): void;
  /** Calls back with the player's account id, or with an error if there is none. */
  token2OpenId(token: string, callback: (openId: string, error?: string) => void): void;
  checkAccount(): void;
  textFilter?(text: string, callback: (text: string) => void): void;
  recordRole?(report: object): void;
  showUAgreement?(): void;
  recharge?(order: object, callback: PayCallback): void;
}

/** `paid` is 0 if the payment did not go through. */
export type PayCallback = (paid: number, code?: number) => void;

export interface BuildInfo {
  readonly pubVer: string;
  readonly pubTime: string;
  readonly channelId: number | undefined;
  readonly channelDesc: string | undefined;
}

/** Describes the client's build and host. Functions that the host does not support are undefined. */
export interface EnvRecord {
  env: EEnv;
  envDesc: string;
  /** Base url of the HTTP API, without a trailing slash. */
  httpUrl: string;
  /** Prefix for resource paths. */
  cdn: string;
  appid: string;
  /** The game channel, an `EChannelId`. */
  game_channel_id?: number;
  channelDesc?: string;
  /** The sales channel. */
  channel_id?: number;
  pid: number;
  /** Sign-in goes through the channel SDK; otherwise the player types an account name. */
  autoRegiest: boolean;
  /** The publishing notice. */
  pub: string;
  buildType: EBuildType;
  showFPS: boolean;
  /** Device id. */
  imei: string;
  sys?: SysInfo;
  sdk?: ChannelSdk;

  hideEnvLoading(): void;
  /** Loads the game program. */
  loadSubPkg(done: () => void, failed: () => void): void;
  nativeBridge?(name: string): unknown;
  nativeBridgeWithValue?(name: string, value: string): unknown;
  config?(build: BuildInfo): void;
  startupSdk?(callback: (result?: string) => void): void;
  recharge?(order: object, callback: PayCallback): void;
  postException?(text: string): void;
}

declare global {
  /** Set by the page's host. If undefined, the browser defaults apply. */
  var env: EnvRecord | undefined;
  /** Functions and settings defined by the page script. */
  function loadLib(url: string, done?: () => void, failed?: () => void): void;
  function hideLoading(): void;
  /** Offers the player to try again, for files that the start-up cannot do without. */
  function offerRetry(retry: () => void): void;
  /** Tells the player that this browser can't draw the game, and what helps. */
  function reportNoGraphics(advice?: string): void;
  var bundleName: string;
  var bundleFiles: readonly string[];
  var releaseId: string;
  var pubVer: string | undefined;
  var pubTime: string | undefined;
}
