/*
 * Drives the view manager through loads that the test finishes by hand, so that closing, reopening
 * or opening another view can be placed exactly between a request and the arrival of its files.
 * Views are built from small classes with an empty sprite as their root. The tests go from shared,
 * cancelled, late and failed loads to pooled instances, and end with hiding views in bulk and the
 * order of the layers.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loader, openAssets } from '#assets';
import { Sprite, stage } from '#engine';
import { LayerType } from '../layers/LayerType';
import { openUi, type WaitingLoad } from '../testUi';
import { UIPanel } from '../view/UIPanel';
import { UILoadStateType } from './ViewLoader';
import { egfUIComponent, viewNamed } from './ViewRegistry';

/**
 * Loads that have been requested, in order. `finish()` lets one succeed, `finish(false)` lets it
 * fail.
 */
let loads: WaitingLoad[];
let built = 0;

/** Creates a fresh class for each test, since a class caches its key and its files. */
function makeView(name = 'ShopView', ress: readonly string[] = ['Scenes/shop.scene']) {
  return class ShopView extends UIPanel {
    static readonly _name = name;
    /**
     * With an empty list there is nothing to wait for, so the view opens within the call of
     * `showUI`.
     */
    override ress = ress;
    /**
     * On this layer a new view replaces the old one, and a late one may be dropped. Tests that
     * need several views on the screen choose another layer.
     */
    override layerType = LayerType.UseCommonTabViewLayer;
    data: unknown;

    override afterInit(): void {
      built++;
      this.ui = new Sprite();
    }
    override onUpdateUI(data: { price: number }): void {
      this.data = data;
    }
  };
}

beforeEach(() => {
  ({ loads } = openUi());
  built = 0;
});

test('requests that come during a load share it and get the same view', async () => {
  const events: string[] = [];
  for (const kind of ['UI_LOADING', 'UI_SHOWED', 'UI_LOADED'] as const) m.gEventMgr.on(kind, () => events.push(kind));
  const Shop = makeView();
  const requests = [m.uiMgr.showUI(Shop), m.uiMgr.showUI(Shop), m.uiMgr.showUI(viewNamed('ShopView'))];
  // The first request starts the load and registers the class, which is why the third can find it
  // by name. The other two see the state `LOADING` and only wait.
  expect(loads.map(({ urls }) => urls)).toEqual([['Scenes/shop.scene']]);
  loads[0]!.finish();
  const views = await Promise.all(requests);
  expect(new Set(views).size).toBe(1);
  expect(views[0]).toBeInstanceOf(Shop);
  expect(events).toEqual(['UI_LOADING', 'UI_SHOWED', 'UI_LOADED'] as const);
  expect(built).toBe(1);

  m.uiMgr.updateUI(Shop, { price: 5 });
  expect(m.uiMgr.getUI(Shop)!.data).toEqual({ price: 5 });
});

test('a view is not on the screen before its caller can fill it', async () => {
  const Shop = makeView();
  const opened = m.uiMgr.showAndUpdateUI(Shop, { price: 5 });
  // The frame in which the files arrive is drawn before the caller goes on.
  loads[0]!.finish();
  // Checked in the same turn as `finish`. An `await` in between would let the view open and prove
  // nothing.
  expect(m.uiMgr.isShowing(Shop)).toBe(false);
  await opened;
  expect([m.uiMgr.isShowing(Shop), m.uiMgr.getUI(Shop)!.data]).toEqual([true, { price: 5 }]);
});

test('a view class can be registered by name at any time, but not under a name that is taken', async () => {
  const [Shop, Other] = [makeView('LateView', []), makeView('LateView', [])];
  egfUIComponent('LateView')(Shop);
  expect(await m.uiMgr.showUI(viewNamed('LateView'))).toBeInstanceOf(Shop);
  // Removes the cached instance, so the last show has to build a new one and thereby reveals which
  // class the name stands for.
  m.uiMgr.destroyUI(viewNamed('LateView'));
  egfUIComponent('LateView')(Other);
  expect(await m.uiMgr.showUI(viewNamed('LateView'))).toBeInstanceOf(Shop);
});

test('a view that is closed while its files load stays closed until it is shown again', async () => {
  const Shop = makeView();
  const first = m.uiMgr.showUI(Shop);
  m.uiMgr.hideUI(Shop);
  loads[0]!.finish();
  expect(await first).toBeUndefined();
  // The early closing is noticed before an instance is made, so nothing was built.
  expect(built).toBe(0);
  void m.uiMgr.showUI(Shop);
  // Needs no `await`: the files are loaded by now, and the new request has cleared the mark left
  // by `hideUI`.
  expect(m.uiMgr.isShowing(Shop)).toBe(true);
});

test('a page whose files come late does not replace one that was opened since', async () => {
  const [Late, Popup, Bag] = [makeView('Late'), makeView('Popup'), makeView('Bag', [])];
  const opening = [
    m.uiMgr.showUI(Late),
    m.uiMgr.showUI(
      class extends Popup {
        override layerType = LayerType.PopUpUILayer;
      },
    ),
  ];
  await m.uiMgr.showUI(Bag);
  for (const load of loads) load.finish();
  await Promise.all(opening);
  // `Late` was requested with no page open and finds `Bag` there on arrival, so it gives way.
  // `Popup` is just as late, but only views on the layer of tabbed pages are held back.
  expect([Late, Popup, Bag].map((view) => m.uiMgr.isShowing(view))).toEqual([false, true, true]);
  // The files are loaded now, so this request opens directly, without comparing what was open
  // before.
  await m.uiMgr.showUI(Late);
  expect(m.uiMgr.isShowing(Late)).toBe(true);
});

test('showing a view again while it loads cancels its closing', async () => {
  const Shop = makeView();
  const first = m.uiMgr.showUI(Shop);
  m.uiMgr.hideUI(Shop);
  // Takes the key out of the early closings before the load ends, so the first request gets the
  // view as well.
  const second = m.uiMgr.showUI(Shop);
  loads[0]!.finish();
  expect(await first).toBe(await second);
  expect(m.uiMgr.isShowing(Shop)).toBe(true);
});

test('a view opens again once its pictures are back on the graphics card, unless it is closed before', async () => {
  const restores: (() => void)[] = [];
  openAssets({
    text: async () => '',
    bytes: async () => new ArrayBuffer(1),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
    // Leaves each restore pending until the test calls its `done`.
    restoreImage: () => new Promise((done) => restores.push(done)),
  });
  // Puts the picture into the asset loader, since the waiting load of the view is finished by hand
  // and brings no image.
  await loader.need('shop.png');
  const Shop = makeView('PicturedView', ['shop.png']);
  void m.uiMgr.showUI(Shop);
  loads[0]!.finish();
  await Promise.resolve();
  // In the first round the view is closed while its picture is being restored, and the check after
  // the restore keeps it shut. In the second nothing closes it, so it opens.
  for (const isClosed of [true, false]) {
    m.uiMgr.hideUI(Shop);
    const opened = m.uiMgr.showUI(Shop);
    expect(m.uiMgr.isShowing(Shop)).toBe(false);
    if (isClosed) m.uiMgr.hideUI(Shop);
    restores.pop()!();
    await opened;
    expect(m.uiMgr.isShowing(Shop)).toBe(!isClosed);
  }
});

test('after a failed load all requests return undefined, and the next one loads again', async () => {
  const Shop = makeView();
  const requests = [m.uiMgr.showUI(Shop), m.uiMgr.showUI(Shop)];
  loads[0]!.finish(false);
  expect(await Promise.all(requests)).toEqual([undefined, undefined]);
  expect(m.uiMgr.isState(Shop, UILoadStateType.LOADERR)).toBe(true);
  void m.uiMgr.showUI(Shop);
  // A failed load is neither loaded nor loading, so the request starts a second one instead of
  // waiting for the first.
  expect(loads).toHaveLength(2);
});

test('a view that fails to build does not keep the other requests waiting', async () => {
  let fails = true;
  class Shop extends makeView() {
    override afterInit(): void {
      if (fails) throw new Error('no scene');
      super.afterInit();
    }
  }
  const requests = [m.uiMgr.showUI(Shop), m.uiMgr.showUI(Shop)];
  m.gEventMgr.on('UI_LOADING', () => undefined);
  // The manager logs the error of the first build, and from then on building works. The second
  // waiting request thus finds no cached instance and makes one itself.
  const once = vi.spyOn(ELog, 'e').mockImplementation(() => {
    fails = false;
  });
  loads[0]!.finish();
  const [first, second] = await Promise.all(requests);
  once.mockRestore();
  expect(first).toBeUndefined();
  expect(second?.isShow()).toBe(true);
});

test('pooled views are distinct, and one that was freed is reused', async () => {
  const Shop = makeView('PooledView', []);
  const [a, b] = await Promise.all([m.uiMgr.showUIAsync(Shop), m.uiMgr.showUIAsync(Shop)]);
  expect(a).not.toBe(b);
  m.uiMgr.freeUI(a);
  expect(a!.isShow()).toBe(false);
  expect(await m.uiMgr.showUIAsync(Shop)).toBe(a);
  // Three shows, but two builds: the third took the freed instance from the pool.
  expect(built).toBe(2);
  m.gPoolMgr.clearPool('PooledView');
});

test('a new stage size reaches every open view, pooled ones included', async () => {
  const Shop = makeView('FittingView', []);
  // The pooled view pushes the first off their common layer. The first is then reached through the
  // cache, the second through the layer's children.
  const views = [await m.uiMgr.showUI(Shop), await m.uiMgr.showUIAsync(Shop)];
  stage.size(750, 1600);
  m.gEventMgr.event('ResizeStage');
  expect(views.map((view) => view?.ui.height)).toEqual([1600, 1600]);
  stage.size(750, 1334);
  m.gPoolMgr.clearPool('FittingView');
});

test('destroying a pooled view leaves the cached one of its class', async () => {
  const Shop = makeView('MixedView', []);
  const single = await m.uiMgr.showUI(Shop);
  const pooled = await m.uiMgr.showUIAsync(Shop);
  m.uiMgr.destroyUIByIns(pooled!);
  // Both instances have the same key, so the cache entry may go only if it holds the very instance
  // that was destroyed.
  expect(m.uiMgr.getUI(Shop)).toBe(single);
  m.gPoolMgr.clearPool('MixedView');
});

test('a class that derives from a view has its own key and files', () => {
  const Shop = makeView('ShopView', ['a.scene']);
  class SaleView extends Shop {
    static override readonly _name = 'SaleView';
    override ress = ['b.scene'];
  }
  // The base class goes first, so that a key or file list cached on it would show up in the
  // derived class if it were inherited.
  void m.uiMgr.showUI(Shop);
  void m.uiMgr.showUI(SaleView);
  expect(loads.map(({ urls }) => urls)).toEqual([['a.scene'], ['b.scene']]);
});

test('a loading view hides with the last load behind it', async () => {
  const Loading = makeView('LoadingView', []);
  const hideUI = vi.spyOn(m.uiMgr, 'hideUI');
  const opened = ['A', 'B'].map((name) => m.uiMgr.showUI(makeView(name), Loading));
  loads[0]!.finish();
  await opened[0];
  // `B` still loads behind the same loading view, so the end of `A` must not hide it.
  expect(hideUI).not.toHaveBeenCalled();
  loads[1]!.finish();
  await opened[1];
  expect(hideUI).toHaveBeenCalledWith(Loading);
});

test('all views but the loading screen can be hidden for a while, and the wait cover does not come back', async () => {
  const views = ['LoadingUIViewV2', 'WaitChangeUIView', 'A', 'B'].map((name) => {
    const View = makeView(name, []);
    return class extends View {
      /**
       * This layer is not exclusive (4 & 384 is 0), so all four views can be visible together.
       */
      override layerType = LayerType.PageLayer;
    };
  });
  for (const view of views) void m.uiMgr.showUI(view);
  const shown = () => views.map((view) => m.uiMgr.isShowing(view));
  m.uiMgr.hideCurShowUI();
  // The wait cover is hidden like `A` and `B` but not remembered, which is why it stays away
  // below.
  expect(shown()).toEqual([true, false, false, false]);
  m.uiMgr.showLastCurShow();
  expect(shown()).toEqual([true, false, true, true]);
});

test('on the layer of tabbed windows a new view replaces the old one', () => {
  const hidden: string[] = [];
  m.gEventMgr.on('UI_HIDED', ({ typeKey }: { typeKey: string }) => hidden.push(typeKey));
  const layer = m.gLayerMgr.getLayerByType(LayerType.UseCommonTabViewLayer)!;
  const mask = new Sprite();
  const [A, B] = [makeView('A', []), makeView('B', [])];
  void m.uiMgr.showUI(A);
  // A plain node without a view: clearing the layer removes it too, but only `A` reports that it
  // was hidden.
  m.gLayerMgr.addNodeToLayer(mask, LayerType.UseCommonTabViewLayer);
  expect(layer.numChildren).toBe(2);
  void m.uiMgr.showUI(B);
  expect(layer.children).toEqual([m.uiMgr.getUI(B)!.ui]);
  expect(hidden).toEqual(['A']);
});

test('layers are in ascending order, and one that is shown again moves to the top', () => {
  const order = stage.children.map(({ name }) => LayerType[name as keyof typeof LayerType]);
  // Sixteen layers with the values 1, 2, 4 and so on up to 2 ** 15 = 32768.
  expect(order).toEqual(Array.from({ length: 16 }, (_, place) => 2 ** place));
  m.gLayerMgr.hideLayer(LayerType.PageLayer);
  m.gLayerMgr.showLayer(LayerType.PageLayer);
  expect(stage.children.at(-1)!.name).toBe('PageLayer');
  const node = new Sprite();
  // 3 combines the bits of two layers but is the key of none, so the node is not added anywhere.
  m.gLayerMgr.addNodeToLayer(node, 3);
  expect(node.parent).toBeNull();
});
