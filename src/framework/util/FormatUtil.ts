import { type DisplayNode, type Image, type Label, set, Tween } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { DateUtil } from '../time/DateUtil';
import { twoDigits } from '../time/twoDigits';

/** How an attribute's value is shown. Values of the last three are hundredths of a percent. */
export enum attrValueType {
  int = 1,
  float0,
  float1,
  float2,
}

const ENOUGH = '#7bcc25';
const NOT_ENOUGH = '#cc3a1d';

const units = [
  { from: 1e13, size: 1e12, word: '万亿' },
  { from: 1e9, size: 1e8, word: '亿' },
  { from: 1e5, size: 1e4, word: '万' },
  { from: Number.NEGATIVE_INFINITY, size: 1, word: '' },
];

const nowSeconds = (): number => Math.floor(DateUtil.serverTime / 1000);

function partsOf(seconds: number): [days: number, hours: number, minutes: number, seconds: number] {
  const whole = Math.floor(seconds);
  return [Math.floor(whole / 86_400), Math.floor(whole / 3600) % 24, Math.floor(whole / 60) % 60, whole % 60];
}

/** Formats numbers, times and attributes for display. Times are in seconds. */
export const FormatUtil = {
  /** Abbreviates a number: "12万", or "12.3万" with one decimal. Returns '' for values below `minimum`. */
  numTranfer(value: number | string | null | undefined, decimals = 0, minimum = 0): string {
    if (value === null || value === undefined || Number(value) < minimum) return '';
    const { size, word } = units.find(({ from }) => Number(value) >= from) ?? units.at(-1)!;
    const scale = 10 ** decimals;
    // Multiply before dividing, so that 199,900 gives 19.99万: 19.99 × 100 is slightly less than 1999.
    return (Math.floor((Number(value) * scale) / size) / scale).toFixed(decimals) + word;
  },

  returnValOfType(value: number | null | undefined, rule: attrValueType | null | undefined): string | undefined {
    if (value === null || value === undefined) return undefined;
    if (rule === attrValueType.int) return String(value);
    if (rule === attrValueType.float0) return `${Math.round(value / 100)}%`;
    if (rule === attrValueType.float1) return `${(value / 100).toFixed(1)}%`;
    if (rule === attrValueType.float2) return `${(value / 100).toFixed(2)}%`;
    return undefined;
  },

  /** Name and value of an attribute. */
  returnAttrValItem(id: number | string, value: number): { name: string; val: string | undefined } | undefined {
    const row = id && value !== undefined && value !== null ? m.st.getAttrDataById(id) : undefined;
    return row && { name: row.display_name, val: FormatUtil.returnValOfType(value, row.display_rule) };
  },

  ifNumEnough: (have: number, need: number): boolean => have >= need,

  changeTxtColor(label: Label | null | undefined, color: string, text = label?.text ?? ''): void {
    if (label && color) set(label, { color, text });
  },

  /** Colours the label green if there is enough, otherwise red. */
  changeColorBySize(label: Label, have: number, need: number, text?: string): void {
    FormatUtil.changeTxtColor(label, have >= need ? ENOUGH : NOT_ENOUGH, text);
  },

  changeSkin(image: Image, skin: string, width?: number, height?: number): void {
    if (width) image.width = width;
    if (height) image.height = height;
    image.skin = skin;
  },

  refreshImg(image: Image | null | undefined, width?: number, height?: number): void {
    if (image) FormatUtil.changeSkin(image, image.skin, width, height);
  },

  refreshImg_time(image: Image, width: number, _height?: number, duration = 0): void {
    Tween.to(image, { width }, duration);
  },

  /** Shows the first `count` stars of the row. */
  showStar(row: DisplayNode, count: number): void {
    row.visible = Boolean(count);
    for (const [i, star] of row.children.entries()) star.visible = i < count;
  },

  retainDay: (seconds: number): string => FormatUtil.convertTime(partsOf(seconds).slice(0, 1)),
  retainHour: (seconds: number): string => FormatUtil.convertTime(partsOf(seconds).slice(0, 2)),
  retainMin: (seconds: number): string => FormatUtil.convertTime(partsOf(seconds).slice(0, 3)),
  retainSec: (seconds: number): string => FormatUtil.convertTime(partsOf(seconds)),

  /** Formats days, hours, minutes and seconds with their suffixes, omitting parts that are 0. */
  convertTime(parts: readonly number[]): string {
    const words = m.st.getLanguage(LanguageId.COM_DATE).split(',');
    return parts.map((part, i) => (part ? part + (words[i] ?? '') : '')).join('');
  },

  /** Returns the days, hours, minutes and seconds until `end`, or an empty array if it has passed. */
  DeadtimeSecond(end: number): number[] {
    const left = end - nowSeconds();
    return left > 0 ? partsOf(left) : [];
  },

  /** Returns the days, hours, minutes and seconds since `start`. */
  secondToDay: (start: number): number[] => partsOf(Math.max(0, nowSeconds() - start)),

  ShowTimeBeforeNow(start: number): string {
    const [days = 0, hours = 0, minutes = 0, seconds = 0] = FormatUtil.secondToDay(start);
    if (days > 0) return `${days}天前`;
    if (hours > 0) return `${hours}小时前`;
    if (minutes > 0) return `${minutes}分前`;
    if (seconds >= 30) return '30秒前';
    return seconds >= 10 ? `${seconds}秒前` : '';
  },

  offOnlineTime(seconds: number): string {
    const [days, hours, minutes] = partsOf(seconds);
    if (days > 0) return `${days}天前`;
    if (hours > 0) return `${hours}小时前`;
    return minutes > 0 ? `${minutes}分钟前` : '刚刚';
  },

  /** Formats the time until `end` as 01:02:05, dropping whole days. */
  setHMS: (end: number): string => FormatUtil.showHMS(end - nowSeconds()),
  /** Formats the time until `end` with hours beyond 24, such as 25:00:00. */
  setHMS2: (end: number): string => FormatUtil.showHMS2(end - nowSeconds()),

  showHMS: (seconds: number): string => partsOf(Math.max(0, seconds)).slice(1).map(twoDigits).join(':'),
  showHMS2(seconds: number): string {
    const [days, hours, ...rest] = partsOf(Math.max(0, seconds));
    return [days * 24 + hours, ...rest].map(twoDigits).join(':');
  },
  /** 02:05; whole hours are dropped. */
  showHMS3: (seconds: number): string => partsOf(Math.max(0, seconds)).slice(2).map(twoDigits).join(':'),
  /** 00天01时02分05秒 */
  showDHMS(seconds: number): string {
    const words = ['天', '时', '分', '秒'];
    return partsOf(Math.max(0, seconds))
      .map((part, i) => twoDigits(part) + words[i])
      .join('');
  },

  /** 62:05 */
  getMSShowBySecond(seconds: number): string {
    const { minute, second } = FormatUtil.getMSObjBySecond(seconds);
    return `${twoDigits(minute)}:${twoDigits(second)}`;
  },
  getMSObjBySecond: (seconds: number): { minute: number; second: number } => ({
    minute: Math.floor(seconds / 60),
    second: seconds % 60,
  }),

  getLocalTime: (seconds: number): string => new Date(seconds * 1000).toLocaleTimeString(),

  /** Spells out a number below 100,000,000 in Chinese: 一万二千三百四十五. */
  toChineseNum(value: number): string {
    const whole = Math.floor(value);
    if (whole < 10_000) return chineseBlock(String(whole));
    const rest = String(whole % 10_000);
    return `${chineseBlock(String(Math.floor(whole / 10_000)))}万${chineseBlock(rest.length < 4 ? `0${rest}` : rest)}`;
  },

  /** Finds every "id=…#" and returns its id and the index after it. */
  findID: (text: string): { index: number; id: number }[] =>
    [...text.matchAll(/id=(\d*)#/g)].map((match) => ({ index: match.index + match[0].length, id: Number(match[1]) })),
};

const digitWords = '零一二三四五六七八九';
const powerWords = ['', '十', '百', '千'];

/** Consecutive zeros are read as one, and trailing zeros are omitted. */
function chineseBlock(digits: string): string {
  return [...digits]
    .map((digit, i) => {
      if (digit !== '0') return digitWords[Number(digit)]! + powerWords[digits.length - 1 - i];
      return (digits[i + 1] ?? '0') === '0' ? '' : '零';
    })
    .join('');
}
