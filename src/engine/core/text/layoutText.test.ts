/*
 * Checks line breaking, alignment, line heights, inline pictures, link areas and bitmap fonts by
 * comparing the pieces that `layoutText` returns with sizes worked out by hand. The expected
 * numbers rest on the estimated text measure, so no DOM is needed. Only the bitmap font tests
 * change shared state, the font registry, and they clear it after each case.
 */
import { afterEach, describe, expect, it } from 'vitest';
import type { Picture } from '../Content';
import { bitmapFonts, parseBitmapFont } from './BitmapFont';
import { layoutText, type TextBox, type TextRun } from './layoutText';
import { defaultTextStyle, type TextPiece } from './TextStyle';

/**
 * At this size a Chinese character is 20 wide, a Latin letter, digit or space 11, and a line of
 * text 22 high.
 */
const style = { ...defaultTextStyle, fontSize: 20 };
const picture: Picture = { url: 'coin.png', sheet: 'coin.png', width: 40, height: 40 };

const textOf = (piece: TextPiece): string => ('text' in piece ? piece.text : `<${piece.picture.url}>`);

/** Returns the text of each line. All pieces must have the same height. */
function lines(text: string | readonly TextRun[], box: TextBox): string[] {
  const runs = typeof text === 'string' ? [{ text, style }] : text;
  const found = new Map<number, string>();
  // Pieces with equal `y` count as one line, in drawing order. An empty line draws nothing and
  // would be missing from the result.
  for (const piece of layoutText(runs, box).pieces) found.set(piece.y, (found.get(piece.y) ?? '') + textOf(piece));
  return [...found.values()];
}

describe('line breaking at 100 points, five Chinese characters', () => {
  it.each([
    ['Chinese breaks anywhere', '一二三四五六七', ['一二三四五', '六七']],
    ['no comma or full stop begins a line', '一二三四五，六七八九。', ['一二三四', '五，六七八', '九。']],
    ['no opening mark ends a line', '一二三四（五）', ['一二三四', '（五）']],
    ['words stay whole', '一二三 level 9', ['一二三 ', 'level 9']],
    ['a word longer than a line is split', 'abcdefghijkl', ['abcdefghi', 'jkl']],
    ['line feeds break the line', '一\n二', ['一', '二']],
  ])('%s', (_, text, expected) => {
    // For example, "五，" is one unit of 40, and 80 + 40 exceeds 100, so both characters move down.
    // In the long word, nine letters take 99 and a tenth would need 110.
    expect(lines(text, { width: 100, wrap: true })).toEqual(expected);
  });

  it('follows these rules across differently styled parts', () => {
    const runs = [
      { text: '一二三四五', style },
      { text: '，六', style: { ...style, color: 'red' } },
    ];
    // Units are found in the joined text of all runs, so the comma holds "五" back although it
    // belongs to the next run.
    expect(lines(runs, { width: 100, wrap: true })).toEqual(['一二三四', '五，六']);
  });
});

it('lines are aligned in their box', () => {
  const { pieces, width } = layoutText([{ text: '一二\n三', style }], { width: 100, align: 'right' });
  expect(pieces.map(({ x }) => x)).toEqual([60, 80]);
  // The width is that of the longest line, not of the box.
  expect(width).toBe(40);
});

it('n lines have the height n × line height − leading', () => {
  const runs = [{ text: '一\n二\n三', style }];
  // The line height includes the leading, so each line is 20 high: 3 × 20 + 2 × 12 = 84.
  expect(layoutText(runs, { leading: 12, lineHeight: 32 }).height).toBe(3 * 32 - 12);
});

it('a tall picture makes its line higher, and the text beside it is centred', () => {
  const inline = { picture, width: 40, height: 40, valign: 'middle' as const };
  const { pieces, height } = layoutText(
    [
      { text: '金', style },
      { text: '', style, inline },
    ],
    { lineHeight: 20 },
  );
  // The picture is centred on the text's extent, from 18 above the baseline to 4 below, and so
  // reaches from 27 above to 13 below.
  expect(height).toBe(40);
  const [text, image] = pieces;
  expect(image).toMatchObject({ x: 20, y: 0, width: 40, height: 40 });
  // The text is 22 points high.
  expect(text!.y).toBe((40 - 22) / 2);
});

it('a link has an area on every line that it touches', () => {
  const { links } = layoutText(
    [
      { text: '一二三', style },
      { text: '四五六', style, href: 'shop' },
    ],
    { width: 80, wrap: true },
  );
  // "四" still fits after 60 of 80. "五" and "六" are merged into one part, so the second line has
  // one area, not two.
  expect(links.map(({ href, x, width }) => ({ href, x, width }))).toEqual([
    { href: 'shop', x: 60, width: 20 },
    { href: 'shop', x: 0, width: 40 },
  ]);
});

describe('bitmap fonts', () => {
  afterEach(() => bitmapFonts.clear());

  it.each([
    [
      'lines',
      'common lineHeight=30 base=26\nchar id=49 x=2 y=3 width=10 height=20 xoffset=1 yoffset=4 xadvance=12 page=0',
    ],
    [
      'XML',
      '<common lineHeight="30"/><char id="49" x="2" y="3" width="10" height="20" xoffset="1" yoffset="4" xadvance="12"/>',
    ],
  ])('draw the characters of a font description in %s', (_, description) => {
    // The name must equal the style's `font`; otherwise the text is measured and drawn with a
    // system font.
    bitmapFonts.set('digits', parseBitmapFont(description, picture));
    const { pieces, width } = layoutText([{ text: '11', style: { ...style, font: 'digits' } }]);
    // Two advances of 12; the glyph's picture width of 10 doesn't count.
    expect(width).toBe(24);
    // The offsets (1, 4) shift each glyph from its pen position, 0 and then 12. The baseline lies
    // at 30, one line height down, which leaves y = 4.
    expect(pieces.map(({ x, y }) => [x, y])).toEqual([
      [1, 4],
      [13, 4],
    ]);
    expect(pieces[0]).toMatchObject({ picture: { frame: { x: 2, y: 3, width: 10, height: 20 } } });
  });
});
