import { range } from 'es-toolkit';
import type { World } from '#server/game/World';
import { walkGridOf } from '#server/game/walkGrids';
import type { Point } from '#src/battle/rules/facing';
import { isWalkable } from '#src/map/MapFile';
import { BLOCKED_CELLS } from '#src/map/mapPoints';

/**
 * Returns the walkable cells within `reach` cells of a place that keep `distance` cells from the map's points, such as
 * NPCs, and from the given players' places.
 */
export function roomyCells(
  { game }: World,
  map: number,
  from: Point,
  reach: number,
  distance: number,
  players: readonly Point[],
): Point[] {
  const grid = walkGridOf(game, map);
  const { [BLOCKED_CELLS]: _, ...points } = game.maps(map)?.itemData ?? {};
  const isNear = ({ x, y }: Point): boolean => Math.max(Math.abs(x - from.x), Math.abs(y - from.y)) < reach + distance;
  const taken = [...Object.values(points).flat(), ...players].filter(isNear);
  const steps = range(-reach, reach + 1);
  return steps
    .flatMap((x) => steps.map((y) => ({ x: from.x + x, y: from.y + y })))
    .filter(({ x, y }) => isWalkable(grid, x, y))
    .filter(({ x, y }) => taken.every((place) => (x - place.x) ** 2 + (y - place.y) ** 2 >= distance ** 2));
}
