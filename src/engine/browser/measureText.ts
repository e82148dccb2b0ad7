import { DEFAULT_FONT, measureByRule, type TextMeasure, type TextStyle } from '#engine';

const context = document.createElement('canvas').getContext('2d')!;

type Face = Pick<TextStyle, 'font' | 'fontSize' | 'bold' | 'italic'>;

export const cssFont = ({ font, fontSize, bold, italic }: Face): string =>
  `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${fontSize}px ${font === DEFAULT_FONT ? font : `${font}, ${DEFAULT_FONT}`}`;

/** Returns twice the distance by which the DOM would draw a vertically centred line lower than the canvas does. */
export function baselineDrop(face: Face): number {
  context.font = cssFont(face);
  // Firefox knows these since version 116.
  const { fontBoundingBoxAscent = 0, fontBoundingBoxDescent = 0 } = context.measureText('');
  const { ascent, descent } = measureByRule('', face);
  return Math.max(0, fontBoundingBoxAscent - fontBoundingBoxDescent - ascent + descent);
}

/** Widths come from the system font. Heights come from a fixed rule, so that lines are placed alike on every system. */
export function measureText(text: string, style: TextStyle): TextMeasure {
  context.font = cssFont(style);
  return { ...measureByRule('', style), width: context.measureText(text).width };
}
