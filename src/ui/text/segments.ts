import { type DisplayNode, HtmlText, set } from '#engine';

/** A run of text with its own style. */
export interface TxtStyleItem {
  readonly text: string;
  readonly style: string;
  readonly color?: string;
  readonly prop_id?: number;
}

export interface DivOptions {
  /** Parent of the new element. Its width is the default for `w`. */
  readonly parent?: DisplayNode;
  readonly txt?: string;
  readonly div_name?: string;
  readonly fontsize?: number;
  /** Gap between two lines. */
  readonly leading?: number;
  readonly w?: number;
  readonly color?: string;
  readonly x?: number;
  readonly y?: number;
  /** Characters per line. */
  readonly word_num?: number;
}

const LINE_BREAK = '<br/>';
const attribute = String.raw`(?:color:#(?:[\da-f]{6}|[\da-f]{3})|(?:ply_id|prop_id):\d*),?`;
const segments = new RegExp(String.raw`\[((?:${attribute})+)\](.+?)\[-\]`, 'gi');
const attributes = /(color|ply_id|prop_id):(#[\da-f]+|\d*)/gi;

/** Parses one segment, such as "[color:#5cb348,prop_id:12]3/5[-]". Anything else is plain text. */
export function returnTxtStyleItem(segment: string): TxtStyleItem {
  const [match] = segment.matchAll(segments);
  if (!match) return { text: segment, style: '' };
  const [, settings = '', text = ''] = match;
  let item: TxtStyleItem = { text, style: '' };
  for (const [, name, value = ''] of settings.matchAll(attributes)) {
    if (name === 'color') item = { ...item, color: value, style: `${item.style}color:${value};` };
    if (name !== 'prop_id') continue;
    item = { ...item, style: `${item.style}text-decoration:underline;`, ...(value && { prop_id: Number(value) }) };
  }
  return item;
}

export function txtSpan(text: string, style = '', name?: number | string): string {
  if (!text) return '';
  const styled = style && ` style='${style}'`;
  const named = name === undefined ? '' : ` name='${name}'`;
  return `<span${styled}${named}>${text}</span>`;
}

/** Returns the width in Chinese characters. Other characters count as half. */
export function returnTxtLen(text: string): number {
  let length = 0;
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i);
    length += code >= 0x4e00 && code <= 0x9fa5 ? 1 : 0.5;
  }
  return length;
}

/** A reference such as "&#60;" shows as one character. */
const shownLen = (text: string): number => returnTxtLen(text.replace(/&#?\w+;/g, ' '));

/** Converts a text with segments to markup, and counts the lines that it takes. */
export function changeTxt(text: string, wordNum: number): { innerHtml: string; hang_num: number } {
  const perLine = Math.max(1, wordNum);
  let innerHtml = '';
  let hang_num = 0;
  for (const line of text.split(LINE_BREAK)) {
    const items = itemsOf(line);
    const html = items.map((item) => txtSpan(item.text, item.style, item.prop_id)).join('');
    innerHtml += innerHtml && LINE_BREAK;
    innerHtml += html;
    hang_num += Math.ceil(items.reduce((sum, item) => sum + shownLen(item.text), 0) / perLine);
  }
  return { innerHtml, hang_num };
}

/** White space between two segments only formats the source, so it is dropped. */
function itemsOf(line: string): TxtStyleItem[] {
  const items: TxtStyleItem[] = [];
  let from = 0;
  for (const match of line.matchAll(segments)) {
    const before = line.slice(from, match.index);
    if (before.trim()) items.push({ text: before, style: '' });
    items.push(returnTxtStyleItem(match[0]));
    from = match.index + match[0].length;
  }
  if (from < line.length) items.push({ text: line.slice(from), style: '' });
  return items;
}

/** Creates a text element that is as high as its text. */
export function createDiv(options: DivOptions): HtmlText {
  const { parent, div_name = '', x = 0, y = 0, color } = options;
  const { size, leading, width } = measuresOf(options);
  const element = new HtmlText();
  element.name = div_name || 'div';
  set(element.style, {
    family: 'Microsoft YaHei',
    valign: 'middle',
    width,
    fontSize: size,
    leading,
    lineHeight: size + leading,
    color: color || '#fcf5f5',
  });
  element.pos(x, y);
  parent?.addChild(element);
  return changeContent(element, options);
}

/** Replaces the content of an element created by `createDiv`. */
export function changeContent(element: HtmlText, options: DivOptions): HtmlText {
  const { size, leading, width } = measuresOf(options);
  const wordNum = options.word_num || Math.floor((width - 2 * element.x) / size);
  const { innerHtml, hang_num } = changeTxt(options.txt ?? '', wordNum);
  element.height = Math.max(0, hang_num * (size + leading) - leading);
  element.innerHTML = innerHtml;
  return element;
}

function measuresOf({ parent, fontsize, leading, w }: DivOptions) {
  return { size: fontsize || 26, leading: leading || 12, width: w || (parent?.width ?? 0) };
}
