import type { BenchLine } from '#tools/bench/BenchLine';
import { AnimComp, EAFCompType, type Entity, getBaseComp, MovementSystem } from './core';
import { addWalker, createTestWorld, tick } from './core/testWorld';

const FIGURES = 200;
const TICKS = 3000;
const LIMIT_MS = 1;

/** Measures the cost of a tick while many entities walk their paths. */
export async function benchWorld(): Promise<BenchLine[]> {
  const world = createTestWorld();
  MovementSystem.onEntityNavEnd.removeAll();
  MovementSystem.onEntityNavEnd.add((id) => walkOn(world.getEntityById(id!)!));
  for (let i = 0; i < FIGURES; i++) {
    const print = { ...getBaseComp(EAFCompType.FootShowComp), modelRes: 'print.lh' };
    walkOn(addWalker(world, 4 + (i % 5), new AnimComp('idle'), print));
  }
  tick(world, 300);

  const start = performance.now();
  tick(world, TICKS);
  const perTick = (performance.now() - start) / TICKS;
  return [
    {
      name: `World tick with ${FIGURES} walking figures`,
      value: `${perTick.toFixed(3)} ms`,
      limit: `${LIMIT_MS} ms`,
      ok: perTick <= LIMIT_MS,
    },
  ];
}

/** Gives the entity a path of short steps, like those from the path finder. */
function walkOn(entity: Entity): void {
  const { x, y } = entity[EAFCompType.Transform]!;
  const points = Array.from({ length: 8 }, (_, i) => ({ x: x + Math.sin(entity.id + i) * 3, y: y + Math.cos(i) * 3 }));
  MovementSystem.setNavMovePoints(entity, points);
}
