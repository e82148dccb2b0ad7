import { delay } from 'es-toolkit';
import { Module } from '../app/Module';
import { loadNeeded } from '../res/needed';
import type { EPostStep } from '../startup/EPostStep';
import { LoginCache } from './LoginCache';
import { LoginProxy } from './LoginProxy';
import { LoginUIView } from './LoginUIView';
import { ServerListUIView } from './ServerListUIView';
import type { ServerRecord } from './ServerRecord';

declare global {
  interface Modules {
    login: LoginModule;
  }
}

const backgrounds = ['uiRes/loginBg1.jpg', 'uiRes/loginBg2.jpg', 'uiRes/loginBg3.jpg'] as const;
const gameNameImg = 'uiRes/login_name.png';
const screenFiles = [
  'Scenes/login/LoginView.scene',
  'Scenes/login/Notice.scene',
  'Scenes/login/ServerList.scene',
  'res/atlas/uiRes/loginPre.atlas',
  'uiRes/common2/ty_lab_tip_bg.png',
];
/** The login screen opens without its title and background if they take longer. */
const PICTURES_MS = 3000;

/** Runs the login flow from the first screen to a game server. */
export class LoginModule extends Module {
  static override readonly _name = 'login';

  readonly gameNameImg = gameNameImg;
  /** A random background for each start. */
  readonly bgSkin = backgrounds[Math.floor(Math.random() * backgrounds.length)]!;
  readonly cache = new LoginCache();
  readonly proxy = new LoginProxy(this.cache);
  /** The server that the player has entered. */
  curServer: ServerRecord | undefined;
  enterSevId: number | undefined;
  account_id = '';

  get isViewShow(): boolean {
    return m.uiMgr.isShowing(LoginUIView);
  }

  loadLoginUI(callback: () => void): void {
    const pictures = new Promise<void>((done) => m.resMgr.load([gameNameImg, this.bgSkin], () => done()));
    loadNeeded(screenFiles, () => void Promise.race([pictures, delay(PICTURES_MS)]).then(callback));
  }

  showLogin(callback?: () => void): void {
    m.preLoad.hideLoading();
    void m.uiMgr.showUI(LoginUIView).then(() => {
      if (m.platform.data.openId) m.uiMgr.updateUI(LoginUIView);
      callback?.();
    });
  }

  /** Calls back immediately if nobody is signed in, and never if the request fails. */
  reqHistServerList(callback?: () => void): void {
    if (!m.platform.data.openId) {
      callback?.();
      return;
    }
    this.proxy.reqHistServerList(() => {
      m.uiMgr.shownUI(LoginUIView)?.onUpdateUI();
      m.uiMgr.shownUI(ServerListUIView)?.onUpdateUI();
      callback?.();
    });
  }

  /** Selects the server that the login screen offers. */
  selectServer(server: ServerRecord): void {
    this.cache.updateSelect(server);
    m.uiMgr.updateUI(LoginUIView);
  }

  /** Enters a server. If the game program is still loading, the start-up sequence connects later. */
  connectSev(server: ServerRecord, callback?: () => void): void {
    this.curServer = server;
    this.enterSevId = server.id;
    this.account_id = m.platform.data.openId;
    if (m.gameLoad) {
      m.gameLoad.connectServer();
      return;
    }
    void m.preLoad.showLoading();
    callback?.();
  }

  pushStepData(step: EPostStep): void {
    this.proxy.pushStepData(step);
  }
}
