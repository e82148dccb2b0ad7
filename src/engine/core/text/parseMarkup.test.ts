/*
 * Runs short pieces of markup through the parser and compares the spans that come back, looking at
 * styles, text, pictures and links in turn. The cases fix the tolerant side of parsing: stray
 * closing tags, unknown tags and bad character references must not throw or swallow text. Picture
 * paths are the strict side, where a refused source leaves no span at all.
 */
import { describe, expect, it } from 'vitest';
import { parseMarkup } from './parseMarkup';
import { defaultTextStyle } from './TextStyle';

const parse = (markup: string) => parseMarkup(markup, defaultTextStyle);

describe('parseMarkup', () => {
  it('reads styles from attributes and style lists, with or without extra spaces', () => {
    const [span] = parse(
      "<span style='font-weight:bold; text-align:center; font:26px SimHei' color='#FFFFFF '>你好</span>",
    );
    expect(span).toMatchObject({
      text: '你好',
      align: 'center',
      style: { bold: true, fontSize: 26, font: 'SimHei', color: '#FFFFFF' },
    });
  });

  it('ends a style where its tag ends, and ignores tags without a partner', () => {
    // `</font>` also closes the span opened inside it, so `d` is back in the default colour and
    // the final `</span>` finds nothing to close.
    const spans = parse("</a>a<font style='color:red'>b<span style='color:blue'>c</font>d</span>");
    expect(spans.map(({ text, style }) => [text, style.color])).toEqual([
      ['a', '#ffffff'],
      ['b', 'red'],
      ['c', 'blue'],
      ['d', '#ffffff'],
    ]);
  });

  // 9999999 is above the highest code point, 0x10ffff, so that reference stays as typed.
  it.each([
    ['a&lt;b&amp;&quot;&gt;', 'a<b&">'],
    ['一&nbsp二&nbsp;三', '一\u00a0二\u00a0三'],
    ['&#20320;&#x597d;', '你好'],
    ['&#9999999;', '&#9999999;'],
    ['1 < 2 <3 <b>x</b> <script>', '1 < 2 <3 <b>x</b> <script>'],
  ])('reads %s as text', (markup, text) => {
    expect(
      parse(markup)
        .map((span) => span.text)
        .join(''),
    ).toBe(text);
  });

  it('reads both forms of pictures', () => {
    // The `</img>` has no effect, since pictures are never put on the list of open tags.
    const spans = parse(
      "<img src ='uiRes/common1/coins.png'></img><img src='uiRes/emoji/05.png' width='40' height='30'/>",
    );
    expect(spans.map(({ image }) => image)).toEqual([
      { src: 'uiRes/common1/coins.png', width: undefined, height: undefined, valign: 'middle' },
      { src: 'uiRes/emoji/05.png', width: 40, height: 30, valign: 'middle' },
    ]);
  });

  it.each([
    'https://x.y/a.png',
    '//x.y/a.png',
    '/a.png',
    '../a.png',
    'a/%2e%2e/a.png',
    '\\\\x.y\\a.png',
    'data:image/png,a',
  ])('refuses pictures from %s', (src) => expect(parse(`<img src='${src}'/>`)).toEqual([]));

  it('keeps a link for everything inside it', () => {
    const spans = parse("<a href='fjjj'>道具<span style='color:red'>商店</span></a>!");
    expect(spans.map(({ href }) => href)).toEqual(['fjjj', 'fjjj', undefined]);
  });

  it('underlines links unless their style says otherwise', () => {
    // The second link has no `href`: the underline comes from the tag itself, and its `style` is
    // applied afterwards.
    const spans = parse("<a href='a'>甲<span style='color:red'>乙</span></a><a style='text-decoration:none'>丙</a>丁");
    expect(spans.map(({ style }) => style.underline)).toEqual([true, true, false, false]);
  });
});
