import { clamp } from 'es-toolkit';
import { Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { EAFCompType, type Entity, FighterComp } from '#src/ecs/core';
import { RenderSystem } from '#src/ecs/render/RenderSystem';
import { MapUtitl } from '#src/map/MapUtitl';
import type { Point } from '../rules/facing';
import { WideView } from './WideView';

/** The ground that the icons and the task bar of the main screen leave free, in metres from the aim of the camera. */
const freeGround = { left: -3.7, right: 5, near: -2, far: 9 } as const;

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
  addCompTo(camera, WideView).narrowest = camera.fieldOfView;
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

/** Moves the view so that all living fighters stand on free ground, with the heroes in its middle if there is room. */
export function keepInView(scene: BaseShowScene, heroes: readonly Entity[], others: readonly Entity[]): void {
  const camera = scene.getCamera();
  const script = camera?.getComponent(CameraFollowScript);
  const followed = heroes.find((hero) => hero[EAFCompType.ModelShowComp]?.isCamFollow)?.[EAFCompType.Transform];
  if (!camera || !script || !followed) return;
  const { x, z } = camera.transform.getForward();
  const [sin, cos] = [x / Math.hypot(x, z), z / Math.hypot(x, z)];
  const placesOf = (fighters: readonly Entity[]) =>
    fighters.flatMap((fighter) => {
      const place = fighter[EAFCompType.Transform];
      if (!place || fighter[EAFCompType.Fighter]?.isDead) return [];
      const [dx, dy] = [place.x - followed.x, place.y - followed.y];
      return { across: dy * sin - dx * cos, ahead: dx * sin + dy * cos };
    });
  const team = placesOf(heroes).map(({ across }) => across);
  if (team.length === 0) return;
  const all = placesOf([...heroes, ...others]);
  const { left, right, near, far } = freeGround;
  const centred = (Math.min(...team) + Math.max(...team) - left - right) / 2;
  const across = aimFor(
    all.map((place) => place.across),
    left,
    right,
    centred,
  );
  const ahead = aimFor(
    all.map((place) => place.ahead),
    near,
    far,
    0,
  );
  script.shiftTo(ahead * sin - across * cos, ahead * cos + across * sin);
}

/** Returns the aim nearest to `wanted` that has all places between two limits, or the best one if they lie too far apart. */
function aimFor(places: readonly number[], from: number, to: number, wanted: number): number {
  const [least, most] = [Math.max(...places) - to, Math.min(...places) - from];
  return least < most ? clamp(wanted, least, most) : (least + most) / 2;
}
