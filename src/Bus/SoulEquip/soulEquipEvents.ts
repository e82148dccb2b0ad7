export const SOUL_EQUIP_FETCH = 'Soul_Equip_Fetch';
/** Emitted after the red dots were recomputed. */
export const SOUL_EQUIP_MAT_UP = 'Soul_Equip_Mat_Up';
export const SOUL_EQUIP_UPGRADE = 'Soul_Equip_Upgrade';

declare global {
  interface GameEvents {
    [SOUL_EQUIP_FETCH]: [];
    [SOUL_EQUIP_MAT_UP]: [];
    [SOUL_EQUIP_UPGRADE]: [];
  }
}

/** Row of `cfg_uiview`. */
export const SoulEquipViewId: ViewId = 400901;
/** The key of the window and of its page. */
export const SOUL_EQUIP_PAGE = 'SoulEquipView';
