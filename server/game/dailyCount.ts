import { set } from '#engine';
import { nextGameDay } from '#src/config/gameDay';
import { keptState } from './keptState';
import type { Player } from './Player';

/** What a feature knows of each player for one game day only. It is saved under `name`, as with `keptState`. */
export function dailyState<State>(name: string, make: () => State): (player: Player) => State {
  const dayOf = keptState(name, (_: Player) => ({ state: make(), until: 0 }));
  return (player) => {
    const day = dayOf(player);
    const now = player.game.now();
    if (now >= day.until) set(day, { state: make(), until: nextGameDay(now) });
    return day.state;
  };
}

/** Counts what each player does in a game day. */
export const dailyCount = (name: string) => dailyState(name, () => ({ count: 0 }));
