/*
 * Checks the life of a `UIPanel`: building, showing, hiding, resizing and destroying, along with
 * its separate layer for texts and its callbacks that last only while it is shown. `open` builds a
 * view without showing it, so each test decides when `onShow` runs. Hooks and view events write
 * into the shared list `calls`, which makes their order testable. Where a result depends on time
 * or on the layout of texts, a test has to call `frame` or `timer.update` first.
 */
import { expect, test, vi } from 'vitest';
import {
  Box,
  type Button,
  Label,
  NodeEvent,
  NodePointerEvent,
  type SceneFile,
  Signal,
  stage,
  timer,
  View,
} from '#engine';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { setManagers } from '#src/framework/testManagers';
import { LayerType } from '../layers/LayerType';
import { frame, openUi } from '../testUi';
import { LabelType, UIPanel } from './UIPanel';

/**
 * The tests and the panel find nodes by these names, and each `var` becomes a field of the view.
 * Title and button lie inside the main box, while background and mask lie outside it.
 */
const scene: SceneFile = {
  type: 'view',
  props: { width: 750, height: 1334 },
  children: [
    { type: 'image', props: { name: 'bg', width: 750, height: 1334 } },
    { type: 'image', props: { name: 'UImask' } },
    {
      type: 'box',
      props: { name: 'main_box', width: 750, height: 1334 },
      children: [
        { type: 'label', var: 'title', props: { x: 20, y: 30, text: '背包' } },
        {
          type: 'button',
          var: 'btn_ok',
          props: { width: 100, height: 40 },
          children: [{ type: 'label', props: { name: '_txt' } }],
        },
      ],
    },
  ],
};

class BagUI extends View {
  /**
   * `declare` emits no field, so nothing here overwrites the nodes that loading the scene assigns
   * to these names.
   */
  declare readonly title: Label;
  declare readonly btn_ok: Button;

  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('Scenes/Bag');
  }
}

const calls: string[] = [];

class BagView extends UIPanel<BagUI> {
  static readonly _name = 'BagView';
  override layerType = LayerType.PageLayer;

  override afterInit(args: readonly unknown[]): void {
    this.ui = new BagUI();
    calls.push(`afterInit ${args}`);
  }
  override onLanguage = (): void => void calls.push('onLanguage');
  override afterShow = (): void => void calls.push('afterShow');
  override afterHide = (): void => void calls.push('afterHide');
  override onResize = (): void => void calls.push('onResize');
  override onClickMask = (): void => void calls.push('onClickMask');
}

/**
 * Empties `calls`, opens a fresh UI with the scene and builds the view. The listeners are added
 * before `onInit`, so no event of the view is missed.
 */
function open<T extends UIPanel>(type: new () => T): T {
  calls.length = 0;
  openUi({ 'Scenes/Bag': scene });
  for (const event of ['UI_SHOWED', 'UI_HIDED'] as const) {
    m.gEventMgr.on(event, ({ typeKey }: { typeKey: string }) => calls.push(`${event} ${typeKey}`));
  }
  const view = new type();
  view.onInit('weapons');
  return view;
}

test('a view is built once, and reports each time it is shown or hidden', () => {
  const view = open(BagView);
  // A second init must not build again, so "again" never shows up in `calls`.
  view.onInit('again');
  view.onShow();
  view.onShow();
  expect(view.ui.parent).toBe(m.gLayerMgr.getLayerByType(LayerType.PageLayer));
  view.onHide();
  view.onHide();
  // The repeated show and hide add nothing. The event follows the hook on showing but comes before
  // it on hiding.
  expect(calls).toEqual([
    'afterInit weapons',
    'onLanguage',
    'afterShow',
    'UI_SHOWED BagView',
    'UI_HIDED BagView',
    'afterHide',
  ]);
});

test('the root, background and mask of a view fill a tall stage, with the content in the middle', () => {
  const view = open(BagView);
  stage.size(750, 1624);
  m.uiMgr.onResize();
  view.onShow();
  expect(calls).toContain('onResize');
  const [bg, mask, box] = view.ui.children;
  // Only the main box keeps its design height. The rest of the stage is shared evenly above and
  // below it: (1624 - 1334) / 2 = 145.
  expect([view.ui.height, bg!.height, mask!.height, box!.height]).toEqual([1624, 1624, 1624, 1334]);
  expect(box!.y).toBe(145);
});

test('a click on the mask is handled once, however often the view was shown', () => {
  const view = open(BagView);
  // Registering the click on each show without removing it would give three calls here.
  for (let i = 0; i < 3; i++) {
    view.onShow();
    view.onHide();
  }
  const mask = view.ui.getChildByName('UImask')!;
  mask.event(NodeEvent.CLICK, new NodePointerEvent(NodeEvent.CLICK, mask, 0, 0));
  expect(calls.filter((call) => call === 'onClickMask')).toHaveLength(1);
});

test('a button takes its text from a language id or as it is, and keeps it for an empty one', () => {
  const view = open(BagView);
  const { btn_ok, title } = view.ui;
  setManagers({ st: { getLanguage: (id: number) => `text ${id}` } });
  // A number is looked up as a language id, an empty string leaves the text alone and any other
  // string is used as it is. A node that is not a button gives undefined.
  expect(view.setBtnTxt(btn_ok, 10001)?.text).toBe('text 10001');
  expect(view.setBtnTxt(btn_ok, '')?.text).toBe('text 10001');
  expect(view.setBtnTxt(btn_ok, '确定')?.text).toBe('确定');
  expect(view.setBtnTxt(title, '确定')).toBeUndefined();
});

test('texts lie above the other content, follow their controls and hide with them', () => {
  const view = open(BagView);
  view.onShow();
  const { title, btn_ok } = view.ui;
  const box = view.ui.getChildByName('main_box')!;
  // The last child is drawn on top, so the label layer lies above the rest of the main box.
  const labelBox = box.children.at(-1)!;
  expect(labelBox.name).toBe('labelBox');
  expect(labelBox.children).toEqual([title.textField]);
  // The caption of a button is not moved to the label layer and stays with its button.
  expect(btn_ok.caption!.textField.parent).toBe(btn_ok.caption);

  const place = () => title.textField.localToGlobal({ x: 0, y: 0 });
  // A moved text catches up with its control during a frame, so each check of its place needs one
  // first.
  frame();
  expect(place()).toEqual({ x: 20, y: 30 });
  title.pos(50, 60).scale(2);
  title.rotation = 90;
  frame();
  // Scale and rotation turn around the label's corner, so the corner itself stays at the label's
  // position.
  expect(place()).toEqual({ x: 50, y: 60 });
  expect(title.textField).toMatchObject({ rotation: 90, scaleX: 2, visible: true });
  title.visible = false;
  frame();
  expect(title.textField.visible).toBe(false);

  view.onDestroyUI();
  // The text no longer sits under its own label, so this shows that destroying the view reaches it
  // in the label layer too.
  expect(title.textField.destroyed).toBe(true);
});

test('content that is shown later in a view covers its texts', () => {
  const view = open(BagView);
  const { title } = view.ui;
  const box = view.ui.getChildByName('main_box')!;
  // This label is far down at y 600, so the keypad, 200 by 200 at the top left, covers the title
  // but not this one.
  const below = box.addChildAt(Object.assign(new Label(), { text: '金币' }).pos(20, 600), 0);
  const keypad = box.addChild(new Box()).size(200, 200);
  const key = keypad.addChild(Object.assign(new Label(), { text: '1' }));
  keypad.visible = false;
  view.onShow();
  // For each label, true means that its text sits in the label itself, and false that it has been
  // moved to the label layer.
  const drawnByControls = () => {
    frame();
    return [title, below, key].map((label) => label.textField.parent === label);
  };
  expect(drawnByControls()).toEqual([false, false, true]);
  keypad.visible = true;
  // The title goes back into its control, where the keypad can cover it. The lower label is clear
  // of the keypad and stays in the layer.
  expect(drawnByControls()).toEqual([true, false, true]);
  // Changing the parent must not move the text on the screen.
  expect(title.textField.localToGlobal({ x: 0, y: 0 })).toEqual({ x: 20, y: 30 });
  keypad.visible = false;
  expect(drawnByControls()).toEqual([false, false, true]);

  // Opening the view again brings the texts to the top, but not over what was added since.
  const menu = box.addChild(new Box()).size(100, 100);
  frame();
  view.onHide();
  view.onShow();
  expect(box.getChildIndex(menu)).toBe(box.numChildren - 2);
  // The menu covers the title at (20, 30), so the title is drawn by its control again, while the
  // label at y 600 is not affected.
  expect(drawnByControls()).toEqual([true, false, true]);
});

test('a text outside the main box is also shown', () => {
  const view = open(BagView);
  const note = view.ui.addChild(Object.assign(new Label(), { text: '说明' }));
  view.onShow();
  frame();
  // Being drawn matters as much as the parent here: the label layer belongs to the main box, and a
  // text outside it must not get lost.
  expect([note.textField.wasDrawn, note.textField.parent]).toEqual([true, note]);
});

test('a view without a label layer keeps its texts in their controls', () => {
  class PlainView extends BagView {
    override labelType = LabelType.Dynamic;
  }
  const view = open(PlainView);
  view.onShow();
  expect(view.ui.title.textField.parent).toBe(view.ui.title);
});

test('a destroyed view gets no more events about changed labels', () => {
  const view = open(BagView);
  // The spy replaces the method before the view is shown, so a listener added at that point calls
  // the spy.
  const onChange = vi.spyOn(view, 'onChange');
  view.onShow();
  m.gEventMgr.event('UI_CHANGED', ['title', view.ui.title]);
  view.onDestroyUI();
  m.gEventMgr.event('UI_CHANGED', ['title', view.ui.title]);
  expect(onChange).toHaveBeenCalledOnce();
});

/**
 * Offers the panel's helpers for timed and event callbacks to the tests, all with the same
 * callback. The table `starts` lets one test body run for every kind of source.
 */
class ListeningView extends BagView {
  readonly changed = new Signal();
  callCount = 0;
  readonly starts = {
    signal: () => this.whileShown(this.changed, this.onCall),
    event: () => this.whileShown(EGFEventType.RESIZE_STAGE, this.onCall),
    loop: () => this.loopWhileShown(100, this.onCall),
    frames: () => this.everyFrameWhileShown(this.onCall),
    delay: () => this.delayWhileShown(100, this.onCall),
  };

  readonly countDown = this.countDownWhileShown;

  /**
   * A method and not an arrow function, passed on unbound above. Counting works only if the
   * helpers call it with the view as `this`.
   */
  onCall(): void {
    this.callCount++;
  }

  /** Fires every source once and returns how often the view was called. */
  fire(): number {
    this.callCount = 0;
    this.changed.dispatch();
    m.gEventMgr.event(EGFEventType.RESIZE_STAGE);
    // One update of 1000 ms is a single step, in which the 100 ms loop is expected to fire once
    // and not ten times.
    timer.update(1000);
    return this.callCount;
  }
}

test.each(['signal', 'event', 'loop', 'frames', 'delay'] as const)(
  'a callback for "%s" runs only while the view is shown',
  (kind) => {
    const view = open(ListeningView);
    const start = view.starts[kind];
    view.onShow();
    start();
    // Starting the same callback twice must still give one call.
    start();
    expect(view.fire()).toBe(1);
    // A delay has been used up by the first `fire`, so it is started again to give the hide
    // something to stop.
    start();
    view.onHide();
    expect(view.fire()).toBe(0);
    // Starting while the view is hidden must have no effect.
    start();
    expect(view.fire()).toBe(0);
    view.onShow();
    start();
    expect(view.fire()).toBe(1);
    // Destroying a view that is still shown has to stop its callbacks as well, without a hide
    // before it.
    view.onDestroyUI();
    expect(view.fire()).toBe(0);
  },
);

test('a countdown replaces the previous one and ends with a hide', () => {
  const view = open(ListeningView);
  const shown: number[] = [];
  view.onShow();
  // Each countdown reports its first value at once, which gives 9 and then 3. One second later
  // only the second goes on, with 2, and after the hide no 1 follows.
  for (const seconds of [9, 3]) view.countDown(seconds, (left) => shown.push(left));
  view.fire();
  view.onHide();
  view.fire();
  expect(shown).toEqual([9, 3, 2]);
});

test('a hide leaves the timers that the view started directly', () => {
  const view = open(ListeningView);
  view.onShow();
  // This timer bypasses the panel's helpers. A hide that cleared every timer of the view would
  // stop it too.
  timer.once(100, view, view.onCall);
  view.onHide();
  expect(view.fire()).toBe(1);
});
