import { clamp } from 'es-toolkit';
import { Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { EAFCompType, type Entity, FighterComp } from '#src/ecs/core';
import { RenderSystem } from '#src/ecs/render/RenderSystem';
import { MapUtitl } from '#src/map/MapUtitl';
import type { Point } from '../rules/facing';

/** Metres by which the view may leave the followed hero, who must stay on a narrow screen. */
const MAX_SHIFT = 3;

/** Points the camera at a map position, with the map's camera offset and a field of view that fits the team. */
export function lookAtPlace(
  scene: BaseShowScene,
  mapId: number,
  { x, y }: Point,
  teamSize: number,
  /** Index into the map's fight camera offsets. */
  instance?: number,
): void {
  const camera = scene.getCamera();
  const d3Scene = scene.getD3Scene();
  if (!camera || !d3Scene) return;
  const script = addCompTo(camera, CameraFollowScript);
  script.setFollowLerpByMapId(mapId, instance);
  const place = new Vector3(x, MapUtitl.ins.getHeight(mapId, d3Scene, { x, y }) ?? 0, y);
  script.unfollowLookAt(script.calulateCameraLerp(place).clone(), place);
  script.setFovByMemberNum(teamSize);
}

/** Starts updating the camera so that it follows its target. */
export function startCamera(): void {
  const system = m.ecsCtrl.world.getSys(RenderSystem._name);
  if (system instanceof RenderSystem) system.startUpdateCam();
}

/** Makes the camera follow the first melee fighter, who is where the action is. Returns the followed fighter. */
export function followTeam(team: readonly Entity[]): Entity | undefined {
  const chosen =
    team.find((entity) => FighterComp.isMeleeFighter(entity) && !entity[EAFCompType.Fighter]?.masterEntityId) ??
    team[0];
  for (const entity of team) {
    const model = entity[EAFCompType.ModelShowComp];
    if (model) model.isCamFollow = entity === chosen;
  }
  return chosen;
}

/** Centres the view between the outermost heroes, since the followed one often stands at the team's edge. */
export function centreTeam(scene: BaseShowScene, team: readonly Entity[], followed: Point): void {
  const offsets = team.map((hero) => (hero[EAFCompType.Transform]?.x ?? followed.x) - followed.x);
  const middle = (Math.min(0, ...offsets) + Math.max(0, ...offsets)) / 2;
  scene
    .getCamera()
    ?.getComponent(CameraFollowScript)
    ?.shiftTo(clamp(middle, -MAX_SHIFT, MAX_SHIFT));
}
