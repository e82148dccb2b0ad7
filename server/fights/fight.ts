import type { Game } from '#server/game/Game';
import { MathUtil } from '#src/battle/rules/MathUtil';
import { STEP_MS } from '#src/config/units';
import type { Pt_WarHeroAtt, Pt_war_command } from '#src/proto';
import { Battle } from './Battle';
import { Battlefield } from './Battlefield';
import { withRulesOf } from './withRulesOf';

export interface FightSetup {
  game: Game;
  mapId: number;
  /** Index of the fight location on the map. */
  pointIndex?: number;
  /** Both sides, `camp_type` 1 and 2. Within a side the leader comes last. */
  heroes: readonly Pt_WarHeroAtt[];
  /** The same seed gives the same fight. */
  seed?: number;
  maxSeconds?: number;
}

const WON = 1;
const LOST = 2;

/** Whether side 1 has won. */
export const isWon = (report?: Pick<Pt_war_command, 'war_res'>): boolean => report?.war_res === WON;

/** How long a fight lasts. A round is a tenth of a second. */
export const secondsOf = ({ bs }: Pick<Pt_war_command, 'bs'>): number => (bs.length * STEP_MS) / 1000;

/** Runs a fight and returns its report. `war_res` is 1 if side 1 wins, otherwise 2, so a timeout is a defeat. */
export const fight = (setup: FightSetup): Pt_war_command => fightWithWounds(setup).report;

interface Fought {
  readonly report: Pt_war_command;
  /** The share of HP that each of the set-up's `heroes` has left. */
  readonly health: ReadonlyMap<Pt_WarHeroAtt, number>;
  /** The milliseconds into the fight at which each of them falls, or infinity. */
  readonly falls: ReadonlyMap<Pt_WarHeroAtt, number>;
}

/** Like `fight`, and also returns what became of each fighter. */
export function fightWithWounds(setup: FightSetup): Fought {
  const { game, mapId, pointIndex = 0, heroes, seed = Math.floor(game.random() * 2 ** 32), maxSeconds = 60 } = setup;
  const maxRounds = Math.round((1000 * maxSeconds) / STEP_MS);
  return withRulesOf(game, () => {
    MathUtil.seed = seed;
    const battle = new Battle(new Battlefield(game, mapId, pointIndex), heroes);
    // A report needs at least one round to be playable, even if nobody is there to fight.
    do battle.playRound();
    while (!battle.isOver && battle.rounds.length < maxRounds);
    return {
      report: { war_res: battle.isWon ? WON : LOST, war_heros: [...heroes], bs: battle.rounds },
      health: new Map(heroes.map((hero) => [hero, battle.healthOf(hero)])),
      falls: new Map(heroes.map((hero) => [hero, battle.fallOf(hero)])),
    };
  });
}
