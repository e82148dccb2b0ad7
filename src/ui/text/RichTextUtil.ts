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

/** "[color='#2ce309']…[-]" becomes a coloured span. Then every "]" of the text is one of these tags' ends. */
function convertColor(text: string): string {
  if (!text.includes('[-]')) return text;
  return text.replaceAll('[-]', '</span>').replaceAll('[color=', '<span color=').replaceAll(']', '>');
}

/** Turns the markups of the game's texts into that of the text element. */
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

  /** Currencies, colours and emojis, on one line. */
  convertAll: (text: string): string => convertEmoji(convertColor(convertIMG(text)), 20, 20).replaceAll('\n', ''),

  /** A plain text as one coloured span. */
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
