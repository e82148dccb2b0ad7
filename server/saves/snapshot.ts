/** Serialises the whole game to the text of a save file, and back. */
import '#server/features/index';
import type { Game, GameCounters } from '#server/game/Game';
import { logout } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { flatten, type Node, unflatten } from './graph';

/** Raise it when a kept state changes its form, and convert older files in `restore`. */
const VERSION = 1;

interface Root {
  readonly game: Game;
  readonly counters: Omit<GameCounters, 'lead' | 'reached'> & Partial<GameCounters>;
  readonly worlds: readonly (readonly [World, readonly Player[]])[];
  /**
   * The online players and the game's time in milliseconds. Undefined if nobody is online, so that an idle game's text
   * stays the same.
   */
  readonly online: { readonly players: readonly Player[]; readonly at: number } | undefined;
}

export function snapshot(game: Game): string {
  const worlds = [...game.worlds.values()].filter((world) => world.players.length > 0);
  const players = worlds.flatMap((world) => world.online);
  const root: Root = {
    game,
    counters: game.counters,
    worlds: worlds.map((world) => [world, world.players]),
    online: players.length > 0 ? { players, at: game.now() } : undefined,
  };
  return JSON.stringify({ version: VERSION, nodes: flatten(game, root) });
}

/** Fills a new game. Players who were online are logged out as of the time of the snapshot, as after a cut connection. */
export function restore(game: Game, text: string): void {
  const { version, nodes } = JSON.parse(text) as { readonly version?: number; readonly nodes: Node[] };
  if (version !== VERSION) throw new Error(`it has version ${version}, and this server reads version ${VERSION}`);
  const { counters, worlds, online } = unflatten(game, nodes) as Root;
  // Older saves don't tell how far their clock had come.
  const lastSeen = 1000 * Math.max(0, ...worlds.flatMap(([, players]) => players.map(({ leftAt }) => leftAt)));
  game.counters = { lead: 0, reached: lastSeen, ...counters };
  for (const [world, players] of worlds) {
    for (const player of players) world.register(player);
  }
  if (!online) return;
  game.asOf(online.at, () => {
    for (const player of online.players) {
      player.leftAt = game.seconds;
      logout.happen(player);
    }
  });
}
