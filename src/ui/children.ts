import { type DisplayNode, List, View } from '#engine';

/** A node with named children. The scene generator writes these types; `$children` does not exist at run time. */
export interface Has<Children> {
  readonly $children: Children;
}

/** A list whose cells are of the given type. `$cell` does not exist at run time. */
export interface Cells<Cell> {
  readonly $cell: Cell;
  readonly cells: readonly Cell[];
  getCell(index: number): Cell | null;
}

/** A node with at least these children, for functions that several scenes share. */
export type NodeWith<Children> = DisplayNode & Has<Children>;

/** A list whose cells have at least these children. */
export type CellList<Children = unknown> = Cells<unknown extends Children ? DisplayNode : NodeWith<Children>> & List;

/** The named children of a node, and the node itself as `node`. */
export type ChildrenOf<Node> = (Node extends Has<infer Children> ? Children : unknown) & { readonly node: Node };

/** The cell type that `cellsOf` passes to `draw` for this list. */
export type CellOf<Owner extends Cells<unknown>> = ChildrenOf<Owner['$cell']>;

/**
 * The fields of a list's item that fill the cell's children of the same name. Without names any children may be
 * filled, which suits the return type of a callback that builds the items.
 */
export type RecordOf<Owner extends Cells<unknown>, Name extends keyof CellOf<Owner> = never> = [Name] extends [never]
  ? { readonly [Child in keyof CellOf<Owner>]?: string | number }
  : { readonly [Child in Name]: string };

const known = new WeakMap<DisplayNode, object>();

/**
 * Returns the named nodes below `node`, at any depth; the shallowest one wins where a name repeats. They are looked up
 * once, so a child that is added later is not among them.
 */
export function childrenOf<Node extends DisplayNode>(node: Node): ChildrenOf<Node> {
  if (!known.has(node)) known.set(node, collect(node));
  return known.get(node) as ChildrenOf<Node>;
}

function collect(node: DisplayNode): object {
  const found: Record<string, DisplayNode> = { node };
  // Embedded scenes are searched last: their inner names must not hide those of the scene that holds them.
  const roots = [node];
  for (const root of roots) {
    const parents = [root];
    for (const parent of parents) {
      for (const child of parent.children) {
        if (parent instanceof List && child === parent.contentBox) continue;
        if (child.name) found[child.name] ??= child;
        (child instanceof View ? roots : parents).push(child);
      }
    }
  }
  return found;
}
