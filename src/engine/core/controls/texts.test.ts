/*
 * Checks how labels, text inputs and HTML texts measure, align and show their text, and how they
 * react to the pointer. The expected sizes follow from a font size of 20, at which a Chinese
 * character is 20 wide. Tests that need input or pictures swap that service for a fake and put it
 * back at their end. The shared stage is emptied after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import {
  Box,
  type DisplayNode,
  HtmlText,
  Label,
  NodeEvent,
  type Picture,
  services,
  stage,
  TextInput,
  type TextPiece,
} from '#engine';

/**
 * Joins the text a node currently draws, with ▣ for each piece that is not text. A node without
 * text content gives an empty string, which is how a hidden text is recognised.
 */
const textOf = (node: DisplayNode): string => {
  const { content } = node;
  if (content?.kind !== 'text') return '';
  return content.pieces.map((piece: TextPiece) => ('text' in piece ? piece.text : '▣')).join('');
};

const label = (settings: Partial<Label>): Label => Object.assign(new Label(), { fontSize: 20 }, settings);

afterEach(() => stage.removeChildren());

describe('Label', () => {
  it('is as large as its text and keeps its place in its parent', () => {
    const box = new Box().size(200, 100);
    const centred = box.addChild(label({ text: '一二', centerX: 0 }));
    // Centred in 200, a width of 40 starts at (200 - 40) / 2 = 80. With twice the text it starts
    // at 60.
    expect([centred.width, centred.x]).toEqual([40, 80]);
    centred.text = '一二三四';
    expect([centred.width, centred.x]).toEqual([80, 60]);
  });

  it('aligns its text in a set width, also after the text field was moved to another parent', () => {
    const right = label({ text: '一', width: 200, align: 'right' });
    const layer = new Box();
    layer.addChild(right.textField);
    right.text = '一二';
    expect(textOf(right.textField)).toBe('一二');
    // Aligned right, two characters of 20 start at 200 - 40 = 160.
    expect(right.textField.content).toMatchObject({ pieces: [{ x: 160 }] });
    expect(right.textField.width).toBe(200);
  });

  it.each([
    ['ellipsis', '一二三四…', 20],
    ['shrink', '一二三四五六七八', 12],
    ['visible', '一二三四五六七八', 20],
  ] as const)('with overflow "%s" shows %s', (overflow, text, fontSize) => {
    // Eight characters need 160 but have 100. Shrinking stops at size 12, where they take 96,
    // since 13 would take 104. With an ellipsis, four characters take 80 and a fifth would leave
    // no room for it.
    const narrow = label({ text: '一二三四五六七八', width: 100, overflow });
    expect(textOf(narrow.textField)).toBe(text);
    expect(narrow.textField.content).toMatchObject({ pieces: [{ style: { fontSize } }] });
  });

  it('adds its padding around the text', () => {
    const padded = label({ text: '一', padding: '3,8,3,8', bgColor: '#000' });
    // The text's 20 plus 8 on either side makes 36.
    expect([padded.width, padded.textField.x]).toEqual([36, 8]);
    expect(padded.content).toMatchObject({ kind: 'shapes', commands: [{ width: 36 }] });
  });
});

describe('TextInput', () => {
  it('shows its prompt, dots for a password, and nothing while it is edited', () => {
    const input = stage.addChild(Object.assign(new TextInput(), { prompt: '请输入', width: 200, height: 40 }));
    expect(textOf(input.textField)).toBe('请输入');
    input.text = 'abc';
    input.type = 'password';
    expect(textOf(input.textField)).toBe('●●●');
    const { input: before } = services;
    // Sets `field` on the fake service, since `focus` compares that with the input. Only then does
    // the input mark its text as edited.
    services.input = { ...before, open: (field) => Object.assign(services.input, { field }) };
    stage.pointer.press(10, 10);
    stage.pointer.release(10, 10);
    expect(input.focus).toBe(true);
    expect(textOf(input.textField)).toBe('');
    // The event alone brings the text back, although the fake service still holds the field.
    input.event(NodeEvent.BLUR);
    expect(textOf(input.textField)).toBe('●●●');
    services.input = before;
  });
});

describe('HtmlText', () => {
  const html = (innerHTML: string, width = 100): HtmlText => {
    const text = new HtmlText();
    text.style.fontSize = 20;
    return Object.assign(text, { width, innerHTML });
  };

  it('reports the size of its text, and a line break at the end adds no line', () => {
    const text = html('<span>一二三四五六</span><br>');
    // Five characters fit in 100, so six take two lines of 22. A third line for the break would
    // give 66.
    expect([text.contextWidth, text.contextHeight, text.height]).toEqual([100, 44, 44]);
    text.style.leading = 6;
    expect(text.contextHeight).toBe(50);
  });

  it('reports which link was clicked, and opens only web pages', () => {
    const open = vi.spyOn(services, 'openPage');
    const linked = vi.fn();
    const text = stage.addChild(
      html(
        "一<a href='fjjj'>二</a><a href='javascript:x' target='_blank'>三</a><a href='https://a.b' target='_blank'>四</a>",
      ),
    );
    text.on(NodeEvent.LINK, null, linked);
    // Each x is the middle of one character. The first belongs to no link, hence three events for
    // four clicks.
    for (const x of [10, 30, 50, 70]) {
      stage.pointer.press(x, 10);
      stage.pointer.release(x, 10);
    }
    expect(linked.mock.calls).toEqual([['fjjj'], ['javascript:x'], ['https://a.b']]);
    expect(open.mock.calls).toEqual([['https://a.b']]);
  });

  it('lays itself out again when a picture has loaded', () => {
    let arrive: (picture?: Picture) => void = () => {};
    const { pictures } = services;
    const coin: Picture = { url: 'coin.png', sheet: 'coin.png', width: 40, height: 40 };
    let loaded: Picture | undefined;
    // Keeps the callback, so the test decides when the picture arrives.
    services.pictures = { ...pictures, get: () => loaded, load: (_, done) => (arrive = done) };
    const text = html("<img src='coin.png'/>金");
    expect(text.contextWidth).toBe(20);
    loaded = coin;
    arrive(coin);
    // The picture's 40 and the character's 20 make 60.
    expect(text.contextWidth).toBe(60);
    expect(textOf(text)).toBe('▣金');
    services.pictures = pictures;
  });
});
