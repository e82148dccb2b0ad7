import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { MapUtitl } from '#src/map/MapUtitl';
import { JUMP_P_PREID, SPRINT_P_PREID } from '#src/map/mapPoints';
import type { Point } from './rules/facing';

/** Type of the rows of `cfg_monster` that mark where waves of monsters stand. */
const WAVE_POINT = 7;

/** The scene for field, wave and replayed fights, with the map points that they need. */
export class FieldFightScene extends BaseShowScene {
  static override readonly sceneType: string = 'FieldFightScene';

  mapId = 0;
  monsterPoints: readonly Point[] = [];
  /** Jump points by wave point index. Most waves have none. */
  private jumpPoints: readonly (Point | undefined)[] = [];
  private sprintPoints: readonly (readonly Point[])[] = [];

  initHelpPoints(mapId: number): void {
    const { ins } = MapUtitl;
    this.mapId = mapId;
    this.monsterPoints = ins.getPointsByType(mapId, WAVE_POINT).map(({ poss }) => this.onGround(poss[0]!));
    this.jumpPoints = this.monsterPoints.map((_, i) => {
      const [point] = ins.getPointsById(mapId, JUMP_P_PREID + i);
      return point && this.onGround(point);
    });
    this.sprintPoints = this.monsterPoints.map((_, i) => ins.getPointsById(mapId, SPRINT_P_PREID + i));
  }

  getMonsterBornPoints(index: number): Point | undefined {
    return this.monsterPoints[index];
  }
  getNextJumpPoints(index: number): Point | undefined {
    return this.jumpPoints[index];
  }
  /** Returns a copy, because the caller removes points from it. */
  getFieldNextHeroPointV2(index: number): Point[] {
    return [...(this.sprintPoints[index] ?? [])];
  }

  /** Caches the ground height in advance, while the scene is still covered. */
  private onGround({ x, y }: Point): Point {
    const scene = this.getD3Scene();
    if (scene) MapUtitl.ins.getHeight(this.mapId, scene, { x, y });
    return { x, y };
  }
}
