import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { MapUtitl } from '#src/map/MapUtitl';
import { BORN_P_ID, BORN_P_ID2, M_BORN_P_ID } from '#src/map/mapPoints';
import type { Point } from '../rules/facing';

/** Types of the rows of `cfg_monster` that mark where fighters stand. */
const OWN_STAND = 9;
const OTHER_STAND = 14;

const nowhere: Point = { x: 0, y: 0 };

/** The scene for boss fights, with the positions of the boss, the player's team and other players. */
export class BossFightScene extends BaseShowScene {
  static override readonly sceneType = 'BossFightScene';

  mapId = 0;
  heroPoint = nowhere;
  bossPoint = nowhere;
  heroStandPoints: readonly Point[] = [];
  otherBornPoints: readonly Point[] = [];
  otherStandPoints: readonly Point[] = [];

  override onInit(): void {
    const scene = this.getD3Scene();
    if (!scene) return;
    scene.fog.enable = false;
    const camera = scene.cameras.find(({ name, parent }) => name === 'camera' && parent?.name === 'helpers');
    if (camera) this.setCamera(camera);
  }

  override show(): void {
    super.show();
    this.useFirstCamera();
  }

  initHelpPoints(mapId: number): void {
    const { ins } = MapUtitl;
    const first = (id: number): Point => ins.getPointsById(mapId, id)[0] ?? nowhere;
    const firstOfEach = (type: number): Point[] => ins.getPointsByType(mapId, type).map(({ poss }) => poss[0]!);
    this.mapId = mapId;
    this.heroPoint = first(BORN_P_ID);
    this.bossPoint = first(M_BORN_P_ID);
    this.heroStandPoints = firstOfEach(OWN_STAND);
    this.otherBornPoints = ins.getPointsById(mapId, BORN_P_ID2);
    this.otherStandPoints = firstOfEach(OTHER_STAND);
  }

  getBossBornPoint(): Point {
    return this.bossPoint;
  }
  getSelfBornPoint(): Point {
    return this.heroPoint;
  }
  /** Returns a copy, because the caller removes points from it. */
  getStandPoints(): Point[] {
    return this.heroStandPoints.map(({ x, y }) => ({ x, y }));
  }
  getOtherBornPoint(): readonly Point[] {
    return this.otherBornPoints;
  }
}
