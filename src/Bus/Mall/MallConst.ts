/** Ground of a thing by its quality, in the tabs of the mall. */
export const GoodsBgRareSkin: readonly string[] = [
  '',
  'uiRes/shop/lab_Mysterious_white.png',
  'uiRes/shop/lab_Mysterious_blue.png',
  'uiRes/shop/lab_Mysterious_purple.png',
  'uiRes/shop/lab_Mysterious_orange.png',
  'uiRes/shop/lab_Mysterious_red.png',
];
