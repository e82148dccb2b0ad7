/** Rows of `cfg_uiview` that the client code refers to. */
export const MAIN_CITY_VIEW_ID = 390101;
export const FIELD_VIEW_ID = 390201;
export const EXP_POOL_VIEW_ID = 390601;

/** View ids of feature screens. */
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
} as const;
