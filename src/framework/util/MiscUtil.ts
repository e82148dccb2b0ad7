/*
 * Formats numbers and times as Chinese display text and offers small checks on clicks, text and
 * lists. The methods work apart from each other, and the formatters keep nothing between calls.
 * Only the click check has state, a single time shared by its callers.
 */
import { timer } from '#engine';
import { DateUtil } from '../time/DateUtil';
import { twoDigits } from '../time/twoDigits';
import { getRandomInt } from './random';

const LIMIT_TIME = 2000;
/**
 * Infinitely long ago, so the first call of `isFastClick` does not count as fast.
 */
let lastClickTime = Number.NEGATIVE_INFINITY;

export const MiscUtil = {
  getRandomInt,

  /** 1天01:02:05, or with `inWords` 1天01时02分05秒 */
  formatSecondsToTime(count: number | null | undefined, inWords: number | boolean = false): string | undefined {
    if (count === undefined || count === null) return undefined;
    const days = Math.floor(count / 86_400);
    // 90125 seconds hold 25 full hours, of which one is left beside the day.
    const hours = Math.floor(count / 3600) % 24;
    const minutes = Math.floor(count / 60) % 60;
    const clock = [hours, minutes, Math.round(count % 60)].map(twoDigits);
    const text = inWords ? `${clock[0]}时${clock[1]}分${clock[2]}秒` : clock.join(':');
    return days > 0 ? `${days}天${text}` : text;
  },

  // Gives the first of equal maxima, and -1 for an empty list.
  getMaxNumberIndex: (list: readonly number[]): number => list.indexOf(Math.max(...list)),
  getMaxNumberFromArry: (list: readonly number[]): number => Math.max(...list),

  /** Whether the last call was less than two seconds ago. */
  isFastClick(): boolean {
    const passed = timer.currTimer - lastClickTime;
    // Fast calls restart the wait too: of calls at 0, 1500 and 3000, the last two are fast.
    lastClickTime = timer.currTimer;
    return passed < LIMIT_TIME;
  },

  /** 2021年1月22日 07:05, or with form 1 the time of day as 07:05:09 */
  formatTimeStampToDate(seconds: number, form = 0): string {
    const clock = DateUtil.format_6(seconds * 1000);
    if (form === 1) return clock;
    const date = new Date(seconds * 1000);
    return `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日 ${clock.slice(0, 5)}`;
  },

  /** 15万, 2亿. Values from 10 million up to 100 million are shown in full. */
  formatGreaterNumber(value: number): string {
    if (value >= 100_000_000) return `${Math.floor(value / 100_000_000)}亿`;
    // Rounds down, so 159999 becomes 15万.
    if (value >= 100_000 && value < 10_000_000) return `${Math.floor(value / 10_000)}万`;
    return String(value);
  },

  /** 15万, 1.235亿 */
  formatMillonKeepFourDigit(value: number): string {
    if (value >= 100_000_000) return `${(value / 100_000_000).toFixed(3)}亿`;
    if (value >= 100_000) return `${Math.floor(value / 10_000)}万`;
    return String(value);
  },

  // Empty text fails, as does text with even one ASCII character.
  isChinese: (text: string): boolean => /^[\u3220-\uFA29]+$/.test(text),
  // Elements are compared in order and as text, so 1 equals "1".
  isArrayEqual: (a: readonly unknown[], b: readonly unknown[]): boolean => a.join() === b.join(),
};
