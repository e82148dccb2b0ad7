import { nextGameDay } from '../../src/framework/time/gameDay';
import type { Player } from './Player';
import { stateOf } from './stateOf';

export interface DailyCount {
  count: number;
  /** When it begins anew, in milliseconds. */
  until: number;
}

/** Counts what each player does in a game day. */
export function dailyCount(): (player: Player) => DailyCount {
  const countOf = stateOf((_: Player): DailyCount => ({ count: 0, until: 0 }));
  return (player) => {
    const today = countOf(player);
    const now = player.game.now();
    if (now >= today.until) Object.assign(today, { count: 0, until: nextGameDay(now) });
    return today;
  };
}
