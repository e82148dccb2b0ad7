import type { HtmlText } from '#engine';
import { escapeMarkup } from '#src/config/placeholders';
import { convertEmoji, convertVipEmoji } from './pictureCodes';

const CODES = /(#\d\d#|\[VIP表情\d\d\])/;
const VIP = '[';

/** Whether there is an emoji with this code. Players also type numbers such as "#99#". */
const isEmoji = (code: string): boolean =>
  m.st.table.cfg_emoji.row(`${code.startsWith(VIP) ? 2 : 1}${code.replace(/\D/g, '')}`) !== undefined;

/** Converts player input to one line of markup. Emoji codes become pictures, and everything else stays plain text. */
export const playerText = (text: string, emojiSize: number, vipEmojiSize?: number): string =>
  text
    .replaceAll('\n', '')
    .split(CODES)
    .map((part, i) =>
      i % 2 && isEmoji(part)
        ? convertVipEmoji(convertEmoji(part, emojiSize, emojiSize), vipEmojiSize)
        : escapeMarkup(part),
    )
    .join('');

/** Whether the text is nothing but one VIP emoji, which is then shown large. */
export function isVipEmoji(text: string): boolean {
  const code = text.split(CODES)[1] ?? '';
  return code.startsWith(VIP) && code === text.trim() && isEmoji(code);
}

export const hasEmoji = (text: string): boolean => text.split(CODES).some((part, i) => i % 2 === 1 && isEmoji(part));

/**
 * Fills an element with a player's text. If it gets higher than its place, since some characters are as wide as a whole
 * line, its end is left out.
 */
export function showWithin(element: HtmlText, highest: number, text: string, markupOf: (text: string) => string): void {
  element.innerHTML = markupOf(text);
  for (const rest = [...text]; rest.length > 0 && element.contextHeight > highest; ) {
    rest.pop();
    element.innerHTML = markupOf(`${rest.join('')}…`);
  }
}
