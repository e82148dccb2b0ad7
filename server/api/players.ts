import { clamp } from 'es-toolkit';
import { highestLevel } from '../features/heroes/Hero';
import { frameOf } from '../features/portraits';
import type { Game } from '../game/Game';

const MOST = 50;

/** Players whose name holds the typed text. */
export function findPlayers(game: Game, form: URLSearchParams) {
  const key = form.get('key')?.trim();
  const limit = clamp(Number(form.get('limit')) || 10, 1, MOST);
  if (!key) return [];
  return [...game.worlds.values()]
    .flatMap(({ players }) => players)
    .filter(({ nickname }) => nickname.includes(key))
    .slice(0, limit)
    .map((player) => ({
      role_id: player.id,
      hero_id: player.headIcon,
      role_nickname: player.nickname,
      role_lv: highestLevel(player),
      role_state: player.isOnline ? 0 : Math.max(1, game.seconds - player.leftAt),
      frame_id: frameOf(player),
    }));
}
