import { MiscUtil } from '#src/framework/util/MiscUtil';

const plain = /^[\da-zA-Z\u4E00-\u9FA5]*$/;
/** One of these makes any text fit: emoji codes hold them, too. */
const symbol = /[`~!@#$%^&*()_+<>?:"{},./;'[\]【】；‘、，。！￥…（）—]/;

/** Whether a text can be said. */
export const verifyName = (text: string): boolean => plain.test(text) || symbol.test(text);

const [MINUTE, HOUR, DAY] = [60, 3600, 86_400];

/** How long ago something was said; of the last minutes the time of day. */
export function ageOf(seconds: number): string {
  const age = Date.now() / 1000 - seconds;
  if (age < 5 * MINUTE) return MiscUtil.formatTimeStampToDate(seconds, 1);
  if (age < HOUR) return `${Math.round(age / MINUTE)}分钟前`;
  if (age < DAY) return `${Math.round(age / HOUR)}小时前`;
  return age <= 30 * DAY ? `${Math.round(age / DAY)}天前` : '';
}
