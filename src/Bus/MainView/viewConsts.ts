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

/** Rows of `cfg_uiview` that several features name. */
export const ViewIdConst = {
  PERSON_COPY: 391102,
  WORLD_COPY: 391101,
  NEUTRAL_COPY: 390905,
  EQUIP_SUIT: 392002,
  UI_NEUTRAL_COPY: 392002,
  SOCIAL_EMAIL: 390702,
  UI_RIDE: 391601,
  UI_SHOP: 390902,
  UI_EQUIP: 390401,
  UI_REAGENT: 392005,
  UI_EPITHT: 392007,
  UI_MECHA: 390403,
  UI_BUFF: 390103,
  RIDE_MAIN: 391601,
  RIDE_MASTER: 391602,
  RIDE_REFIT: 391603,
  CHARGE: 390904,
  readonly: 391603,
} as const;
