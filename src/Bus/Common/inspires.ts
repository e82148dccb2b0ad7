import type { InspireRecord } from '#src/Bus/Vip/vipTypes';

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

/** Buys the inspires that the player has set to be bought at the start of every run. */
export function buyOrdered(order: InspireRecord | undefined, buy: (payment: number) => unknown): void {
  if (!order?.isAutoAction) return;
  for (let i = 0; i < order.countGold; i++) void buy(payment.gold);
  for (let i = 0; i < order.countDiamonds; i++) void buy(payment.diamonds);
}
