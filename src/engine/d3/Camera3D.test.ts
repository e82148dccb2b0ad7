/*
 * Checks the camera's conversions between world and stage, and how a scene keeps track of its
 * cameras. Projection is tested against its own inverse, against the middle of the stage and
 * against a resized stage, so no projected coordinates are written out. The stage is shared by all
 * these tests, so a test that resizes it has to restore it.
 */
import { expect, onTestFinished, test } from 'vitest';
import { stage } from '#engine';
import { Camera3D } from './Camera3D';
import { Vector3 } from './math';
import { Scene3D } from './Scene3D';
import { Sprite3D } from './Sprite3D';
import { RenderTexture } from './Texture3D';

test.each([false, true])(
  'stageToRay returns a ray through the point that worldToStage has projected (orthographic: %s)',
  (flat) => {
    const camera = new Scene3D().addChild(new Camera3D());
    camera.orthographic = flat;
    camera.transform.position = new Vector3(3, 5, 8);
    camera.transform.lookAt(new Vector3(1, 0, 0));
    const point = new Vector3(0.5, 1, -2);
    const shown = camera.worldToStage(point);
    expect(shown.z).toBeLessThan(1);
    const ray = camera.stageToRay(shown.x, shown.y);
    expect(ray.direction.length()).toBeCloseTo(1);
    // Any point on the ray projects to the same stage point, so the test measures the distance to
    // the ray and does not expect the point back.
    expect(ray.distanceToPoint(point)).toBeCloseTo(0, 4);
  },
);

test('the point that the camera looks at is in the middle of the stage, and a higher one appears higher up', () => {
  const camera = new Camera3D();
  camera.transform.setLocalPosition(0, 2, 9);
  camera.transform.lookAt(new Vector3(0, 2, 0));
  const middle = camera.worldToStage(new Vector3(0, 2, 0));
  expect([middle.x, middle.y]).toEqual([stage.width / 2, stage.height / 2]);
  // Stage y grows downwards, so higher points have smaller values.
  expect(camera.worldToStage(new Vector3(0, 3, 0)).y).toBeLessThan(middle.y);
  // The camera is at z = 9 and looks towards negative z, so this point is behind it.
  expect(camera.worldToStage(new Vector3(0, 2, 20)).z).toBeGreaterThan(1);
});

test('a scene finds its cameras in the order of the tree, also those that come and go with their parents', () => {
  const scene = new Scene3D();
  const [arm, hand] = [new Sprite3D('arm'), new Sprite3D('hand')];
  const inner = hand.addChild(new Camera3D('inner'));
  arm.addChild(hand);
  scene.addChild(arm);
  const outer = scene.addChild(new Camera3D('outer'));
  expect(scene.cameras).toEqual([inner, outer]);
  hand.removeSelf();
  expect(scene.cameras).toEqual([outer]);
  // A parent comes before its descendants, so the order is now reversed.
  outer.addChild(hand);
  expect(scene.cameras).toEqual([outer, inner]);
  outer.destroy();
  expect(scene.cameras).toEqual([]);
});

test('a tall stage shows the same width at the same scale, and a small texture is not affected', () => {
  const camera = new Camera3D();
  // Measured from the middle, because the middle itself moves when the stage grows.
  const fromMiddle = () => {
    const { x, y } = camera.worldToStage(new Vector3(2, 1, -9));
    return [Math.round(x - stage.width / 2), Math.round(y - stage.height / 2)];
  };
  const asDesigned = fromMiddle();
  stage.size(stage.designWidth, 1624);
  // Runs even if an expectation fails, so later tests get the design size back.
  onTestFinished(() => void stage.size(stage.designWidth, stage.designHeight));
  expect(fromMiddle()).toEqual(asDesigned);
  // The target is tall too, but its size differs from the stage's, so the angle is not widened.
  camera.renderTarget = new RenderTexture(256, 512);
  expect(camera.shownFieldOfView).toBe(camera.fieldOfView);
});
