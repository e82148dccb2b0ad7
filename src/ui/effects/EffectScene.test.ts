/*
 * Checks how particle effects share draw steps within a frame and how their 3D sprites follow
 * their 2D nodes. The stage is emptied and set to 750 by 1334 before each test, because positions
 * are measured from its centre, (375, 667).
 */
import { beforeEach, expect, test } from 'vitest';
import { Sprite3D } from '#d3';
import { DisplayNode, stage } from '#engine';
import { EffectScene } from './EffectScene';
import { EffectLayer, ParticleNode } from './ParticleNode';

beforeEach(() => {
  stage.removeChildren();
  stage.size(750, 1334);
});

function play(scene: EffectScene, parent: DisplayNode, x = 0) {
  const node = parent.addChild(new ParticleNode()).pos(x, 0);
  node.content = { kind: 'scene3d', draw: scene.viewOf(node) };
  const sprite = scene.addChild(new Sprite3D());
  sprite.transform.localScale = sprite.transform.localScale.set(0.5, 0.5, 0.5);
  node.show(sprite, { x: 0, y: 67 });
  return { node, sprite };
}

test('neighbouring effects are drawn in one step, unless a picture lies between them', () => {
  const scene = new EffectScene();
  const view = stage.addChild(new DisplayNode());
  // The second effect sits inside another node but has no picture before it, so it still joins the
  // first one's step. The rectangle added next separates the third.
  const [first, second] = [play(scene, view), play(scene, view.addChild(new DisplayNode()))];
  view.addChild(new DisplayNode()).graphics.drawRect(0, 0, 5, 5, '#fff');
  const third = play(scene, view);
  const effects = [first, second, third];
  const steps = effects.map(({ node }) => {
    const draws = scene.beginStep(node);
    return [draws, ...effects.map(({ sprite }) => sprite.layer === EffectLayer.shown)];
  });
  expect(steps).toEqual([
    [true, true, true, false],
    [false, true, true, false],
    [true, false, false, true],
  ]);
  // What was drawn counts for one frame only, so in a new frame the second effect can start a step
  // itself.
  stage.frame++;
  expect(scene.beginStep(second.node)).toBe(true);
});

test('an effect follows its node, with the x-axis pointing to the left', () => {
  const scene = new EffectScene();
  const view = stage.addChild(new DisplayNode());
  const { node, sprite } = play(scene, view, 175);
  // With the scale of 0.5, x is (375 - 175) * 0.5 = 100 and y is (667 - 67) * 0.5 = 300, where 67
  // is the offset passed to `show`.
  expect(sprite.transform.localPosition.toArray()).toEqual([100, 300, 0]);
  view.pos(200, 600);
  // Moving the parent puts the effect at the stage's centre, 175 + 200 = 375 and 600 + 67 = 667.
  // Starting a step makes each of its effects follow its node.
  scene.beginStep(node);
  expect(sprite.transform.localPosition.toArray()).toEqual([0, 0, 0]);
});
