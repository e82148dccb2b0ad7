import { fightSources } from '../../src/battle/rules/fightTables';
import type { Game } from '../game/Game';

/** Runs a piece of the combat rules with the game's own tables. */
export function withRulesOf<Result>({ tables, log }: Game, run: () => Result): Result {
  const before = { ...fightSources };
  Object.assign(fightSources, { tables: () => tables, log: { e: log, w: () => {} } });
  try {
    return run();
  } finally {
    Object.assign(fightSources, before);
  }
}
