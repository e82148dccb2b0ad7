import { type RunningEngine, startEngine } from '../engine/browser';
import { EGFApp } from '../framework/app/EGFApp';
import type { ModuleClass } from '../framework/app/Module';
import { AudioMgr } from '../framework/audio/AudioMgr';
import { EEnv } from '../framework/env/Env';
import { EnvMgr } from '../framework/env/EnvMgr';
import { GEventMgr } from '../framework/events/GEventMgr';
import { LoginModule } from '../framework/login/LoginModule';
import { NetModule } from '../framework/network/NetModule';
import { ErrMgr } from '../framework/platform/ErrMgr';
import { QvPlatformAdapter } from '../framework/platform/QvPlatformAdapter';
import { ScreenModule } from '../framework/platform/ScreenModule';
import { Manifest } from '../framework/res/Manifest';
import { ResMgr } from '../framework/res/ResMgr';
import { PreLoad } from '../framework/startup/PreLoad';
import { RuntimeMgr } from '../framework/time/RuntimeMgr';
import { LUEMgr } from '../ui/effects/LUEMgr';
import { GLayerMgr } from '../ui/layers/GLayerMgr';
import { LayerType } from '../ui/layers/LayerType';
import { LUIMgr } from '../ui/manager/LUIMgr';
import { LPoolMgr } from '../ui/pool/LPoolMgr';
import { LD3SkinMgr } from '../ui/skin/LD3SkinMgr';
import { LSkinMgr } from '../ui/skin/LSkinMgr';

declare global {
  /** The application object of both programs. */
  var app: EGFApp;
}

/** In the order in which they start. */
const frameworkModules: readonly (ModuleClass | readonly [type: ModuleClass, argument: unknown])[] = [
  EnvMgr,
  ErrMgr,
  ScreenModule,
  RuntimeMgr,
  LUIMgr,
  LPoolMgr,
  GEventMgr,
  ResMgr,
  LSkinMgr,
  LD3SkinMgr,
  [GLayerMgr, LayerType],
  AudioMgr,
  LUEMgr,
  NetModule,
  LoginModule,
  Manifest,
  PreLoad,
  QvPlatformAdapter,
];

/** The boot program: the engine and the framework's managers, the last of which starts everything else. */
export class AppLogin {
  private engine!: RunningEngine;

  async startUp(): Promise<void> {
    await this.initEngine();
    await this.initApp();
  }

  async initEngine(): Promise<void> {
    this.engine = await startEngine();
  }

  async initApp(): Promise<void> {
    globalThis.app = new EGFApp(m);
    this.loadModules();
    await app.startUp();
    ELog.i('启动成功');
    m.uiMgr.showWithLoadingUI = !m.env.isEnv(EEnv.native);
    if (m.env.env.showFPS) this.engine.showStatistics();
  }

  loadModules(): void {
    for (const entry of frameworkModules) {
      const [type, argument] = typeof entry === 'function' ? [entry] : entry;
      app.loadModule(type, argument);
    }
  }
}
