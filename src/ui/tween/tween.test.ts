/*
 * Checks the promises of `TweenUtil` and the list and result effects of `EffectUtil`, with time
 * advanced by `frame`. The result test swaps in managers that record effect ids and sound names,
 * so nothing is drawn or played.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { List, Sprite, stage } from '#engine';
import { tablesOf } from '#src/config/fixture';
import { setManagers } from '#src/framework/testManagers';
import { frame, openUi } from '../testUi';
import { EffectUtil } from './EffectUtil';
import { TweenUtil } from './TweenUtil';

beforeEach(() => {
  openUi();
});

test('the promise of a tween resolves after its callback, and never if it was cleared', async () => {
  const calls: string[] = [];
  const [node, other] = [new Sprite(), new Sprite()];
  const caller = { name: 'view' };
  // A plain function, since an arrow function would ignore the `caller` that the tween passes as
  // `this`.
  const moved = TweenUtil.to(node, { x: 10 }, 100, caller, null, function (this: typeof caller) {
    calls.push(this.name);
  }).then(() => calls.push('then'));
  void TweenUtil.to(other, { x: 10 }, 100, null, null, () => calls.push('cleared')).then(() => calls.push('resolved'));
  frame(50);
  // Cleared halfway, the node stays at 5 of 10, and neither its callback nor its promise follows.
  TweenUtil.clearTween(other);
  frame(50);
  await moved;
  expect(calls).toEqual(['view', 'then']);
  expect([node.x, other.x]).toEqual([10, 5]);
});

test('the first rows of a list fade in one after the other', () => {
  const list = Object.assign(new List(), { itemRender: Sprite, repeatX: 1, array: [1, 2, 3, 4, 5, 6, 7, 8] });
  stage.addChild(list);
  const alphas = () => list.cells.map(({ alpha }) => alpha);
  // Row 7 is beyond the five rows that can be animated, so nothing fades.
  EffectUtil.tweenListAppear(list, 7);
  expect(alphas()).toEqual([1, 1, 1, 1, 1, 1, 1, 1]);
  EffectUtil.tweenListAppear(list);
  expect(alphas()).toEqual([0, 0, 0, 0, 0, 1, 1, 1]);
  // Rows start 50 ms apart and take 400 ms. The second ends at 450, while the fifth runs from 200
  // to 600.
  frame(450);
  expect(alphas().slice(0, 2)).toEqual([1, 1]);
  expect(alphas()[4]).toBeLessThan(1);
});

test('a victory has effects and a sound, and a draw only a sound', () => {
  const effects: number[] = [];
  const sounds: string[] = [];
  const show = (id: number, _parent: unknown, _at: unknown, done?: () => void) => {
    effects.push(id);
    // Ending each effect at once makes the flash follow the popup within the same call.
    done?.();
  };
  const cfg_sound = [201, 202].map((id) => ({ id, type: 3, music_name: `sound${id}` }));
  const audioMgr = {
    effectOn: true,
    clearSameLoopChannel: vi.fn(),
    effect: { play: (name: string) => sounds.push(name) },
  };
  setManagers({ ueMgr: { show, hide: vi.fn() }, audioMgr, st: { table: tablesOf({ cfg_sound }) } });
  const box = stage.addChild(new Sprite());
  const background = stage.addChild(new Sprite());
  // Without a box nothing may happen, not even the sound.
  EffectUtil.tweenScale(null, background);
  EffectUtil.tweenScale(box, background, 1);
  EffectUtil.tweenScale(box, background, 3);
  expect(effects).toEqual([2007, 2008]);
  expect(sounds).toEqual(['sound201', 'sound202']);
  // The background takes longest: a delay of 250 ms plus 1200 ms.
  frame(1500);
  expect([box.alpha, background.alpha]).toEqual([1, 1]);
});
