import { ON_AMBER } from '#src/ui/text/textColors';

/** Skins of the buttons in action menus. */
export const buttonSkins = {
  yellow: 'uiRes/common2/ty_btn _yellow_plane1.png',
  blue: 'uiRes/common2/ty_btn _bule_plane1.png',
};

/** Turns a button's caption dark while it has the yellow skin. */
export const labelOnSkin = `yellow,${ON_AMBER}`;
