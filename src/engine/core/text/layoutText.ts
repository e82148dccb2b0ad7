import type { Picture } from '../Content';
import { bitmapFonts } from './BitmapFont';
import { breakUnits, PICTURE_CHARACTER } from './breakUnits';
import { measureText } from './measure';
import type { TextPiece, TextStyle } from './TextStyle';

export type Align = 'left' | 'center' | 'right';
export type VAlign = 'top' | 'middle' | 'bottom';

/** A picture within a text. Its space is reserved even while it is not loaded. */
export interface InlinePicture {
  readonly picture: Picture | undefined;
  readonly width: number;
  readonly height: number;
  readonly valign: VAlign;
}

/** A run of text in one style, or a picture. "\n" ends a line. */
export interface TextRun {
  readonly text: string;
  readonly style: TextStyle;
  readonly inline?: InlinePicture;
  readonly href?: string;
  /** Alignment of the line that this run begins. */
  readonly align?: Align;
  /** Baseline shift upwards, as a fraction of the font size. */
  readonly lift?: number;
}

export interface TextBox {
  /** Width for wrapping and alignment. Defaults to the width of the longest line. */
  readonly width?: number;
  readonly height?: number;
  readonly wrap?: boolean;
  readonly align?: Align;
  readonly valign?: VAlign;
  /** Gap between two lines. */
  readonly leading?: number;
  /** Distance between lines, including `leading`. Only a taller picture increases it. */
  readonly lineHeight?: number;
}

export interface LinkArea {
  readonly href: string;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface TextLayout {
  readonly pieces: readonly TextPiece[];
  readonly links: readonly LinkArea[];
  readonly width: number;
  readonly height: number;
  readonly lineCount: number;
}

/** A part of a run on one line. */
interface Part {
  readonly run: TextRun;
  readonly text: string;
  readonly width: number;
}

interface Line {
  readonly parts: readonly Part[];
  readonly width: number;
}

/** Extent of a line or of something on it, measured from the baseline: `top` is negative above it. */
interface Extent {
  readonly top: number;
  readonly bottom: number;
}

const shares = { left: 0, center: 0.5, right: 1, top: 0, middle: 0.5, bottom: 1 };

export function layoutText(runs: readonly TextRun[], box: TextBox = {}): TextLayout {
  const limit = box.wrap && box.width ? box.width : Number.POSITIVE_INFINITY;
  const lines = paragraphs(runs).flatMap((paragraph) => wrap(paragraph, limit));
  const { leading = 0 } = box;
  const extents = lines.map((line) => lineExtent(line, box.lineHeight && box.lineHeight - leading));
  const width = Math.max(0, ...lines.map((line) => line.width));
  const height = extents.reduce((sum, { top, bottom }) => sum + bottom - top + leading, -leading);

  const pieces: TextPiece[] = [];
  const links: LinkArea[] = [];
  let y = box.height === undefined ? 0 : (box.height - height) * shares[box.valign ?? 'top'];
  lines.forEach((line, index) => {
    const { top, bottom } = extents[index]!;
    const align = line.parts.find(({ run }) => run.align)?.run.align ?? box.align ?? 'left';
    let x = ((box.width ?? width) - line.width) * shares[align];
    for (const part of line.parts) {
      pieces.push(...draw(part, x, y - top));
      if (part.run.href !== undefined)
        links.push({ href: part.run.href, x, y, width: part.width, height: bottom - top });
      x += part.width;
    }
    y += bottom - top + leading;
  });
  return { pieces, links, width, height, lineCount: lines.length };
}

/** Splits the runs at explicit line breaks. An empty line keeps one empty run, which gives it its height. */
function paragraphs(runs: readonly TextRun[]): TextRun[][] {
  const all: TextRun[][] = [[]];
  for (const run of runs) {
    run.text.split('\n').forEach((text, index) => {
      if (index > 0) all.push([]);
      all.at(-1)!.push({ ...run, text });
    });
  }
  return all;
}

function wrap(runs: readonly TextRun[], limit: number): Line[] {
  const whole = runs.map((run) => part(run, run.text));
  const width = widthOf(whole);
  if (width <= limit) return [{ parts: whole, width }];

  const lines: Line[] = [];
  let parts: Part[] = [];
  let x = 0;
  const endLine = (): void => {
    lines.push({ parts: joined(parts), width: x });
    parts = [];
    x = 0;
  };
  for (const unit of units(runs, limit)) {
    const unitWidth = widthOf(unit);
    if (x > 0 && x + unitWidth > limit) {
      endLine();
      if (unit.every(({ text }) => text.trim() === '')) continue;
    }
    parts.push(...unit);
    x += unitWidth;
  }
  if (parts.length > 0) endLine();
  return lines;
}

/** Returns the unbreakable units, which may span several runs. A unit longer than a line is split into characters. */
function units(runs: readonly TextRun[], limit: number): Part[][] {
  const text = runs.map((run) => (run.inline ? PICTURE_CHARACTER : run.text)).join('');
  const rest = runs.map((run) => ({ run, left: run.inline ? 1 : run.text.length }));
  const take = (length: number): Part[] => {
    const parts: Part[] = [];
    let open = length;
    while (open > 0 && rest[0]) {
      const { run, left } = rest[0];
      const count = Math.min(open, left);
      const from = run.text.length - left;
      if (count > 0) parts.push(part(run, run.inline ? '' : run.text.slice(from, from + count)));
      rest[0].left -= count;
      open -= count;
      if (rest[0].left === 0) rest.shift();
    }
    return parts;
  };
  return breakUnits(text).flatMap((unit) => {
    const parts = take(unit.length);
    if (widthOf(parts) <= limit) return [parts];
    return parts.flatMap(({ run, text }) =>
      run.inline ? [[part(run, '')]] : [...text].map((char) => [part(run, char)]),
    );
  });
}

const widthOf = (parts: readonly Part[]): number => parts.reduce((sum, { width }) => sum + width, 0);

/** Merges adjacent parts of the same run. */
function joined(parts: readonly Part[]): Part[] {
  const result: Part[] = [];
  for (const next of parts) {
    const last = result.at(-1);
    if (last?.run !== next.run || next.run.inline) result.push(next);
    else result[result.length - 1] = { run: next.run, text: last.text + next.text, width: last.width + next.width };
  }
  return result;
}

function part(run: TextRun, text: string): Part {
  if (run.inline) return { run, text: '', width: run.inline.width };
  const font = bitmapFonts.get(run.style.font);
  if (!font) return { run, text, width: text === '' ? 0 : measureText(text, run.style).width };
  let width = 0;
  for (const char of text) width += (font.glyphs.get(char)?.advance ?? 0) + run.style.letterSpacing;
  return { run, text, width };
}

function textExtent({ style, lift = 0 }: TextRun): Extent {
  const font = bitmapFonts.get(style.font);
  if (font) return { top: -font.lineHeight, bottom: 0 };
  const { ascent, descent } = measureText('国', style);
  const raised = lift * style.fontSize;
  return { top: -ascent - raised, bottom: descent - raised };
}

const union = (extents: readonly Extent[]): Extent => ({
  top: Math.min(...extents.map(({ top }) => top)),
  bottom: Math.max(...extents.map(({ bottom }) => bottom)),
});

function lineExtent({ parts }: Line, height: number | undefined): Extent {
  const texts = parts.filter(({ run }) => !run.inline).map(({ run }) => textExtent(run));
  const inner = texts.length > 0 ? union(texts) : { top: 0, bottom: 0 };
  const spare = height && texts.length > 0 ? (height - inner.bottom + inner.top) / 2 : 0;
  const own = { top: inner.top - spare, bottom: inner.bottom + spare };
  return union([own, ...parts.flatMap(({ run }) => (run.inline ? [pictureExtent(run, run.inline)] : []))]);
}

/** A picture is aligned with the surrounding text, whose style its run carries. */
function pictureExtent(run: TextRun, { height, valign }: InlinePicture): Extent {
  const text = textExtent({ text: '', style: run.style });
  const top = text.top + (text.bottom - text.top - height) * shares[valign];
  return { top, bottom: top + height };
}

function draw({ run, text }: Part, x: number, baseline: number): TextPiece[] {
  if (run.inline) {
    const { picture, width, height } = run.inline;
    return picture ? [{ picture, x, y: baseline + pictureExtent(run, run.inline).top, width, height }] : [];
  }
  if (text === '') return [];
  const font = bitmapFonts.get(run.style.font);
  if (!font) return [{ text, x, y: baseline + textExtent(run).top, style: run.style }];
  let left = x;
  return [...text].flatMap((char) => {
    const glyph = font.glyphs.get(char);
    if (!glyph) return [];
    const { picture } = glyph;
    const piece = {
      picture,
      x: left + glyph.x,
      y: baseline - font.lineHeight + glyph.y,
      width: picture.width,
      height: picture.height,
    };
    left += glyph.advance + run.style.letterSpacing;
    return [piece];
  });
}
