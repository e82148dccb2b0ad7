/** Green and red that are readable on the dark screens. */
export const GOOD = '#5ce572';
export const BAD = '#ff5a4c';

export const tipStyle = {
  bold: true,
  stroke: 2,
  strokeColor: '0x000000',
  align: 'center',
  valign: 'middle',
  alpha: 0,
} as const;

/** The dark plate that keeps a rising tip readable over any screen. */
export const tipPlate = { bgColor: '#0a111b', borderColor: '#4d6279', padding: '8,24,8,24' } as const;
