import { dailyState } from '#server/game/dailyCount';
import type { Player } from '#server/game/Player';

type Gift = Tables['cfg_marketGift'];

export interface Offer {
  readonly gift: Gift;
  readonly left: number;
}

/** Row of cfg_general: the grid whose packs are each offered separately. */
const TURN_GRID = 105;

const boughtToday = dailyState('shops.gifts.boughtToday', () => new Map<number, number>());

/** Returns one pack per grid: the first that isn't sold out, or else the last. */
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
