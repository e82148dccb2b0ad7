/*
 * Plays small clips on a sprite named "arm" and reads its transform after scene updates of known
 * length. The model has no avatar, so the clips move sprites and not bones. A fresh scene and
 * animator are set up before each test, and `add` registers states on the first layer, where
 * `play` looks them up. Updates are in milliseconds while clips count in seconds, so the expected
 * heights follow from simple fractions of a clip.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { AnimationClip3D, type Curve } from './AnimationClip3D';
import { Animator } from './Animator';
import { AnimatorState } from './AnimatorLayer';
import { Scene3D } from './Scene3D';
import { Sprite3D } from './Sprite3D';

let scene: Scene3D;
let animator: Animator;

/**
 * Puts one key at each whole second, so [0, 2, 0] is a clip of two seconds that peaks after one.
 */
function add(name: string, looping: boolean, heights: readonly number[], curve: Curve = 'linear'): AnimatorState {
  const times = Float32Array.from(heights, (_, index) => index);
  const values = Float32Array.from(heights.flatMap((height) => [0, height, 0]));
  const track = { node: 'arm', property: 'position', curve, times, values };
  const state = new AnimatorState(name, new AnimationClip3D(name, heights.length - 1, looping, [track]));
  animator.layers[0]!.states.push(state);
  return state;
}

const height = (): number => animator.owner.findDeep('arm')!.transform.localPosition.y;

beforeEach(() => {
  scene = new Scene3D();
  const model = scene.addChild(new Sprite3D('d3Model'));
  model.addChild(new Sprite3D('arm'));
  animator = model.addComponent(Animator);
});

test('a clip that does not loop stops at its end and calls back once, and a looping one continues', () => {
  const ended = vi.fn();
  add('hit', false, [0, 4]).onExit = ended;
  animator.play('hit');
  scene.update(500);
  expect([height(), ended.mock.calls.length]).toEqual([2, 0]);
  // The first of these updates passes the end: progress is cut from 1.2 to 1 and `onExit` runs.
  // The second must not call it again.
  scene.update(700);
  scene.update(700);
  expect([height(), ended.mock.calls.length, animator.current?.normalizedTime]).toEqual([4, 1, 1]);

  add('idle', true, [0, 2, 0]);
  animator.play('idle');
  // 4.5 seconds of a two-second clip are 2.25 runs. The quarter run is 0.5 seconds in, halfway
  // from 0 to 2.
  scene.update(4500);
  expect([height(), animator.current?.normalizedTime]).toEqual([1, 2.25]);
});

test('a cross-fade blends from the current pose to the new clip', () => {
  add('high', true, [10, 10]);
  add('low', true, [0, 0]);
  animator.play('high');
  // The fade takes 0.5 of a one-second clip. It starts with a weight of 0, so the height is still
  // 10 before the first update.
  animator.crossFade('low', 0.5);
  expect(height()).toBe(10);
  scene.update(250);
  expect(height()).toBe(5);
  scene.update(250);
  expect(height()).toBe(0);
});

test('nodes that the new clip does not move return to their rest pose', () => {
  add('up', false, [7, 7]);
  // Without tracks, nothing in this clip sets the arm's height.
  animator.layers[0]!.states.push(new AnimatorState('still', new AnimationClip3D('still', 1, true, [])));
  animator.play('up');
  expect(height()).toBe(7);
  animator.play('still');
  expect(height()).toBe(0);
});

test('a clip with the same start and end holds one pose', () => {
  const fill = add('fill', false, [0, 100]);
  // The range has no length, so time does not advance and the clip never ends. The pose is taken
  // at 0.3 seconds, which is a height of 30.
  fill.clipStart = fill.clipEnd = 0.3;
  animator.play('fill');
  scene.update(5000);
  expect(height()).toBeCloseTo(30);
});

test('speed and state speed multiply; the default state plays when the sprite becomes active', () => {
  animator.layers[0]!.defaultState = add('run', true, [0, 1]);
  animator.layers[0]!.defaultState.speed = 2;
  animator.speed = 3;
  animator.owner.active = false;
  // Becoming active starts the default state. It was not set yet when the animator was added.
  animator.owner.active = true;
  scene.update(50);
  expect(animator.current?.name).toBe('run');
  // 0.05 seconds × 3 × 2 is 0.3 of a one-second clip.
  expect(animator.current?.normalizedTime).toBeCloseTo(0.3);
});

test('a bone that spins without end turns evenly, also where its loop closes', () => {
  const times = Float32Array.from([0, 0.25, 0.5, 0.75, 1]);
  // Quaternions around the y axis hold half the angle, so a full turn ends at w = -1, the negative
  // of the first key. The spline has to allow for that sign where the loop closes.
  const values = Float32Array.from(
    [...times].flatMap((turn) => [0, Math.sin(turn * Math.PI), 0, Math.cos(turn * Math.PI)]),
  );
  const track = { node: 'arm', property: 'rotation', curve: 'smooth', times, values } as const;
  animator.layers[0]!.states.push(new AnimatorState('spin', new AnimationClip3D('spin', 1, true, [track])));
  animator.play('spin');
  const { quaternion } = animator.owner.findDeep('arm')!.object;
  // 40 steps of 50 milliseconds make two turns and cross the seam. An even spin covers 0.05 of a
  // turn in each step, and the limits allow a tenth more or less.
  const steps = Array.from({ length: 40 }, () => {
    const before = quaternion.clone();
    scene.update(50);
    return before.angleTo(quaternion) / (2 * Math.PI);
  });
  expect(Math.min(...steps)).toBeGreaterThan(0.045);
  expect(Math.max(...steps)).toBeLessThan(0.055);
});
