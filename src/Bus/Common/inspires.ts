import { inspirePrices } from '#src/Bus/Vip/inspireCost';
import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import { LanguageId } from '#src/config/LanguageId';
import { showRefusal } from '#src/ui/tips/refusals';
import { text } from './text';

/** Inspires bought in a run, by currency. */
export interface InspireCounts {
  diamond_inspire: number;
  gold_inspire: number;
}

const payment = { diamonds: 1, gold: 2 };

export const noInspires = (): InspireCounts => ({ diamond_inspire: 0, gold_inspire: 0 });

/** Describes the bonus of `total` inspires, such as "攻击、生命+30%". */
export function inspireText({ property = [] }: Tables['cfg_inspire'], total: number): string {
  const names = property.map(([attribute]) => m.st.getAttrDataById(attribute)?.display_name.slice(0, 2));
  return `${[...new Set(names)].join('、')}+${total}0%`;
}

interface Run {
  readonly row: Tables['cfg_inspire'];
  /** Those bought already. */
  readonly battle: InspireCounts;
  /** Number of challenges that the run uses. */
  readonly times: number;
  readonly buy: (payment: number) => unknown;
}

/**
 * Buys the inspires that the player has set to be bought at the start of every run, as far as he can pay them. His gold
 * at this moment decides which are paid in diamonds.
 */
export function buyOrdered(order: InspireRecord | undefined, { row, battle, times, buy }: Run): void {
  if (!order?.isAutoAction) return;
  const { diamond_inspire, gold_inspire } = battle;
  const { inspire1 = [], inspire2 = [] } = row;
  const { goldCoin, Diamond } = m.YMain;
  const { inGold, inDiamonds } = inspirePrices({
    row: { inspire1: inspire1.slice(diamond_inspire), inspire2: inspire2.slice(gold_inspire) },
    count: Math.max(0, order.percent - diamond_inspire - gold_inspire),
    times,
    gold: goldCoin,
    isAutoCost: order.isAutoCost,
  });
  const purchases = [
    { kind: payment.gold, left: goldCoin, prices: inGold, lack: LanguageId.SHOP_NOT_ENOUGH_MONEY_2 },
    { kind: payment.diamonds, left: Diamond, prices: inDiamonds, lack: LanguageId.SHOP_NOT_ENOUGH_MONEY_1 },
  ];
  for (const { kind, left, prices, lack } of purchases) {
    let rest = left;
    for (const price of prices) {
      rest -= price;
      if (rest < 0) {
        showRefusal(text(lack));
        break;
      }
      void buy(kind);
    }
  }
}
