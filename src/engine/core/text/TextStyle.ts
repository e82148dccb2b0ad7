import type { Picture } from '../Content';

/** Style of a run of text. Colours are CSS colours ("#rrggbb" or a name). */
export interface TextStyle {
  /** Family list of a system font, or the name of a registered bitmap font. */
  readonly font: string;
  readonly fontSize: number;
  readonly color: string;
  readonly bold: boolean;
  readonly italic: boolean;
  readonly underline: boolean;
  /** Width of the outline, 0 for none. */
  readonly stroke: number;
  readonly strokeColor: string;
  readonly letterSpacing: number;
}

/** One drawn piece of a laid-out text: `x`, `y` is its upper left corner, `style.font` always a system font. */
export type TextPiece =
  | { readonly text: string; readonly x: number; readonly y: number; readonly style: TextStyle }
  | {
      readonly picture: Picture;
      readonly x: number;
      readonly y: number;
      readonly width: number;
      readonly height: number;
    };

/** The default font family. It is a fallback list, since no one font exists on every system. */
export const DEFAULT_FONT = '"Microsoft YaHei", "PingFang SC", "Noto Sans CJK SC", "WenQuanYi Micro Hei", sans-serif';

export const defaultTextStyle: TextStyle = {
  font: DEFAULT_FONT,
  fontSize: 24,
  color: '#ffffff',
  bold: false,
  italic: false,
  underline: false,
  stroke: 0,
  strokeColor: '#000000',
  letterSpacing: 0,
};
