/*
 * Brings the program up in two awaited steps: first the engine, then the application object with
 * its framework modules. A failure in the engine step is reported and thrown again, so the second
 * step never runs without an engine. The module list decides the order in which classes are handed
 * to the application, and the managers on `m` are used only after the application's own start has
 * been awaited.
 */
import { type RunningEngine, startEngine } from '#src/engine/browser';
import { EGFApp } from '#src/framework/app/EGFApp';
import type { ModuleClass } from '#src/framework/app/Module';
import { AudioMgr } from '#src/framework/audio/AudioMgr';
import { EEnv } from '#src/framework/env/Env';
import { EnvMgr } from '#src/framework/env/EnvMgr';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { LoginModule } from '#src/framework/login/LoginModule';
import { NetModule } from '#src/framework/network/NetModule';
import { ErrMgr } from '#src/framework/platform/ErrMgr';
import { QvPlatformAdapter } from '#src/framework/platform/QvPlatformAdapter';
import { ScreenModule } from '#src/framework/platform/ScreenModule';
import { Manifest } from '#src/framework/res/Manifest';
import { ResMgr } from '#src/framework/res/ResMgr';
import { PreLoad } from '#src/framework/startup/PreLoad';
import { RuntimeMgr } from '#src/framework/time/RuntimeMgr';
import { LUEMgr } from '#src/ui/effects/LUEMgr';
import { GLayerMgr } from '#src/ui/layers/GLayerMgr';
import { LayerType } from '#src/ui/layers/LayerType';
import { LUIMgr } from '#src/ui/manager/LUIMgr';
import { LPoolMgr } from '#src/ui/pool/LPoolMgr';
import { LD3SkinMgr } from '#src/ui/skin/LD3SkinMgr';
import { LSkinMgr } from '#src/ui/skin/LSkinMgr';

declare global {
  /** The application object, shared by the boot program and the game program. */
  var app: EGFApp;
}

/** The framework's managers, in start order. */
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

/** The boot program. Starts the engine and the framework's managers; the last manager starts everything else. */
export class AppLogin {
  /**
   * Set by `initEngine` and read at the end of `initApp`, so the two can't change places.
   */
  private engine!: RunningEngine;

  async startUp(): Promise<void> {
    await this.initEngine();
    await this.initApp();
  }

  async initEngine(): Promise<void> {
    try {
      this.engine = await startEngine();
      // The handler needs a running engine, so a failed start goes to the `catch` below instead
      // and gets the default message.
      this.engine.onLostForGood = () => reportNoGraphics('画面已中断\n请重新载入');
    } catch (error) {
      reportNoGraphics();
      // Thrown again so that `startUp` stops here and its caller sees the failure.
      throw error;
    }
  }

  async initApp(): Promise<void> {
    // `loadModules` reads the global `app`, so it has to be set first.
    globalThis.app = new EGFApp(m);
    this.loadModules();
    await app.startUp();
    ELog.i('启动成功');
    m.uiMgr.showWithLoadingUI = !m.env.isEnv(EEnv.native);
    if (m.env.env.showFPS) this.engine.showStatistics();
  }

  loadModules(): void {
    for (const entry of frameworkModules) {
      // A bare class is a function and a pair is an array. For a bare class `argument` stays
      // undefined, while `GLayerMgr` gets `LayerType`.
      const [type, argument] = typeof entry === 'function' ? [entry] : entry;
      app.loadModule(type, argument);
    }
  }
}
