import { range } from 'es-toolkit';
import { develop } from '#server/features/gm/developed';
import { addHero } from '#server/features/heroes/team';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { login } from '#server/game/moments';
import type { BenchLine } from '#tools/bench/BenchLine';
import { median } from '#tools/bench/scriptTime';
import { snapshot } from './snapshot';

const PLAYERS = 100;
const LIMIT_MS = 100;
/** A server saves every second, so its code has long been compiled. */
const WARM_UP = 20;
const ROUNDS = 21;

/** Only the snapshot blocks the server; the file is written in the background. */
export async function benchSaves(): Promise<BenchLine[]> {
  const game = new Game({ ...readContent('public'), log: console.warn });
  for (const index of range(PLAYERS)) {
    const player = game.worlds.get(1)!.add({ account: `a${index}`, nickname: `玩家${index}`, headIcon: 1 });
    addHero(player, 1, player.nickname);
    develop(player);
    login.happen(player);
  }
  // CPU time, since the others on a busy machine add less to it.
  const times = range(WARM_UP + ROUNDS).map(() => {
    const start = process.cpuUsage();
    snapshot(game);
    return process.cpuUsage(start).user / 1000;
  });
  const middle = median(times.slice(WARM_UP));
  return [
    {
      name: `Saving the bots and ${PLAYERS} developed players`,
      value: `${middle.toFixed(1)} ms`,
      limit: `${LIMIT_MS} ms`,
      ok: middle <= LIMIT_MS,
    },
  ];
}
