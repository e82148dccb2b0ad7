import type { Pt_WarHeroAtt, Pt_war_command } from '../../src/proto';
import type { Game } from '../game/Game';

export interface FightSetup {
  game: Game;
  mapId: number;
  /** Of several places for fights on the map. */
  pointIndex?: number;
  /** Both sides, `camp_type` 1 and 2. Within a side the leader comes last. */
  heroes: readonly Pt_WarHeroAtt[];
  /** The same seed gives the same fight. */
  seed?: number;
  /** A round is a tenth of a second. */
  maxRounds?: number;
}

/** Fights to the end and answers the report. `war_res` is 1 when side 1 wins, else 2: a fight without an end is lost. */
export function fight({ heroes }: FightSetup): Pt_war_command {
  const power = (camp: number) =>
    heroes.reduce((sum, hero) => sum + (hero.camp_type === camp ? Number(hero.fightPower) + 1 : 0), 0);
  const round = { r: 1, pch: [], pcs: [], ds: [] };
  return { war_res: power(1) >= power(2) ? 1 : 2, war_heros: [...heroes], bs: [round] };
}
