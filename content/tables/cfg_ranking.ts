import { priceIn } from '#content/features/itemPrices';
import { rushRecharge } from '#content/features/rankRush';
import { currency, goodsIds as item } from '#content/features/shopGoods';

const icon = (name: string) => `uiRes/common-tabs-icon/icon_sys_${name}.png`;
const fresh = '榜单实时更新，展示前50名玩家';

/** Sold at half price while a race is on: [item, currency, price], or a row of cfg_recharge. */
const rushPackages: readonly (readonly number[])[] = [
  ...[item.topPotion, item.mystery].map((id) => [id, ...priceIn(currency.diamond, 0.5, [id, 1])]),
  [rushRecharge.id],
];

/** A feature's ranking appears once its screen is unlocked. */
export default [
  {
    id: 101,
    ranking_name: '等级榜',
    icon: icon('bianqiang'),
    detail: '等级',
    rule: fresh,
    diamond_packages: rushPackages,
  },
  {
    id: 102,
    ranking_name: '战力榜',
    icon: icon('zhandui'),
    detail: '战力',
    rule: fresh,
    diamond_packages: rushPackages,
  },
  { id: 103, ranking_name: '巢穴榜', icon: icon('sangshichaoxue'), detail: '层数', rule: fresh, uiview_id: 392010 },
  {
    id: 104,
    ranking_name: '胜场榜',
    icon: icon('jingjichang'),
    detail: '胜场',
    rule: fresh,
    diamond_packages: rushPackages,
  },
  { id: 105, ranking_name: '成就榜', icon: icon('chengjiu'), detail: '成就点', rule: fresh, uiview_id: 392701 },
].map((board, index) => ({ ...board, order: index + 1 })) satisfies Tables['cfg_ranking'][];
