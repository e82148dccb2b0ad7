/*
 * Checks how a hero model works together with the pool, its effects, its mount and its pet. Before
 * each test, a new scene receives a hero taken from the pool, and the tests reach both through
 * shared variables. Files load asynchronously, so a test usually makes its requests first, then
 * awaits settle() and looks at the outcome. What may change between a request and its arrival is
 * the subject of several tests. Tests move time on themselves, through stage.update, scene.update
 * or the seconds given to updatePetFollow.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Scene3D, type Sprite3D, type Vector3 } from '#d3';
import { stage } from '#engine';
import { openD3, settle } from '../testD3';
import type { AnimModelCtrl } from './AnimModelCtrl';
import { HeroModelCtrl } from './HeroModelCtrl';

const model = (name: string): string => `d3Res/d3Models/${name}.lh`;
const glow = 'd3Res/d3Effects/glow.lh';

let scene: Scene3D;
let hero: HeroModelCtrl;

beforeEach(async () => {
  openD3();
  scene = new Scene3D();
  hero = await take('hero', HeroModelCtrl);
  hero.add(scene);
});

/**
 * Creates the pool directly rather than through takeSprite, and with the wanted controller class.
 * The file has to be loaded before preCreateD3Sprite, so settle() comes in between.
 */
async function take<Ctrl extends AnimModelCtrl>(name: string, type: new (sp: Sprite3D, url: string) => Ctrl) {
  m.yd3Mgr.loadD3([model(name)]);
  await settle();
  m.yd3Mgr.preCreateD3Sprite([model(name)], 1, type);
  return m.gPoolMgr.get<Ctrl>(model(name))!;
}

/**
 * Rounds to six decimals so that toEqual can compare positions despite floating-point noise. A
 * missing controller gives undefined.
 */
const placeOf = (ctrl: { Pos: Vector3 } | null | undefined) =>
  ctrl?.Pos.toArray().map((part) => Math.round(part * 1e6) / 1e6);

test('a model returns the position of a bone or helper node, and of its feet for an unknown name', () => {
  hero.setPos(5, 0, 0);
  expect(hero.getHelperPos('hand').toArray()).toEqual([6, 1, 0]);
  expect(hero.getHelperPos('head').toArray()).toEqual([5, 1.5, 0]);
  expect(hero.getHelperPos('').toArray()).toEqual([5, 0, 0]);
  // The lookup of 'tail' finds neither bone nor helper node, so getHelperPos falls back to the
  // model's own position.
  expect(hero.getHelperPos('tail').toArray()).toEqual([5, 0, 0]);
  expect([hero.linkAvatarNode('hand'), hero.linkAvatarNode('tail')]).toEqual([true, false]);
});

test('a pooled effect is placed at its new offset, wherever it was used before', async () => {
  // The hand is at (1, 1, 0) and the head at (0, 1.5, 0), so an offset of 1 upwards gives heights
  // of 2 and 2.5. The bone comes up again in the third round to show that nothing remains of the
  // placing at the helper node.
  for (const [isBNode, place] of [
    [1, [1, 2, 0]],
    [0, [0, 2.5, 0]],
    [1, [1, 2, 0]],
  ] as const) {
    hero.playModelEf({ efName: 'glow', nodeName: isBNode ? 'hand' : 'head', isBNode, xyz: [0, 1, 0], cacheKey: 'a' });
    await settle();
    const effect = hero.getExtD3ByKey('a');
    expect(placeOf(effect)).toEqual(place);
    hero.removeExtD3('a');
    expect(effect?.isInPool).toBe(true);
  }
});

test('a key holds one effect, which ends after its duration and is refused with a duration of 0', async () => {
  const spec = { efName: 'glow', nodeName: 'head', isBNode: 0 };
  expect(hero.playModelEf({ ...spec, dur: 0 })).toBeUndefined();
  // Both requests use the same key. The second sprite goes back to the pool, which is the one
  // counted below, and its 5000 ms don't extend the first effect.
  for (const dur of [1000, 5000]) hero.playModelEf({ ...spec, dur, cacheKey: 'a' });
  await settle();
  const effect = hero.getExtD3ByKey('a');
  expect([effect?.active, m.gPoolMgr.getPool(glow)?.length]).toEqual([true, 1]);
  stage.update(1000);
  expect([effect?.isInPool, hero.getExtD3ByKey('a')]).toEqual([true, null]);
});

test('an effect that is removed while it loads does not appear', async () => {
  // Both keys wait for the same file, so removing one must cancel its own request and leave the
  // other alone.
  for (const cacheKey of ['a', 'b']) hero.playModelEf({ efName: 'glow', nodeName: 'head', isBNode: 0, cacheKey });
  hero.removeExtD3('a');
  await settle();
  expect(['a', 'b'].map((key) => !!hero.getExtD3ByKey(key))).toEqual([false, true]);
});

test('an effect that loads after its model returned to the pool is not attached to the next user', async () => {
  hero.playModelEf({ efName: 'glow', nodeName: 'head', isBNode: 0, cacheKey: 'a' });
  hero.remove();
  // The same object is in use again before the file arrives. Checking isInPool alone would not
  // reveal that the request belongs to the previous user, which is why SpriteUse compares the
  // number of uses.
  expect(m.gPoolMgr.get(model('hero'))).toBe(hero);
  await settle();
  expect(hero.getExtD3ByKey('a')).toBeNull();
});

test('an animation plays at its speed and calls back at its end, and a missing one plays idle instead', () => {
  expect([hero.getAnimPlayRate(1000, 'run'), hero.getAnimPlayRate(0, 'run')]).toEqual([1, undefined]);
  const [ended, missed] = [vi.fn(), vi.fn()];
  expect(hero.playAnim('attack', ended, 2)).toBe(true);
  // At double speed the attack ends after 500 ms, and below at normal speed after 1000 ms.
  scene.update(500);
  expect(ended).toHaveBeenCalledOnce();
  // No callback is passed this time, yet the earlier one runs again at the end: leaving out the
  // argument keeps the registered callback.
  hero.playAnim('attack');
  scene.update(1000);
  expect(ended).toHaveBeenCalledTimes(2);
  expect(hero.playAnim('fly', missed)).toBe(false);
  expect(missed).toHaveBeenCalledOnce();
  expect(hero.isAnimPlaying('idle')).toBe(true);
});

test('a rider sits on the seat of the mount, and gets off when the model returns to the pool', async () => {
  hero.setMount(model('horse'));
  // A mount that is still loading already counts as riding, through pendingMount.
  expect(hero.isRide).toBe(true);
  await settle();
  const horse = hero.containerModel!;
  const seat = horse.getHelperPos('Point Ass').toArray();
  expect(hero.d3Model!.transform.position.toArray()).toEqual(seat);
  // The height includes the 0.05 by which ride() lifts the mount.
  expect(seat[1]).toBeCloseTo(1.25);
  hero.remove();
  expect([horse.isInPool, hero.isRide, hero.d3Model!.parent]).toEqual([true, false, hero.sp]);
});

// In the second row, two horse requests are open at once. The first to arrive clears pendingMount,
// so the other is no longer wanted. In the last row the load fails, and ride() and lead() receive
// undefined.
test.each([
  { requested: ['horse', 'wolf'], rides: 'wolf' },
  { requested: ['horse', 'wolf', 'horse'], rides: 'horse' },
  { requested: ['horse', ''], rides: undefined },
  { requested: ['gone'], rides: undefined },
])('of the mounts and pets $requested only the last one appears: $rides', async ({ requested, rides }) => {
  for (const name of requested) {
    if (name) hero.setMount(model(name));
    else hero.unRideMount();
    if (name) hero.setPetFollow(model(name));
    else hero.unSetPetFollow();
  }
  await settle();
  expect(hero.containerModel?.poolSign).toBe(rides && model(rides));
  expect(hero.isRide).toBe(!!rides);
  // The mount hangs below the hero, whereas a pet is added to the scene itself, so the other
  // children of the scene are the pets.
  const pets = scene.children.filter(({ ctrl }) => ctrl !== hero).map(({ ctrl }) => (ctrl as AnimModelCtrl).poolSign);
  expect(pets).toEqual(rides ? [model(rides)] : []);
});

test('a pet idles near its owner, runs after a distant one, and jumps to it while the page is hidden', async () => {
  hero.setPetFollow(model('wolf'), [2, 1, 3]);
  await settle();
  const pet = scene.children.find(({ ctrl }) => ctrl !== hero)!.ctrl as AnimModelCtrl;
  // The pet idles while its squared ground distance is at most 2² + 3² = 13. Here it is 1 + 9 =
  // 10.
  pet.setPos(1, 0, 3);
  hero.updatePetFollow(0.1);
  expect([placeOf(pet), pet.isAnimPlaying('idle')]).toEqual([[1, 0, 3], true]);
  // The squared distance is now 16, so the pet runs. Its target is (0, 2, -3): 3 along the forward
  // axis and 1 + 1 up. Half a second covers half the way from (0, 0, -4), which ends at (0, 1,
  // -3.5).
  pet.setPos(0, 0, -4);
  hero.updatePetFollow(0.5);
  expect([placeOf(pet), pet.isAnimPlaying('run')]).toEqual([[0, 1, -3.5], true]);
  pet.setPos(0, 0, -9);
  stage.isVisible = false;
  hero.updatePetFollow(0.1);
  // The stage is shared, so it is made visible again before an assertion can throw.
  stage.isVisible = true;
  expect(placeOf(pet)).toEqual([0, 2, -3]);
});

test('a model file counts as used until its model returns to the pool', () => {
  expect(m.resMgr.getCacheMap().get(model('hero'))).toBe(1);
  hero.remove();
  // The second call must do nothing. Releasing the file twice for one use would upset its count.
  hero.remove();
  expect(m.resMgr.getCacheMap().get(model('hero'))).toBe(0);
  m.resMgr.destroyRes(model('hero'));
  expect(hero.sp.destroyed).toBe(true);
});
