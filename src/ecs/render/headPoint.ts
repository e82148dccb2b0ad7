import type { Sprite3D, Vector3 } from '#d3';
import { HeroBodyHelpPointType } from '#src/d3/models/HeroModelCtrl';
import type { LECSNode } from '../LECSNode';

/** Caches each model's head node, which is needed every frame. */
const heads = new WeakMap<LECSNode, Sprite3D>();

/** Returns the position of the model's head, or of its feet if it has no head node. */
export function headPointOf(node: LECSNode, out: Vector3): Vector3 {
  let head = heads.get(node);
  if (!head) {
    head = node.getBindNodeSp(HeroBodyHelpPointType.head) ?? node.sp;
    heads.set(node, head);
  }
  return head.transform.getPosition(out);
}
