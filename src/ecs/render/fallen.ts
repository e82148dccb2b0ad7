import { Vector4 } from '#d3';
import { Material_PBR } from '#src/d3/materials/matCap';
import { AnimComp, EAFCompType, type Entity } from '../core';
import type { LECSNode } from '../LECSNode';

const lit = new Vector4(1, 1, 1, 1);
const dimmed = new Vector4(0.34, 0.36, 0.42, 1);

/** The pooled models that are dimmed now. */
const fallen = new WeakSet<LECSNode>();

/** Dims dead fighters, who stay on the ground between the living. */
export function dimFallen(entity: Entity, node: LECSNode): void {
  const anim = entity[EAFCompType.Animation];
  const isDead = !!anim && !!entity[EAFCompType.Fighter] && AnimComp.isDead(anim);
  if (isDead === fallen.has(node)) return;
  if (isDead) fallen.add(node);
  else fallen.delete(node);
  node.sp.walk(({ renderer }) => {
    if (renderer?.skinned && renderer.material instanceof Material_PBR) {
      renderer.material._Color = isDead ? dimmed : lit;
    }
  });
}
