/*
 * Runs the text converters on short samples and compares the exact markup they return. Before each
 * test the managers are replaced by fakes with a small item table, which the picture and table
 * conversions draw on. Some tests go further and put the result into an `HtmlText` element, to
 * check its height, the text it shows or its link handler.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { DisplayNode, HtmlText as HtmlElement, NodeEvent } from '#engine';
import { tablesOf } from '#src/config/fixture';
import { fillSystemText } from '#src/config/placeholders';
import { setManagers } from '#src/framework/testManagers';
import { HtmlText } from './HextText';
import { RichTextUtil } from './RichTextUtil';

/**
 * The two rarities matter: the item with rarity 3 gets a colour tag in system texts, the one with
 * rarity 0 gets none.
 */
const rows = {
  cfg_item: [
    { id: 10034, name: '基因碎片', rare: 3, src: 'uiRes/item/10034.png' },
    { id: 10035, name: '纸箱', rare: 0, src: 'uiRes/item/10035.png' },
  ],
};

beforeEach(() => {
  // Every language key yields 无, which the last skill text case expects back.
  setManagers({ st: { table: tablesOf(rows), getLanguage: () => '无' } });
});

/**
 * Taken off the object and called bare, so these functions must not rely on `this`.
 */
const { convertAll, convertSystemTable, convertTable, parseBBCode } = RichTextUtil;

// A plain space between two coloured parts gets its own span, while a gap with a line break
// disappears. A `<br/>` at the very start is dropped, but two in the middle both stay. An
// unsupported tag such as `[size:3]` remains as text.
test.each([
  [
    '[color:#FFF]a[-] b [color:#F00]c[-]',
    "<span style='color:#FFF;'>a</span><span> b </span><span style='color:#F00;'>c</span>",
  ],
  ['[color:#FFF]a[-]\n    [color:#F00]c[-]', "<span style='color:#FFF;'>a</span><span style='color:#F00;'>c</span>"],
  ['[prop_id:12]x[-]', "<span style='text-decoration:underline;' name='12'>x</span>"],
  ['[ply_id:5]x[-]', '<span>x</span>'],
  ['<br/>一<br/><br/>二', '<span>一</span><br/><br/><span>二</span>'],
  ['[size:3]x[-]', '<span>[size:3]x[-]</span>'],
])('changeTxt splits %s into spans', (text, html) => {
  expect(RichTextUtil.changeTxt(text, 10).innerHtml).toBe(html);
});

// Width 5 is narrower than a character, yet each line still takes one, so 字字 needs two lines and
// is as high as the longer text before it. In the last check an escaped bracket does not count as
// its five source characters, so the text fits on one line.
test('a block is as high as its lines, with at least one character in each', () => {
  const parent = new DisplayNode().size(260, 100);
  const txt = `${'字'.repeat(12)}abcd`;
  const element = RichTextUtil.createDiv({ parent, txt });
  expect([element.parent, element.height]).toEqual([parent, 64]);
  RichTextUtil.changeContent(element, { txt: '字字', w: 5 });
  expect(element.height).toBe(64);
  expect(RichTextUtil.changeTxt('&#60;&#62;字', 2).hang_num).toBe(1);
});

// In `#05#12#` the first code uses up the second `#`, which leaves `12#` as text. One `[-]` makes
// `convertAll` turn every `]` into `>`, even those of `[t=…]`. `HtmlDivFont` must escape `&`
// before `<`, or `a<b` would become `a&amp;lt;b`.
test.each([
  [convertAll, '[金币]1\n', "<img src='uiRes/common2/coin.png' width='40' height='40'></img>1"],
  [convertAll, '#05#12#', "<img src='uiRes/emoji/05.png' width='20' height='20' valign='middle'></img>12#"],
  [convertAll, "[color='#fff']x[-][t=color:#fff]y[/t]", "<span color='#fff'>x</span>[t=color:#fff>y[/t>"],
  [RichTextUtil.convertVipEmoji, '[VIP表情07]', "<img src='uiRes/emoji/07.png' width='80' height='80'></img>"],
  [RichTextUtil.HtmlDivFont, 'a<b&c', "<span style='  font:26px Microsoft YaHei' color='#FFFFFF '>a&lt;b&amp;c</span>"],
])('%o converts %s', (convert, text, html) => {
  expect(convert(text)).toBe(html);
});

test('groups of parentheses that name an item become pictures', () => {
  expect(RichTextUtil.convertItemID('(10034)3(10035)1(x)')).toBe(
    "<img src='uiRes/item/10034.png' width='40' height='40'></img>3<img src='uiRes/item/10035.png' width='40' height='40'></img>1(x)",
  );
});

// Each row holds the source, the plain result and the system message result. A reference to a
// missing row, an unknown table or an inherited property such as `constructor` vanishes, leaving
// just `<>`.
test.each([
  ['#item@name-10034#!', '基因碎片!', "[color='#7B68EE']基因碎片[-]!"],
  ['#item@name-10035#', '纸箱', '纸箱'],
  ['#item@rare-10035#', '0', '0'],
  ['<#item@name-1##nothing@name-1##item@constructor-10034#>', '<>', '<>'],
])('table references in %s are replaced', (text, plain, coloured) => {
  expect(convertTable(text)).toBe(plain);
  expect(convertSystemTable(text)).toBe(coloured);
});

// The name contains a picture tag, HTML, a table reference and a placeholder, and each must
// survive all four conversions as literal characters. A piece without text would show up as `?`
// and fail the comparison.
test('markup in the name of a player is shown as text in a system message', () => {
  const name = "[img=x.png]<b>#item@name-10034#$2[-]'";
  const html = convertAll(parseBBCode(String(convertSystemTable(fillSystemText('$1得到$2', [name, '奖']))))) as string;
  const element = new HtmlElement();
  element.innerHTML = html;
  const { content } = element;
  const shown = content?.kind === 'text' ? content.pieces.map((piece) => ('text' in piece ? piece.text : '?')) : [];
  expect(shown.join('')).toBe(`${name}得到奖`);
});

/**
 * Wraps a formula in backticks and `${…}`, the form in which skill texts mark a calculation.
 */
const computed = (formula: string): string => `\`$\{${formula}}\``;

// Level 3 turns `{lv}*10+5` into 30 + 5 = 35. Results keep at most two decimals here, so 10/3
// gives 3.33 and 3*2 plain 6. At level 0 `{lv}` stays unfilled, also inside its formula, while
// `{star}` becomes 0.
test.each([
  [`Lv{lv}: ${computed('{lv}*10+5')}`, 3, 'Lv3: 35'],
  [`${computed('10/3')} ${computed('5/2')} ${computed('3*2')}`, 0, '3.33 2.5 6'],
  [`{lv}/{star} ${computed('{lv}*2')}`, 0, `{lv}/0 ${computed('{lv}*2')}`],
  ['', 1, '无'],
])('the skill text %s is filled in for its level', (text, level, expected) => {
  expect(RichTextUtil.convertSkillDesByLv(text, level)).toBe(expected);
});

// Names after `$` are replaced by their mapped colour or picture path. Quotes in a path are
// escaped so that they cannot end the `src` attribute.
test.each([
  ['[t=color:$Green;font-size:24]ok[/t]', "<span style='color:#2CE402;font-size:24'>ok</span>"],
  ['[a=fjjj]道具商店[/a]', "<a href='fjjj'>道具商店</a>"],
  ['[img=$金币]', "<img src ='uiRes/common1/coins.png'></img>"],
  ["[img=x' onerror='y.png]", "<img src ='x&#39; onerror=&#39;y.png'></img>"],
  ['[b]x[/b][a=不行]', '[b]x[/b][a=不行]'],
  ['  ', '  '],
])('parseBBCode converts %s', (text, html) => {
  expect(parseBBCode(text)).toBe(html);
});

test('spans are built step by step, and filling an element again keeps one handler', () => {
  expect(HtmlText.text('10元').color('#FC9A30').format()).toBe("<span style='color:#FC9A30;' >10元</span>");
  expect(HtmlText.image('a.png').format()).toBe("<img src='a.png'/>");
  const element = new HtmlElement();
  const caller = {};
  const clicked = vi.fn();
  // Each round passes a new arrow function with the same caller. The earlier handler has to be
  // removed each time, or one click would count three times.
  for (let i = 0; i < 3; i++)
    element.innerHTML = HtmlText.link(element, caller, () => clicked())
      .text('x')
      .format();
  element.event(NodeEvent.LINK, 'link');
  expect(clicked).toHaveBeenCalledTimes(1);
});
