/** Keys of the pages that features register in tabbed windows. */
export const ViewNameConst = {
  PROP_SHOP_VIEW: 'PropShopView',
  GIFT_SHOP_VIEW: 'GiftShopView',
  GENE_SHOP_VIEW: 'GeneShopView',
  RECHARGE_SHOP_VIEW: 'ReChargeView',
  VIP_SHOP_VIEW: 'VipUIView',
  MECHA_MAIN_VIEW: 'MechaMainView',
  MALL_MAIN_VIEW: 'MallUIView',
  EQUIP_UI_VIEW: 'EquipUIView',
  RIDE_MAIN_VIEW: 'RideMainView',
  RIDE_MASTER_VIEW: 'RideMasterTabView',
  RIDE_REFIT_VIEW: 'RideRefitTabView',
  EQUIP_BUILD_MAIN_VIEW: 'EquipBuildMainView',
} as const;
