import type { Lookups } from './lookups/lookups';
import type { Pair } from './rows/Row';

/** Row of cfg_general. */
const PRICE = 50;

/** Returns the currency and the amount that one deal of the appraise lottery costs. */
export function dealPrice(st: Pick<Lookups, 'generalCfgItem'>): Pair {
  const [price] = st.generalCfgItem(PRICE)?.value2 ?? [];
  const [currency = 0, amount = 0] = Array.isArray(price) ? price.map(Number) : [];
  return [currency, amount];
}
