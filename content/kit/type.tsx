import { ink } from '#content/art/colors';

/** Font sizes and text colours. */
export const size = { small: 20, normal: 24, large: 28, title: 36 };

export const text = {
  bright: '#f2f6fb',
  normal: '#c3d0de',
  dim: '#a6b5c5',
  amber: '#ffc861',
  green: '#62e643',
  red: '#ff5c4d',
  onAmber: '#4a2506',
};
/** Centres text horizontally and vertically. */
export const middle = { align: 'center', valign: 'middle' } as const;

/** Outline for text on a picture. */
export const outlined = { stroke: 2, strokeColor: ink };

/** Bold, outlined style for names and numbers over the 3D world. */
export const heavy = { bold: true, stroke: 3, strokeColor: ink };

/** Style of the speaker's name in a dialogue. */
export const speaker = {
  valign: 'middle',
  fontSize: size.large,
  bold: true,
  color: text.amber,
  ...outlined,
  overflow: 'shrink',
} as const;

/** Style of dialogue text. */
export const speech = { fontSize: size.large, leading: 14, color: text.bright, wordWrap: true };

/** Golden style for large, celebratory text. */
export const golden = { bold: true, italic: true, color: '#ffd76a', stroke: 4, strokeColor: '#5c2a06' };
