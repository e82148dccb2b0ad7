/*
 * Turns scene requests into a visible scene and keeps one controller per class and file. A request
 * first loads its files, then gives up if a newer one has replaced it; only after that is the
 * current scene closed and the next one shown. A scene from another file is then warmed up by a
 * `SceneOpening`, whose outcome becomes that of the request.
 */
import type { Scene3D } from '#d3';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { SceneEvent } from '../sceneEvents';
import type { BaseShowScene, ShowSceneClass } from './BaseShowScene';
import { type SceneLoad, SceneOpening } from './SceneOpening';

export interface SceneRequest {
  readonly type: ShowSceneClass;
  readonly url: string;
  readonly extraUrls: readonly string[];
  readonly loadingView?: ViewClass | null;
  /**
   * Applies to the scene that is being left: its file is freed at once or after a delay.
   */
  readonly destroyNow: boolean;
}

/** Caches the scene controllers and switches between scenes. The latest request wins. */
export class SceneSwitch {
  readonly cache = new Map<string, BaseShowScene>();
  current: BaseShowScene | null = null;
  wantedUrl = '';
  private wantedKey = '';
  private opening: SceneOpening | null = null;

  /** The same file shown by two classes has two keys. */
  keyOf({ sceneType }: ShowSceneClass, url: string): string {
    // For the class type "City", "d3Res/d3Scenes/city.ls" becomes "City:city.ls".
    return url.replace('d3Res/d3Scenes/', `${sceneType}:`);
  }

  async load(request: SceneRequest): Promise<SceneLoad> {
    const { type, url, extraUrls, loadingView } = request;
    const key = this.keyOf(type, url);
    this.wantedUrl = url;
    this.wantedKey = key;
    const urls = [...extraUrls, url].filter(Boolean);
    await new Promise<void>((resolve) => m.resMgr.loadWithShow(urls, resolve, loadingView ?? undefined));
    // A later call may have changed `wantedKey` during the wait. Two requests with the same key
    // both pass.
    if (key !== this.wantedKey) return 'dropped';
    // Returning before `open` leaves the current scene untouched when the file is missing.
    if (url && !m.resMgr.getRes(url)) {
      ELog.e(`[场景初始化]场景资源不存在:${url}`);
      return 'failed';
    }
    const outcome = await this.open(request, key, urls);
    if (outcome === 'shown') m.gEventMgr.event(SceneEvent.LOADED);
    return outcome;
  }

  /** Sets up a new controller. */
  init(scene: BaseShowScene, key: string): void {
    const { node, resUrl } = scene;
    node.name = key;
    this.cache.set(key, scene);
    const d3Scene = resUrl ? m.resMgr.getRes<Scene3D>(resUrl) : m.yd3Mgr.createEmptyScene();
    if (!d3Scene) ELog.e(`[场景初始化]场景资源不存在:${resUrl}`);
    // `destoryScene` also clears the controller's camera, so it must run before the new scene is
    // set.
    if (scene.getD3Scene() && scene.getD3Scene() !== d3Scene) scene.destoryScene();
    scene.setD3Scene(d3Scene);
    scene.onInit();
    m.gLayerMgr.addToLayerByType(node, scene.layerType);
  }

  show(scene: BaseShowScene): void {
    this.current = scene;
    scene.show();
  }

  close(destroyNow?: boolean, keptUrl?: string, exceptedKey?: string): void {
    const { current, opening } = this;
    this.current = null;
    this.opening = null;
    opening?.drop();
    // A locked scene stays in the cache, where `open` finds it again.
    if (current?.lock) current.hide();
    else if (current) this.destroy(current.node.name, destroyNow, keptUrl, exceptedKey);
  }

  destroy(key: string, destroyNow?: boolean, keptUrl?: string, exceptedKey?: string): void {
    if (key === exceptedKey) return;
    this.cache.get(key)?.destoryScene(destroyNow, keptUrl);
    this.cache.delete(key);
  }

  private async open(request: SceneRequest, key: string, urls: string[]): Promise<SceneLoad> {
    const { type, url, loadingView, destroyNow } = request;
    // A second request for the same scene joins the first.
    if (this.opening && this.current?.node.name === key) return this.opening.finished;
    // Must be read before `close`, which sets `current` to null.
    const urlBefore = this.current?.resUrl;
    // The URL keeps a shared file loaded, and the key keeps the controller if the same scene is
    // requested again.
    this.close(destroyNow, url, key);
    let scene = this.cache.get(key);
    if (!scene || scene.isDestroyed) {
      scene = new type(url);
      this.init(scene, key);
    }
    this.show(scene);
    const d3Scene = scene.getD3Scene();
    // No warm-up is needed when the file was already on show.
    if (!d3Scene || scene.resUrl === urlBefore) return 'shown';
    const opening = new SceneOpening(scene, d3Scene, { urls, loadingView });
    this.opening = opening;
    const outcome = await opening.finished;
    // A newer request may have stored its own opening during the wait, and that one must stay.
    if (this.opening === opening) this.opening = null;
    return outcome;
  }
}
