/*
 * Resolves a map id and a point index to the centre of a fight and the stand points of both camps,
 * and tells whether a position can be walked on. The constructor looks up the map's points once.
 * takePlaces then removes places from the stored rows, so a second call for a camp continues with
 * what the first one left.
 */
import type { Game } from '#server/game/Game';
import { walkGridOf } from '#server/game/walkGrids';
import type { Point } from '#src/battle/rules/facing';
import { MoveAI } from '#src/battle/rules/MoveAI';
import type { StandPoints } from '#src/battle/rules/positioning/standPoints';
import { FighterComp } from '#src/ecs/core';
import { isWalkable, toCell, toClientPos, type WalkGrid } from '#src/map/MapFile';
import { BORN_P_ID, BORN_P_ID2, CAMERA_LOOK_AT, STAND_P_ID1, STAND_P_ID2 } from '#src/map/mapPoints';

/** One of a map's fight locations. Both sides stand where the client will place them. */
export class Battlefield {
  readonly center: Point;
  private readonly stands: StandPoints;
  private readonly grid?: WalkGrid;

  constructor(
    game: Game,
    readonly mapId: number,
    pointIndex: number,
  ) {
    const map = game.maps(mapId);
    const point = (id: number): Point | undefined => {
      const cell = map?.itemData[id + pointIndex]?.[0];
      return cell && toClientPos({ x: cell.x, y: cell.y });
    };
    // A missing point becomes the origin, so without map data the centre is (0 + 0) / 2 = 0 on
    // both axes.
    const place = (id: number) => point(id) ?? { x: 0, y: 0 };
    const [own, enemy] = [place(BORN_P_ID), place(BORN_P_ID2)];
    this.center = point(CAMERA_LOOK_AT) ?? { x: (own.x + enemy.x) / 2, y: (own.y + enemy.y) / 2 };
    const interval = MoveAI.getCfgStandInternel();
    this.stands = MoveAI.getStandPointsByMapIdAndPId(mapId, place(STAND_P_ID2), place(STAND_P_ID1), interval);
    this.grid = map && walkGridOf(game, mapId);
  }

  canStand(x: number, y: number): boolean {
    const cell = toCell({ x, y });
    return !this.grid || isWalkable(this.grid, cell.x, cell.y);
  }

  /** Returns the positions of a side's fighters. Unless players fight each other, a lone fighter stands in front. */
  takePlaces(camp: 1 | 2, classIds: readonly number[], isPvp = false): Point[] {
    const { front, back } = this.stands[camp];
    const isAlone = !isPvp && classIds.length < 2;
    const areInFront = classIds.map((id) => isAlone || FighterComp.isFrontStand(id));
    MoveAI.centreRows(this.stands[camp], areInFront);
    // A fighter whose row is empty takes a place from the other row, or the centre once both are
    // used up. With one front and two back places, three front fighters get front, back, back.
    return areInFront.map((isInFront) => (isInFront ? front : back).pop() ?? back.pop() ?? front.pop() ?? this.center);
  }
}
