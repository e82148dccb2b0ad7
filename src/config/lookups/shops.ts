/*
 * Answers queries about shops, recharge products, VIP levels, activities and recipes. Recharge
 * products are listed and grouped once and then reused, so their table must be loaded before the
 * first query. Recipe categories are copied from the table at each call, which lets callers sort
 * them freely.
 */
import { groupBy, once, sortBy } from 'es-toolkit';
import type { Key } from '../ConfigTable';
import type { TableReader } from './reader';

/**
 * Used when there is no gift record to name a button.
 */
const limitedGiftButton = 406;

/** Lookups for shops, recharge, VIP, activities and recipes. */
export function shopLookups({ rows, row, all, list, find }: TableReader) {
  const goods = row('cfg_marketItemgene');
  const gift = row('cfg_marketGift');
  const mysteryGoods = row('cfg_mysterystoregoods');
  const limitedGift = row('cfg_timeLimlitedGift');
  // Each call returns a new array, which the in-place sort in getSynTheticAllData relies on.
  const categories = list('cfg_compoundAll');

  const allRecharges = once(list('cfg_recharge'));
  // Has no entry for a type without products, so looking one up gives undefined.
  const rechargesByType = once(() => groupBy(allRecharges(), ({ type }) => type));
  const getTimeLimlitedGiftMid = (record?: Tables['cfg_timeLimlitedGift']) => (record ? record.mid : limitedGiftButton);
  const getComposeAllDataByTypeId = (openId: number) =>
    sortBy(
      categories().filter(({ open_id }) => open_id === openId),
      ['sort'],
    );

  return {
    getMallItem: row('cfg_mysterystore'),
    getAllMall: all('cfg_mysterystore'),
    // Row keys are strings, hence the conversion.
    getAllMallIds: () => [...rows('cfg_mysterystore').keys()].map(Number),
    getMallGoodsItem: mysteryGoods,
    getMarketData: row('cfg_market'),
    getMarketGiftData: gift,
    getAllMarketGiftData: all('cfg_marketGift'),
    getMakertGenensData: goods,
    getAllPropShopData: all('cfg_marketItemgene'),
    getShopTableByType(type: number, id: Key) {
      // All types below 3 share one goods table; 3 and 4 have their own, and anything higher gives
      // undefined.
      if (type < 3) return goods(id);
      if (type === 3) return gift(id);
      return type === 4 ? mysteryGoods(id) : undefined;
    },

    /** Type 0 returns all products. */
    getAllRechargeData: (type: number) => (type === 0 ? allRecharges() : rechargesByType()[type]),
    getRechargeData: row('cfg_recharge'),
    getAllVipLVData: all('cfg_viplv'),
    getVipLVData: row('cfg_viplv'),
    getVipPrivilege: row('cfg_vipprivilege'),
    getAllVipPrivilege: all('cfg_vipprivilege'),
    getFirstChargeGift: row('cfg_first_recharge'),
    getTimeLimlitedGift: limitedGift,
    /** Returns the main screen button that a limited gift appears under. */
    getTimeLimlitedGiftMid,
    // An unknown id has no record and so gives the default button 406.
    getTimeLimlitedGiftMidById: (id: Key) => getTimeLimlitedGiftMid(limitedGift(id)),
    getAllYueKa: all('cfg_armamentsupply'),

    // If several activities share a type, the first in table order wins.
    getActivityData: (type: number) => find('cfg_activity', (activity) => activity.type === type),
    getSignInItem: row('cfg_signIn'),
    getSignInData: list('cfg_signIn'),
    getCumulative: () => list('cfg_signIn')().filter(({ add_award }) => add_award),

    // Sorts from high to low, the reverse of getComposeAllDataByTypeId.
    getSynTheticAllData: () => categories().sort((a, b) => b.sort - a.sort),
    /** Groups consecutive categories that have the same `open_id`. */
    getComposeAllDataSortByType() {
      const openIds = categories().map(({ open_id }) => open_id);
      // Keeps an id where it differs from the one before, so 7, 7, 8 becomes 7, 8, and each then
      // collects all its rows. Rows with the same `open_id` must be adjacent, or their group
      // appears twice. A leading 0 is skipped because the first id is compared with 0.
      return openIds.filter((openId, i) => openId !== (openIds[i - 1] ?? 0)).map(getComposeAllDataByTypeId);
    },
    getComposeAllDataByTypeId,
    getSynTheticData: (id: number) => list('cfg_compound')().filter((recipe) => recipe.id === id),
    // Keeps the order of `group_id`, with undefined in place of a recipe that has no row.
    getSynTheticSmallData: (record: Tables['cfg_compoundAll']) => record.group_id.map(row('cfg_compound')),
  };
}
