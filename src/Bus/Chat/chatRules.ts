import { DateUtil } from '#src/framework/time/DateUtil';
import { MiscUtil } from '#src/framework/util/MiscUtil';

/** Pictographs and control characters. */
const UNUSUAL = /[\p{Extended_Pictographic}\p{C}]/u;
/** Any text that contains one of these symbols is accepted. */
const SYMBOL = /[`~!@#$%^&*()_+<>?:"{},./;'[\]【】；‘、，。！￥…（）—]/;

/** Returns whether a text may be sent. */
export const verifyName = (text: string): boolean => !UNUSUAL.test(text) || SYMBOL.test(text);

const [MINUTE, HOUR, DAY] = [60, 3600, 86_400];

/** Returns a message's age as text, or its time of day if it is under five minutes old. */
export function ageOf(seconds: number): string {
  const age = DateUtil.serverTime / 1000 - seconds;
  if (age < 5 * MINUTE) return MiscUtil.formatTimeStampToDate(seconds, 1);
  if (age < HOUR) return `${Math.round(age / MINUTE)}分钟前`;
  if (age < DAY) return `${Math.round(age / HOUR)}小时前`;
  return age <= 30 * DAY ? `${Math.round(age / DAY)}天前` : '';
}
