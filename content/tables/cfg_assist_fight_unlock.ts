import { assistOrder } from '#content/features/assistants';
import { currency } from '#content/features/shopGoods';

/** The first layer costs only gold. Later ones also cost orders, and diamonds from the third on. */
export default Array.from({ length: 30 }, (_, slot) => ({
  id: slot + 1,
  lv: [5, 3 * slot] as const,
  ...(slot >= 5 && { item_cost: [[assistOrder, slot - 4]] as const }),
  money_cost: [slot < 10 ? [currency.gold, 2000 * (slot + 1)] : [currency.diamond, 10 * slot]] as const,
})) satisfies Tables['cfg_assist_fight_unlock'][];
