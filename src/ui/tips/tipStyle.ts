/** Green and red that can be read on the dark screens. */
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
