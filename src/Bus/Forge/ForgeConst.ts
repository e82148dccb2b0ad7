/** The window of forging: strengthening, suits and what is forged from other pieces are its pages. */
export const TAB_FORGE_NAME = 'forge_m';

/** From a part of the equipment to its slot on the page of strengthening. */
export const SLOTOFFSET = 2;

/** The button of the main screen. */
export const FORGE_BUTTON = 400;

/** Pages of the window, and its popup. */
export const ForgeView = { main: 'ForgeMain', popup: 'ForgePopup' } as const;

/** What the popup tells: all that strengthening adds, or what the last level has added. */
export const ForgePopupType = { add: 1, active: 2 } as const;
export type ForgePopupType = (typeof ForgePopupType)[keyof typeof ForgePopupType];
