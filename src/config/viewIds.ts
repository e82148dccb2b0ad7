/** Rows of `cfg_uiview` that the client code refers to. */
export const MAIN_CITY_VIEW_ID: ViewId = 390101;
export const FIELD_VIEW_ID: ViewId = 390201;
/** The next stage of the main line. It opens in the field. */
export const STAGE_VIEW_ID: ViewId = 390203;
export const EXP_POOL_VIEW_ID: ViewId = 390601;

export const PROP_SHOP_VIEW_ID: ViewId = 390905;

/** Marks the ids of an object as those of views, or of functions. */
export const viewIds = <Name extends string>(ids: Readonly<Record<Name, ViewId>>) => ids;
export const funcIds = <Name extends string>(ids: Readonly<Record<Name, FuncId>>) => ids;

/** View ids of feature screens. */
export const ViewIdConst = viewIds({
  PERSON_COPY: 391102,
  WORLD_COPY: 391101,
  /** Leads to the prop shop, despite its name. */
  NEUTRAL_COPY: PROP_SHOP_VIEW_ID,
  EQUIP_SUIT: 392002,
  /** Leads to the equipment suits, despite its name. */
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
});
