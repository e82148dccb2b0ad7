import { merchantGoods } from '#content/features/activities';

export default merchantGoods.map(([goods_id, price, frequency], index) => ({
  id: index + 1,
  goods_id,
  price,
  frequency,
})) satisfies Tables['cfg_treasureshop'][];
