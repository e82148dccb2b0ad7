import { atlases, versions } from '#assets';
import { timer } from '#engine';
import { Module } from '../app/Module';
import { EEnv } from '../env/Env';
import { MOST_PROGRESS } from '../res/loadBehindView';
import { EGroup } from '../res/Manifest';
import { insist, loadNeeded } from '../res/needed';
import { EPostStep } from './EPostStep';
import { LoadingScreen } from './LoadingScreen';
import { LoadingUIViewV2 } from './LoadingUIViewV2';
import { type Step, type StepFunction, StepSequence } from './StepSequence';

declare global {
  interface Modules {
    preLoad: PreLoad;
  }
}

/** Steps that the game program supplies. */
export type LoadType =
  | 'initConfig'
  | 'connectServer'
  | 'loginServer'
  | 'loadCreateRole'
  | 'createRole'
  | 'loadScene'
  | 'loadHero'
  | 'showScene';

const loadingFiles = [...LoadingUIViewV2.ress, 'Scenes/loading/WaitChangeView.scene'];

/** Frames that the first picture of the game takes. */
const FIRST_FRAMES = 2;

/** Runs the start-up from the first frame to the first scene, behind the loading screen. */
export class PreLoad extends Module {
  static override readonly _name = 'preLoad';

  private readonly screen = new LoadingScreen();
  private readonly steps = new StepSequence(this.ownSteps(), () => this.updateLoading());
  /** Finishes the sign-in step, which the login screen may retry. */
  private endSdkStep: (() => void) | undefined;

  /** Starts the steps without awaiting them, since most wait for managers that start after this one. */
  override afterStart(): void {
    m.platform.init();
    m.login.pushStepData(EPostStep.init);
    this.steps.run();
  }

  /** Supplies a step of the game program. `load` receives a callback to call when it is done. */
  setLoad(type: LoadType, load: StepFunction): void {
    this.steps.supply(type, load);
  }

  /** Signs in through the channel and fetches the player's servers. `isStep` is true when run as a start-up step. */
  loadSdk(done: () => void, isStep = true): void {
    m.platform.startup(() => {
      m.env.postOpenId();
      m.login.reqHistServerList(() => {
        m.login.pushStepData(EPostStep.sdk);
        done();
        if (!isStep) this.endSdkStep?.();
      });
    });
  }

  showLoading(): Promise<void> {
    return this.screen.show().then(() => this.updateLoading());
  }

  hideLoading(): void {
    this.screen.hide();
  }

  isShowLoading(): boolean {
    return this.screen.isShown;
  }

  /** Updates the loading screen, by default with the start-up's progress and current step. */
  updateLoading(progress = Math.min(MOST_PROGRESS, this.steps.progress), label = this.steps.label): void {
    this.screen.update(progress, label);
  }

  /** Restarts the bar from zero. */
  resetProcess(): void {
    this.screen.reset();
  }

  reload(): void {
    location.reload();
  }

  private ownSteps(): Step[] {
    const blocked = true;
    return [
      { label: '加载首包版本', blocked, load: loadBootVersion },
      { label: '加载loadingUI', load: (done) => this.openLoadingScreen(done) },
      { label: '加载LoginUI', blocked, load: (done) => this.openLogin(done) },
      { label: '登陆SDK', blocked, load: (done) => this.signIn(done) },
      { label: '加载分包', load: loadGame },
      { label: '加载版本', blocked, load: loadVersion },
      { label: '加载图集配置', load: loadAtlasMaps },
      { label: '加载资产列表', blocked, load: (done) => m.manifest.loadManifest(done) },
      { label: '加载公共资源', blocked, load: loadCommon },
      { label: '解压配置', blocked, type: 'initConfig' },
      { label: '连接服务器', blocked, type: 'connectServer' },
      { label: '登陆服务器', blocked, type: 'loginServer' },
      { label: '加载创角', blocked, type: 'loadCreateRole' },
      { label: '创角', blocked, type: 'createRole' },
      { label: '加载场景', blocked, type: 'loadScene' },
      { label: '加载角色', blocked, type: 'loadHero' },
      { label: '进入场景', type: 'showScene' },
    ];
  }

  private openLoadingScreen(done: () => void): void {
    loadNeeded(loadingFiles, () => {
      const isCovered = m.login.isViewShow;
      if (isCovered) this.screen.prepare();
      // The page's splash stays until the first picture is drawn, as there is only black behind it.
      void (isCovered ? Promise.resolve() : this.showLoading()).finally(() =>
        timer.frameOnce(FIRST_FRAMES, this, () => m.env.hideEnvLoading()),
      );
      done();
    });
  }

  private openLogin(done: () => void): void {
    m.login.loadLoginUI(() =>
      m.login.showLogin(() => {
        this.hideLoading();
        done();
      }),
    );
  }

  private signIn(done: () => void): void {
    this.endSdkStep = done;
    this.loadSdk(done);
  }
}

const loadBootVersion = (done: () => void): void => insist((end) => versions.enable(bootVersionFile(), end), done);

/** The file name includes the release, so that no cache can return an outdated version. */
function bootVersionFile(): string {
  const { pubVer, pubTime } = m.env;
  if (pubVer && pubTime) return `version_login-${pubVer}-${pubTime}.json`;
  return m.env.isEnv(EEnv.native) ? 'version_login.json' : `version_login.json?v=${Date.now()}`;
}

/** Both lines are logged as errors, so that they appear even when only errors are logged. */
function loadGame(done: () => void): void {
  ELog.e('subpackage load');
  m.env.loadSubPkg(() => {
    ELog.e('subpackage loaded');
    done();
  });
}

function loadVersion(done: () => void): void {
  insist(
    (end) => versions.enable('version.json', end),
    () => {
      m.audioMgr.init();
      done();
    },
  );
}

function loadAtlasMaps(done: () => void): void {
  const enable = (file: string, next: () => void) => insist((end) => atlases.enable(file, end), next);
  enable('fileconfig_login.json', () => enable('fileconfig.json', done));
}

function loadCommon(done: () => void): void {
  const groups = [EGroup.common, EGroup.config, EGroup.fnt, EGroup.shader];
  loadNeeded(
    groups.flatMap((group) => m.manifest.getGroupUrls(group)),
    done,
  );
}
