import type { Point } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import type { StandPoints, StandRows } from '../rules/positioning/standPoints';
import type { FightPoints } from './fightPoints';

/** A fighter's spawn point, and the point it walks to before the first round. */
export interface FighterPlace {
  readonly position: Point;
  readonly standPos?: Point;
}

/** Width in metres of the rows in which the teams walk in. The camera shows less of the ground that is nearer to it. */
const WIDEST_START = 4.8;

/** Assigns positions to both teams. Each side has a front and a back row. */
export class TeamPlaces {
  private readonly born: StandPoints;
  private readonly stand: StandPoints;
  /** Fallback positions for fighters that do not fit into the rows. */
  private readonly spare: Record<'born' | 'stand', Record<1 | 2, Point>>;

  constructor(
    mapId: number,
    { ownBorn, enemyBorn, ownStand, enemyStand }: FightPoints,
    private readonly walksIn: boolean,
  ) {
    const interval = MoveAI.getCfgStandInternel();
    this.born = MoveAI.getStandPointsByMapIdAndPId(mapId, enemyBorn, ownBorn, interval);
    this.stand = MoveAI.getStandPointsByMapIdAndPId(mapId, enemyStand, ownStand, interval);
    this.spare = { born: firstOf(this.born), stand: firstOf(this.stand) };
  }

  /** Returns the places of a whole side, whose rows are centred. */
  takeAll(side: 1 | 2, areInFront: readonly boolean[]): FighterPlace[] {
    MoveAI.centreRows(this.born[side], areInFront, WIDEST_START);
    MoveAI.centreRows(this.stand[side], areInFront);
    return areInFront.map((isInFront) => this.take(side, isInFront));
  }

  private take(side: 1 | 2, isInFront: boolean): FighterPlace {
    const standPos = takePoint(this.stand[side], isInFront) ?? this.spare.stand[side];
    if (!this.walksIn) return { position: standPos };
    return { position: takePoint(this.born[side], isInFront) ?? this.spare.born[side], standPos };
  }
}

const firstOf = (points: StandPoints): Record<1 | 2, Point> => ({ 1: points[1].front[0]!, 2: points[2].front[0]! });

const takePoint = ({ front, back }: StandRows, isInFront: boolean): Point | undefined =>
  (isInFront ? front.pop() : undefined) ?? back.pop() ?? front.pop();
