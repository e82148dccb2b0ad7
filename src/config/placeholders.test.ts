/*
 * Pins down how each kind of placeholder is numbered and what happens without an argument, then
 * checks the escaping of player names.
 */
import { describe, expect, it } from 'vitest';
import { escapeMarkup, fillErrorText, fillLanguageText, fillSystemText, formatText } from './placeholders';

describe('placeholders', () => {
  // The texts are filled while this table is built, so the shared test body only compares. With
  // ten parameters "$10" is the tenth, with one it is the first followed by 0.
  it.each([
    ['counts language texts from 0', fillLanguageText('$0/$1', [3, 5]), '3/5'],
    ['takes all digits in language texts', fillLanguageText('$0 $10', ['a']), 'a $10'],
    ['counts error texts from 1', fillErrorText('$1到$2', ['甲', '乙']), '甲到乙'],
    ['prefers the longest number with a parameter', fillErrorText('$1 $10', [...'abcdefghij']), 'a j'],
    ['reads a shorter number when the long one has no parameter', fillErrorText('得$10个', ['5']), '得50个'],
    ['leaves placeholders without a parameter', fillErrorText('$2 $', ['a']), '$2 $'],
    ['replaces no placeholders inside a parameter', fillErrorText('$1$2', ['$2', 'b']), '$2b'],
    ['fills numbered braces', formatText('第{0}-{1}名{2}', 1, 3), '第1-3名{2}'],
  ])('%s', (_, filled, expected) => expect(filled).toBe(expected));

  it('keeps markup out of names in system messages', () => {
    const text = fillSystemText("[color='#fff']$1[-]", ["<img src=x>[a=b]#item@name-1#$1'"]);
    // Looks for "[a" rather than any bracket, because the message's own color tag must survive.
    expect(text).not.toMatch(/<|\[a|#item|\$1|x'/);
    expect(escapeMarkup('10034')).toBe('10034');
  });
});
