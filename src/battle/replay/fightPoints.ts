import { MapUtitl } from '#src/map/MapUtitl';
import { BORN_P_ID, BORN_P_ID2, CAMERA_LOOK_AT, STAND_P_ID1, STAND_P_ID2 } from '#src/map/mapPoints';
import type { Point } from '../rules/facing';

/** The spawn and stand points of both teams, and the point that the camera looks at. */
export interface FightPoints {
  readonly ownBorn: Point;
  readonly enemyBorn: Point;
  readonly ownStand: Point;
  readonly enemyStand: Point;
  readonly middle: Point;
  readonly bornMiddle: Point;
}

const ids = { ownBorn: BORN_P_ID, enemyBorn: BORN_P_ID2, ownStand: STAND_P_ID1, enemyStand: STAND_P_ID2 };

/** Reads the points of one of the map's fight locations. */
export function readFightPoints(mapId: number, place = 0): FightPoints {
  const first = (id: number): Point | undefined => MapUtitl.ins.getPointsById(mapId, id + place)[0];
  const pointOf = (name: keyof typeof ids): Point => {
    const point = first(ids[name]);
    if (!point) ELog.e(`当前地图:${mapId},的${name.endsWith('Born') ? '出生' : '站位'}的位置配置错误`);
    return point ?? { x: 0, y: 0 };
  };
  const ownBorn = pointOf('ownBorn');
  const enemyBorn = pointOf('enemyBorn');
  const bornMiddle = { x: (ownBorn.x + enemyBorn.x) / 2, y: (ownBorn.y + enemyBorn.y) / 2 };
  return {
    ownBorn,
    enemyBorn,
    ownStand: pointOf('ownStand'),
    enemyStand: pointOf('enemyStand'),
    middle: first(CAMERA_LOOK_AT) ?? bornMiddle,
    bornMiddle,
  };
}
