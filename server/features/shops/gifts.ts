import { mailUnclaimed } from '#server/features/mails';
import { dailyState } from '#server/game/dailyCount';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';

type Gift = Tables['cfg_marketGift'];
/** Purchases of a day, by pack. */
type Purchases = Map<number, number>;

export interface Offer {
  readonly gift: Gift;
  readonly left: number;
}

/** Row of cfg_general: the grid whose packs are each offered separately. */
const TURN_GRID = 105;

const boughtToday = dailyState('shops.gifts.boughtToday', (): Purchases => new Map(), mailExtras);

/** Returns one pack per grid: the first that isn't sold out, or else the last. */
export function offersOf(player: Player, bought = boughtToday(player)): Offer[] {
  const { game } = player;
  const turnGrid = game.st.generalCfg(TURN_GRID);
  const grids = new Map<number | string, Offer[]>();
  for (const gift of game.st.getAllMarketGiftData().values()) {
    const grid = gift.shop_grid === turnGrid ? `alone ${gift.id}` : (gift.shop_grid ?? 0);
    const offer = { gift, left: (gift.daily_purchase ?? 1) - (bought.get(gift.id) ?? 0) };
    grids.set(grid, [...(grids.get(grid) ?? []), offer]);
  }
  return Array.from(grids.values(), (offers) => offers.find(({ left }) => left > 0) ?? offers.at(-1)!);
}

/** Mails the extra gifts of the series that the player had bought completely by the end of the day. */
function mailExtras(player: Player, bought: Purchases): void {
  for (const { gift, left } of offersOf(player, bought)) {
    if (gift.type_id && left > 0) mailUnclaimed(player, gift.explain ?? '', gift.item);
  }
}

// The day also ends for players who never open the shop.
login.on(boughtToday);
second.on(({ online }) => online.forEach(boughtToday));

export function noteGift(player: Player, { id }: Gift, count: number): void {
  const bought = boughtToday(player);
  bought.set(id, (bought.get(id) ?? 0) + count);
}
