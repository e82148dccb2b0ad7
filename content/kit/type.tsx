import { ink } from '#content/art/colors';

/** The one type scale and the colours of texts. */
export const size = { small: 20, normal: 24, large: 28, title: 36 };

export const text = {
  bright: '#f2f6fb',
  normal: '#c3d0de',
  dim: '#8496a9',
  amber: '#ffc861',
  green: '#62e643',
  red: '#ff5c4d',
  onAmber: '#4a2506',
};
/** In the middle of the label's width and height. */
export const middle = { align: 'center', valign: 'middle' } as const;

/** For texts that lie on a picture. */
export const outlined = { stroke: 2, strokeColor: ink };

/** For names and numbers over the moving world. */
export const heavy = { bold: true, stroke: 3, strokeColor: ink };

/** Who speaks, on the plate over a dialogue. */
export const speaker = {
  valign: 'middle',
  fontSize: size.large,
  bold: true,
  color: text.amber,
  ...outlined,
  overflow: 'shrink',
} as const;

/** What they say. */
export const speech = { fontSize: size.large, leading: 14, color: text.bright, wordWrap: true };

/** For what the player is proud of, in large letters. */
export const golden = { bold: true, italic: true, color: '#ffd76a', stroke: 4, strokeColor: '#5c2a06' };
