import { set } from '#engine';
import { nextGameDay } from '#src/config/gameDay';
import { keptState } from './keptState';
import type { Player } from './Player';

/**
 * Declares a per-player state that is reset every game day. It is saved under `name`, as with `keptState`. `settle`
 * gets the state of a past day when the next one replaces it.
 */
export function dailyState<State>(
  name: string,
  make: () => State,
  settle?: (player: Player, past: State) => void,
): (player: Player) => State {
  const dayOf = keptState(name, (_: Player) => ({ state: make(), until: 0 }));
  return (player) => {
    const day = dayOf(player);
    const now = player.game.now();
    if (now >= day.until) {
      const past = day.state;
      set(day, { state: make(), until: nextGameDay(now) });
      settle?.(player, past);
    }
    return day.state;
  };
}

/** Counts what each player does in a game day. */
export const dailyCount = (name: string) => dailyState(name, () => ({ count: 0 }));
