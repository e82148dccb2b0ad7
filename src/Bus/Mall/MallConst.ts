/** Item background in the mall's tabs, by quality. */
export const GoodsBgRareSkin: readonly string[] = [
  '',
  'uiRes/shop/lab_Mysterious_white.png',
  'uiRes/shop/lab_Mysterious_blue.png',
  'uiRes/shop/lab_Mysterious_purple.png',
  'uiRes/shop/lab_Mysterious_orange.png',
  'uiRes/shop/lab_Mysterious_red.png',
];
