import {
  Box,
  type DisplayNode,
  NodeEvent,
  type NodePointerEvent,
  type Point,
  type Rect,
  set,
  stage,
  timer,
} from '#engine';

const GRACE_MS = 300;
/** Width and height of the area in which the second tap of a double tap falls, in points. */
const SPREAD = 80;

/**
 * Catches all taps for a moment. Call it when a screen closes that players tap through quickly: their last tap would
 * otherwise press a button behind it, or send the leader away.
 */
export function catchStrayTaps(): void {
  cover({ width: stage.width, height: stage.height });
}

/**
 * Catches taps where the player has last tapped. Call it when a reply has changed what the button there does or costs,
 * since on a fast line the second tap of a double tap comes after the reply.
 */
export function catchSecondTap(): void {
  const { lastTap } = stage.pointer;
  if (lastTap) catchTapsAt(lastTap);
}

/** As `catchSecondTap`, for what opens at the press already. */
export function catchTapsAt({ x, y }: Point): void {
  cover({ x: x - SPREAD / 2, y: y - SPREAD / 2, width: SPREAD, height: SPREAD });
}

/**
 * As `catchSecondTap`, but only if the last tap was in this view. Call it when a view closes, since a double tap must not
 * press what lies below the closing button, and with a list's cell whose button no longer claims but leads away.
 */
export function catchSecondTapOn(view: DisplayNode): void {
  const { lastTap } = stage.pointer;
  // Two quick taps on masks may close two popups.
  if (lastTap && !lastTap.node.ignoresSecondTap && view.contains(lastTap.node)) catchSecondTap();
}

/** Catches taps on a node for a moment. Call it when its buttons have moved without the player's doing. */
export function catchTapsOn(node: DisplayNode): void {
  const { width, height } = node;
  const { x, y } = node.localToGlobal({ x: 0, y: 0 });
  const end = node.localToGlobal({ x: width, y: height });
  cover({ x, y, width: end.x - x, height: end.y - y });
}

function cover(area: Partial<Rect>): void {
  const box = stage.addChild(set(new Box(), { ...area, mouseEnabled: true }));
  // The stage closes menus at a press beside them.
  box.on(NodeEvent.DOWN, null, (event: NodePointerEvent) => event.stopPropagation());
  timer.once(GRACE_MS, box, () => box.destroy());
}
