import { randomUUID } from 'node:crypto';
import { Currency } from '#server/features/assets';
import { giveOrMail } from '#server/features/mails';
import { raiseVip } from '#server/features/vip/index';
import type { Game } from '#server/game/Game';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { Pair } from '#src/config/rows/Row';
import { PaymentMsg } from '#src/proto';

type Product = Tables['cfg_recharge'];

/** Column `type` of a product. */
export const kind = { pack: 3, firstDiamonds: 5 };

interface Order {
  readonly id: string;
  readonly player: Player;
  /** A copy of the row: the player gets what he was offered, even if a new release begins while he pays. */
  readonly product: Product;
  isPaid: boolean;
}

/** A feature's addition to a purchase: extra goods, and a callback that runs after delivery. */
interface Extra {
  readonly gains?: readonly Pair[];
  after?(): unknown;
}

/**
 * More than a player has open at once. The latest ones are kept although they are paid, so that a second payment is told
 * apart from one for an unknown order.
 */
const MOST_ORDERS = 10;

const ordersOf = keptState('payments.orders.orders', (_: Game) => new Map<string, Order>());
const extras: ((player: Player, product: Product, isPaid: boolean) => Extra | undefined)[] = [];

/** Products that the player has bought. */
export const boughtOf = keptState('payments.orders.bought', (_: Player) => new Set<number>());

/**
 * Registers a feature's part in real-money purchases. It is asked before the payment, and again for the delivery. It may
 * refuse both, but an offer that ends while the player pays must still be delivered.
 */
export const addToPurchase = (extra: (typeof extras)[number]): void => void extras.push(extra);

const extrasOf = (player: Player, product: Product, isPaid: boolean): Extra[] =>
  extras.flatMap((extra) => extra(player, product, isPaid) ?? []);

export function placeOrder(player: Player, productId: number): Order {
  const { game } = player;
  const product = game.st.getRechargeData(productId) ?? refuse(Code.badRequest);
  extrasOf(player, product, false);
  const order = { id: randomUUID(), player, product: { ...product }, isPaid: false };
  const orders = ordersOf(game);
  orders.set(order.id, order);
  const own = [...orders.values()].filter((one) => one.player === player);
  for (const { id } of own.slice(0, -MOST_ORDERS)) orders.delete(id);
  return order;
}

export const orderOf = (game: Game, id: string): Order => ordersOf(game).get(id) ?? refuse(Code.badRequest);

function giveBought(player: Player, items: readonly Pair[]): void {
  giveOrMail(player, { items }, '购买的物品', '购买的物品随信寄上。');
}

/** Delivers a paid order's goods, once. */
export function settle(order: Order): void {
  const { id, player, product } = order;
  if (order.isPaid) refuse(Code.alreadyClaimed);
  const bought = boughtOf(player);
  const more = extrasOf(player, product, true);
  const gains = [...gainsOf(product, !bought.has(product.id)), ...more.flatMap((extra) => extra.gains ?? [])];
  raiseVip(player, product.vip_exp ?? 0, gains, giveBought);
  order.isPaid = true;
  const isFirst = bought.size === 0;
  bought.add(product.id);
  for (const extra of more) extra.after?.();
  player.push(PaymentMsg.SC_RECHARGE_RESULT, {
    notice_list: [{ order_id: id, product_id: product.id, flag: isFirst }],
  });
}

function gainsOf(product: Product, isFirst: boolean): Pair[] {
  const { gain = 0, first, rebate = 0, first_item, gift = [] } = product;
  const diamonds = gain + ((isFirst && first) || rebate);
  const goods = (isFirst && first_item) || gift;
  return diamonds > 0 ? [[Currency.diamond, diamonds], ...goods] : [...goods];
}
