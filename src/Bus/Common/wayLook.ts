const NO_ICON = 'uiRes/popup/way.png';

/** Picture and name of a screen in which something can be had. */
export const wayLook = (row?: Tables['cfg_uiview']): { readonly icon: string; readonly name: string } => ({
  icon: row?.btnpath || NO_ICON,
  name: row?.name ?? '',
});
