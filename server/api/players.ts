import { clamp } from 'es-toolkit';
import { infoOf } from '#server/features/social/index';
import type { Game } from '#server/game/Game';

const MOST = 50;

/** Returns the players whose name contains the search text: those of one game server, if the form names it. */
export function findPlayers(game: Game, form: URLSearchParams) {
  const key = form.get('key')?.trim();
  const limit = clamp(Number(form.get('limit')) || 10, 1, MOST);
  if (!key) return [];
  const own = Number(form.get('node_server_id'));
  return [...game.worlds.values()]
    .filter(({ info }) => !own || info.id === own)
    .flatMap(({ players }) => players)
    .filter(({ nickname }) => nickname.includes(key))
    .slice(0, limit)
    .map(infoOf);
}
