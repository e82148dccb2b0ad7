import type { DisplayNode } from '#engine';
import type {} from '#src/engine/browser';

/** What a test can observe of a node in the page. */
export interface Seen {
  /** The node's centre in window coordinates. */
  readonly x: number;
  readonly y: number;
  /** Window pixels per stage point. */
  readonly scale: number;
  readonly text: string;
  /** Name of the node that a press there would hit instead. */
  readonly coveredBy: string;
  /** The stage's frame in which it was seen. */
  readonly frame: number;
}

/**
 * Runs in the page, so it uses nothing from outside. `target` is "text=…" for the node that shows this text, or a path
 * of names, each anywhere inside the one before ("main_box/btn_close"); a number after a list is one of its cells.
 * Of several matches the topmost that a press would reach counts, or else the topmost.
 */
export function probe(target: string): Seen | null {
  const { stage, hitTest } = globalThis.engine ?? {};
  if (!stage) return null;

  const textOf = (node: DisplayNode & { readonly text?: unknown; readonly label?: unknown }): string =>
    String(node.text || node.label || '');
  const drawnIn = (node: DisplayNode): DisplayNode[] =>
    [...node.children].reverse().flatMap((child) => (child.wasDrawn ? [...drawnIn(child), child] : []));
  const inside = (node: DisplayNode & { readonly cells?: readonly DisplayNode[] }, step: string): DisplayNode[] => {
    const cell = node.cells?.[Number(step)];
    if (cell) return cell.wasDrawn ? [cell] : [];
    const named = drawnIn(node).filter(({ name }) => name === step);
    const own = node === stage ? [] : named.filter(({ parent }) => parent === node);
    return own.length > 0 ? own : named;
  };
  const matches = target.startsWith('text=')
    ? drawnIn(stage).filter((node) => `text=${textOf(node)}` === target)
    : target.split('/').reduce<DisplayNode[]>((nodes, step) => nodes.flatMap((node) => inside(node, step)), [stage]);

  const look = (node: DisplayNode): Seen => {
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
      frame: stage.frame,
    };
  };
  const seen = matches.map(look);
  return seen.find(({ coveredBy }) => !coveredBy) ?? seen[0] ?? null;
}

/**
 * Runs in the page. Taps a node if nothing covers it and it has not moved since an earlier frame. Returns whether it is
 * so. Looking and tapping in one go leaves no time for a popup to get in between.
 */
export function tapIfStill(now: Seen | null, before: Seen | null, taps: number): boolean {
  if (!now || now.coveredBy || !before || now.frame === before.frame) return false;
  if (now.x !== before.x || now.y !== before.y) return false;
  const at = { clientX: now.x, clientY: now.y, pointerId: 1, pointerType: 'mouse', bubbles: true, cancelable: true };
  const element = document.elementFromPoint(now.x, now.y);
  for (let tap = 0; tap < taps; tap++) {
    for (const kind of ['pointermove', 'pointerdown', 'pointerup']) element?.dispatchEvent(new PointerEvent(kind, at));
  }
  if (taps === 2) element?.dispatchEvent(new MouseEvent('dblclick', at));
  return true;
}

/** Runs in the page. Returns the texts and the named buttons that a player can reach, for the message of a failure. */
export function describeScreen(): string {
  const { stage, hitTest } = globalThis.engine ?? {};
  if (!stage) return 'nothing';
  const describe = (node: DisplayNode & Partial<Record<'text' | 'label' | 'innerHTML', unknown>>): string[] => {
    if (!node.wasDrawn) return [];
    const { x, y } = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
    const hit = hitTest(stage, x, y);
    const isReached = hit && (node.contains(hit) || hit.contains(node));
    const own = String(
      node.text || node.label || node.innerHTML || (/btn|close/i.test(node.name) ? `[${node.name}]` : ''),
    );
    return [...(isReached && own ? [own] : []), ...node.children.flatMap(describe)];
  };
  return [...new Set(describe(stage))].join(' | ');
}

declare global {
  /** In the page: every text that was shown since the last tap. */
  var textsSinceTap: Set<string> | undefined;
  /** In the page: reports the file of each scene when it is first shown. */
  var reportScene: (file: string) => void;
}

/** Runs in the page. On a busy machine a tip can come and go between two polls, so the page keeps a record. */
export function recordScreen(): void {
  const texts = new Set<string>();
  const classes = new Set<unknown>();
  globalThis.textsSinceTap = texts;
  addEventListener('pointerdown', () => texts.clear(), true);
  const recordScene = (scene: { readonly ress?: readonly string[] }): void => {
    classes.add(scene);
    const file = scene.ress?.find((url) => url.endsWith('.scene'));
    if (file) reportScene(file);
  };
  const record = (node: DisplayNode & { readonly text?: unknown }): void => {
    if (!node.visible) return;
    if (typeof node.text === 'string') texts.add(node.text);
    if (!classes.has(node.constructor)) recordScene(node.constructor as object);
    for (const child of node.children) record(child);
  };
  const look = (): void => {
    requestAnimationFrame(look);
    if (globalThis.engine) record(globalThis.engine.stage);
  };
  look();
}
