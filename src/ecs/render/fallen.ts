import { Vector4 } from '#d3';
import { Material_PBR } from '#src/d3/materials/matCap';
import { AnimComp, EAFCompType, type Entity } from '../core';
import type { LECSNode } from '../LECSNode';

const lit = new Vector4(1, 1, 1, 1);
const dimmed = new Vector4(0.34, 0.36, 0.42, 1);

/** The materials of each model that is dimmed now, with those of its mecha. */
const fallen = new WeakMap<LECSNode, readonly Material_PBR[]>();

/** Dims dead fighters, who stay on the ground between the living. */
export function dimFallen(entity: Entity, node: LECSNode): void {
  const anim = entity[EAFCompType.Animation];
  const isDead = !!anim && !!entity[EAFCompType.Fighter] && AnimComp.isDead(anim);
  if (isDead === fallen.has(node)) return;
  if (isDead) dim(node);
  else light(node);
}

function dim(node: LECSNode): void {
  const materials: Material_PBR[] = [];
  node.sp.walk(({ renderer }) => {
    if (renderer?.skinned && renderer.material instanceof Material_PBR) materials.push(renderer.material);
  });
  for (const material of materials) material._Color = dimmed;
  fallen.set(node, materials);
}

/** Call before the model returns to its pool, since other scenes take models from there, too. */
export function light(node: LECSNode): void {
  for (const material of fallen.get(node) ?? []) material._Color = lit;
  fallen.delete(node);
}
