import type { Sprite3D, Vector3 } from '#d3';
import { HeroBodyHelpPointType } from '#src/d3/models/HeroModelCtrl';
import type { LECSNode } from '../LECSNode';

interface Head {
  readonly point: Sprite3D;
  /** Height of the top of the head above `point`, at a scale of 1. */
  readonly height: number;
}

/** Caches each model's head, which is needed every frame. */
const heads = new WeakMap<LECSNode, Head>();

/** Returns the position of the top of the model's head, or of its feet if it has no head node. */
export function headPointOf(node: LECSNode, out: Vector3): Vector3 {
  let head = heads.get(node);
  if (!head) {
    head = { point: node.getBindNodeSp(HeroBodyHelpPointType.head) ?? node.sp, height: node.headHeight };
    heads.set(node, head);
  }
  head.point.transform.getPosition(out);
  out.y += head.height * node.LocalScale.y;
  return out;
}
