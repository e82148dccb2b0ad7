import {
  Box,
  type DisplayNode,
  hitTest,
  NodeEvent,
  type NodePointerEvent,
  type Point,
  type Rect,
  Script,
  services,
  set,
  stage,
} from '#engine';

const GRACE_MS = 300;
/** Width and height of the area in which the second tap of a double tap falls, in points. */
const SPREAD = 80;
/** What opens this long after the last tap was not asked for, or comes as a surprise. */
const SURPRISE_MS = 1000;

/** Counts real time: a story may pause the timer or slow it down. */
class Grace extends Script {
  private left = GRACE_MS;

  override onUpdate(): void {
    this.left -= stage.frameTime;
    if (this.left <= 0) this.owner.destroy();
  }
}

/** Catches only taps that would press something in one view. Its masks ignore second taps by themselves. */
class ViewCover extends Box {
  constructor(private readonly view: DisplayNode) {
    super();
  }

  override hitsSelf(x: number, y: number): boolean {
    const { view } = this;
    if (!super.hitsSelf(x, y) || !view.parent?.displayedInStage) return false;
    const at = view.parent.globalToLocal(this.localToGlobal({ x, y }));
    const hit = hitTest(view, at.x, at.y);
    return hit !== null && !hit.ignoresSecondTap;
  }
}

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
export function catchTapsAt(place: Point): void {
  cover(around(place));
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

/**
 * Keeps a view that has just opened from taking a tap that was not meant for it: the second one of a double tap, which
 * would buy what the first has only shown, or any tap if the view has opened by itself.
 */
export function catchTapsMeantForOthers(view: DisplayNode): void {
  const { lastTap } = stage.pointer;
  if (!lastTap) return;
  const isSurprise = services.now() - lastTap.time > SURPRISE_MS;
  cover(isSurprise ? { width: stage.width, height: stage.height } : around(lastTap), new ViewCover(view));
}

/** Catches taps on a node for a moment. Call it when its buttons have moved without the player's doing. */
export function catchTapsOn(node: DisplayNode): void {
  const { width, height } = node;
  const { x, y } = node.localToGlobal({ x: 0, y: 0 });
  const end = node.localToGlobal({ x: width, y: height });
  cover({ x, y, width: end.x - x, height: end.y - y });
}

const around = ({ x, y }: Point): Rect => ({
  x: x - SPREAD / 2,
  y: y - SPREAD / 2,
  width: SPREAD,
  height: SPREAD,
});

function cover(area: Partial<Rect>, box = new Box()): void {
  stage.addChild(set(box, { ...area, mouseEnabled: true }));
  // The stage closes menus at a press beside them.
  box.on(NodeEvent.DOWN, null, (event: NodePointerEvent) => event.stopPropagation());
  box.addComponent(Grace);
}
