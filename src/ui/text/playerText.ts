import type { HtmlText } from '#engine';
import { escapeMarkup } from '#src/config/placeholders';
import { convertEmoji, convertVipEmoji } from './pictureCodes';

const CODES = /(#\d\d#|\[VIP表情\d\d\])/;

/** Converts player input to one line of markup. Emoji codes become pictures, and everything else stays plain text. */
export const playerText = (text: string, emojiSize: number, vipEmojiSize?: number): string =>
  text
    .replaceAll('\n', '')
    .split(CODES)
    .map((part, i) =>
      i % 2 ? convertVipEmoji(convertEmoji(part, emojiSize, emojiSize), vipEmojiSize) : escapeMarkup(part),
    )
    .join('');

/** Whether the text is nothing but one VIP emoji, which is then shown large. */
export const isVipEmoji = (text: string): boolean => /^\s*\[VIP表情\d\d\]\s*$/.test(text);
export const hasEmoji = (text: string): boolean => CODES.test(text);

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
