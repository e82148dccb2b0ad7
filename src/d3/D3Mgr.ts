import {
  Camera3D,
  createBox,
  createSphere,
  type Prefab3D,
  RaycastUtil,
  Resource3D,
  Scene3D,
  type Sprite3D,
  type Vector3,
} from '#d3';
import { timer } from '#engine';
import { Module } from '#src/framework/app/Module';
import type { Urls } from '#src/framework/res/ResMgr';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import type { D3SpriteCtrl } from './models/D3SpriteCtrl';

export type SpriteCtrlClass<Ctrl extends D3SpriteCtrl = D3SpriteCtrl> = new (sprite: Sprite3D, url: string) => Ctrl;

/** Loads 3D files and creates sprites from them. */
export class D3Mgr extends Module {
  readonly raycastUtil = new RaycastUtil();
  private isSweepPending = false;

  getModelUrl(name: string): string {
    return `d3Res/d3Models/${name}.lh`;
  }

  getEffectUrl(name: string): string {
    return `d3Res/d3Effects/${name}.lh`;
  }

  getSceneUrl(name: string): string {
    return `d3Res/d3Scenes/${name}.ls`;
  }

  loadD3(urls: Urls, done?: () => void, loadingView?: ViewClass | null, onError?: (url: string) => void): void {
    m.resMgr.loadWithShow(urls, done, loadingView ?? undefined, onError);
  }

  // ── Sprites of loaded prefabs ──

  /** Returns undefined if the prefab is not loaded. */
  inst3DSprite<Ctrl extends D3SpriteCtrl>(
    url: string,
    type: SpriteCtrlClass<Ctrl>,
    parent?: Sprite3D | null,
    keepWorld = false,
    position?: Vector3,
  ): Ctrl | undefined {
    const prefab = m.resMgr.getRes<Prefab3D>(url);
    if (!prefab) return undefined;
    const sprite = namedPart(prefab.clone(), url);
    parent?.addChild(sprite, keepWorld);
    if (position) sprite.transform.position = position;
    return new type(sprite, url);
  }

  async inst3DSpriteAsync<Ctrl extends D3SpriteCtrl>(
    url: string,
    type: SpriteCtrlClass<Ctrl>,
    parent?: Sprite3D | null,
    keepWorld?: boolean,
    position?: Vector3,
    loadingView?: ViewClass | null,
  ): Promise<Ctrl | undefined> {
    await new Promise<void>((resolve) => this.loadD3([url], resolve, loadingView));
    return this.inst3DSprite(url, type, parent, keepWorld, position);
  }

  /** Wraps the loaded resource itself instead of a clone, so there can be only one. */
  create3DSprite<Ctrl extends D3SpriteCtrl>(url: string, type: SpriteCtrlClass<Ctrl>): Ctrl | undefined {
    const prefab = m.resMgr.getRes<Prefab3D>(url);
    return prefab && new type(prefab.removeSelf(), url);
  }

  /** Registers a sprite factory with `gPoolMgr` under `sign`. An existing factory is kept. */
  createSp3DPool(url: string, type: SpriteCtrlClass, sign = url): void {
    m.gPoolMgr.createByFunc(sign, () => this.inst3DSprite(url, type));
    m.gPoolMgr.limitToRecent(sign);
  }

  /** Fills the pools of loaded prefabs, unless they already hold more than `count` sprites. */
  preCreateD3Sprite(urls: readonly string[], count: number | undefined, type: SpriteCtrlClass): void {
    for (const url of urls) {
      if (!m.resMgr.getRes(url)) {
        ELog.w(`资源未加载${url}`);
        continue;
      }
      const waiting = m.gPoolMgr.getPoolBySign(url);
      if (waiting && waiting.length > (count ?? 2)) continue;
      this.createSp3DPool(url, type);
      m.gPoolMgr.preCreate(url, count ?? 2);
    }
  }

  // ── Objects built in code ──

  createEmptyScene(): Scene3D {
    const scene = new Scene3D();
    const camera = scene.addChild(new Camera3D());
    camera.nearPlane = 0.1;
    camera.farPlane = 100;
    camera.transform.setPosition(0, 0, 5);
    return scene;
  }

  createBox(width: number, height: number, depth: number): Sprite3D {
    return createBox(width, height, depth);
  }

  createSphere(radius: number): Sprite3D {
    return createSphere(radius);
  }

  // ── Unused meshes, materials and textures ──

  destroyUnUseD3Res(): void {
    if (this.isSweepPending) timer.runCallLater(this, this.sweepLater);
    else Resource3D.destroyUnused((url) => url.includes('d3Res/'));
  }

  /** Schedules one sweep for the end of this frame, however often it is called. */
  destroyWithLater(): void {
    this.isSweepPending = true;
    timer.callLater(this, this.sweepLater);
  }

  private sweepLater(): void {
    this.isSweepPending = false;
    this.destroyUnUseD3Res();
  }
}

/** Some prefabs wrap their content in a root with a different name. Returns the content. */
function namedPart(root: Sprite3D, url: string): Sprite3D {
  const inner = root.name && url.includes(root.name) ? null : root.getChildAt(0);
  if (!inner) return root;
  inner.removeSelf();
  root.destroy();
  return inner;
}
