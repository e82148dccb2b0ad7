/*
 * Checks the shared 3D scene for UI models, both directly and through the screen component that
 * uses it. Most tests request models or effects, let the loading settle, and then look at what the
 * image, the camera or the callbacks received. The instance from `ins()` outlives a single test,
 * so tests that use it finish by hiding it or their screen, which returns its models and drops its
 * effects. What hiding leaves alone, such as the field of view, carries over.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { View3D } from '#d3';
import { Image, NodeEvent, stage } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { useTables } from '#src/ecs/testTables';
import type { AnimModelCtrl } from '../models/AnimModelCtrl';
import { openD3, settle } from '../testD3';
import { UIModelShowScene } from './UIModelShowScene';

const model = (name: string): string => `d3Res/d3Models/${name}.lh`;
const glow = 'd3Res/d3Effects/glow.lh';

let image: Image;
let screen: UID3ModelShowComp;

beforeEach(() => {
  openD3();
  image = stage.addChild(new Image());
  screen = new UID3ModelShowComp();
  screen.renderTarget = image;
});

/**
 * Gives undefined for an image that displays no 3D view.
 */
const sceneOf = ({ texture3d }: Image) => (texture3d as View3D | null)?.scene;
const namesOf = (models: readonly AnimModelCtrl[]) => models.map(({ sp }) => sp.name);

test('the last image that was set shows the model, and camera settings and the last effect wait for the scene', async () => {
  m.resMgr.load([glow]);
  await settle();
  const first = new Image();
  const display = UIModelShowScene.ins();
  // There is no camera yet, so the setting is queued and applied when the scene opens.
  display.cameraField(50);
  // A scene is loaded only once per instance, so the waiting shown here needs a shared instance
  // that no earlier test has opened.
  display.init();
  for (const asking of [first, image]) display.setTexture(asking);
  const [covered, shown] = [vi.fn(), vi.fn()];
  for (const done of [covered, shown]) display.addEffect(glow, done);
  await settle();
  expect([first.texture3d, sceneOf(image)?.cameras[0]?.fieldOfView]).toEqual([null, 50]);
  // Opening the scene takes only the last waiting effect. The earlier one stays queued without its
  // callback, until hiding destroys it.
  expect([covered.mock.calls.length, shown.mock.calls.length]).toEqual([0, 1]);
  display.hide();
});

test('whoever waits for an effect goes on without it if its scene cannot be loaded', async () => {
  // A separate instance, because `init` returns at once on one that is already open.
  const display = new UIModelShowScene();
  const goOn = vi.fn();
  display.init('d3Res/d3Scenes/gone.ls');
  display.addEffect(glow, goOn);
  await settle();
  // Counts the arguments of each call: one call with none means that the caller was released
  // without an effect.
  expect(goOn.mock.calls.map(({ length }) => length)).toEqual([0]);
  // The failure has closed the instance again, so this effect is given up as soon as it loads
  // instead of being queued for a scene that nobody is loading.
  display.addEffect(glow, goOn);
  await settle();
  expect(goOn.mock.calls.map(({ length }) => length)).toEqual([0, 0]);
});

test('an effect that was removed while it was loading does not show', async () => {
  const [first, second] = [vi.fn(), vi.fn()];
  screen.show();
  screen.showEffect('d3Res/d3Effects/mud.lh', first);
  // Clearing raises `effectTurn`. The callback for the first effect then finds a different number
  // than it started with, and destroys its copy without calling `first`.
  screen.clearEffect();
  screen.showEffect('d3Res/d3Effects/snow.lh', second);
  await settle();
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
  screen.hide();
});

test('a screen shows each model once, and returns them to the pool when it closes', async () => {
  const shown = vi.fn();
  screen.show();
  // showModels hands out its own array, which a later clear reverses in place, so the names are
  // read during the callback.
  screen.showModel([model('hero'), model('wolf'), model('hero')], null, (models) => shown(namesOf(models)));
  await settle();
  expect(shown).toHaveBeenCalledExactlyOnceWith(['hero', 'wolf']);
  expect(image.texture3d).not.toBeNull();
  screen.hide();
  // UI models are pooled under a prefix of their own, apart from map models with the same URL. A
  // length of 1 means that the repeated URL did not take a second model.
  expect([image.texture3d, m.gPoolMgr.getPool(`uimodel.${model('hero')}`)?.length]).toEqual([null, 1]);
});

test('the next screen shows only its own model, even one that was still loading for the last screen', async () => {
  const [old, late] = [vi.fn(), vi.fn()];
  screen.showModel(model('hero'), null, old);
  // Hiding raises `turn`, so the pending request stops after its load and never reports.
  screen.hide();
  screen.show();
  screen.showModel(model('wolf'));
  screen.showModel(model('hero'), null, (models) => late(namesOf(models)));
  await settle();
  expect(old).not.toHaveBeenCalled();
  // showModels adds to the models already shown, so the wolf is missing only because its request
  // was discarded before the hero's.
  expect(late).toHaveBeenCalledExactlyOnceWith(['hero']);
  // Hiding took the model root out of the scene, and showing models has to put it back.
  expect(UIModelShowScene.ins().curModel?.scene).toBe(sceneOf(image));
  screen.hide();
});

test('a monster without camera settings is shown from the default position', async () => {
  useTables({ cfg_mode: [{ id: 5, url: 'wolf.lh' }] });
  screen.show();
  screen.showMonsterModel(5);
  await settle();
  const camera = sceneOf(image)!.cameras[0]!;
  // These are the defaults of cameraField and cameraPosition. Hiding resets only the camera's
  // rotation, so a field of view from an earlier user would remain if it were not set again.
  expect([camera.fieldOfView, ...camera.transform.position.toArray()]).toEqual([35, 0.1, 1, 7.5]);
  screen.hide();
});

test('a model is not stretched in an image that is not square', async () => {
  image.size(640, 320);
  screen.show();
  await settle();
  // The render texture is square, so the camera takes the proportions of the image instead: 640 /
  // 320 = 2.
  expect(sceneOf(image)!.cameras[0]!.aspectRatio).toBe(2);
  screen.hide();
});

test('a page gets its model back when the popup over it closes', async () => {
  const popup = new UID3ModelShowComp();
  popup.renderTarget = stage.addChild(new Image());
  for (const [user, name] of [
    [screen, 'hero'],
    [popup, 'wolf'],
  ] as const) {
    user.show();
    user.showModel(model(name));
    // Lets the page's model appear completely before the popup takes over the shared scene.
    await settle();
  }
  popup.hide();
  await settle();
  // Hiding also switches the shared scene off, so it must be active again for the page underneath.
  expect([UIModelShowScene.ins().curModel?.sp.name, sceneOf(image)?.active]).toEqual(['hero', true]);
  screen.hide();
});

test('a drag turns the models, and a tap clicks them', async () => {
  image.size(400, 400).mouseEnabled = true;
  image.addComponent(UID3ModelShowComp);
  const display = UIModelShowScene.ins();
  display.showModels([model('hero')]);
  await settle();
  const clicked = vi.fn();
  image.on(NodeEvent.CLICK, null, clicked);
  display.initTouchRotate(image);
  // Starts from a yaw of 0, since the shared instance keeps the last rotation.
  display.rotateEuler();
  stage.update(16);
  stage.pointer.press(100, 100);
  stage.pointer.move(120, 100);
  stage.pointer.release(120, 100);
  // Releasing has removed the move listener. Otherwise these 180 points would add another 72
  // degrees.
  stage.pointer.move(300, 100);
  // 20 points of dragging at 0.4 degrees each.
  expect(display.curModel?.RotationEuler.y).toBeCloseTo(8);
  expect(clicked).not.toHaveBeenCalled();
  // Without a move in between, nothing cancels the click.
  stage.pointer.press(300, 100);
  stage.pointer.release(300, 100);
  expect(clicked).toHaveBeenCalledOnce();
  display.hide();
});
