import { HeroModelCtrl } from '#src/d3/models/HeroModelCtrl';
import { type Comp, type Entity, initBaseComp, NODE } from './core';

/** The pooled model that displays an entity, used as one of its components. */
export class LECSNode extends HeroModelCtrl implements Comp {
  readonly type = NODE;
  enabled = true;
  isDesed = false;
  entityId = -1;

  /** Resets the component fields of a model taken from the pool. */
  static getLECSNodeComp(model: LECSNode): LECSNode {
    return initBaseComp(model, NODE);
  }
}

/** Returns an entity's model, or undefined while it is not shown. */
export function nodeOf(entity: Entity | undefined): LECSNode | undefined {
  const node = entity?.[NODE];
  return node instanceof LECSNode ? node : undefined;
}
