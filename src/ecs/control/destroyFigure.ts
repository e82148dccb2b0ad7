import { EAFCompType, type Entity } from '../core';

/** Removes the model first, so that it returns to its pool. */
export function destroyFigure(entity: Entity): void {
  const { world } = m.ecsCtrl;
  if (entity[EAFCompType.ModelShowComp]) world.removeComp(entity, EAFCompType.ModelShowComp);
  world.destroyEntity(entity);
}
