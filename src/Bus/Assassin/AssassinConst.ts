import { DroneState, SLOT_LEVELS_ROW } from '#src/config/drones';
import { LanguageId } from '#src/config/LanguageId';

export const AssassinConst = {
  mainViewId: 392501 as ViewId,
  upgradeViewId: 392502 as ViewId,
  equipViewId: 392503 as ViewId,
  TAB_ASSASSIN_NAME: 'assassin_m',
  UN_ACTIVE: DroneState.inactive,
  ACTIVE: DroneState.active,
  EQUIPED: DroneState.equipped,
  unLockId: SLOT_LEVELS_ROW,
} as const;

/** The pages of the window, as `openParam` of `cfg_uiview` names them. */
export enum AssassinType {
  DEFAULT = 380600,
  MAIN = 380601,
  UPGRADE = 380602,
  EQUIP = 380603,
}

/** The names of the three equipment slots. */
export const slotNames = [LanguageId.ASSASSIN_FIRST, LanguageId.ASSASSIN_SECOND, LanguageId.ASSASSIN_THIRD];

export const buttonSkin = (color: 'yellow' | 'blue' | 'gray'): string => `uiRes/common2/ty_btn_${color}_small.png`;
