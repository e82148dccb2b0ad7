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

export const hasVipEmoji = (text: string): boolean => /\[VIP表情\d\d\]/.test(text);
export const hasEmoji = (text: string): boolean => /#\d\d#/.test(text);
