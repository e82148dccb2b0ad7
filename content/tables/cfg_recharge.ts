import { giftProducts } from '#content/features/activeGifts';
import { rushRecharge } from '#content/features/rankRush';
import { goodsIds } from '#content/features/shopGoods';

const type = { money: 1, gift: 2 };
const icon = (size: number) => `uiRes/shop/img_diamonds_${size}.png`;
const common = { good_name: '钻石', unit_name: '钻石' };

/**
 * [yuan, diamonds, bonus on the first purchase, bonus on later ones]. The client lists the diamonds of a purchase only
 * if it has a bonus.
 */
const packs = [
  [6, 60, 60, 3],
  [30, 300, 300, 20],
  [68, 680, 680, 60],
  [128, 1280, 1280, 140],
  [328, 3280, 3280, 420],
  [648, 6480, 6480, 980],
] as const;

/** The hundreds digit of an id is its type. */
export default [
  ...packs.map(([yuan, gain, first, rebate], index) => ({
    ...common,
    id: 101 + index,
    type: type.money,
    charge_count: 100 * yuan,
    gain,
    first,
    rebate,
    first_item: [
      [goodsIds.sample, index + 1],
      [goodsIds.strongPotion, 2 * (index + 1)],
    ] as const,
    ...(index > 1 && { gift: [[goodsIds.nano, 10 * index]] as const }),
    vip_exp: 100 * yuan,
    src: icon(index + 1),
    tips: `${gain}钻石`,
  })),
  { ...common, id: 201, type: type.gift, charge_count: 1800, vip_exp: 1800, tips: '周卡', good_name: '周卡' },
  { ...common, id: 202, type: type.gift, charge_count: 3000, vip_exp: 3000, tips: '月卡', good_name: '月卡' },
  {
    ...common,
    id: rushRecharge.id,
    type: 3,
    charge_count: 100 * rushRecharge.yuan,
    vip_exp: 100 * rushRecharge.yuan,
    gift: rushRecharge.gift,
    tips: '冲榜礼包',
    good_name: '冲榜礼包',
  },
  ...giftProducts,
] satisfies Tables['cfg_recharge'][];
