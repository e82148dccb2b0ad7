import { set } from '#engine';
import type { Game } from '#server/game/Game';
import { fightPort, unseenFights } from '#src/battle/rules/fightPort';
import { fightSources } from '#src/battle/rules/fightTables';
import { MathUtil } from '#src/battle/rules/MathUtil';
import { MoveAI } from '#src/battle/rules/MoveAI';
import { combat, ECSWorld, port, unseenWorld } from '#src/ecs/core';

/**
 * Runs combat code with the game's tables and no display. The rules' shared state is restored afterwards, since a
 * client may run in the same process.
 */
export function withRulesOf<Result>({ tables, log }: Game, run: () => Result): Result {
  const restore = [fightSources, port, fightPort, combat].map((shared) => {
    const before = { ...shared };
    return () => set(shared, before);
  });
  const { seed } = MathUtil;
  const { posRangeCircle } = MoveAI;
  const { current } = ECSWorld;
  set(fightSources, { tables: () => tables, log: { e: log, w: () => {} } });
  set(port, unseenWorld);
  set(fightPort, unseenFights);
  try {
    return run();
  } finally {
    for (const put of restore) put();
    MathUtil.seed = seed;
    MoveAI.posRangeCircle = posRangeCircle;
    ECSWorld.current = current;
  }
}
