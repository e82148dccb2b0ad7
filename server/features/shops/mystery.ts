/** Mystery shops. Their goods are redrawn every game day, and on a paid refresh. */

import { pay } from '#server/features/assets';
import { sell, stillNeeded, takeItems } from '#server/features/bag/index';
import { pick } from '#server/features/finds';
import { isFunctionOpen } from '#server/features/functions';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import { MysteryShopMsg } from '#src/proto';

type Store = Tables['cfg_mysterystore'];
type Goods = Tables['cfg_mysterystoregoods'];

interface Slot {
  readonly goods: Goods;
  /**
   * Set in place by a purchase. It lasts until the slots are drawn again.
   */
  isBought: boolean;
}

/**
 * A paid refresh replaces only the slots and raises the counter. A new game day replaces the whole
 * shelf, so the counter starts again at 0.
 */
interface Shelf {
  slots: readonly Slot[];
  /** Number of refreshes today. */
  refreshes: number;
  /** When the next game day begins. */
  until: number;
}

/**
 * The mystery shops that are tabs of the shop window, by their row of cfg_functionopen. A purchase counts as the tab's own
 * deed and as one in the shop. Anywhere else it is a trade.
 */
const deedsOfTabs: Readonly<Record<number, number>> = { 380906: Deed.talentShop, 380907: Deed.waterShop };

const shelvesOf = keptState('shops.mystery.shelves', (_: Player) => new Map<number, Shelf>());
const announcedOf = keptState('shops.mystery.announced', (_: Player) => new Set<number>());

/** Draws `count` different goods of a group by weight, of those that the player can use. */
function draw(player: Player, group: number, count: number): Slot[] {
  const { game } = player;
  // Filtering makes a new array, so the splicing below leaves the table's rows alone.
  const rest = [...game.tables.cfg_mysterystoregoods.rows.values()].filter(
    (goods) => goods.group === group && stillNeeded(player, goods.counts[0]) > 0,
  );
  const drawn: Slot[] = [];
  // Ends early when the group has too few suitable goods, and draws nothing for a negative count.
  while (drawn.length < count && rest.length > 0) {
    const place = pick(
      rest.map(({ rate = 1 }) => rate),
      game.random(),
    );
    // Removing the drawn goods prevents duplicates and changes the odds of the rest: with rates 5,
    // 3 and 2, once the first is drawn the others compete as 3 to 2.
    drawn.push(...rest.splice(place, 1).map((goods) => ({ goods, isBought: false })));
  }
  return drawn;
}

/**
 * Each stable group has its number at the same index of `count_fixed`, or 1 if that is missing.
 * The random group fills up the rest: with `count` 6, two stable groups and `count_fixed` [2], 2 +
 * 1 goods are stable and 3 random. If a stable group runs short, more random ones are drawn.
 */
function fill(player: Player, { count = 0, goods_stable = [], count_fixed = [], goods_random }: Store): Slot[] {
  const stable = goods_stable.flatMap((group, i) => draw(player, group, count_fixed[i] ?? 1));
  return [...stable, ...(goods_random ? draw(player, goods_random, count - stable.length) : [])];
}

const isOpen = (player: Player, { open_id }: Store): boolean => !open_id || isFunctionOpen(player, open_id);

function storeOf(player: Player, id: number): Store {
  const store = player.game.st.getMallItem(id) ?? refuse(Code.badRequest);
  return isOpen(player, store) ? store : refuse(Code.notOpen);
}

/**
 * Nothing is drawn at the turn of the day itself. The first request at or after `until` replaces
 * the old shelf, so handlers must get their shelf here and not from `shelvesOf`.
 */
function shelfOf(player: Player, store: Store): Shelf {
  const shelves = shelvesOf(player);
  const now = player.game.now();
  let shelf = shelves.get(store.id);
  if (!shelf || now >= shelf.until) {
    shelf = { slots: fill(player, store), refreshes: 0, until: nextGameDay(now) };
    shelves.set(store.id, shelf);
  }
  return shelf;
}

const slotMessage = ({ goods, isBought }: Slot) => ({
  id: goods.id,
  item_id: goods.counts[0],
  item_bought: Number(isBought),
});

const shelfMessage = ({ slots, refreshes }: Shelf, { cost_item }: Store) => ({
  item_list: slots.map(slotMessage),
  item_fresh: cost_item && { item_id: cost_item[0], item_num: cost_item[1] },
  fresh_num: refreshes,
});

handle(MysteryShopMsg.GetShopInfo, (player, { shop_id }) => {
  const store = storeOf(player, shop_id);
  return shelfMessage(shelfOf(player, store), store);
});

handle(MysteryShopMsg.Getpurchase, (player, { shop_id, id }) => {
  const store = storeOf(player, shop_id);
  const { slots } = shelfOf(player, store);
  // If the day has turned since the client loaded the shop, `shelfOf` has just drawn new goods,
  // and an id that isn't among them is refused.
  const slot = slots.find(({ goods }) => goods.id === id) ?? refuse(Code.noSuchItem);
  if (slot.isBought) refuse(Code.soldOut);
  const { price, counts } = slot.goods;
  sell(player, counts, [price]);
  // Marked only after `sell`, so the goods stay available if the sale is refused.
  slot.isBought = true;
  // A store without `open_id` looks up key 0, which has no entry, and so counts as a trade.
  const tabDeed = deedsOfTabs[store.open_id ?? 0];
  did(player, tabDeed ?? Deed.trade);
  if (tabDeed) did(player, Deed.buy);
  return { item_info: slotMessage(slot) };
});

handle(MysteryShopMsg.GetshopRefresh, (player, { shop_id }) => {
  const store = storeOf(player, shop_id);
  const shelf = shelfOf(player, store);
  const { cost_item, currency_cost = [] } = store;
  // The number of refreshes so far picks the price, and the last price repeats: with amounts 10,
  // 20 and 50, the third refresh costs 50 and so does each later one that day.
  const price = currency_cost[shelf.refreshes] ?? currency_cost.at(-1);
  // The currency price takes precedence over `cost_item`. A store with neither refreshes for free.
  if (price) pay(player, [price]);
  else if (cost_item) takeItems(player, [cost_item]);
  // Drawn only after the payment has gone through. Bought slots vanish too, while `until` stays,
  // so a refresh doesn't postpone the daily redraw.
  shelf.slots = fill(player, store);
  shelf.refreshes++;
  return shelfMessage(shelf, store);
});

/** Pushes the shops that have opened since the last push. */
function announce(player: Player): void {
  const announced = announcedOf(player);
  const opened = [...player.game.st.getAllMall().values()].filter(
    (row) => !announced.has(row.id) && isOpen(player, row),
  );
  if (opened.length === 0) return;
  // Remembered so that the frequent calls after deeds push each shop once per login.
  for (const { id } of opened) announced.add(id);
  player.push(MysteryShopMsg.ListenGetCanOpenShop, {
    shop_info: opened.map(({ id, type, lvl = 1 }) => ({ shop_id: id, shop_type: type, shop_lvl: lvl })),
  });
}

login.on((player) => {
  // A client that has just logged in must be told of every open shop again, not only of new ones.
  announcedOf(player).clear();
  announce(player);
});
// A deed may have met the condition that opens a shop. If none has opened, `announce` pushes
// nothing.
deed.on(({ player }) => announce(player));
