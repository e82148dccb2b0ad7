/*
 * Drives the tab module and its frame through a test UI in which file loads wait until a test
 * finishes or fails them. Before each test a new module, table rows and managers are set up, and
 * tests then register pages, open a window and finish the waiting loads by hand. Pages either log
 * their callbacks to `calls`, which shows the order, or are real views whose visibility is asked
 * of the UI manager. Several tests leave promises unawaited on purpose, to let a second action
 * overtake a page that is still opening.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { DisplayNode, type Image, type Label, NodeEvent, type SceneFile, Signal } from '#engine';
import { tablesOf } from '#src/config/fixture';
import { setManagers } from '#src/framework/testManagers';
import { LayerType } from '../layers/LayerType';
import { viewNamed } from '../manager/ViewRegistry';
import { frame, openUi, type WaitingLoad } from '../testUi';
import { UIPanel } from '../view/UIPanel';
import { addPage } from './addPage';
import { CommonTabModule } from './CommonTabModule';
import { ETabBtn } from './ETabBtn';
import { ETabUIView } from './ETabUIView';
import type { RoleHeads } from './RoleStrip';
import type { TabBtn } from './tabTypes';

/**
 * The name is set twice: as `var` and as the `name` property, by which the tests find parts of a
 * cell with `getChildByName`.
 */
const node = (type: SceneFile['type'], name: string, props = {}, children: SceneFile[] = []): SceneFile => ({
  type,
  var: name,
  props: { name, ...props },
  children,
});
/**
 * Holds the parts that `drawTab` fills for each button.
 */
const tabCell: SceneFile = {
  type: 'box',
  props: { width: 150, height: 100 },
  children: ['skin', 'selectImg', 'dot', 'clickRect'].map((name) => node('image', name)).concat(node('label', 'name')),
};
/**
 * The list starts at 100 in a bar of 750, which leaves the tabs a room of 650. The expected tab
 * widths below follow from that.
 */
const scene: SceneFile = {
  type: 'view',
  props: {},
  children: [
    node('image', 'title_box'),
    node('label', 'view_title_l'),
    node('list', 'currencyList', { itemRender: { type: 'box', props: { width: 100, height: 40 } } }),
    node('box', 'helpBox', { width: 100, height: 40 }, [node('image', 'helpIcon'), node('label', 'helpDes')]),
    node('box', 'sub_btn', { width: 750, height: 100 }, [node('list', 'sub_btnList', { x: 100, itemRender: tabCell })]),
    node('button', 'goback'),
    node('button', 'closeBtn'),
  ],
};

/**
 * The order runs against the ids: 10 gets 30, 20 gets 20 and 30 gets 10. Sorting by id or by
 * registration would therefore give a different result.
 */
const rows = {
  cfg_uiview: [10, 20, 30].map((id) => ({ id, name: `页${id}`, order: 40 - id, btnpath: `${id}.png` })),
};

let tabs: CommonTabModule;
let loads: WaitingLoad[];
/**
 * Ids of the unlocked views. It is read at each query, so a test can lock or unlock a view while a
 * window is open.
 */
let open: Set<number>;
/** Log of the callbacks that pages and windows received. */
let calls: string[];

/**
 * By default `onSelect` finishes at once and there is no `onClickBackBtn`, so the frame's close
 * button stays hidden unless a test adds a callback.
 */
const page = (uiKey: string, more: Partial<TabBtn> = {}): TabBtn => ({
  type: 'Bag',
  uiKey,
  showName: uiKey,
  onSelect: () => calls.push(`+${uiKey}`),
  onUnSelect: () => calls.push(`-${uiKey}`),
  ...more,
});

/**
 * The layer matters: the frame looks there to decide whether a page has opened. With entries in
 * `ress`, the view waits for a load that the test must finish.
 */
const pageView = (name: string, ress: string[] = []) =>
  class extends UIPanel {
    static readonly _name = name;
    override ress = ress;
    override layerType = LayerType.UseCommonTabViewLayer;
    override afterInit(): void {
      this.ui = new DisplayNode();
    }
  };

beforeEach(() => {
  ({ loads } = openUi({ 'Scenes/common/ETabView': scene }));
  open = new Set([10, 20, 30]);
  calls = [];
  tabs = new CommonTabModule();
  // Must come before `afterStart`, which subscribes to `coinItemChange` of the manager set here.
  // Only view 20 has a red dot.
  setManagers({
    common_tab: tabs,
    st: { table: tablesOf(rows) },
    YMain: { get_is_open: (id: number) => open.has(id), coinItemChange: new Signal() },
    main_m: { getViewRedDotById: (id: number) => (id === 20 ? 1 : 0) },
  });
  tabs.afterStart();
});

async function show(type = 'Bag', uiKey?: string): Promise<ETabUIView> {
  const shown = tabs.showETabViewByType(type, uiKey);
  // The call above is not awaited yet, since it cannot settle before the frame's files are there.
  // `splice` also empties the queue, so later loads are not mixed with finished ones.
  for (const load of loads.splice(0)) load.finish();
  await shown;
  frame();
  return tabs.etabView!;
}
const labels = ({ ui }: ETabUIView) => ui.sub_btnList.cells.map((cell) => (cell.getChildByName('name') as Label).text);

test('tabs are in the order of their views, followed by the others as registered', async () => {
  const warn = vi.spyOn(ELog, 'w');
  tabs.registETabView({
    type: 'Bag',
    isShowTabBar: true,
    tabBtns: [page('背包'), page('甲', { viewId: 10 }), page('乙乙', { viewId: 30 })],
  });
  tabs.registETabBtn(page('最后一个'));
  tabs.registETabBtn(page('甲'));
  expect(warn).toHaveBeenCalledWith('重复注册：Bag');
  const view = await show();
  // The rows give 乙乙 order 10 and 甲 order 30; the two pages without a view get the highest number
  // and keep their order of registration. Names of two characters are drawn with a space between
  // them.
  expect(labels(view)).toEqual(['乙 乙', '甲', '背 包', '最后一个']);
  // Four tabs are enough for the list to take the whole room, 750 - 100 = 650. No page has a dot,
  // so the first in sorted order is selected.
  expect([view.ui.sub_btnList.width, view.curUIKey]).toEqual([650, '乙乙']);
  warn.mockRestore();
});

// At least 90 wide, seven tabs fit into 650. Two would get 325 each and are capped at 150; seven
// get 650 / 7, rounded down to 92; nine get 650 / 6.5 = 100, which shows six and a half.
test.each([
  [2, 150],
  [7, 92],
  [9, 100],
])('each of %i tabs is %i wide, so that all fit or the last visible one is cut in half', async (count, width) => {
  m.common_tab.registETabView({
    type: 'Bag',
    isShowTabBar: true,
    tabBtns: Array.from({ length: count }, (_, i) => page(`第${i}页`)),
  });
  const [first, second] = (await show()).ui.sub_btnList.cells;
  expect([first?.width, second?.x]).toEqual([width, width]);
});

test('a window opens at the requested page, at one with a red dot, or at the first', async () => {
  tabs.registETabBtn(page('a', { viewId: 30 }));
  tabs.registETabBtn(page('b', { viewId: 20 }));
  expect((await show()).curUIKey).toBe('b');
  // An unknown key falls back to the first page, `a` with order 10, and not to the one with the
  // dot.
  expect((await show('Bag', 'nowhere')).curUIKey).toBe('a');
  expect((await show('Bag', 'b')).curUIKey).toBe('b');
  expect((await show('Bag', 'a')).curUIKey).toBe('a');
  // The old page is told to hide before the new one is told to open.
  expect(calls).toEqual(['+b', '-b', '+a', '-a', '+b', '-b', '+a']);
});

test('a page is shown while its tab is selected, and looks like its row unless it says otherwise', async () => {
  const [A, B, C] = ['PageA', 'PageB', 'PageC'].map((name) => pageView(name));
  // Locks the view of PageC, whose tab must then be absent from the labels.
  open.delete(30);
  addPage(A!, { title: '没有行', icon: 'a.png', window: 'Bag', coins: [] });
  addPage(B!, 20, { window: 'Bag', dot: () => true, viewTitle: '标题' });
  addPage(C!, 30, { window: 'Bag', showName: '未开放' });
  const view = await show('Bag', 'PageA');
  const isShown = () => [A!, B!].map((page) => m.uiMgr.isShowing(page));
  // PageB comes first because its row gives order 20, while PageA has no row and goes to the end.
  // An empty `coins` array stays empty; the default applies only if the option is left out.
  expect([labels(view), view.ui.view_title_l.text, view.ui.currencyList.array]).toEqual([
    ['页20', '没有行'],
    '没有行',
    [],
  ]);
  expect(isShown()).toEqual([true, false]);
  await view.onTabBtnSelect('PageB');
  expect([isShown(), view.ui.view_title_l.text]).toEqual([[false, true], '标题']);
  const [first] = view.ui.sub_btnList.cells;
  const [skin, dot] = ['skin', 'dot'].map((name) => first!.getChildByName(name) as Image);
  expect([skin!.skin, dot!.visible, view.ui.currencyList.array]).toEqual(['20.png', true, [2, 1]]);
  tabs.hideETabView();
  expect(isShown()).toEqual([false, false]);
});

test('a page that opens itself again while it opens is selected once', async () => {
  tabs.registETabBtn(
    page('a', {
      onSelect: async () => {
        calls.push('+a');
        // The key is already `a` when this runs, so the inner call returns before it selects
        // anything. Otherwise each selection would start another one without end.
        await tabs.showETabViewByType('Bag', 'a');
      },
    }),
  );
  await show();
  expect(calls).toEqual(['+a']);
});

test('a page that was left while it loaded does not come back', async () => {
  const [A, B] = ['PageA', 'PageB'].map((name) => pageView(name, [`${name}.scene`]));
  tabs.registETabBtn(ETabBtn.create('Bag', A!, '甲'));
  tabs.registETabBtn(ETabBtn.create('Bag', B!, '乙'));
  const opening = tabs.showETabViewByType('Bag');
  loads.shift()!.finish();
  // The first load was the frame's; the one awaited here is PageA's, so the page is left in the
  // middle of loading.
  await vi.waitUntil(() => loads.length === 1);
  const choosing = tabs.etabView!.onTabBtnSelect('PageB');
  for (const load of loads) load.finish();
  const shown = async () => {
    // A timer lets the promise callbacks that are already queued run first, so that the result is
    // read after the pages have settled.
    await new Promise((done) => setTimeout(done));
    return [tabs.etabView!.curUIKey, m.uiMgr.isShowing(A!), m.uiMgr.isShowing(B!)];
  };
  await Promise.all([opening, choosing]);
  expect(await shown()).toEqual(['PageB', false, true]);
  // Three openings overlap without being awaited, and the last one must win although PageB was
  // requested in between.
  void tabs.showETabViewByType('Bag', 'PageA');
  void tabs.showETabViewByType('Bag', 'PageB');
  void tabs.showETabViewByType('Bag', 'PageA');
  expect(await shown()).toEqual(['PageA', true, false]);
});

describe('no page shows once its window is gone', () => {
  const names = ['Quick', 'Slow', 'Heavy', 'Lone', 'Other'];
  const shownPages = async () => {
    await new Promise((done) => setTimeout(done));
    return names.filter((name) => m.uiMgr.isShowing(viewNamed(name)));
  };
  let reply: () => void;

  beforeEach(() => {
    // Stands for a server's answer on which a page waits. A new promise for each test keeps an
    // earlier answer from releasing a later page.
    const replied = new Promise<void>((done) => {
      reply = done;
    });
    const add = (name: string, more: Partial<TabBtn> = {}, ress?: string[]) => {
      const view = pageView(name, ress);
      // Does nothing for a page that has not appeared yet. Hiding a late page is thus left to the
      // frame, which is what these tests check.
      const hide = () => m.uiMgr.isShowing(view) && m.uiMgr.hideUI(view);
      const onSelect = () => m.uiMgr.showUI(view);
      tabs.registETabBtn(page(name, { onSelect, onUnSelect: hide, onClickBackBtn: hide, ...more }));
      // Lets `viewNamed` find the class by its name, which the frame needs for cancelling a load.
      m.uiMgr.registUI(view);
    };
    const afterReply = (name: string) => () => replied.then(() => m.uiMgr.showUI(viewNamed(name)));
    add('Quick');
    add('Slow', { onSelect: afterReply('Slow') });
    add('Heavy', {}, ['Heavy.scene']);
    // Without `onUnSelect`, this page can be hidden only through its back callback, once another
    // window has replaced its own.
    add('Lone', { type: 'Lone', onUnSelect: undefined });
    add('Other', { type: 'Other', onSelect: afterReply('Other') });
  });

  // Slow is held up by its reply and Heavy by its file. Leaving by the back button must end with
  // no page, and going on to another tab or window with just that page.
  test.each([
    { page: 'Slow', next: undefined },
    { page: 'Heavy', next: undefined },
    { page: 'Slow', next: 'Quick' },
    { page: 'Heavy', next: 'Quick' },
    { page: 'Slow', next: 'Lone' },
  ])('$page arrives after the player went on to $next', async ({ page, next }) => {
    const view = await show('Bag', 'Quick');
    // Not awaited, because the selection cannot finish before the reply or the load below.
    void view.onTabBtnSelect(page);
    if (next) await tabs.showETabViewByType(next === 'Lone' ? 'Lone' : 'Bag', next);
    else view.ui.goback.event(NodeEvent.CLICK);
    reply();
    for (const load of loads) load.finish();
    // The pages are awaited first, so `curUIKey` is read only after the late page has been dealt
    // with.
    expect([await shownPages(), view.curUIKey]).toEqual([next ? [next] : [], next]);
  });

  test.each([
    { type: 'Bag', hidesFrame: false },
    { type: 'Lone', hidesFrame: false },
    { type: 'Bag', hidesFrame: true },
  ])('a window replaces $type and is closed before its page arrives (frame hidden: $hidesFrame)', async (row) => {
    await show(row.type);
    // Hiding the frame directly clears `curUIKey` but runs no page callbacks, so Quick is still on
    // its layer. The frame must remember it to hide it when the next window opens.
    if (row.hidesFrame) m.uiMgr.hideUI(ETabUIView);
    void tabs.showETabViewByType('Other');
    // The old page must be gone while the new one still waits for its reply.
    expect(await shownPages()).toEqual([]);
    tabs.hideETabView();
    reply();
    expect(await shownPages()).toEqual([]);
  });

  test('the back button hides the page of a window that was hidden for a while', async () => {
    const view = await show('Bag', 'Quick');
    m.uiMgr.hideCurShowUI();
    m.uiMgr.showLastCurShow();
    expect(await shownPages()).toEqual(['Quick']);
    // `closeView` finds the page through the stored selection and not through `curUIKey`, which is
    // cleared whenever the frame's `afterHide` runs.
    view.ui.goback.event(NodeEvent.CLICK);
    expect(await shownPages()).toEqual([]);
  });
});

test('a tap on a tab calls the window and its pages in order, and changes help and currencies', async () => {
  tabs.registETabView({
    type: 'Bag',
    defaultTitle: '窗口',
    defaultCoinTypes: [2],
    onClickTabBtn: (before, now) => calls.push(`${before}>${now}`),
    tabBtns: [
      page('a', { viewDesText: '说明', viewDesTextConfig: { x: 20, y: 30, params: [['标题', '规则']] } }),
      page('b', { coinTypes: [1, 2, 1, 3, 4], viewTitle: '页乙', onClickBackBtn: () => calls.push('back') }),
    ],
  });
  const showHelp = vi.fn();
  setManagers({ common_tips: { showHelp } });
  const view = await show();
  const { helpBox, view_title_l, closeBtn, currencyList } = view.ui;
  // Page `a` has no title of its own and takes the window's. The help line is centred at its x of
  // 20, less 375 for the middle of the design, plus half its width of 100. Without `sink`, its top
  // is y unchanged.
  expect([helpBox.visible, helpBox.centerX, helpBox.top, view_title_l.text, closeBtn.visible]).toEqual([
    true,
    20 - 375 + 50,
    30,
    '窗口',
    false,
  ]);
  helpBox.event(NodeEvent.CLICK);
  await view.onTabBtnSelect('b');
  // Page `b` has no help, so the handler bound for `a` must be gone and this click adds no second
  // call.
  helpBox.event(NodeEvent.CLICK);
  expect(showHelp.mock.calls).toEqual([[['标题', '规则']]]);
  // The window hears of the change first, then the old page is left, then the new one opens.
  // Before the first page the old key is undefined.
  expect(calls).toEqual(['undefined>a', '+a', 'a>b', '-a', '+b']);
  expect([helpBox.visible, view_title_l.text, closeBtn.visible]).toEqual([false, '页乙', true]);
  // The repeated 1 is dropped. Four currencies remain in the list, but its width stops at three
  // cells of 100.
  expect([currencyList.array, currencyList.width]).toEqual([[1, 2, 3, 4], 300]);
  view.ui.goback.event(NodeEvent.CLICK);
  expect([calls.at(-1), view.isShow(), view.curUIKey, ETabUIView.mask.parent]).toEqual([
    'back',
    false,
    undefined,
    null,
  ]);
});

test('a page appears in the open window when its function unlocks, and the selected tab stays', async () => {
  open.delete(20);
  tabs.registETabBtn(page('a'));
  tabs.registETabBtn(page('b', { viewId: 20, isShowDot: (callback) => callback(3) }));
  const view = await show('Bag', 'a');
  expect(labels(view)).toEqual(['a']);
  open.add(20);
  // Makes the module compute the visible tabs again without a key, so `b` moves in ahead of `a`
  // while the selection is left alone.
  m.gEventMgr.event('onFuncOpen', { view_id: 20 });
  frame();
  expect([labels(view), view.curUIKey]).toEqual([['b', 'a'], 'a']);
  const dots = view.ui.sub_btnList.cells.map((cell) => cell.getChildByName('dot')?.visible);
  // The 3 passed by `isShowDot` counts as true; a button without that callback has no dot.
  expect(dots).toEqual([true, false]);
});

test('the buffs’ window never shows currencies', async () => {
  tabs.registETabBtn(page('a', { type: 'BuffMenu', coinTypes: [1] }));
  const view = await show('BuffMenu');
  // Makes the frame update its currencies once more, so the list must stay hidden after a change
  // too and not just after opening.
  m.YMain.coinItemChange.dispatch({ type: 1, icon: '', num: 1 });
  expect(view.ui.currencyList.visible).toBe(false);
});

test('tapping the tab of a page that has failed to load tries again', async () => {
  const Page = pageView('PageA', ['PageA.scene']);
  // The key differs from the view's name and nothing is returned to wait for, so the frame can
  // notice the failure only by finding no page on the layer.
  tabs.registETabBtn(page('1', { onSelect: () => void m.uiMgr.showUI(Page) }));
  const opening = tabs.showETabViewByType('Bag');
  loads.shift()!.finish();
  await vi.waitUntil(() => loads.length === 1);
  loads.shift()!.finish(false);
  await opening;
  // Until the key is cleared, choosing the same tab again would return without doing anything.
  await vi.waitUntil(() => !tabs.etabView!.curUIKey);
  const choosing = tabs.etabView!.onTabBtnSelect('1');
  loads.shift()!.finish();
  await choosing;
  expect([tabs.etabView!.curUIKey, m.uiMgr.isShowing(Page)]).toEqual(['1', true]);
});

test('a page that waits for its reply stays selected though another view has failed to load', async () => {
  let reply = (): void => {};
  const asking = new Promise<void>((done) => {
    reply = done;
  });
  tabs.registETabBtn(page('1', { onSelect: () => asking }));
  const opening = tabs.showETabViewByType('Bag');
  loads.shift()!.finish();
  await vi.waitUntil(() => tabs.etabView?.curUIKey === '1');
  // The failure concerns an unrelated view, but the frame gets the same event for it. It must wait
  // until the selected page has finished opening before it judges whether a page is there.
  const failing = m.uiMgr.showUI(pageView('Popup', ['Popup.scene']));
  loads.shift()!.finish(false);
  await failing;
  expect(tabs.etabView!.curUIKey).toBe('1');
  reply();
  await opening;
});

test('the mask that blocks taps is removed when a window fails to open or its frame is hidden', async () => {
  const error = vi.spyOn(ELog, 'e');
  await tabs.showETabViewByType('Bag');
  tabs.registETabView({ type: 'Bag' });
  await tabs.showETabViewByType('Bag');
  // An unknown type and a window without pages are both turned down before the mask is put up.
  expect(error.mock.calls).toEqual([['ETabView功能类型不存在:Bag'], ['ETabView没有页签:Bag']]);
  tabs.registETabBtn(page('a'));
  const failed = tabs.showETabViewByType('Bag');
  // The mask goes up synchronously, before the frame's files are there, so it can be checked right
  // after the call.
  expect(ETabUIView.mask.parent).not.toBeNull();
  loads.pop()!.finish(false);
  await failed;
  expect(ETabUIView.mask.parent).toBeNull();
  await show();
  // Bypasses `closeView`, so the mask must be removed by `afterHide`.
  m.uiMgr.hideUI(ETabUIView);
  expect(ETabUIView.mask.parent).toBeNull();
  error.mockRestore();
});

test('a page that has opened its own window closes if the frame fails to load, since it has no way out', async () => {
  const Page = class extends pageView('PageA') {
    override afterShow(): void {
      void tabs.showETabViewByType('Bag', 'PageA');
    }
  };
  tabs.registETabBtn(ETabBtn.create('Bag', Page, '甲'));
  await m.uiMgr.showUI(Page);
  // The page has no files of its own, so the waiting load is the frame's.
  loads.shift()!.finish(false);
  await vi.waitUntil(() => !m.uiMgr.isShowing(Page));
  await m.uiMgr.showUI(Page);
  loads.shift()!.finish();
  await vi.waitUntil(() => m.uiMgr.isShowing(ETabUIView));
  expect(m.uiMgr.isShowing(Page)).toBe(true);
});

test('two pages that show the list of heroes share one load, and the next one tries again if it has failed', async () => {
  const heads = { loadRes: vi.fn(), init: vi.fn(), setPos: vi.fn(), setLayout: vi.fn() };
  // The instance takes over the shared mocks, so the test can read the calls and answer `loadRes`
  // through the callback it received.
  CommonTabModule.RoleHeads = class {
    constructor() {
      Object.assign(this, heads);
    }
  } as new () => RoleHeads;
  const [first, second] = [new DisplayNode(), new DisplayNode()];
  const showBoth = () =>
    Promise.all(
      [first, second].map((parent) =>
        tabs.showRoleListIn(parent, vi.fn(), () => false, null, { left: 5 }, { x: 1, y: 2 }),
      ),
    );
  const failing = showBoth();
  heads.loadRes.mock.lastCall![0](false);
  await failing;
  const showing = showBoth();
  // The failed round must not have initialised the strip, and the second round is still waiting.
  expect(heads.init).not.toHaveBeenCalled();
  heads.loadRes.mock.lastCall![0](true);
  await showing;
  // Four requests made two loads, one for each round, and only the successful round initialised
  // the strip, in the order of the requests.
  expect([heads.loadRes.mock.calls.length, heads.init.mock.calls.map(([parent]) => parent)]).toEqual([
    2,
    [first, second],
  ]);
  // `toEqual` ignores undefined properties, so the sides that are reset do not show up here.
  expect(heads.setLayout.mock.lastCall![0]).toEqual({ left: 5 });
  // The class is static and would outlast this test, unlike the module, which is created anew.
  CommonTabModule.RoleHeads = undefined;
});
