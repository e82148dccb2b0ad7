import { type HtmlStyle, type HtmlText, set } from '#engine';
import { bbcodeValueMap, parseBBCode } from './bbCode';
import { convertEmoji, convertHeroID, convertIMG, convertItemID, convertVipEmoji } from './pictureCodes';
import { convertFormula, convertSkillDesByLv, convertSystemTable, convertTable } from './references';
import { changeContent, changeTxt, createDiv, returnTxtLen, returnTxtStyleItem, txtSpan } from './segments';

export enum RichTextAlignType {
  left = 'left',
  right = 'right',
  center = 'center',
}

export enum RichTextVAlignType {
  top = 'top',
  bottom = 'bottom',
  middle = 'middle',
}

export type RichTextStyle = Partial<Omit<HtmlStyle, 'redraw'>>;

/** Converts "[color='#2ce309']…[-]" to a coloured span. In such a text, every "]" is treated as the end of a tag. */
function convertColor(text: string): string {
  if (!text.includes('[-]')) return text;
  return text.replaceAll('[-]', '</span>').replaceAll('[color=', '<span color=').replaceAll(']', '>');
}

/** Converts the markup formats of the game's texts to the markup of `HtmlText`. */
export const RichTextUtil = {
  bbcodeValueMap,

  createDiv,
  changeContent,
  changeTxt,
  returnTxtStyleItem,
  txtSpan,
  returnTxtLen,

  convertEmoji,
  convertVipEmoji,
  convertIMG,
  convertItemID,
  convertHeroID,
  convertColor,
  convertTable,
  convertSystemTable,
  convertFormula,
  convertSkillDesByLv,
  parseBBCode,

  /** Converts currencies, colours and emojis, and removes line breaks. */
  convertAll: (text: string): string => convertEmoji(convertColor(convertIMG(text)), 20, 20).replaceAll('\n', ''),

  /** Wraps a plain text in a coloured span. */
  HtmlDivFont(
    text: string | number,
    color = '#FFFFFF',
    lineBreak = false,
    size = 26,
    font = 'Microsoft YaHei',
    bold = false,
    emojiWidth = size,
    emojiHeight = size,
    vipEmoji = false,
    centered = false,
  ): string {
    const escaped = String(text).replaceAll('&', '&amp;').replaceAll('<', '&lt;');
    const withEmoji = convertEmoji(escaped, emojiWidth, emojiHeight);
    const content = vipEmoji ? convertVipEmoji(withEmoji) : withEmoji;
    const weight = bold ? 'font-weight:bold;' : '';
    const align = centered ? 'text-align:center;' : '';
    const end = lineBreak ? '<br>' : '';
    return `<span style='${weight} ${align} font:${size}px ${font}' color='${color} '>${content}</span>${end}`;
  },

  setStyle(element: HtmlText, style?: RichTextStyle): void {
    const { width, height } = element;
    set(element.style, {
      family: 'MicrosoftYaHei',
      fontSize: 22,
      color: '#FFFFFF',
      leading: 16,
      width,
      height,
      ...style,
    });
  },
};
