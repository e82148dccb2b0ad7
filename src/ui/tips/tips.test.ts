/*
 * Checks tips, toasts and node effects by advancing the UI's time by hand and then looking at the
 * nodes on the stage or on a layer. Each test starts from a fresh `openUi`, shows something
 * through `D2TweenEffectUtil` or `Toast`, and calls `run` to reach a moment just before or after
 * an expected change. The durations in the tests therefore mirror those in the code under test and
 * must change with them.
 */
import { beforeEach, expect, test } from 'vitest';
import { Button, type Label, type List, Sprite, stage, Tween } from '#engine';
import { LayerType } from '../layers/LayerType';
import { frame, openUi } from '../testUi';
import { D2TweenEffectUtil } from './D2TweenEffectUtil';
import { Toast } from './Toast';
import { BAD, GOOD } from './tipStyle';

beforeEach(() => {
  openUi();
});

/**
 * Small steps let a tween that starts in a callback run from about the right time, which one big
 * frame would not.
 */
function run(ms: number): void {
  for (let passed = 0; passed < ms; passed += 10) frame(10);
}
/**
 * The first sixteen children of the stage are not tips. The number must grow if the stage gets
 * another permanent child.
 */
const tips = () => stage.children.slice(16) as Label[];
const onLayer = (type: LayerType) => m.gLayerMgr.getLayerByType(type)!.children as readonly Label[];

// The second value is the whole life of a tip in milliseconds, such as 800 for rising plus 500 for
// fading. The test looks 100 ms before that end and 50 ms after it.
test.each([
  ['showTipsDownToUp', 1300],
  ['showTipsLeftOrRight', 1100],
  ['showColorTipsLeftOrRight', 1500],
  ['showTipsFromCenter', 1500],
  ['showTipsBigToSmall', 1500],
] as const)('%s removes its tips when they have ended', (show, life) => {
  D2TweenEffectUtil[show]('升级成功');
  D2TweenEffectUtil[show]('升级成功');
  run(life - 100);
  expect(tips()).toHaveLength(2);
  run(150);
  expect(tips()).toHaveLength(0);
});

test('a text tip is green, or red for a refusal, and rises from the middle', () => {
  D2TweenEffectUtil.showTipsDownToUp('好');
  D2TweenEffectUtil.showTipsDownToUp('材料不足', 26, true);
  expect(tips().map(({ color, y }) => [color, y])).toEqual([
    [GOOD, 667],
    [BAD, 667],
  ]);
  // The rise takes 800 ms and covers 120 points, from 667 to 547.
  run(810);
  expect(tips()[0]!.y).toBeCloseTo(547);
});

test('a text tip does not cover earlier ones', () => {
  for (const text of ['一', '二', '三']) {
    D2TweenEffectUtil.showTipsDownToUp(text);
    run(100);
  }
  // The last tip has finished its rise by now, and the first, 1100 ms old, has not yet been
  // destroyed at 1300.
  run(800);
  const tops = tips().map((tip) => tip.getBounds().y);
  const { height } = tips()[0]!;
  expect([tops[1]! - tops[0]! >= height, tops[2]! - tops[1]! >= height]).toEqual([true, true]);
});

test('picture tips are reused from a pool', () => {
  D2TweenEffectUtil.showImgDownToUp('uiRes/a.png');
  const [first] = onLayer(LayerType.TipsUILayer);
  expect([first!.x, first!.y]).toEqual([375, 667]);
  run(1400);
  D2TweenEffectUtil.showImgDownToUp('uiRes/b.png', 10, 20);
  expect(onLayer(LayerType.TipsUILayer)).toEqual([first]);
  m.gPoolMgr.clearPool('D2TweenImg');
});

test('a toast replaces the one before and stays for its full time', () => {
  Toast.Show('一');
  run(900);
  Toast.Show('二', 0);
  expect(onLayer(LayerType.GuideUILayer).map(({ text }) => text)).toEqual(['二']);
  // The first toast is 2850 ms old here. If its end still counted, it would have taken the second
  // one with it.
  run(1950);
  expect(onLayer(LayerType.GuideUILayer)).toHaveLength(1);
  run(100);
  expect(onLayer(LayerType.GuideUILayer)).toHaveLength(0);
});

test('gained attributes appear in five rows, disappear and can be shown again', () => {
  const texts = ['攻击+1', '防御+2', '生命+3', '暴击+4', '闪避+5', '命中+6'];
  Toast.addProperty([]);
  expect(onLayer(LayerType.GuideUILayer)).toHaveLength(0);
  Toast.addProperty(texts);
  run(800);
  Toast.addProperty(texts);
  const [list] = onLayer(LayerType.GuideUILayer) as readonly unknown[] as readonly List[];
  expect(list!.y).toBe(1000);
  // The first call is now 2000 ms old and the second 1200, so rows still timed by the first would
  // already be fading.
  run(1200);
  expect(
    list!.cells.map(({ alpha }) => alpha),
    'none leaves with the earlier ones',
  ).toEqual([1, 1, 1, 1, 1]);
  run(1100);
  expect(onLayer(LayerType.GuideUILayer)).toHaveLength(0);
});

test('an effect that was cut off does not keep the next one from playing', () => {
  const [a, b] = [stage.addChild(new Sprite()), stage.addChild(new Sprite())];
  D2TweenEffectUtil.PlayEffect(a);
  D2TweenEffectUtil.PlayEffect(b);
  run(50);
  // The second effect waits for the first, so `b` has not changed yet.
  expect([a.scaleX < 1, b.scaleX]).toEqual([true, 1]);
  a.destroy();
  D2TweenEffectUtil.PlayEffect(b, 9);
  run(50);
  expect(b.scaleX).toBeLessThan(1);
  run(200);
  expect(b.scaleX).toBe(1);
});

test('a rotation runs once per node and stops at the end of a turn', () => {
  const node = stage.addChild(new Sprite());
  D2TweenEffectUtil.RotationEffect(node, 100);
  run(50);
  D2TweenEffectUtil.RotationEffect(node, 100);
  expect(node.rotation).toBeGreaterThan(0);
  // The removal comes after 150 ms, yet the node must finish on 0 and not freeze at some angle.
  run(100);
  D2TweenEffectUtil.RemoveRotationEffect(node);
  run(100);
  expect(node.rotation).toBe(0);
  expect(Tween.isTweening(node)).toBe(false);
});

test('only one of several buttons is marked as the current one', () => {
  const buttons = ['a', 'b'].map((skin) => Object.assign(stage.addChild(new Button()), { skin }));
  D2TweenEffectUtil.TopBtnControl(buttons);
  const [a, b] = buttons;
  D2TweenEffectUtil.TopCurBtn(a!, 'on');
  D2TweenEffectUtil.TopCurBtn(b!, 'on');
  expect([a!.skin, a!.mouseEnabled, b!.skin, b!.mouseEnabled]).toEqual(['a', true, 'on', false]);
});
