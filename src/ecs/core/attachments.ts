/*
 * Tracks the effects and extra models that hang on an entity's node. Both kinds share the same
 * functions, which take a `Kind` that picks the right maps from the entity's show component. A
 * spec enters `waiting` through `attach`, and the returned key is what `detach` needs to take it
 * back. Only `detachAll` calls the node itself; the other functions just change the maps and
 * lists.
 */
import { EAFCompType, getBaseComp, NODE } from './Component';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import type { BindEffect, ExternalD3Show, ExtModel } from './ModelShow';

/** One kind of model attachments: pending, attached and to be removed. */
interface Attachments<Spec extends { cacheKey?: string }> {
  waiting: Map<string, Spec>;
  attached: Map<string, Spec>;
  leaving: Spec[];
}

export const bindEffectsOf = (show: ExternalD3Show): Attachments<BindEffect> => ({
  waiting: show.needAddBindEfMap,
  attached: show.addedBindEfCfgMap,
  leaving: show.needRemoveBindEfCfgs,
});

export const extModelsOf = (show: ExternalD3Show): Attachments<ExtModel> => ({
  waiting: show.needAddExtModelMap,
  attached: show.addedExtModelCfgMap,
  leaving: show.needRemoveExtModelCfgs,
});

type Kind<Spec extends { cacheKey?: string }> = (show: ExternalD3Show) => Attachments<Spec>;

/** Requests an attachment. Its key is never reused on this entity. */
export function attach<Spec extends { nodeName: string; cacheKey?: string }>(
  world: ECSWorld,
  entity: Entity,
  kind: Kind<Spec>,
  spec: Spec,
  name: string,
): string {
  let show = entity[EAFCompType.ExternalD3ShowComp];
  if (!show) {
    show = createExternalD3Show();
    world.addComp(entity, show);
  }
  // The counter belongs to the entity and is shared by both kinds, so attaching `fire` to `hand`
  // twice gives `hand,fire,0` and `hand,fire,1`.
  const key = `${spec.nodeName},${name},${show.extShowID++}`;
  // The key is written into the caller's object, so each request needs a spec object of its own.
  spec.cacheKey = key;
  kind(show).waiting.set(key, spec);
  return key;
}

export function detach<Spec extends { cacheKey?: string }>(
  entity: Entity,
  kind: Kind<Spec>,
  keys: readonly string[],
): void {
  const show = entity[EAFCompType.ExternalD3ShowComp];
  if (!show) return;
  const { waiting, attached, leaving } = kind(show);
  for (const key of keys) {
    const spec = attached.get(key);
    // Only a spec that is already attached has to be taken off the node. One that is still waiting
    // is just dropped, and unknown keys are ignored.
    if (spec) leaving.push(spec);
    attached.delete(key);
    waiting.delete(key);
  }
}

/** Detaches everything from the node immediately. With `keep`, the attachments are restored on the next node. */
export function detachAll<Spec extends { cacheKey?: string }>(entity: Entity, kind: Kind<Spec>, keep: boolean): void {
  const show = entity[EAFCompType.ExternalD3ShowComp];
  if (!show) return;
  const { waiting, attached } = kind(show);
  if (!keep) waiting.clear();
  for (const [key, spec] of attached) {
    entity[NODE]?.removeExtD3?.(key);
    // The old key is kept, so a caller can still detach with it after the node has changed.
    if (keep) waiting.set(key, spec);
  }
  attached.clear();
}

function createExternalD3Show(): ExternalD3Show {
  return {
    ...getBaseComp(EAFCompType.ExternalD3ShowComp),
    extShowID: 0,
    needAddBindEfMap: new Map(),
    addedBindEfCfgMap: new Map(),
    needRemoveBindEfCfgs: [],
    needAddExtModelMap: new Map(),
    addedExtModelCfgMap: new Map(),
    needRemoveExtModelCfgs: [],
  };
}
