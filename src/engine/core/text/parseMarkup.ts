/*
 * Turns marked-up text into a flat list of spans, each carrying the complete look that applies to
 * it. The parser walks through the known tags and keeps one current look: an opening tag saves
 * that look and derives a new one, and a closing tag restores the saved one. Tables map tags,
 * attributes and style words to functions that return only what changes. Looks are copied and not
 * modified, because spans already in the list share their style objects. Character references are
 * decoded only after tags and attributes have been split, so an escaped `<` or quote cannot act as
 * markup.
 */
import { findLastIndex } from '../findLastIndex';
import { cssColor } from './color';
import type { Align, VAlign } from './layoutText';
import type { TextStyle } from './TextStyle';

/** A run of marked-up text in one style, or an inline picture. */
export interface Span {
  /**
   * A line break is the text "\n", and a picture has empty text.
   */
  readonly text: string;
  readonly style: TextStyle;
  readonly align?: Align;
  /**
   * Positive for `sup` and negative for `sub`; unset for text outside both.
   */
  readonly lift?: number;
  readonly href?: string;
  /** Clicking the link also opens it as a web page. */
  readonly opensPage?: boolean;
  readonly image?: SpanImage;
}

export interface SpanImage {
  readonly src: string;
  readonly width?: number;
  readonly height?: number;
  readonly valign: VAlign;
}

type Look = Omit<Span, 'text' | 'image'>;
/**
 * Receives the current look as well, since a change to the style has to carry over its other
 * properties.
 */
type Change = (value: string, look: Look) => Partial<Look>;

const inStyle =
  (change: (value: string, style: TextStyle) => Partial<TextStyle>): Change =>
  (value, { style }) => ({ style: { ...style, ...change(value, style) } });

/**
 * `parseFloat` ignores a unit such as "px". A missing, unreadable or zero size keeps the current
 * one.
 */
const sized = (value: string, style: TextStyle) => ({ fontSize: Number.parseFloat(value) || style.fontSize });
const named = (value: string, style: TextStyle) => ({ font: value.trim() || style.font });

const aligns = new Map<string, Align>([
  ['left', 'left'],
  ['center', 'center'],
  ['right', 'right'],
]);
const valigns = new Map<string, VAlign>([
  ['top', 'top'],
  ['middle', 'middle'],
  ['bottom', 'bottom'],
]);

/**
 * Keys are in lower case because names are lowered before the lookup. Values are compared as
 * written.
 */
const styleWords = new Map<string, Change>([
  ['color', inStyle((value) => ({ color: cssColor(value) }))],
  ['font-size', inStyle(sized)],
  ['font-family', inStyle(named)],
  ['font-weight', inStyle((value) => ({ bold: value === 'bold' || Number(value) >= 600 }))],
  ['font-style', inStyle((value) => ({ italic: value === 'italic' }))],
  ['text-decoration', inStyle((value) => ({ underline: value === 'underline' }))],
  ['text-align', (value) => ({ align: aligns.get(value) })],
  [
    'font',
    inStyle((value, style) => {
      // "26px SimHei" gives size "26" and family " SimHei", which `named` trims. Without a leading
      // number the size is empty and the current one stays.
      const [, size = '', family = ''] = /^\s*([\d.]*)(?:px)?(.*)$/.exec(value) ?? [];
      return { ...sized(size, style), ...named(family, style) };
    }),
  ],
]);

const attributes = new Map<string, Change>([
  ['color', inStyle((value) => ({ color: cssColor(value) }))],
  ['href', (href) => ({ href })],
  ['target', (value) => ({ opensPage: value === '_blank' })],
  [
    'style',
    (value, look) => {
      // Each entry builds on the result of the one before. Starting from `look` every time would
      // lose the bold of "font-weight:bold; font:26px SimHei".
      let styled = look;
      for (const entry of value.split(';')) {
        // Splits at the first colon only, so a value may contain further colons.
        const colon = entry.indexOf(':');
        const change = styleWords.get(entry.slice(0, colon).trim().toLowerCase());
        if (change) styled = { ...styled, ...change(entry.slice(colon + 1).trim(), styled) };
      }
      return styled;
    },
  ],
]);

/**
 * Nested scripts shrink again, from 20 to 12 to 7.2, but the inner `lift` replaces the outer one.
 */
const script =
  (lift: number) =>
  (look: Look): Look => ({ ...look, lift, style: { ...look.style, fontSize: look.style.fontSize * 0.6 } });
const plain = (look: Look): Look => look;
const link = (look: Look): Look => ({ ...look, style: { ...look.style, underline: true } });

/** The tags that enclose text. */
const enclosing = new Map([
  ['span', plain],
  ['font', plain],
  ['a', link],
  ['sup', script(0.6)],
  ['sub', script(-0.2)],
]);

/**
 * Quoted values may contain ">" and "<"; outside quotes neither is allowed, and a letter must
 * follow the bracket. So "1 < 2" and "<3" do not match.
 */
const tags = /<(\/?)([a-z]+)\b((?:'[^']*'|"[^"]*"|[^'"<>])*)>/gi;
/**
 * An unquoted value ends before a slash, so `width=40/>` gives "40".
 */
const pairs = /([\w-]+)\s*=\s*(?:'([^']*)'|"([^"]*)"|([^\s'"/]+))/g;
const references = /&(?:(amp|lt|gt|quot|apos);|nbsp;?|#(\d{1,7});|#x([\da-f]{1,6});)/gi;
const characters: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };

/** Allows only paths below the resource root: no other host and no "..". */
const resourcePath = /^(?!\/)(?!.*\.\.)[\p{L}\p{N}_\-+.@ /]+$/u;

/**
 * Parses the tags that the game's texts use: `span font a img br sup sub`. Anything else in angle brackets stays text,
 * since players can type it.
 */
export function parseMarkup(markup: string, style: TextStyle): Span[] {
  const spans: Span[] = [];
  // Tags not closed yet, innermost last, each with the look to return to.
  const open: { tag: string; outer: Look }[] = [];
  let look: Look = { style };
  // Start of the text that is not in a span yet.
  let textFrom = 0;
  const addText = (end: number): void => {
    const text = decode(markup.slice(textFrom, end).replaceAll('\r', ''));
    if (text !== '') spans.push({ ...look, text });
  };

  for (const match of markup.matchAll(tags)) {
    const [whole, slash, name = '', rest = ''] = match;
    const tag = name.toLowerCase();
    const enclose = enclosing.get(tag);
    // `textFrom` stays where it is, so an unknown tag becomes part of the surrounding text.
    if (!enclose && tag !== 'img' && tag !== 'br') continue;
    addText(match.index);
    textFrom = match.index + whole.length;

    if (slash) {
      // Takes the innermost open tag of this name and drops everything opened after it too. A
      // closing tag without a partner changes nothing, but is still removed from the text.
      const index = findLastIndex(open, (entry) => entry.tag === tag);
      if (index >= 0) look = open.splice(index)[0]!.outer;
    } else if (enclose) {
      open.push({ tag, outer: look });
      look = enclose(look);
      // Attributes apply in written order on top of the tag's own look, so a later `color`
      // overrides one in `style`, and a link's style can remove its underline. Unknown names add
      // nothing.
      for (const [key, value] of readAttributes(rest)) look = { ...look, ...attributes.get(key)?.(value, look) };
    } else if (tag === 'br') {
      spans.push({ ...look, text: '\n' });
    } else {
      const image = readImage(readAttributes(rest));
      if (image) spans.push({ ...look, text: '', image });
    }
  }
  addText(markup.length);
  return spans;
}

function readAttributes(text: string): Map<string, string> {
  const found = new Map<string, string>();
  for (const [, name = '', single, double, bare] of text.matchAll(pairs)) {
    // A repeated attribute keeps its last value.
    found.set(name.toLowerCase(), decode(single ?? double ?? bare ?? ''));
  }
  return found;
}

function readImage(values: Map<string, string>): SpanImage | undefined {
  const src = (values.get('src') ?? '').trim();
  // The path is already decoded here, so ".." written as character references is refused too.
  if (!resourcePath.test(src)) return undefined;
  // A missing, unreadable or zero size becomes undefined.
  const size = (name: string): number | undefined => Number.parseFloat(values.get(name) ?? '') || undefined;
  return {
    src,
    width: size('width'),
    height: size('height'),
    valign: valigns.get(values.get('valign') ?? '') ?? 'middle',
  };
}

function decode(text: string): string {
  // One pass only: "&amp;lt;" becomes "&lt;" and not "<".
  return text.replace(references, (whole, name?: string, decimal?: string, hex?: string) => {
    if (name) return characters[name.toLowerCase()] ?? whole;
    // With no name and no number, only the `nbsp` form is left.
    if (!decimal && !hex) return '\u00a0';
    const code = decimal ? Number(decimal) : Number.parseInt(hex!, 16);
    // `String.fromCodePoint` throws above 0x10ffff, so such references stay as text.
    return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
  });
}
