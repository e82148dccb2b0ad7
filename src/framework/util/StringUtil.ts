import { LanguageId } from '#src/config/LanguageId';
import { type Argument, fillLanguageText } from '#src/config/placeholders';
import { FormatUtil } from './FormatUtil';

const qualityNames = ['', '白色', '蓝色', '紫色', '橙色', '红色', '彩色'];

const word = (id: number): string => m.st.getLanguage(id);

/** Words for numbers and qualities, and text measuring. */
export const StringUtil = {
  /** The words for 0 to 10. */
  get commonNumStr(): string[] {
    return Array.from({ length: 11 }, (_, n) => word(LanguageId.COM_BASE_NUM_0 + n));
  },
  /** The words for ten, hundred and thousand, indexed by power of ten. */
  get otherStr(): string[] {
    const { COM_BASE_NUM_10, COM_BASE_NUM_100, COM_BASE_NUM_1000 } = LanguageId;
    return ['', ...[COM_BASE_NUM_10, COM_BASE_NUM_100, COM_BASE_NUM_1000].map(word)];
  },
  /** The words for ten thousand to ten million, from index 1. */
  get otherStr2(): string[] {
    const { COM_BASE_NUM_10000, COM_BASE_NUM_100000, COM_BASE_NUM_1000000, COM_BASE_NUM_10000000 } = LanguageId;
    return ['', ...[COM_BASE_NUM_10000, COM_BASE_NUM_100000, COM_BASE_NUM_1000000, COM_BASE_NUM_10000000].map(word)];
  },

  /** The word for 0 to 10. */
  getCStr: (n: number): string => StringUtil.commonNumStr[n] ?? '',

  /** Spells out an integer in Chinese: 十五, 二十, 一百零五. */
  getCStr2(n: number): string {
    if (n < 0) return '';
    if (n >= 100) return FormatUtil.toChineseNum(n);
    const words = StringUtil.commonNumStr;
    if (n <= 10) return words[n] ?? '';
    const [tens, ones] = [Math.floor(n / 10), n % 10];
    return [tens > 1 && words[tens], words[10], ones > 0 && words[ones]].filter(Boolean).join('');
  },

  /** The name of a quality's colour. */
  getRareStr: (quality: number): string => qualityNames[quality] ?? '',

  /** "$0" in the text is the first argument. */
  replace: (text: string, ...args: readonly Argument[]): string => fillLanguageText(text, args),
  replace2: (text: string, args: readonly Argument[] = []): string => fillLanguageText(text, args),

  trimSpace: (text: string): string => text.trim(),
  /** Removes everything but the digits. */
  getNumInStr: (text: string | null | undefined): string => text?.replace(/\D/g, '') ?? '',
  /** Non-ASCII characters count as two. */
  strByteLen: (text: string): number =>
    text.split('').reduce((length, unit) => length + (unit.charCodeAt(0) >= 127 ? 2 : 1), 0),
};
