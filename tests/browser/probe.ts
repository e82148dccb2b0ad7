import type { DisplayNode } from '#engine';
import type {} from '#src/engine/browser';

/** What a run learns of a node in the page. */
export interface Seen {
  /** Its middle, in the window. */
  readonly x: number;
  readonly y: number;
  /** Window points for one of the stage. */
  readonly scale: number;
  readonly text: string;
  /** Name of what a press there would hit in its place. */
  readonly coveredBy: string;
}

/**
 * Runs in the page, so it uses nothing from outside. `target` is a path of names whose first step may lie anywhere
 * ("main_box/btn_close"), or "text=…" for the node that shows this text. Of several the topmost counts.
 */
export function probe(target: string): Seen | null {
  const { stage, hitTest } = globalThis.engine ?? {};
  if (!stage) return null;

  const textOf = (node: DisplayNode & { readonly text?: unknown; readonly label?: unknown }): string =>
    String(node.text || node.label || '');
  const words = target.startsWith('text=') ? target.slice('text='.length) : undefined;
  const [first, ...rest] = target.split('/');
  const match = (node: DisplayNode): DisplayNode | null => {
    if (words !== undefined) return textOf(node) === words ? node : null;
    if (node.name !== first) return null;
    return rest.length > 0 ? node.find(rest.join('/')) : node;
  };
  const search = (node: DisplayNode): DisplayNode | null => {
    if (!node.wasDrawn) return null;
    for (const child of [...node.children].reverse()) {
      const found = search(child);
      if (found) return found;
    }
    const found = match(node);
    return found?.wasDrawn ? found : null;
  };

  const node = search(stage);
  if (!node) return null;
  const middle = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
  const { canvas } = stage;
  const [right, down] = [middle.x * canvas.scale, middle.y * canvas.scale];
  const hit = hitTest(stage, middle.x, middle.y);
  // A tab takes its taps through a rectangle that lies over its caption.
  const pressed = hit?.name === 'clickRect' ? hit.parent : hit;
  const free = !hit || node.contains(hit) || pressed?.contains(node);
  return {
    x: canvas.x + (canvas.turned ? canvas.width - down : right),
    y: canvas.y + (canvas.turned ? right : down),
    scale: canvas.scale,
    text: textOf(node),
    coveredBy: free ? '' : hit.name || hit.constructor.name,
  };
}
