import { set } from '#engine';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';

type Gift = Tables['cfg_marketGift'];

export interface Offer {
  readonly gift: Gift;
  readonly left: number;
}

/** Row of cfg_general: the grid whose packs stand alone. */
const TURN_GRID = 105;

const boughtOf = keptState('shops.gifts.bought', (_: Player) => ({ counts: new Map<number, number>(), until: 0 }));

/** Counted anew from midnight on. */
function boughtToday(player: Player): Map<number, number> {
  const bought = boughtOf(player);
  const now = player.game.now();
  if (now >= bought.until) {
    const date = new Date(now);
    const until = new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1).getTime();
    set(bought, { counts: new Map(), until });
  }
  return bought.counts;
}

/** One pack of each grid: the first that isn't sold out, else the last. */
export function offersOf(player: Player): Offer[] {
  const { game } = player;
  const bought = boughtToday(player);
  const turnGrid = game.st.generalCfg(TURN_GRID);
  const grids = new Map<number | string, Offer[]>();
  for (const gift of game.st.getAllMarketGiftData().values()) {
    const grid = gift.shop_grid === turnGrid ? `alone ${gift.id}` : (gift.shop_grid ?? 0);
    const offer = { gift, left: (gift.daily_purchase ?? 1) - (bought.get(gift.id) ?? 0) };
    grids.set(grid, [...(grids.get(grid) ?? []), offer]);
  }
  return Array.from(grids.values(), (offers) => offers.find(({ left }) => left > 0) ?? offers.at(-1)!);
}

export function noteGift(player: Player, { id }: Gift, count: number): void {
  const bought = boughtToday(player);
  bought.set(id, (bought.get(id) ?? 0) + count);
}
