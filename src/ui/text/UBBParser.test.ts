/*
 * Checks the shared `UBBParser` instance directly and then through `HtmlUtil.setUBBText`. The
 * default picture size stays 0, so the expected image has no width or height.
 */
import { expect, test } from 'vitest';
import { HtmlText } from '#engine';
import { HtmlUtil } from './HtmlUtil';
import { UBBParser } from './UBBParser';

// Tag names ignore case, but values keep theirs. A `[url]` without a value takes the text after it
// as its address and still shows it, whereas `[img]` consumes that text.
test.each([
  ['[b]Hi[/b]', "<font style='font-weight:bold'>Hi</font>"],
  ['[COLOR=#Ff0000]red[/color]', "<font style='color:#Ff0000'>red</font>"],
  ['[url]page[/url]', "<a href='page' target='_blank'>page</a>"],
  ['[url=http://a.b/?c=d]go[/url]', "<a href='http://a.b/?c=d' target='_blank'>go</a>"],
  ['[img]pic.png[/img]!', "<img src='pic.png'/>!"],
  ['a\\[b]c', 'a[b]c'],
  ['\\[b]c[i]', "[b]c<font style='font-style:italic'>"],
  ['[quote]x[/quote] [open', '[quote]x[/quote] [open'],
  ["[url=x' href='y]go[/url]", "<a href='x&#39; href=&#39;y' target='_blank'>go</a>"],
])('UBBParser converts %s', (text, html) => {
  expect(UBBParser.inst.parse(text)).toBe(html);
});

test('known tags can be removed', () => {
  expect(UBBParser.inst.parse('[b]Hi[/b] [x]', true)).toBe('Hi [x]');
});

// `valign` and `leading` come from `setAlign`, the other values from the defaults and `setText`.
test('setUBBText gives a text the default style', () => {
  const element = new HtmlText();
  HtmlUtil.setUBBText(element, '[b]公告[/b]');
  const { color, fontSize, align, valign, leading, wordWrap } = element.style;
  expect({ color, fontSize, align, valign, leading, wordWrap }).toEqual({
    color: '#B2B2B2',
    fontSize: 24,
    align: 'left',
    valign: 'top',
    leading: 5,
    wordWrap: true,
  });
});
