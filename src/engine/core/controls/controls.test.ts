/*
 * Exercises the controls through the engine's public entry, on the shared stage and with a fake
 * picture store. Before each test the store is replaced by one that has a picture of 100 by 60 for
 * every path. After each test the real store returns, and the pointer and stage are cleared, so
 * nothing carries over through them. The tests set properties, press the pointer or advance the
 * stage, then compare positions, content and handler calls.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  Box,
  Button,
  Clip,
  ComboBox,
  type DisplayNode,
  FontClip,
  FrameAnimation,
  HBox,
  HSlider,
  Image,
  NodeEvent,
  Panel,
  type Picture,
  ProgressBar,
  RadioGroup,
  services,
  stage,
  Tab,
  VBox,
} from '#engine';

const picture = (url: string, width = 100, height = 60): Picture => ({ url, sheet: url, width, height });
const { pictures } = services;

beforeEach(() => {
  // Most numbers expected below derive from the default size of 100 by 60. The atlas lists its
  // pictures out of numeric order on purpose, for the FrameAnimation test.
  services.pictures = {
    get: (path) => picture(path),
    load: () => {},
    atlas: () => ['f_10.png', 'f_2.png', 'f_1.png'].map((url) => picture(url)),
  };
});
afterEach(() => {
  services.pictures = pictures;
  stage.pointer.leave();
  stage.removeChildren();
});

function tap(node: DisplayNode, x = 5, y = 5): void {
  // Converts from the node's own space, so a tap also lands on nodes that are moved or nested.
  const at = node.localToGlobal({ x, y });
  stage.pointer.press(at.x, at.y);
  stage.pointer.release(at.x, at.y);
}

describe('Image', () => {
  it('takes the size of its picture, draws a share of it and can be cleared', () => {
    const image = Object.assign(new Image(), { skin: 'a.png' });
    expect([image.width, image.height]).toEqual([100, 60]);
    image.fill = 0.25;
    // A quarter of the width 100 is 25, both for the drawn area and for the part cut from the
    // picture.
    expect(image.content).toMatchObject({ width: 25, part: { width: 25, height: 60 } });
    image.skin = '';
    expect(image.content).toBeNull();
  });

  it('cuts a picture that is too high for it', () => {
    const image = Object.assign(new Image(), { skin: 'a.png', width: 200, height: 60 });
    image.crop = 0.5;
    // Filling a width of 200 doubles the picture to 120 high, so 60 of that, or 30 of its own
    // pixels, can show. A crop of 0.5 splits the remaining 30 evenly, hence y 15.
    expect(image.content).toMatchObject({ width: 200, height: 60, part: { x: 0, y: 15, width: 100, height: 30 } });
  });

  it('shows the picture that was set last, whichever loads first', () => {
    const waiting = new Map<string, (picture?: Picture) => void>();
    // Keeps the callbacks instead of calling them, so the test decides which load finishes first.
    services.pictures = { ...services.pictures, get: () => undefined, load: (path, done) => waiting.set(path, done) };
    const image = new Image();
    image.skin = 'a.png';
    image.skin = 'b.png';
    waiting.get('b.png')!(picture('b.png'));
    // The first path finishes last and must not replace the picture of the second.
    waiting.get('a.png')!(picture('a.png'));
    expect(image.content).toMatchObject({ picture: { url: 'b.png' } });
  });
});

it('a freed picture is loaded again when its node returns to the stage', () => {
  const files = new Map([['a.png', picture('a.png')]]);
  const load = vi.fn((path: string, done: (picture?: Picture) => void) => done(files.get(path)));
  services.pictures = { ...services.pictures, get: (path) => files.get(path), load };
  const image = stage.addChild(Object.assign(new Image(), { skin: 'a.png' }));
  image.removeSelf();
  // Emptying the map stands for freeing the picture while the image is off the stage. The load on
  // return then yields undefined, and the image still has to keep its content.
  files.clear();
  stage.addChild(image);
  expect(load).toHaveBeenCalledOnce();
  expect(image.content).toMatchObject({ width: 100 });
  const renewed = picture('a.png', 80);
  files.set('a.png', renewed);
  // Now `get` has a picture again, so returning to the stage must adopt the new object with its
  // width of 80.
  stage.addChild(image.removeSelf());
  expect(image.content).toMatchObject({ picture: renewed, width: 80 });
});

describe('HBox and VBox', () => {
  it('close the gap that a hidden child leaves', () => {
    const row = Object.assign(new HBox(), { space: 10 });
    const [a, b, c] = [30, 40, 50].map((width) => row.addChild(new Box().size(width, 20)));
    // Each position adds the widths and gaps before it: 30 + 10 = 40, then 40 + 40 + 10 = 90. The
    // row ends at 90 + 50 = 140, with no gap after the last child.
    expect([a!.x, b!.x, c!.x, row.width]).toEqual([0, 40, 90, 140]);
    b!.visible = false;
    // Without the hidden child, the third follows the first at 30 + 10 = 40, and the row ends at
    // 90.
    expect([c!.x, row.width]).toEqual([40, 90]);
    a!.width = 60;
    expect(c!.x).toBe(70);
  });

  it('align their children', () => {
    const column = Object.assign(new VBox(), { align: 'center' });
    const [a, b] = [30, 50].map((width) => column.addChild(new Box().size(width, 20)));
    // The column is as wide as its widest child, 50, so the narrow one starts at (50 - 30) / 2 =
    // 10.
    expect([a!.x, b!.x, b!.y]).toEqual([10, 0, 20]);
  });
});

describe('Button', () => {
  it('shows its states, calls its handler and takes no press while disabled', () => {
    const pressed = vi.fn();
    const button = stage.addChild(Object.assign(new Button(), { skin: 'b.png', stateNum: 2, label: '确定' }));
    button.clickHandler = pressed;
    // Two states share the picture's height of 60, which leaves 30 for each.
    expect(button.height).toBe(30);
    stage.pointer.press(5, 5);
    // While pressed, the button shows the second state, which starts at y 30.
    expect(button.content).toMatchObject({ part: { y: 30, height: 30 } });
    stage.pointer.release(5, 5);
    expect(pressed).toHaveBeenCalledOnce();
    button.enabled = false;
    tap(button);
    expect(pressed).toHaveBeenCalledOnce();
    expect(button.gray).toBe(true);
  });

  it('has its caption as child "_txt" only if it has one', () => {
    const button = new Button();
    expect(button.getChildByName('_txt')).toBeNull();
    button.label = '确定';
    expect(button.getChildByName('_txt')).toMatchObject({ text: '确定', align: 'center' });
  });
});

describe.each([Tab, RadioGroup])('%o', (Group) => {
  it('selects one of its buttons', () => {
    const select = vi.fn();
    const group = stage.addChild(
      Object.assign(new Group(), { skin: 'r.png', labels: '甲,乙,丙', itemWidth: 100, space: 10 }),
    );
    group.selectHandler = select;
    tap(group.items[2]!);
    tap(group.items[2]!);
    tap(group.items[1]!);
    // The second tap on the same button reports nothing, since the selection did not change.
    expect(select.mock.calls).toEqual([[2], [1]]);
    // Items are 100 wide with a gap of 10, so they start at multiples of 110.
    expect(group.items.map(({ selected, x }) => [selected, x])).toEqual([
      [false, 0],
      [true, 110],
      [false, 220],
    ]);
    // A lone comma separates two empty labels, which still make two buttons.
    group.labels = ',';
    expect(group.items).toHaveLength(2);
  });

  it('takes buttons from the scene', () => {
    const group = stage.addChild(new Group());
    group.addChild(new Button().size(50, 50));
    const second = group.addChild(new Button().size(50, 50).pos(0, 60));
    tap(second);
    expect([group.selectedIndex, second.selected]).toEqual([1, true]);
  });
});

it('ComboBox opens above all, takes a choice and closes on a press elsewhere', () => {
  const changed = vi.fn();
  const combo = stage.addChild(Object.assign(new ComboBox().size(200, 40).pos(100, 100), { labels: '甲,乙,丙' }));
  combo.on(NodeEvent.CHANGE, null, changed);
  // Added after the combo box and placed right below it, where the list opens. The choice can only
  // be taken if the list lies above this button.
  stage.addChild(new Button().size(200, 120).pos(100, 140));
  tap(combo);
  stage.update(16);
  expect(combo.isOpen).toBe(true);
  tap(combo.list.getCell(1)!);
  expect([combo.isOpen, combo.label]).toEqual([false, '乙']);
  const beside = stage.addChild(new Button().size(50, 50).pos(600, 1000));
  const clicked = vi.fn();
  beside.on(NodeEvent.CLICK, null, clicked);
  tap(combo);
  tap(beside);
  // The press that closes the list does not click the button under it. Only the next tap does.
  expect([combo.isOpen, clicked.mock.calls.length]).toEqual([false, 0]);
  tap(beside);
  expect(clicked).toHaveBeenCalledOnce();
  // Opening the list and closing it without a choice emit no CHANGE.
  expect(changed.mock.calls).toEqual([[1]]);
});

describe('Panel', () => {
  it('scrolls as far as its children reach, and keeps its place while they are replaced', () => {
    const panel = stage.addChild(Object.assign(new Panel().size(100, 200), { vScrollBarSkin: '' }));
    const first = panel.addChild(Object.assign(new Box().size(100, 500), { name: 'rows' }));
    expect(panel.find('rows')).toBe(first);
    // Children reach down to 500 in a panel 200 high, which leaves 300 to scroll.
    expect(panel.vScrollBar!.max).toBe(300);
    panel.scrollTo(0, 120);
    expect(first.localToGlobal({ x: 0, y: 0 })).toEqual({ x: 0, y: -120 });
    panel.removeChildren();
    panel.addChild(new Box().size(100, 400));
    stage.update(16);
    // The panel was empty for a moment, yet the position 120 survives because the new content
    // still allows 400 - 200 = 200.
    expect(panel.vScrollBar).toMatchObject({ max: 200, value: 120 });
  });

  it('follows children that only move', () => {
    const panel = stage.addChild(Object.assign(new Panel().size(100, 200), { vScrollBarSkin: '' }));
    const child = panel.addChild(new Box().size(100, 150));
    stage.update(16);
    child.y = 100;
    // The child now ends at 100 + 150 = 250, which is 50 beyond the panel. No stage update comes
    // between the move and this check.
    expect(panel.vScrollBar!.max).toBe(50);
  });

  it('lays out children relative to its edges', () => {
    const panel = Object.assign(new Panel().size(100, 200), { vScrollBarSkin: '' });
    const child = panel.addChild(Object.assign(new Box().size(40, 40), { right: 0 }));
    expect(child.x).toBe(60);
  });
});

it('HSlider follows the pointer in steps, also outside of its area', () => {
  const slider = stage.addChild(Object.assign(new HSlider().size(220, 20), { knobSkin: 'k.png', max: 10, step: 2 }));
  stage.pointer.press(50, 10);
  expect(slider.value).toBe(0);
  // The pointer is far below the slider, which is only 20 high, but the drag goes on until the
  // release.
  stage.pointer.move(100, 500);
  expect(slider.value).toBe(4);
  stage.pointer.release(100, 500);
  stage.pointer.move(200, 10);
  expect(slider.value).toBe(4);
});

it('a finger reaches a thin slider from beside it', () => {
  const slider = stage.addChild(Object.assign(new HSlider().size(200, 12).pos(0, 100), { knobSkin: 'k.png' }));
  // The slider covers y 100 to 112, so this press is 8 above its top edge.
  stage.pointer.press(120, 92, 7);
  expect(slider.value).toBeGreaterThan(0);
  stage.pointer.cancel(7);
});

it('ProgressBar fills its length', () => {
  const bar = Object.assign(new ProgressBar(), { skin: 'p.png', width: 300, value: 0.5 });
  // The last child draws the filled part: half of 300.
  expect(bar.children.at(-1)!.content).toMatchObject({ width: 150 });
});

it('Clip plays up to a frame once', () => {
  const ended = vi.fn();
  const clip = Object.assign(new Clip(), { skin: 'c.png', clipX: 5 });
  clip.on(NodeEvent.COMPLETE, null, ended);
  clip.play(0, 3);
  const seen = Array.from({ length: 6 }, () => {
    stage.update(50);
    return clip.index;
  });
  // Each update advances one frame up to 3, and the clip then stays there without emitting
  // COMPLETE again.
  expect(seen).toEqual([1, 2, 3, 3, 3, 3]);
  expect(ended).toHaveBeenCalledOnce();
  // Five frames across a width of 100 are 20 wide each, so frame 3 starts at x 60.
  expect(clip.content).toMatchObject({ part: { x: 60, width: 20 } });
});

it('Clip plays by itself, in whatever order a scene sets its properties', () => {
  // `Object.assign` sets properties in the order written, so `autoPlay` arrives before the clip
  // has its frames or interval.
  const clip = Object.assign(new Clip(), { autoPlay: true, clipX: 3, interval: 100 });
  const seen = Array.from({ length: 6 }, () => {
    stage.update(50);
    return clip.index;
  });
  // An interval of 100 takes two updates of 50 per frame, and after the third frame the clip
  // starts over.
  expect(seen).toEqual([0, 1, 1, 2, 2, 0]);
  // The clip was never on the stage, so the cleanup after each test does not reach it.
  clip.stop();
});

it('FontClip writes with the characters of its picture', () => {
  const clip = Object.assign(new FontClip(), { skin: 'd.png', value: '30', spaceX: 2 });
  // Two characters of 10 and one gap of 2 make 22.
  expect(clip.width).toBe(22);
  expect(clip.content).toMatchObject({ pieces: [{ x: 0, picture: { frame: { x: 30, width: 10 } } }, { x: 12 }] });
});

it('FrameAnimation plays the pictures of an atlas once, in the order of their numbers', () => {
  // Overrides the default fake, whose `load` does not call back. The callback here runs at once,
  // within `loadAtlas`.
  services.pictures.load = (_, done) => done();
  const ended = vi.fn();
  const frames = new FrameAnimation();
  frames.on(NodeEvent.COMPLETE, null, ended);
  frames.loadAtlas('fire.atlas', () => frames.play(0, false));
  // Sorting the names as plain strings would put f_10 before f_2.
  expect(FrameAnimation.framesMap.get('fire.atlas')!.map(({ url }) => url)).toEqual(['f_1.png', 'f_2.png', 'f_10.png']);
  for (let i = 0; i < 5; i++) stage.update(50);
  expect(frames.index).toBe(2);
  expect(ended).toHaveBeenCalledOnce();
  // The map is static and outlives the test, so its entry has to be removed by hand.
  FrameAnimation.clearCache('fire.atlas');
});
