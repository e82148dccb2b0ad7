import type { EditableText } from '#engine';

/** Returns what a field accepts of the text before and after the caret: what is too much is cut off at the caret. */
export function acceptedText(
  { restrict, maxChars }: Pick<EditableText, 'restrict' | 'maxChars'>,
  before: string,
  after = '',
): { readonly start: string; readonly text: string } {
  const end = allowed(after, restrict);
  const typed = allowed(before, restrict);
  const start = maxChars > 0 ? shorten(typed, maxChars - end.length) : typed;
  return { start, text: start + end };
}

/** Keeps only the characters that match a character class such as "0-9a-z" or "^ ". */
function allowed(text: string, restrict: string): string {
  if (!restrict) return text;
  const set = new RegExp(`[${restrict.replace(/[\\\]]/g, '\\$&')}]`, 'u');
  return [...text].filter((character) => set.test(character)).join('');
}

/** Cuts the end off without splitting an emoji, which can consist of many characters. */
function shorten(text: string, length: number): string {
  if (text.length <= length) return text;
  let short = '';
  for (const character of charactersOf(text)) {
    if (short.length + character.length > length) break;
    short += character;
  }
  return short;
}

/** Firefox knows whole emojis since version 125; before that, a family may lose its children. */
const charactersOf = (text: string): string[] =>
  'Segmenter' in Intl ? Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment) : [...text];
