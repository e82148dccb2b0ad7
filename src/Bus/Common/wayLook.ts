const NO_ICON = 'uiRes/popup/way.png';

/** Returns the icon and name of a screen where something can be obtained. */
export const wayLook = (row?: Tables['cfg_uiview']): { readonly icon: string; readonly name: string } => ({
  icon: row?.btnpath || NO_ICON,
  name: row?.name ?? '',
});
