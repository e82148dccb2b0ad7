/*
 * Checks the frame driver and its clock with hand-fed times in milliseconds. Each frame call sets
 * the time and runs one frame synchronously, and the world's static signals log what ran into one
 * list. In that list a tick is a word and a frame update is its length in milliseconds.
 */
import { beforeEach, expect, test } from 'vitest';
import { Clock } from './Clock';
import { EAFCompType, getBaseComp } from './Component';
import { ECSWorld } from './ECSWorld';
import { Processer } from './Processer';
import { port } from './port';

/** Stands in for the engine's frame loop. */
class FrameProcesser extends Processer {
  /**
   * Nothing is scheduled on resume, so frames run only when a test asks for one.
   */
  protected listen(): void {}
  protected unlisten(): void {}
  frame(ms: number): void {
    port.now = () => ms;
    this.runFrame();
  }
}

let calls: (string | number)[];
let frames: FrameProcesser;
let world: ECSWorld;

beforeEach(() => {
  calls = [];
  ECSWorld.onTickUpdate.removeAll();
  ECSWorld.onFrameUpdate.removeAll();
  ECSWorld.onTickUpdate.add(() => calls.push('tick'));
  ECSWorld.onFrameUpdate.add((seconds) => calls.push(Math.round(seconds * 1000)));
  frames = new FrameProcesser();
  world = new ECSWorld();
  world.initWorld(frames);
  world.startUpdate();
});

// The first frame runs one tick with no elapsed time. At 1066 the fourth tick after it, due at
// about 1066.7, is still missing.
test('a frame runs the ticks that are due, then one frame update', () => {
  for (const ms of [1000, 1040, 1065, 1066]) frames.frame(ms);
  expect(calls).toEqual(['tick', 0, 'tick', 'tick', 40, 'tick', 25, 1]);
});

test('the time of a pause is skipped', () => {
  frames.frame(1000);
  frames.pause();
  // This frame does nothing, and the one after resuming counts as a first frame again.
  frames.frame(2000);
  frames.resume();
  frames.frame(6000);
  expect(calls).toEqual(['tick', 0, 'tick', 0]);
});

test('a long gap is not made up for', () => {
  const clock = new Clock();
  clock.update(0);
  expect(clock.update(3_600_000).tickCount).toBeLessThanOrEqual(60);
  // Three ticks fit into 50 ms, so a backlog from the hour would show here.
  expect(clock.update(3_600_050).tickCount).toBeLessThanOrEqual(4);
});

test('ticks continue at once when the system clock is set back', () => {
  const clock = new Clock();
  clock.update(100_000);
  expect(clock.update(40_000).tickCount).toBe(0);
  expect(clock.update(40_050).tickCount).toBe(3);
});

test('a queued entity is destroyed once, in the next frame', () => {
  let ended = 0;
  ECSWorld.onEntityDestroy.removeAll();
  ECSWorld.onEntityDestroy.add(() => ended++);
  const entity = world.addEntityToWorld([getBaseComp(EAFCompType.Transform)])!;
  frames.destroyEntity(entity);
  frames.destroyEntity(entity);
  expect(ended).toBe(0);
  frames.frame(1000);
  expect(ended).toBe(1);
});
