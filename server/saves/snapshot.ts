/** The text of a whole game, and back. */
import type { Game, GameCounters } from '#server/game/Game';
import { logout } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { convertOlderSave } from './conversions';
import { type Node, unflatten } from './graph';
import { Recorder, ROOT, type Root } from './Recorder';

/** The form of the files. That of the kept states in them is the business of `convertOlderSave`. */
const VERSION = 2;

/** The objects of a saved game by id. */
export type Nodes = Map<number, Node>;

type Entry = readonly [id: number, node: Node];

type Save =
  | { readonly version: 1; readonly nodes: readonly Node[] }
  | { readonly version: typeof VERSION; readonly all?: readonly Entry[] };

/** What a file begins with. Without `all`, it goes on from the files before it. */
export const beginning = (all?: string): string => `{"version":${VERSION}${all ? `,"all":${all}` : ''}}`;

export function snapshot(game: Game): string {
  const recorder = new Recorder(game, (message) => {
    throw new Error(message);
  });
  try {
    return beginning(recorder.takeAll());
  } finally {
    recorder.close();
  }
}

export function readBeginning(json: unknown, before: Nodes = new Map()): Nodes {
  const save = json as Save;
  if (save.version === 1) return new Map(save.nodes.entries());
  if (save.version === VERSION) return save.all ? new Map(save.all) : before;
  const { version } = save as { readonly version?: number };
  throw new Error(`it has version ${version}, and this server reads version ${VERSION}`);
}

/** Returns the game's time at a save, in milliseconds since 1970. */
export function timeOf(nodes: Nodes): number {
  const fieldsOf = (reference: unknown): object => nodes.get(Number(reference))?.[1] ?? {};
  const { counters, online } = fieldsOf(ROOT) as { readonly counters?: unknown; readonly online?: unknown };
  const { reached } = fieldsOf(counters) as Partial<GameCounters>;
  if (reached !== undefined) return reached;
  // The first versions tell only when players were last seen.
  const { at = 0 } = fieldsOf(online) as { readonly at?: number };
  return [...nodes.values()].reduce(
    (last, [, fields]) => Math.max(last, 1000 * ((fields as Partial<Player>).leftAt ?? 0)),
    at,
  );
}

/** Applies a later change. An object whose states are left out still has those of before. */
export function applyChange(nodes: Nodes, change: readonly Entry[]): void {
  for (const [id, node] of change) {
    const states = node[2] ?? nodes.get(id)?.[2];
    nodes.set(id, states ? [node[0], node[1], states] : node);
  }
}

/** Fills a new game. Players who were online are logged out as of the time of the save, as after a cut connection. */
export function restore(game: Game, save: string | Nodes): void {
  const nodes = typeof save === 'string' ? readBeginning(JSON.parse(save)) : save;
  const { counters, worlds, online } = unflatten(game, nodes, ROOT) as Root;
  game.counters = { lead: 0, reached: timeOf(nodes), ...counters };
  for (const [world, players] of worlds) {
    for (const player of players) world.register(player);
  }
  convertOlderSave(game);
  if (!online) return;
  game.asOf(online.at, () => {
    for (const player of online.players) {
      player.leftAt = game.seconds;
      logout.happen(player);
    }
  });
}
