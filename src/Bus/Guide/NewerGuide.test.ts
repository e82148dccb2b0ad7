/*
 * Runs the guide against real views and a simulated pointer, checking what the player can tap,
 * where the overlay puts its text and skip button, and how a run ends. Each test shows a small
 * shop page, starts a run without awaiting it, moves time forward, taps, and then awaits the run.
 * Time has to be moved by hand because fake timers are on, so awaiting a run that still expects a
 * tap would hang. The tests share one spy for taps on the page's controls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Box, Button, Label, List, NodeEvent, stage, View } from '#engine';
import type { GuideStep } from '#src/config/guideStep';
import { type Client, openClient, override } from '#src/game/testClient';
import { LayerType } from '#src/ui/layers/LayerType';
import { frame } from '#src/ui/testUi';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import { GuideUIView } from './GuideUIView';
import type { NewerGuide } from './NewerGuide';
import { EmptyTarget } from './NodeLocator';

const tapped = vi.fn();

/** A page with a button, one that the player can't see, and a list with buttons. */
class ShopUI extends View {
  readonly buy = this.addChild(new Button());
  readonly goods = this.addChild(new List<{ price: string }>());
  constructor() {
    super();
    // Covers x 100 to 300 and y 900 to 980. The taps in the tests below rely on these numbers.
    this.buy.pos(100, 900).size(200, 80).on(NodeEvent.CLICK, null, tapped);
    this.goods.pos(0, 100).size(300, 300);
    this.goods.itemRender = class extends Box {
      constructor() {
        super();
        this.size(300, 100);
        this.addChild(Object.assign(new Label(), { name: 'price' }));
      }
    };
    this.goods.array = ['1', '2', '3'].map((price) => ({ price }));
  }
}

class ShopView extends UIPanel<ShopUI> {
  /**
   * Typed as string because the literal type 'ShopView' would not let BagView override it with
   * another name.
   */
  static readonly _name: string = 'ShopView';
  static readonly ress = ['shop.scene'];
  override layerType = LayerType.PageLayer;
  override labelType = LabelType.Dynamic;
  override afterInit(): void {
    this.ui = new ShopUI();
  }
}

/**
 * Has the same page as ShopView, with the button in the same place, and serves as a second screen.
 */
class BagView extends ShopView {
  static override readonly _name = 'BagView';
}

let guide: NewerGuide;

let client: Client;

beforeEach(async () => {
  tapped.mockClear();
  // Guide 12 has an invalid second step, so it runs with its first step only. Its ship_delay of 3
  // keeps the skip button away for 3000 ms.
  client = await openClient({
    cfg_guide: [
      { id: 13, step_1: JSON.stringify(finger('buy')) },
      { id: 12, name: 'shop', ship_delay: 3, step_1: JSON.stringify(finger('buy')), step_2: '[1]', step_3: '{}' },
    ],
  });

  m.uiMgr.registUI(ShopView);
  guide = m.nGuide;
  const views: readonly ViewClass[] = [GuideUIView, ShopView, BagView];
  for (const view of views) await m.uiMgr.loadUIAsync(view, true, null, undefined, false);
  // Switched on only after the views have loaded, so that loading runs on real time.
  vi.useFakeTimers();
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The args are the kind of target, the view and the path. Passing args in `more` replaces the
 * whole array, so it must name the view again.
 */
const finger = (path: string, more: Partial<GuideStep> = {}): GuideStep => ({
  desc: '点击这里',
  cmd: 'finger',
  args: ['0', 'ShopView', path],
  ...more,
});

/** Advances both real time and frame time. */
async function pass(ms: number): Promise<void> {
  // Small steps let timers and frames take turns, as the overlay follows its target by frames
  // while the guide waits by timers. Time is rounded up to full steps: 120 takes three rounds, or
  // 150 ms.
  for (let left = ms; left > 0; left -= 50) {
    await vi.advanceTimersByTimeAsync(50);
    frame(50);
  }
}

/**
 * Goes through the stage, so whatever lies on top receives the tap. An event raised on the node
 * itself would bypass the overlay.
 */
const press = (x: number, y: number): void => {
  stage.pointer.press(x, y);
  stage.pointer.release(x, y);
};
const overlay = () => m.uiMgr.getUI(GuideUIView)!;

test('only the target can be tapped, and the tap ends the guide, which is remembered as done', async () => {
  await m.uiMgr.showUI(ShopView);
  const run = guide.runTasksByIds([12], true, 12);
  await pass(300);
  expect([guide.Guiding, m.uiMgr.isShowing(GuideUIView)]).toEqual([true, true]);
  expect(overlay().ui.shipBtn.visible).toBe(false);
  // The first four points lie one pixel outside each edge of the button, and the last is over the
  // list.
  for (const [x, y] of [
    [99, 940],
    [301, 940],
    [200, 899],
    [200, 981],
    [50, 150],
  ] as const) {
    press(x, y);
    await pass(50);
    expect([tapped.mock.calls.length, guide.Guiding]).toEqual([0, true]);
  }
  // Just inside the corner, which a round opening could miss.
  press(101, 901);
  await run;
  expect(tapped).toHaveBeenCalledOnce();
  expect([guide.Guiding, m.uiMgr.isShowing(GuideUIView)]).toEqual([false, false]);
  expect(client.stored.get('hasShowOnceInMain')).toBe('12');
});

test('the text stands above its target, but below a popup that it would cover', async () => {
  await m.uiMgr.showUI(ShopView);
  const { ui } = m.uiMgr.getUI(ShopView)!;
  // Plays guide 13 from start to end, so the overlay places its text anew on each call.
  const textTop = async () => {
    const run = guide.runTasksByIds([13]);
    await pass(300);
    const { y } = overlay().ui.img_text.localToGlobal({ x: 0, y: 0 });
    press(200, 940);
    await run;
    return y;
  };
  expect(await textTop()).toBeLessThan(750);
  // On a stage 1334 high, the text below a popup needs the popup to end by 1334 - 228 = 1106, and
  // this one ends at 1090. The popup sits at 0, 0, so moving the button into it leaves the button
  // where it was on the stage.
  const popup = ui.addChild(Object.assign(new Box(), { name: 'contentBg' }).size(750, 1090));
  popup.addChild(ui.buy);
  expect(await textTop()).toBeGreaterThan(1090);
});

// On a stage 1334 high, the skip button normally ends at 1334 - 240 = 1094, which is inside the
// first target's span of 1030 to 1110.
test.each([
  ['where it usually stands', { x: 560, y: 1030, width: 180, height: 80 }],
  ['at the bottom', { x: 560, y: 1240, width: 180, height: 80 }],
])('the skip button keeps clear of a target %s', async (_, { x, y, width, height }) => {
  await m.uiMgr.showUI(ShopView);
  m.uiMgr.getUI(ShopView)!.ui.buy.pos(x, y).size(width, height);
  const run = guide.runTasksByIds([12]);
  // Longer than the 3000 ms delay of guide 12, before which the skip button is hidden.
  await pass(3200);
  const { shipBtn } = overlay().ui;
  const top = shipBtn.localToGlobal({ x: 0, y: 0 }).y;
  expect(shipBtn.visible && (top + shipBtn.height < y || top > y + height)).toBe(true);
  press(x + 1, y + 1);
  await run;
  expect(tapped).toHaveBeenCalledOnce();
});

test('the guide can be skipped after a while, and ends at once', async () => {
  await m.uiMgr.showUI(ShopView);
  const run = guide.runTasksByIds([12], false, 12);
  await pass(3200);
  const { shipBtn } = overlay().ui;
  expect(shipBtn.visible).toBe(true);
  // Raised on the button directly, so the test need not know where the overlay has placed it.
  shipBtn.event(NodeEvent.UP);
  await run;
  expect(m.uiMgr.isShowing(GuideUIView)).toBe(false);
  // Skipping resets the keys of both the city and the field, whichever the run was for. The
  // aborted run returns before it would record 12.
  expect(['hasShowOnceInMain', 'hasShowOnceInBattle'].map((key) => client.stored.get(key))).toEqual(['0', '0']);
});

test('the guide waits for a late screen, and ends if none comes', async () => {
  const late = guide.testGuideStep(finger('buy'));
  // Stays below the 4000 ms that the guide waits for a screen; the 4200 ms further down exceed it.
  await pass(3000);
  await m.uiMgr.showUI(ShopView);
  await pass(200);
  press(200, 940);
  await late;
  expect(tapped).toHaveBeenCalledOnce();

  m.uiMgr.hideUI(ShopView);
  const never = guide.testGuideStep(finger('buy'));
  await pass(4200);
  await never;
  expect(m.uiMgr.isShowing(GuideUIView)).toBe(false);
});

test('the guide waits for a hidden target as long as the screen is covered by a wait', async () => {
  await m.uiMgr.showUI(ShopView);
  const { buy } = m.uiMgr.getUI(ShopView)!.ui;
  buy.visible = false;
  // The wait view is not among those loaded beforehand, so it is shown on real time.
  vi.useRealTimers();
  await m.uiMgr.showUI(WaitChangeUIView);
  vi.useFakeTimers();
  void guide.runTasksByIds([12]);
  // Far beyond the 2000 ms for which the guide looks again for a node inside a view.
  await pass(9000);
  expect(guide.Guiding).toBe(true);
  m.uiMgr.hideUI(WaitChangeUIView);
  await pass(5000);
  expect(guide.Guiding).toBe(false);
});

test('the guide also waits for a target outside the views', async () => {
  // With no view name, the path starts at a layer, and the guide keeps looking for 4000 ms instead
  // of 2000.
  const run = guide.testGuideStep(finger('', { args: ['0', '', 'TipsUILayer/tip/use'] }));
  await pass(1000);
  const tip = m.gLayerMgr.getLayerByType(LayerType.TipsUILayer)!.addChild(Object.assign(new Box(), { name: 'tip' }));
  const use = tip.addChild(Object.assign(new Box(), { name: 'use' })).pos(100, 300);
  use.size(100, 50).on(NodeEvent.CLICK, null, tapped);
  await pass(500);
  // Misses the control, which covers x 100 to 200 and y 300 to 350, so only the second tap may
  // count.
  press(10, 10);
  press(150, 325);
  await run;
  expect(tapped).toHaveBeenCalledOnce();
});

test('a window over the target can be used, and the guide ends when its screen closes', async () => {
  await m.uiMgr.showUI(ShopView);
  const run = guide.testGuideStep(finger('buy'));
  await pass(300);
  const onClose = vi.fn();
  // Covers the target, so the overlay hides its shade and pointer at its next look, and taps reach
  // the window.
  const window = new Box().size(750, 1334);
  window.on(NodeEvent.CLICK, null, onClose);
  m.gLayerMgr.addNodeToLayer(window, LayerType.TipsUILayer);
  await pass(200);
  press(20, 20);
  expect(onClose).toHaveBeenCalledOnce();
  window.removeSelf();
  await pass(200);
  press(20, 20);
  // A test step starts through runTasks, which does not set the Guiding flag; only runTasksByIds
  // does. The overlay still showing is what proves that the run continues.
  expect(guide.Guiding, 'it goes on').toBe(false);
  expect(m.uiMgr.isShowing(GuideUIView)).toBe(true);
  m.uiMgr.hideUI(ShopView);
  await pass(1500);
  await run;
  expect(m.uiMgr.isShowing(GuideUIView)).toBe(false);
});

test('the guide continues on the next screen if the player has already opened it', async () => {
  await m.uiMgr.showUI(BagView);
  // ShopView must still be closed when the first step begins, since the guide moves on only if the
  // next step's screen appears after that.
  const steps = [finger('buy', { args: ['0', 'BagView', 'buy'] }), finger('buy')];
  const run = guide.runTasks([{ steps, shipDelay: 0 }], 0);
  await pass(300);
  await m.uiMgr.showUI(ShopView);
  await pass(400);
  // Both pages have their button at the same point and share the spy, so BagView has to go before
  // the tap.
  m.uiMgr.hideUI(BagView);
  press(200, 940);
  await run;
  expect(tapped).toHaveBeenCalledOnce();
});

test('the guide taps the target itself if the player waits too long', async () => {
  await m.uiMgr.showUI(ShopView);
  // The fourth argument is the patience in milliseconds, counted from when the guide begins to
  // wait for the tap.
  const run = guide.testGuideStep(finger('buy', { args: ['0', 'ShopView', 'buy', 5000] }));
  await pass(4900);
  expect(tapped).not.toHaveBeenCalled();
  await pass(400);
  await run;
  expect(tapped).toHaveBeenCalledOnce();
});

test('a later guide replaces the running one', async () => {
  await m.uiMgr.showUI(ShopView);
  const first = guide.runTasksByIds([12], true, 12);
  await pass(300);
  // Asking for the same ids joins the running guide; the different ids below abort it, which lets
  // `first` resolve.
  void guide.runTasksByIds([12], true, 12);
  await pass(300);
  const second = guide.runTasksByIds([13], true, 13);
  await first;
  await pass(300);
  expect([guide.Guiding, m.uiMgr.isShowing(GuideUIView)]).toEqual([true, true]);
  press(200, 940);
  await second;
  expect(client.stored.get('hasShowOnceInMain')).toBe('13');
});

test.each([
  ['whose target is missing', { args: ['1', 'ShopView', 'goods/nothing', 0, '0'] }, false],
  ['that claims the award of an unfinished task', { needsTask: true }, false],
  ['that claims the award of a finished task', { needsTask: true }, true],
] as const)('at a step %s, the guide goes on or tells where to get what is missing', async (_, more, isDone) => {
  const showCommonGetWay = vi.fn();
  const lack = { title: '获取更多装备', ways: 51 };
  // Every way to get the item counts as open here. The main task needs an id other than 0, because
  // the guide treats having no task as done.
  override({
    common_popUp_m: { showCommonGetWay },
    funcOpen: { cache: { filterOpenViewIds: (ids: number[]) => ids } as never },
    task_m: { mainTask: { t_tabid: 310001 } as never, taskIsComplete: () => isDone },
  });
  await m.uiMgr.showUI(ShopView);
  const steps = [
    finger('buy', { ...more, lack } as Partial<GuideStep>),
    { ...finger('buy'), args: ['0', 'BagView', 'buy'] },
  ];
  const run = guide.runTasks([{ steps: steps as GuideStep[], shipDelay: 0 }], 0);
  // Outlasts the 2000 ms allowed both for the task to be counted as finished and for the node to
  // appear.
  await pass(3000);
  expect([m.uiMgr.isShowing(GuideUIView), showCommonGetWay.mock.lastCall?.[1]]).toEqual(
    isDone ? [true, undefined] : [false, lack.title],
  );
  // With the finished task the run is still waiting for a tap, and awaiting it would never return.
  guide.skipGuide();
  await run;
});

test('steps can point at controls, list cells and areas', async () => {
  await m.uiMgr.showUI(ShopView);
  const { ui } = m.uiMgr.getUI(ShopView)!;
  // Lets the list draw its cells, which the lookups below need.
  frame();
  const locate = (...args: NonNullable<GuideStep['args']>) =>
    guide.locator!.locateNode(args[1] ?? '', { args }, args[2] ?? '');
  expect(locate('0', 'ShopView', 'buy')).toBe(ui.buy);
  // The fifth argument is the cell's index, counted from 0 and given as a string. Without it the
  // first cell is used.
  const cell = (index?: string) => locate('1', 'ShopView', 'goods/price', 0, index);
  expect([cell('2'), cell()]).toEqual([2, 0].map((i) => ui.goods.getCell(i)!.getChildByName('price')));
  expect(locate('0', '', 'PageLayer/ShopView')).toBe(ui);
  expect(locate('0', 'ShopView', 'buy/nothing')).toBeUndefined();
  expect(locate('0', 'Nowhere', 'buy')).toBeUndefined();
  // The sixth argument gives the area as x, y, width and height. Without it the area is 100 by 100
  // at 375, 667.
  const place = locate('2', '', '', 0, undefined, '100,200,80,60');
  expect(place).toBeInstanceOf(EmptyTarget);
  expect(place).toMatchObject({ x: 100, y: 200, width: 80, height: 60, mouseEnabled: false });
  expect(locate('2')).toMatchObject({ x: 375, y: 667, width: 100, height: 100 });
});

test('steps after an invalid one are left out', () => {
  // One of the three configured steps remains: the second is invalid, and the third is dropped
  // with it. The delay is converted from 3 to 3000 ms.
  expect(guide.getTaskById(12)).toMatchObject({ name: 'shop', shipDelay: 3000, steps: [{ desc: '点击这里' }] });
  expect([guide.getTaskById(0), guide.getTaskById(99)]).toEqual([undefined, undefined]);
});
