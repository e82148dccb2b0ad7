/** Of the buttons in lists of things to do. */
export const buttonSkins = {
  yellow: 'uiRes/common2/ty_btn _yellow_plane1.png',
  blue: 'uiRes/common2/ty_btn _bule_plane1.png',
};
