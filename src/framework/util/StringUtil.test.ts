/*
 * Checks `getCStr2` on both sides of 100, from where on it leaves the number to FormatUtil.
 */
import { expect, test } from 'vitest';
import { LanguageId } from '#src/config/LanguageId';
import { setManagers } from '../testManagers';
import { StringUtil } from './StringUtil';

test.each([
  [-1, ''],
  [0, '零'],
  [10, '十'],
  [15, '十五'],
  [20, '二十'],
  [99, '九十九'],
  [105, '一百零五'],
  [12_001, '一万二千零一'],
])('%d is written as %s in Chinese', (value, text) => {
  // Ids for 0 to 10 are consecutive, so the offset picks the character.
  const getLanguage = (id: number) => '零一二三四五六七八九十'[id - LanguageId.COM_BASE_NUM_0]!;
  setManagers({ st: { getLanguage } });
  expect(StringUtil.getCStr2(value)).toBe(text);
});
