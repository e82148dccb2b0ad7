/*
 * Turns chat text with colour and link markup into HTML and puts it in a text node under a given
 * parent. The text is cut at each markup hit, every piece becomes a span, and the visible
 * characters are counted to size the node. The state lives in the arguments and return values, so
 * calls don't affect each other.
 */
import { type DisplayNode, HtmlText, set } from '#engine';

/** Matches "[color:#ff0000,prop_id:12]text[-]". */
const MARKUP = /\[((?:(?:color:#(?:[\da-f]{6}|[\da-f]{3})|ply_id:\d+|prop_id:\d+),?)+)\]([\s\S]+?)\[-\]/i;
const LEADING = 12;
const LINE_LENGTH = 15;

interface Piece {
  readonly txt: string;
  readonly color?: string;
  readonly id?: number;
  readonly style?: string;
}

/** Renders texts with colour and link markup as rich text. */
export const ChatTextUtil = {
  txtDiv(parent: DisplayNode, text: string, color?: string, size = 26, x = 0, y = 0, width?: number): HtmlText {
    const div = ChatTextUtil.createChatDiv(parent, color, size, x, y, width);
    const { innerHtml, font_len } = ChatTextUtil.changeTxt(text);
    div.innerHTML = innerHtml;
    // Lines are estimated, not measured: 16 units at size 26 give ceil(16 / 15) = 2 lines, so 2 *
    // 38 - 12 = 64, as the last line needs no leading below it.
    div.height = Math.ceil(font_len / LINE_LENGTH) * (LEADING + size) - LEADING;
    div.mouseEnabled = true;
    return div;
  },

  createChatDiv(parent: DisplayNode, color = '#fcf5f5', size = 26, x = 0, y = 0, width?: number): HtmlText {
    const div = new HtmlText();
    div.name = 'div';
    set(div.style, {
      fontSize: size,
      leading: LEADING,
      lineHeight: size + LEADING,
      valign: 'middle',
      color,
    });
    div.pos(x, y);
    if (width) div.width = width;
    return parent.addChild(div);
  },

  /** Converts the markup to spans and returns them with the text's length. */
  changeTxt(text: string): { readonly innerHtml: string; readonly font_len: number } {
    const pieces: Piece[] = [];
    let rest = text;
    // The pattern has no global flag, so each search starts at the beginning of `rest`, which must
    // shrink by the whole hit or the loop would not end.
    for (let found = MARKUP.exec(rest); found; found = MARKUP.exec(rest)) {
      pieces.push({ txt: rest.slice(0, found.index) }, ChatTextUtil.returnTxtStyleItem(found[0]));
      rest = rest.slice(found.index + found[0].length);
    }
    pieces.push({ txt: rest });
    return {
      innerHtml: pieces.map(({ txt, style, id }) => ChatTextUtil.txtSpan(txt, style, id)).join(''),
      font_len: pieces.reduce((sum, { txt }) => sum + ChatTextUtil.returnTxtLen(txt), 0),
    };
  },

  txtSpan(text: string, style = '', id?: number): string {
    // Markup at the start or end of a text, or two in a row, leaves empty pieces, which must not
    // become empty spans.
    if (!text) return '';
    const attributes = (style && ` style='${style}'`) + (id === undefined ? '' : ` name='${id}'`);
    return `<span${attributes}>${text}</span>`;
  },

  /** A Chinese character counts 1, any other half. */
  returnTxtLen: (text: string): number => [...text].reduce((sum, char) => sum + (/[一-龥]/.test(char) ? 1 : 0.5), 0),

  returnTxtStyleItem(piece: string): Piece {
    const [, items = '', txt = ''] = MARKUP.exec(piece) ?? [];
    const values = new Map(items.split(/[,，]/).map((item) => item.split(/[:：]/) as [string, string]));
    const color = values.get('color');
    // Only `prop_id` makes a link; `ply_id` is accepted as markup but leaves no trace in the span.
    const id = values.has('prop_id') ? Number.parseInt(values.get('prop_id')!, 10) : undefined;
    const style = (color ? `color:${color};` : '') + (id === undefined ? '' : 'text-decoration:underline;');
    return { txt, color, id, style };
  },
};
