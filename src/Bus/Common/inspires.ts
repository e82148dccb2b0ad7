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

/** Buys the inspires that the player has set for every run, less those that this one has already. */
export function buyOrdered(
  order: InspireRecord | undefined,
  { gold_inspire, diamond_inspire }: InspireCounts,
  buy: (payment: number) => unknown,
): void {
  if (!order?.isAutoAction) return;
  for (let bought = gold_inspire; bought < order.countGold; bought++) void buy(payment.gold);
  for (let bought = diamond_inspire; bought < order.countDiamonds; bought++) void buy(payment.diamonds);
}
