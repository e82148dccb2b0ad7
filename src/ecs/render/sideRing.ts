import { Vector4 } from '#d3';
import { Material_ShadowRec } from '#src/d3/materials/scenery';
import { AnimComp, CampType, EAFCompType, type Entity } from '../core';
import type { LECSNode } from '../LECSNode';

const none = new Vector4(0, 0, 0, 0);
const colors: Readonly<Record<number, Vector4>> = {
  [CampType.Own]: new Vector4(0.3, 0.95, 0.55, 0.7),
  [CampType.Enemy]: new Vector4(1, 0.25, 0.2, 0.8),
};

/** The colour that each pooled model shows now. */
const shown = new WeakMap<LECSNode, Vector4>();

/**
 * Keeps a ring in the colour of its side around the feet of a living fighter. The ring is part of the model's shadow, so
 * it costs no draw call.
 */
export function updateSideRing(entity: Entity, node: LECSNode): void {
  const camp = entity[EAFCompType.RoleInfoComp]?.fighterUIInfo?.campType;
  const anim = entity[EAFCompType.Animation];
  showRing(node, (camp && anim && !AnimComp.isDead(anim) && colors[camp]) || none);
}

/** Call before the model returns to its pool, since other scenes take models from there, too. */
export const hideSideRing = (node: LECSNode): void => showRing(node, none);

function showRing(node: LECSNode, color: Vector4): void {
  if (color === (shown.get(node) ?? none)) return;
  shown.set(node, color);
  const material = node.sp.getChildByName('ground')?.renderer?.material;
  if (material instanceof Material_ShadowRec) material._RingColor = color;
}
