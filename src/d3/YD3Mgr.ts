import type { Scene3D } from '#d3';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import type { Urls } from '#src/framework/res/ResMgr';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { D3Mgr } from './D3Mgr';
import { openMaterials } from './openMaterials';
import { ShaderCompile } from './ShaderCompile';
import type { BaseShowScene, ShowSceneClass } from './scene/BaseShowScene';
import type { SceneLoad } from './scene/SceneOpening';
import { SceneSwitch } from './scene/SceneSwitch';

declare global {
  interface Modules {
    yd3Mgr: YD3Mgr;
  }
}

export const FOCUS_MODEL_LAYER = 1;
export const EFFECT_LAYER = 2;
export const UN_FOCUS_MODEL_LAYER = 3;

/** The entry point for 3D scenes, models and effects. */
@Injectable(moduleInjector)
export class YD3Mgr extends D3Mgr {
  static override readonly _name = 'yd3Mgr';

  private readonly scenes = new SceneSwitch();

  /** Registers the game's materials once. Their shader sources must already be loaded. */
  customInit(): void {
    openMaterials();
  }

  /** Loads the files and compiles their shaders before calling `done`. */
  override loadD3(
    urls: Urls,
    done?: () => void,
    loadingView?: ViewClass | null,
    onError?: (url: string) => void,
  ): void {
    if (!urls?.length) {
      done?.();
      return;
    }
    // A single URL is a model for a UI screen, which does not wait for shaders.
    const compiled = typeof urls === 'string' ? [] : urls;
    const compile = () => ShaderCompile.addShaderCompile({ urls: compiled, loadingView, done });
    super.loadD3(urls, compile, loadingView, onError);
  }

  // ── Scenes ──

  get sceneCache(): ReadonlyMap<string, BaseShowScene> {
    return this.scenes.cache;
  }

  get curSceneCtr(): BaseShowScene | null {
    return this.scenes.current;
  }

  /** URL of the most recently requested scene. */
  get sceneUrl(): string {
    return this.scenes.wantedUrl;
  }

  /**
   * Loads a scene to replace the current one, which stays visible until then. Always resolves, with "dropped" if
   * another scene was requested meanwhile or this one was closed.
   */
  loadScene(
    type: ShowSceneClass,
    url: string,
    extraUrls?: readonly string[] | null,
    loadingView?: ViewClass | null,
    destroyNow = true,
  ): Promise<SceneLoad> {
    return this.scenes.load({ type, url, extraUrls: extraUrls ?? [], loadingView, destroyNow });
  }

  getCurShowScene(): BaseShowScene | null {
    return this.scenes.current;
  }

  getD3Scene(): Scene3D | null {
    return this.scenes.current?.getD3Scene() ?? null;
  }

  getD3SceneKey(type: ShowSceneClass, url: string): string {
    return this.scenes.keyOf(type, url);
  }

  getSceneByName(key: string): BaseShowScene | undefined {
    return this.scenes.cache.get(key);
  }

  initScene(scene: BaseShowScene, key: string): void {
    this.scenes.init(scene, key);
  }

  showScene(scene: BaseShowScene): void {
    this.scenes.show(scene);
  }

  /** Hides a locked scene and destroys any other. The scene file is freed immediately or after a delay. */
  closeCurShowScene(destroyNow?: boolean, keptUrl?: string, exceptedKey?: string): void {
    this.scenes.close(destroyNow, keptUrl, exceptedKey);
  }

  destroySceneCtrl(key: string, destroyNow = true, keptUrl?: string, exceptedKey?: string): void {
    this.scenes.destroy(key, destroyNow, keptUrl, exceptedKey);
  }
}
