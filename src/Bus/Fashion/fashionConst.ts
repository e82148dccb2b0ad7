/*
 * Holds the ids, names and image paths shared by the fashion pages and their popup.
 */
import { FashionMsg } from '#src/proto';

export const FASHION_PROTO = {
  REQ_FASHION_LIST: FashionMsg.REQ_FASHION_LIST,
  REQ_ACTIVE_FASHION: FashionMsg.REQ_ACTIVE_FASHION,
  REQ_UPGRADE_FASHION: FashionMsg.REQ_UPGRADE_FASHION,
  REQ_ACTIVE_COLOR: FashionMsg.REQ_ACTIVE_COLOR,
  REQ_SAVE_FASHION: FashionMsg.REQ_SAVE_FASHION,
} as const;

/**
 * Spread into both page constants, so the two have the same `type`, which `fashionPages.ts` uses
 * as the name of their common window.
 */
const shared = { funcId: 383901 as FuncId, type: 'fashion', layerAutoIconRoot: 'uiRes/Fashion/' } as const;

export const FASHION_CONST = {
  ...shared,
  viewId: 401301 as ViewId,
  viewKey: { mainView: 'FashionView' },
  str: { showName: '时装', viewTitle: '时 装' },
} as const;

export const WARDROBE_CONST = {
  ...shared,
  viewId: 401302 as ViewId,
  viewKey: { mainView: 'WardrobeView' },
  str: { showName: '衣柜', viewTitle: '衣 柜' },
  frameSkin: { lockSkin: 'uiRes/Fashion/img_wardrobe_01.png', unlockSkin: 'uiRes/Fashion/img_wardrobe_02.png' },
} as const;

export const FOOTPRINT_VIEW_ID: ViewId = 401311;
export const FOOTPRINT_VIEW = 'FootPrintView';
export const FASHION_POPUP = 'FashionPopup';

/** The panels of the popup. */
export const FashionPopupType = {
  attr: 1,
  color: 2,
  upgrade: 3,
  attr_ward: 4,
  attr_FootPrint: 5,
  upgrade_FootPrint: 6,
} as const;
/**
 * Union of the numbers 1 to 6 above. A new panel needs an entry in the object before its number is
 * accepted as this type.
 */
export type FashionPopupType = (typeof FashionPopupType)[keyof typeof FashionPopupType];
