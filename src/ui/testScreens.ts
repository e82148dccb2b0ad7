import { Button, type DisplayNode, HtmlText, Label, type List, NodeEvent, runCallback, stage } from '#engine';
import '#src/game/SceneRuntimeConfig';
import { frame } from './testUi';

/** Advances time by `ms`, frame by frame. */
export function pass(ms: number): void {
  for (let at = 0; at < ms; at += 20) frame(20);
}

export function press(node: DisplayNode): void {
  for (const kind of [NodeEvent.DOWN, NodeEvent.UP, NodeEvent.CLICK]) node.event(kind, { kind, stopPropagation() {} });
}

/** Presses a button of the detail tip. Its list listens on the cell around the button. */
export function pressDetailButton(label: string): void {
  const labelled = (node: DisplayNode): DisplayNode[] =>
    node instanceof Button && node.label === label ? [node] : node.children.flatMap(labelled);
  press(labelled(stage)[0]!.parent!);
}

export function tapCell(list: List, index: number): void {
  runCallback(list.mouseHandler, [{ kind: NodeEvent.CLICK }, index]);
}

/** Returns the visible texts of a subtree. */
export function textsOf(node: DisplayNode): string[] {
  if (!node.visible) return [];
  const own =
    node instanceof Label ? node.text : node instanceof HtmlText ? node.innerHTML.replaceAll(/<[^>]*>/g, '') : '';
  return [...(own ? [own] : []), ...node.children.flatMap(textsOf)];
}
