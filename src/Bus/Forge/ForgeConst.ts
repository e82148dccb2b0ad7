/** The forge window, whose pages are strengthening, suits and forging from other pieces. */
export const TAB_FORGE_NAME = 'forge_m';

/** Difference between an equipment part id and its slot index on the strengthening page. */
export const SLOTOFFSET = 2;

/** Pages of the window, and its popup. */
export const ForgeView = { main: 'ForgeMain', popup: 'ForgePopup' } as const;

/** The popup's modes: the total strengthening bonus, or the bonus of the level just reached. */
export const ForgePopupType = { add: 1, active: 2 } as const;
export type ForgePopupType = (typeof ForgePopupType)[keyof typeof ForgePopupType];

/** The hall and the press behind the pages of the window. */
export const forgePictures = ['uiRes/imgs/img_intensify_bg.png', 'uiRes/imgs/img_intensify_press.png'];
