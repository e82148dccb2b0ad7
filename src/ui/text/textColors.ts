export const ColorConst = {
  FRONT_GREEN: '#62E643',
  COLOR_GREEN: '#2ce309',
  COLOR_RED: '#FD3F3F',
  COLOR_GRAY: '#707071',
  COLOR_WHITE: '#E5E5E5',
  COLOR_WHITE_BRIGHT: '#E5E5E5',
  COLOR_YELLOW: '#FBD067',
  COLOR_BLUE: '#4797F9',
  COLOR_PURPLE: '#7B68EE',
  COLOR_ORANGE: '#FFA500',
  EARTH_ORANGE: '#FC9A30',
  COLOR_GENE_SHOP_NO_BUY: '#510B09',
  COLOR_GENE_SHOP_CAN_BUY: '#FFFFFF',
} as const;

/** Text colours on amber buttons: the normal one, and the one for a price that the player cannot afford. */
export const ON_AMBER = '#4a2506';
export const SHORT_ON_AMBER = '#c40d0d';

export const TextColor = {
  CYAN: '#62E643',
  GREEN: '#2ce309',
  RED: '#FD3F3F',
  GRAY: '#707071',
  GRAY_LIGHT: '#B2B2B2',
  WHITE: '#E5E5E5',
  WHITE_BRIGHT: '#FFFFFF',
  YELLOW: '#FBD067',
  BLUE: '#4797F9',
  PURPLE: '#7B68EE',
  ORANGE: '#FFA500',
  ORANGE_EARTH: '#FC9A30',
} as const;
