import { type Comp, EAFCompType, getBaseComp, NODE } from './Component';
import { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import { getMotionComp } from './MotionComp';
import { MotionCtrlComp } from './MotionCtrlComp';
import { MovementSystem } from './MovementSystem';
import { Processer } from './Processer';
import { SpecialMoveSystem } from './SpecialMoveSystem';
import { TransformComp } from './TransformComp';

/** Runs no ticks itself; the test triggers them. */
class ManualProcesser extends Processer {
  protected listen(): void {}
  protected unlisten(): void {}
}

/** Creates a world with the two movement systems, for tests and benchmarks. Earlier worlds stop receiving ticks. */
export function createTestWorld(): ECSWorld {
  for (const signal of [ECSWorld.onTickUpdate, ECSWorld.onFrameUpdate]) signal.removeAll();
  for (const signal of [ECSWorld.onEntityAddToKind, ECSWorld.onEntityRemoveFromKind]) signal.removeAll();
  ECSWorld.onEntityDestroy.removeAll();
  const world = new ECSWorld();
  world.initWorld(new ManualProcesser());
  world.addSys(MovementSystem);
  world.addSys(SpecialMoveSystem);
  world.startWorld();
  return world;
}

/** Adds an entity at the origin, with a stub node instead of a model. */
export function addWalker(world: ECSWorld, speed: number, ...more: Comp[]): Entity {
  const origin = { x: 0, y: 0 };
  const comps = [new TransformComp(origin, 1, 0), getMotionComp(speed, 0.5), new MotionCtrlComp(origin, 401001)];
  return world.addEntityToWorld([...comps, ...more, getBaseComp(NODE)])!;
}

export function tick(world: ECSWorld, count = 1): void {
  for (let i = 0; i < count; i++) world.tick(1 / 60);
}

export function placeOf(entity: Entity): { x: number; y: number; height: number } {
  const { x, y, height } = entity[EAFCompType.Transform]!;
  return { x, y, height };
}
