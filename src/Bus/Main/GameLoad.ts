import { ResConfig } from '#src/config/ResConfig';
import { SceneEvent } from '#src/d3/sceneEvents';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { MOST_PROGRESS } from '#src/framework/res/loadBehindView';
import { loadNeeded } from '#src/framework/res/needed';
import { EPostStep } from '#src/framework/startup/EPostStep';
import type { LoadType } from '#src/framework/startup/PreLoad';
import { setItem } from '#src/framework/util/storage';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import {
  chooseFirstMap,
  creationFiles,
  type FirstMap,
  heroFiles,
  mapFiles,
  monsterFiles,
  stageMonsterFiles,
  storyFiles,
} from './firstResources';
import { sortFreeGoup } from './groupOrder';
import { LoadAhead } from './LoadAhead';

declare global {
  interface Modules {
    /** Loaded with the game program, so it does not exist yet on the login screen. */
    gameLoad: GameLoad;
  }
}

type Done = () => void;

const steps: readonly LoadType[] = [
  'initConfig',
  'connectServer',
  'loginServer',
  'loadCreateRole',
  'createRole',
  'loadScene',
  'loadHero',
  'showScene',
];

/** The view that plays stories. */
const STORY_VIEW = 'storyui';
/** Atlases that nearly every window shows, but not the first scene, so it doesn't wait for them. */
const { headicon: GOODS_ICONS, common_tabs_icon: TAB_ICONS } = ResConfig.engineUIRes.atlas;

/**
 * The game's start-up steps, from loading its data to the first scene. The event that ends a step may come before or
 * long after the start-up reaches that step; whichever comes last continues.
 */
@Injectable(moduleInjector)
export class GameLoad extends Module {
  static override readonly _name = 'gameLoad';

  /** Callback for when the player has entered a server. It is set again after a failed login. */
  private onConnected: Done | undefined;
  private onHeroesLoaded: Done | undefined;
  private onSceneShown: Done | undefined;
  private isRoleThere = false;
  private firstMapId = 0;
  private isCompiling = false;
  private readonly ahead = new LoadAhead();

  override afterStart(): void {
    for (const step of steps) m.preLoad.setLoad(step, (done) => this[step](done));
  }

  initConfig(done: Done): void {
    m.yd3Mgr.customInit();
    m.st.parse();
    m.manifest.addFreeGroup(sortFreeGoup);
    m.ueMgr.init();
    this.ahead.open();
    done();
  }

  /** The login screen calls it without `done`, each time the player enters a server. */
  connectServer(done?: Done): void {
    this.onConnected = done ?? this.onConnected;
    const { enterSevId } = m.login;
    if (enterSevId === undefined) {
      this.ahead.start();
      return;
    }
    this.ahead.stop();
    // The login screen has just been hidden.
    void m.preLoad.showLoading();
    if (!this.onConnected) return;
    m.YMain.connectSvr((isConnected) => {
      if (!isConnected) {
        this.showLogin();
        return;
      }
      setItem('serverid', String(enterSevId));
      const goOn = this.onConnected;
      this.onConnected = undefined;
      goOn?.();
    });
  }

  /** Also succeeds for an account without a role. */
  loginServer(done: Done): void {
    m.YMain.loginSvr(false, (isFine) => {
      if (!isFine) {
        this.enterAgain(() => this.loginServer(done));
        return;
      }
      void m.preLoad.showLoading();
      done();
    });
  }

  async loadCreateRole(done: Done): Promise<void> {
    await this.ahead.settle(m.YMain.isNewPlayer());
    if (!m.YMain.isNewPlayer()) {
      done();
      return;
    }
    m.login.pushStepData(EPostStep.loadCreate);
    const needed = await creationFiles();
    this.load(needed, () =>
      loadNeeded(needed, () => {
        // The sounds would hold up the files on a slow line.
        m.audioMgr.preload();
        done();
      }),
    );
  }

  /** The review build continues immediately. Otherwise the step ends when the first story's view is shown. */
  createRole(done: Done): void {
    ELog.d('createRole');
    if (!m.YMain.isNewPlayer()) {
      this.isRoleThere = true;
      done();
      return;
    }
    if (m.env.isBanshu) {
      m.preLoad.hideLoading();
      done();
    } else {
      this.awaitStory(done);
    }
    this.startCreation();
  }

  async loadScene(done: Done): Promise<void> {
    const { mapId, stageId, storyId } = await this.getPreLoadMapId();
    this.firstMapId = mapId;
    const files = [...m.manifest.getGroupUrls('scene'), ...(await mapFiles(mapId)), ...stageMonsterFiles(stageId)];
    this.load(files, () => {
      void m.ecsCtrl.initECS();
      done();
    });
    if (!storyId) return;
    for (const urls of await storyFiles(storyId)) m.manifest.addFreeLoadUrls(urls);
  }

  /** Runs only once the player has a role. */
  async loadHero(done?: Done): Promise<void> {
    this.onHeroesLoaded = done ?? this.onHeroesLoaded;
    const end = this.onHeroesLoaded;
    if (!end || !m.YMain.plyId) return;
    this.onHeroesLoaded = undefined;
    this.load(await this.getPreLoadHeroResUrl(), end);
  }

  /** Runs only once the player has a role. */
  async showScene(done?: Done): Promise<void> {
    this.onSceneShown = done ?? this.onSceneShown;
    const end = this.onSceneShown;
    if (!end || !this.isRoleThere) return;
    this.onSceneShown = undefined;
    // The city and the field have no other menu.
    await new Promise<void>((goOn) => loadNeeded(m.manifest.getGroupUrls('scene'), goOn));
    m.gEventMgr.on(SceneEvent.SHADER_COMPILE, this.onShaderCompile, this);
    await m.YMain.showScene();
    this.ahead.remember(this.firstMapId, m.YMain.isNewPlayer());
    m.gEventMgr.off(SceneEvent.SHADER_COMPILE, this.onShaderCompile, this);
    m.preLoad.hideLoading();
    end();
    for (const icons of [GOODS_ICONS, TAB_ICONS]) m.resMgr.notGc(icons);
    m.resMgr.load(GOODS_ICONS, () => m.resMgr.load(TAB_ICONS));
  }

  /** Frees the 3D resources that are no longer referenced. */
  destoryD3Res(): void {
    m.yd3Mgr.destroyWithLater();
  }

  readonly sortFreeGoup = sortFreeGoup;
  readonly getPreLoadMapId = (): Promise<FirstMap> => chooseFirstMap();
  readonly getPreLoadMapResUrl = mapFiles;
  readonly getPreLoadHeroResUrl = (): Promise<string[]> => heroFiles(this.firstMapId);
  readonly getPreCopyMonsterRes = stageMonsterFiles;
  readonly getPreMonsterRes = monsterFiles;

  private load(urls: readonly string[], done: Done): void {
    this.ahead.note(urls);
    m.preLoad.resetProcess();
    m.resMgr.load(urls, done, (share: number) => m.preLoad.updateLoading(MOST_PROGRESS * share));
  }

  /** Returns to the login screen. `goOn` runs when the player enters a server again. */
  private enterAgain(goOn: Done): void {
    this.onConnected = goOn;
    this.showLogin();
  }

  private showLogin(): void {
    m.login.showLogin(() => this.ahead.start());
  }

  private awaitStory(done: Done): void {
    const onShown = ({ typeKey }: { readonly typeKey: string }): void => {
      if (typeKey !== STORY_VIEW) return;
      m.gEventMgr.off(UIEventKey.UI_SHOWED_EVENT_KEY, onShown);
      m.manifest.breakFreeLoad(false);
      done();
    };
    m.manifest.breakFreeLoad(true);
    m.gEventMgr.on(UIEventKey.UI_SHOWED_EVENT_KEY, onShown);
    // The scene itself is there earlier, but still without the story's camera.
    m.story_m.onBegin.addOnce(() => m.preLoad.hideLoading());
  }

  private startCreation(): void {
    const onEnd = (): void => void (m.YMain.plyId ? this.onRoleCreated() : this.loginNewRole());
    m.role_m.goCreateRole(1, onEnd, () => void this.loadHero());
  }

  /**
   * Handles a role creation that ended without a login. The role may exist anyway and an account has only one, so log
   * in before creating again.
   */
  private loginNewRole(): void {
    m.YMain.loginSvr(true, (isFine) => {
      if (!isFine) this.enterAgain(() => this.loginNewRole());
      else if (m.YMain.plyId) void this.onRoleCreated();
      else this.startCreation();
    });
  }

  /** The story's hall stays until the loading screen is ready. Otherwise the city would show itself half built. */
  private async onRoleCreated(): Promise<void> {
    m.login.pushStepData(EPostStep.create);
    await m.preLoad.showLoading();
    this.isRoleThere = true;
    void this.loadHero();
    void this.showScene();
  }

  private onShaderCompile(share: number): void {
    if (!m.preLoad.isShowLoading()) return;
    if (!this.isCompiling) m.preLoad.resetProcess();
    this.isCompiling = true;
    m.preLoad.updateLoading(share, '编译shader');
  }
}
