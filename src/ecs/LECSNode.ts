import { HeroModelCtrl } from '#src/d3/models/HeroModelCtrl';
import { type Comp, type Entity, initBaseComp, NODE } from './core';

/** The pooled model that shows a figure, as the figure's component. */
export class LECSNode extends HeroModelCtrl implements Comp {
  readonly type = NODE;
  enabled = true;
  isDesed = false;
  entityId = -1;

  /** Makes a model that comes from the pool a fresh component. */
  static getLECSNodeComp(model: LECSNode): LECSNode {
    return initBaseComp(model, NODE);
  }
}

/** The model of a figure; none while it isn't shown. */
export function nodeOf(entity: Entity | undefined): LECSNode | undefined {
  const node = entity?.[NODE];
  return node instanceof LECSNode ? node : undefined;
}
