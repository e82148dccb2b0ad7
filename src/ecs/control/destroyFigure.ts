import { EAFCompType, type Entity } from '../core';

/** The model goes first, so that it comes back to its pool. */
export function destroyFigure(entity: Entity): void {
  const { world } = m.ecsCtrl;
  if (entity[EAFCompType.ModelShowComp]) world.removeComp(entity, EAFCompType.ModelShowComp);
  world.destroyEntity(entity);
}
