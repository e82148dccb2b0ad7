import { timer } from '#engine';
import { localZone, timeAt, type Zone } from '#src/config/timeZone';
import { DateStyle, TimeUnit } from './DateStyle';
import { twoDigits } from './twoDigits';

const { second, minute, hour, day, month } = TimeUnit;

const DURATION_WORDS = ['秒', '分', '时', '天', '月', '年'];
const DATE_WORDS = ['秒', '分', '时', '日', '月', '年'];
const COLONS = [':', ':', ':', ':', ':', ':'];

/** Splits a duration into whole hours, minutes and seconds. Hours can exceed 24. */
function clockOf(ms: number): [hours: number, minutes: number, seconds: number] {
  const seconds = Math.floor(ms / 1000);
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
}

/** Formats a duration in its largest whole unit, such as "3天", or returns `underOneHour`. */
function coarse(ms: number, [hours, days]: readonly [string, string], underOneHour: string): string {
  if (ms < DateUtil.MS_PER_HOUR) return underOneHour;
  if (ms < DateUtil.MS_PER_DAY) return Math.floor(ms / DateUtil.MS_PER_HOUR) + hours;
  return Math.floor(ms / DateUtil.MS_PER_DAY) + days;
}

/** Formats the first `count` of days, hours, minutes and seconds with their suffixes. */
function inParts(ms: number, words: readonly string[], count: number): string {
  const [hours, minutes, seconds] = clockOf(ms);
  const parts = [String(Math.floor(hours / 24)), twoDigits(hours % 24), twoDigits(minutes), twoDigits(seconds)];
  return parts
    .slice(0, count)
    .map((part, i) => part + words[i])
    .join('');
}

/**
 * Server time, and formatting of times and durations. Dates are shown in the device's time zone. What begins or ends at an
 * hour of the day does so in the server's.
 */
export class DateUtil {
  static readonly MS_PER_SECOND = 1000;
  static readonly MS_PER_MINUTE = 60_000;
  static readonly MS_PER_HOUR = 3_600_000;
  static readonly MS_PER_DAY = 86_400_000;

  static readonly SECOND_PER_SECOND = 1;
  static readonly SECOND_PER_MUNITE = 60;
  static readonly SECOND_PER_HOUR = 3600;
  static readonly SECOND_PER_DAY = 86_400;
  static readonly SECOND_PER_MONTH = 2_592_000;
  static readonly SECOND_PER_YEAR = 31_104_000;

  static readonly DAYS_PER_WEEK = 7;
  static readonly MUNITE_PER_HOUR = 60;
  static readonly HOURS_PER_DAY = 24;
  static readonly DAYS_PER_MONTH = 30;
  static readonly MONTH_PER_YEAR = 12;

  /** Seconds per unit, and how many of each unit make the next one. */
  static readonly mul: readonly number[] = [1, 60, 3600, 86_400, 2_592_000, 31_104_000];
  static readonly mod: readonly number[] = [60, 60, 24, 30, 12, 1];

  /** 1时2分5 */
  static readonly STYLE_1 = new DateStyle(DURATION_WORDS, second, hour, false);
  /** 0天1时2分5 */
  static readonly STYLE_2 = new DateStyle(DURATION_WORDS, second, day, false);
  /** 01:02:05 */
  static readonly STYLE_3 = new DateStyle(COLONS, second, hour, true);
  /** 62分5 */
  static readonly STYLE_4 = new DateStyle(DURATION_WORDS, second, minute, false);
  /** 1时2 */
  static readonly STYLE_5 = new DateStyle(DURATION_WORDS, minute, hour, false);
  /** 0天1 */
  static readonly STYLE_6 = new DateStyle(DURATION_WORDS, hour, day, false);
  /** 1月22日17 */
  static readonly STYLE_7 = new DateStyle(DATE_WORDS, hour, month, false);

  static readonly TIME_FORMAT_1 = 1;
  static readonly TIME_FORMAT_2 = 2;
  static readonly TIME_FORMAT_3 = 3;
  static readonly TIME_FORMAT_4 = 4;
  static readonly TIME_FORMAT_5 = 5;
  static readonly TIME_FORMAT_6 = 6;
  static readonly TIME_FORMAT_7 = 7;
  static readonly TIME_FORMAT_8 = 8;
  static readonly TIME_FORMAT_9 = 9;
  static readonly TIME_FORMAT_10 = 10;
  static readonly TIME_FORMAT_11 = 11;
  static readonly TIME_FORMAT_12 = 12;

  /** Offset in milliseconds: the server's clock minus this device's. */
  private static _serverTime = 0;
  /** The offset when the server's clock was first known. */
  private static firstOffset: number | undefined;
  /** The server's time zone, or the device's until the login. */
  static zone: Zone = localZone;

  /** Server time in milliseconds. */
  static get serverTime(): number {
    return Date.now() + DateUtil._serverTime;
  }

  /** Returns what the server's clock shows at a time, as the UTC fields of a date. */
  static serverClock(time = DateUtil.serverTime): Date {
    return new Date(time + DateUtil.zone(time));
  }

  /**
   * This device's time in milliseconds, as if its clock were never changed while the page is open. For durations that may
   * begin before the server's time is known.
   */
  static get steadyTime(): number {
    return DateUtil.serverTime - (DateUtil.firstOffset ?? 0);
  }

  static setServerTime(ms: number): void {
    DateUtil._serverTime = ms - Date.now();
    DateUtil.firstOffset ??= DateUtil._serverTime;
  }

  /** Formats a duration. */
  static getFormatTimeByStyle(seconds: number, style = DateUtil.STYLE_1): string {
    const { mul, mod } = DateUtil;
    const whole = Math.floor(notNegative(seconds));
    return inStyle(style, (unit) => {
      const value = Math.floor(whole / mul[unit]!);
      return unit === style.to ? value : value % mod[unit]!;
    });
  }

  static getFormatTimeByStyle1(ms: number, style?: DateStyle): string {
    return DateUtil.getFormatTimeByStyle(ms / 1000, style);
  }

  /** Formats a timestamp. */
  static getTimeStampDate(ms: number, style = DateUtil.STYLE_1): string {
    const date = new Date(notNegative(ms));
    const values = [
      date.getSeconds(),
      date.getMinutes(),
      date.getHours(),
      date.getDate(),
      date.getMonth() + 1,
      date.getFullYear(),
    ];
    return inStyle(style, (unit) => values[unit]!);
  }

  static getTimeStampDate1(seconds: number, style?: DateStyle): string {
    return DateUtil.getTimeStampDate(seconds * 1000, style);
  }

  /** `count` is the number of parts, for the formats that support it. */
  static getFormatBySecond(seconds: number, format = DateUtil.TIME_FORMAT_1, count = 2): string {
    return formats[format]?.(seconds * 1000, count) ?? '';
  }

  /** 01:02:05 */
  static format_1(ms: number): string {
    return clockOf(ms).map(twoDigits).join(':');
  }

  /** 2021-1-22 9:5:3 */
  static format_2(ms: number): string {
    const date = new Date(ms);
    return `${dateOf(date)} ${date.getHours()}:${date.getMinutes()}:${date.getSeconds()}`;
  }

  /** 02:05 */
  static format_3(ms: number): string {
    return clockOf(ms).slice(1).map(twoDigits).join(':');
  }

  /** 1小时前 */
  static format_4(ms: number): string {
    return coarse(ms, ['小时前', '天前'], `${Math.floor(ms / DateUtil.MS_PER_MINUTE)}分钟前`);
  }

  /** 0天01时02分05秒 */
  static format_5(ms: number, count = 2): string {
    return inParts(ms, ['天', '时', '分', '秒'], count);
  }

  /** 09:05:03, the time of day of a timestamp */
  static format_6(ms: number): string {
    const date = new Date(ms);
    return [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':');
  }

  /** 1小时 */
  static format_7(ms: number): string {
    return coarse(ms, ['小时', '天'], ' <1小时');
  }

  /** 2021-1-22 9:05 */
  static format_8(ms: number): string {
    const date = new Date(ms);
    return `${dateOf(date)} ${date.getHours()}:${twoDigits(date.getMinutes())}`;
  }

  /** 01时02分05秒 */
  static format_9(ms: number): string {
    const [hours, minutes, seconds] = clockOf(ms).map(twoDigits);
    return `${hours}时${minutes}分${seconds}秒`;
  }

  /** 62分05秒 */
  static format_10(ms: number): string {
    const [hours, minutes, seconds] = clockOf(ms);
    return `${twoDigits(hours * 60 + minutes)}分${twoDigits(seconds)}秒`;
  }

  /** 0天01:02:05 */
  static format_11(ms: number, count = 2): string {
    return inParts(ms, ['天', ':', ':', ''], count);
  }

  static formatTimeNum(value: number): string {
    return value < 10 ? `0${value}` : String(value);
  }

  /** Calls back with the seconds left, now and every second down to 0. Clearing the owner's timers stops it. */
  static countdown(owner: unknown, seconds: number, callback: (left: number) => void): void {
    countDown(owner, { from: seconds, step: 1, every: 1000 }, callback);
  }

  /** Like `countdown`, but in milliseconds and ten times a second. */
  static countdownMs(owner: unknown, ms: number, callback: (left: number) => void): void {
    countDown(owner, { from: ms, step: 100, every: 100 }, callback);
  }

  static countdownClearAll(owner: unknown): void {
    timer.clearAll(owner);
  }

  /** The end of this week's Sunday, in milliseconds. */
  static getLastSundayTime(): number {
    const date = DateUtil.getNxtXDayDate(0);
    return date.setHours(23, 59, 59, 999);
  }

  /** Returns the milliseconds since that time today, negative if it is still ahead. Hour 29 is 05:00 tomorrow. */
  static getTimeInADay(hours: number, minutes = 0, seconds = 0): number {
    return DateUtil.serverTime - timeOfToday(hours, minutes, seconds);
  }

  /** Returns the milliseconds until the next occurrence of that time of day. */
  static getTimeTo(hours: number, minutes = 0, seconds = 0): number {
    const { serverTime } = DateUtil;
    const today = timeOfToday(hours, minutes, seconds);
    return (today > serverTime ? today : timeOfToday(hours + DateUtil.HOURS_PER_DAY, minutes, seconds)) - serverTime;
  }

  /** Returns the timestamp of a time of today, such as "05:00:00". */
  static getTodayTick(time: string): number {
    const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number);
    return timeOfToday(hours, minutes, seconds);
  }

  /** Returns the latest such weekday (0 = Sunday) before today, at the current time of day. */
  static getPreXDayDate(weekday: number): Date {
    const date = new Date(DateUtil.serverTime);
    date.setDate(date.getDate() - ((date.getDay() - weekday + 6) % 7) - 1);
    return date;
  }

  /** Returns the next such weekday, today included, at the current time of day. */
  static getNxtXDayDate(weekday: number): Date {
    const date = new Date(DateUtil.serverTime);
    date.setDate(date.getDate() + ((weekday - date.getDay() + 7) % 7));
    return date;
  }
}

const formats: Readonly<Record<number, (ms: number, count: number) => string>> = {
  [DateUtil.TIME_FORMAT_1]: DateUtil.format_1,
  [DateUtil.TIME_FORMAT_2]: DateUtil.format_2,
  [DateUtil.TIME_FORMAT_3]: DateUtil.format_3,
  [DateUtil.TIME_FORMAT_4]: DateUtil.format_4,
  [DateUtil.TIME_FORMAT_5]: DateUtil.format_5,
  [DateUtil.TIME_FORMAT_6]: DateUtil.format_6,
  [DateUtil.TIME_FORMAT_7]: DateUtil.format_7,
  [DateUtil.TIME_FORMAT_8]: DateUtil.format_8,
  [DateUtil.TIME_FORMAT_9]: DateUtil.format_9,
  [DateUtil.TIME_FORMAT_10]: DateUtil.format_10,
  [DateUtil.TIME_FORMAT_11]: DateUtil.format_11,
};

const dateOf = (date: Date): string => `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}`;

function timeOfToday(hours: number, minutes: number, seconds: number): number {
  return timeAt(DateUtil.serverClock().setUTCHours(hours, minutes, seconds, 0), DateUtil.zone);
}

function notNegative(time: number): number {
  if (time >= 0) return time;
  ELog.e(`输入参数有误!时间为负数:${time}`);
  return 0;
}

function inStyle({ format, from, to, isFormatNum }: DateStyle, valueAt: (unit: TimeUnit) => number): string {
  if (from > to) {
    ELog.e('输入参数有误!to参数必须大于等于from参数,请检查style参数的值');
    return '';
  }
  let text = '';
  for (let unit = to; unit >= from; unit--) {
    const value = valueAt(unit);
    text += isFormatNum ? twoDigits(value) : value;
    if (unit > from) text += format[unit];
  }
  return text;
}

function countDown(
  owner: unknown,
  { from, step, every }: { readonly from: number; readonly step: number; readonly every: number },
  callback: (left: number) => void,
): void {
  let left = Math.max(0, from);
  callback(left);
  if (left === 0) return;
  const tick = (): void => {
    left = Math.max(0, left - step);
    if (left === 0) timer.clear(owner, tick);
    callback(left);
  };
  timer.loop(every, owner, tick);
}
