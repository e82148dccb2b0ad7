import type { Picture } from '../Content';

export interface Glyph {
  readonly picture: Picture;
  readonly x: number;
  readonly y: number;
  /** Horizontal distance to the next character. */
  readonly advance: number;
}

/** A font whose characters are pictures, mainly for numbers. They are drawn at their natural size. */
export interface BitmapFont {
  readonly lineHeight: number;
  readonly glyphs: ReadonlyMap<string, Glyph>;
}

/** Registered bitmap fonts by the name that a label's `font` gives. */
export const bitmapFonts = new Map<string, BitmapFont>();

const lines = /<?(common|char)\s([^>\n]*)/g;
const fields = /(\w+)="?(-?\d+)/g;

/** Parses a ".fnt" file, in text or XML format, that describes the characters in `sheet`. */
export function parseBitmapFont(text: string, sheet: Picture): BitmapFont {
  const glyphs = new Map<string, Glyph>();
  let lineHeight = 0;
  for (const [, kind, values = ''] of text.matchAll(lines)) {
    const field = Object.fromEntries([...values.matchAll(fields)].map(([, name, value]) => [name, Number(value)]));
    if (kind === 'common') lineHeight = field.lineHeight ?? 0;
    if (kind !== 'char' || field.id === undefined) continue;
    const { id, x = 0, y = 0, width = 0, height = 0, xoffset = 0, yoffset = 0, xadvance = width } = field;
    const frame = { x: x + (sheet.frame?.x ?? 0), y: y + (sheet.frame?.y ?? 0), width, height };
    const picture: Picture = { url: `${sheet.url}#${id}`, width, height, sheet: sheet.sheet, frame };
    glyphs.set(String.fromCodePoint(id), { picture, x: xoffset, y: yoffset, advance: xadvance });
  }
  return { lineHeight, glyphs };
}
