import { set } from '#engine';
import { nextGameDay } from '#src/config/gameDay';
import type { Player } from './Player';
import { stateOf } from './stateOf';

/** What a feature knows of each player for one game day only. */
export function dailyState<State>(make: () => State): (player: Player) => State {
  const dayOf = stateOf((_: Player) => ({ state: make(), until: 0 }));
  return (player) => {
    const day = dayOf(player);
    const now = player.game.now();
    if (now >= day.until) set(day, { state: make(), until: nextGameDay(now) });
    return day.state;
  };
}

/** Counts what each player does in a game day. */
export const dailyCount = () => dailyState(() => ({ count: 0 }));
