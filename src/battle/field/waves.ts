import type { DrawAward } from '#src/proto';
import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';

/** Spacing in metres between the monsters of a wave, and between the heroes waiting for the first wave. */
const STEP = 2;

/** Returns the positions of a wave's monsters around a point, with the first row towards the heroes. */
export function monsterPlaces(count: number, around: Point, heroes: Point): Point[] {
  const rows = Math.ceil(Math.sqrt(count));
  const low = Math.floor(Math.sqrt(count));
  const columns = low * rows < count ? rows : low;
  const toward = (own: number, other: number): number => (own < other ? -STEP : STEP);
  const grid = MoveAI.createGrid(around, columns, rows, toward(around.x, heroes.x), toward(around.y, heroes.y));
  return grid.reverse().slice(0, count);
}

/** Returns the hero positions, to be taken from the end of the list. */
export const heroPlaces = (around: Point): Point[] => MoveAI.createGrid(around, 3, 3, STEP, STEP);

/** Spreads a wave's reward over its monsters. The last one gets the remainder and the experience. */
export function shareAward(award: DrawAward, count: number, random = Math.random): DrawAward[] {
  const rest = {
    award_asset: [...award.award_asset],
    award_genome: [...award.award_genome],
    award_goods: [...award.award_goods],
    exp: award.exp,
  };
  const some = <Entry>(list: Entry[]): Entry[] => {
    const taken = Math.round(random() * Math.ceil(list.length / count));
    return Array.from({ length: taken }, () => list.splice(Math.floor(random() * list.length), 1)[0]!);
  };
  const drops = Array.from({ length: count - 1 }, () => ({
    award_asset: some(rest.award_asset),
    award_genome: some(rest.award_genome),
    award_goods: some(rest.award_goods),
    exp: 0,
  }));
  return [...drops, rest];
}
