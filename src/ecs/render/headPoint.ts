import type { Sprite3D, Vector3 } from '#d3';
import { HeroBodyHelpPointType } from '#src/d3/models/HeroModelCtrl';
import type { LECSNode } from '../LECSNode';

/** Looked up once for each model, as it is asked for in every frame. */
const heads = new WeakMap<LECSNode, Sprite3D>();

/** Where the model's head is, or its feet when it has none. */
export function headPointOf(node: LECSNode, out: Vector3): Vector3 {
  let head = heads.get(node);
  if (!head) {
    head = node.getBindNodeSp(HeroBodyHelpPointType.head) ?? node.sp;
    heads.set(node, head);
  }
  return head.transform.getPosition(out);
}
