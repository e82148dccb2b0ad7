import { type Children, Fragment, type SceneNode } from '#content/jsx/jsx-runtime';
import { screen } from './place';

const numberOf = (value: unknown): number | undefined => (typeof value === 'number' ? value : undefined);

/** Frames, cropped pictures, boxes with content and scrolling lists can get taller. Other nodes keep their size. */
function canGrow({ type, props, runtime, children }: SceneNode): boolean {
  if (type === 'image') return props.sizeGrid !== undefined || props.crop !== undefined;
  if (type === 'list' || type === 'panel') return props.vScrollBarSkin !== undefined;
  return type === 'box' && !runtime && !!children?.length;
}

function stretchNode(node: SceneNode, lines: readonly number[]): SceneNode {
  const { props } = node;
  if (['top', 'bottom', 'centerY', 'sink', 'grow'].some((key) => key in props)) return node;
  const height = (numberOf(props.height) ?? 0) * (numberOf(props.scaleY) ?? 1);
  const top = (numberOf(props.y) ?? 0) - height * (numberOf(props.anchorY) ?? 0);
  const shareAbove = (y: number): number => lines.filter((line) => line <= y).length / lines.length;
  const inside = lines.filter((line) => line > top && line < top + height).map((line) => line - top);
  if (inside.length === 0 || !canGrow(node)) {
    const sink = shareAbove(top + height / 2);
    return sink ? { ...node, props: { ...props, sink } } : node;
  }
  return {
    ...node,
    props: { ...props, sink: shareAbove(top), grow: inside.length / lines.length },
    children: stretch(node.children, inside),
  };
}

/**
 * Distributes a tall screen's extra height: an equal gap opens at each `y` in `lines` (list one twice for a double
 * gap). Nodes below a line move down, and frames or boxes that it crosses grow. Nodes that are anchored to an edge, or
 * have their own `sink` or `grow`, are left alone.
 */
export function stretch(children: Children, lines: readonly number[]): SceneNode[] {
  const nodes = Fragment({ children });
  return lines.length > 0 ? nodes.map((node) => stretchNode(node, lines)) : nodes;
}

/** Lets the row of a list with `cellGrowth` grow, with its content in the middle. */
export function growing(row: SceneNode): SceneNode {
  const height = Number(row.props.height);
  // Its frame comes first, and leaves a gap to the next row.
  const edge = Number(row.children?.[0]?.props.height ?? height);
  return { ...row, props: { ...row.props, layoutHeight: height }, children: stretch(row.children, [2, edge - 2]) };
}

/** The "main_box" of a page without a panel, over the screen's whole height. */
export const TallBox = ({ stretchAt, children }: { stretchAt: readonly number[]; children: Children }) => (
  <box var="main_box" {...screen} top={0} bottom={0} layoutHeight={screen.height} mouseThrough>
    {stretch(children, stretchAt)}
  </box>
);
