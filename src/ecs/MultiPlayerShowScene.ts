/*
 * Shows a map in which the player walks: it remembers the map and its birth point and turns clicks
 * into ground positions. `initMap` has to run first, since until then the map id is 0 and there is
 * no birth point. Night is set in the same call, if the 3D scene exists by then.
 */
import { getHitResult } from '#d3';
import { Signal, stage } from '#engine';
import type { Point } from '#src/battle/rules/facing';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { setNight } from '#src/d3/scene/nightfall';
import { GROUND_LAYER } from '#src/map/clientMapServices';
import { MapUtitl } from '#src/map/MapUtitl';
import { NEWER_MAP_ID } from '#src/map/mapIds';

/** The scene of a safe map, where the player walks around. */
export class MultiPlayerShowScene extends BaseShowScene {
  static override readonly sceneType = 'MultiPlayerShowScene';
  /** Fired when the scene is hidden, so that the map's views can close. */
  static readonly onHideSignal = new Signal();

  private _mapId = 0;
  private heroPoint: Point | undefined;

  get mapId(): number {
    return this._mapId;
  }

  initMap(mapId: number): void {
    this._mapId = mapId;
    [this.heroPoint] = MapUtitl.ins.getSelfBornPoint(mapId);
    const scene = this.getD3Scene();
    if (scene) setNight(scene, mapId === NEWER_MAP_ID);
  }

  getSelfBornPoint(): Point | undefined {
    return this.heroPoint;
  }

  override show(): void {
    super.show();
    this.useFirstCamera();
  }

  override hide(): void {
    // Listeners are told before the base class hides the scene.
    MultiPlayerShowScene.onHideSignal.dispatch();
    super.hide();
  }

  /** Returns the ground position under the pointer. */
  onClickTerrain(): Point | undefined {
    const camera = this.getCamera();
    const scene = this.getD3Scene();
    if (!camera || !scene) return undefined;
    const hit = getHitResult();
    m.yd3Mgr.raycastUtil.rayCast(scene, camera.stageToRay(stage.mouseX, stage.mouseY), hit, undefined, GROUND_LAYER);
    // The ground lies in x and z, so the hit's z becomes the point's y. A click beside the ground
    // gives undefined.
    return hit.isHit ? { x: hit.point.x, y: hit.point.z } : undefined;
  }
}
