import { Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { EAFCompType, type Entity, FighterComp } from '#src/ecs/core';
import { RenderSystem } from '#src/ecs/render/RenderSystem';
import { MapUtitl } from '#src/map/MapUtitl';
import type { Point } from '../rules/facing';

/** Looks at a place of the map, as far away as the map asks for and as wide as the team needs. */
export function lookAtPlace(
  scene: BaseShowScene,
  mapId: number,
  { x, y }: Point,
  teamSize: number,
  /** Of the map's own views for fights. */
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

/** The camera moves with whom it follows, from now on. */
export function startCamera(): void {
  const system = m.ecsCtrl.world.getSys(RenderSystem._name);
  if (system instanceof RenderSystem) system.startUpdateCam();
}

/** Follows the first who fights hand to hand: there the fight is. Answers who it is. */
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
