import { clamp } from 'es-toolkit';
import type { DisplayNode } from './DisplayNode';
import type { Rect } from './geometry';
import { buttonOf, hitTest, hitTestFinger } from './hitTest';
import { NodeEvent, PointerEvent } from './NodeEvent';
import type { Stage } from './Stage';

interface Touch {
  x: number;
  y: number;
  /** Where the pointer was pressed. */
  startX: number;
  startY: number;
  /** The pressed node and its parents; empty while nothing is pressed. */
  pressed: readonly DisplayNode[];
  /** The press has turned into a drag and will not produce a click. */
  isDrag: boolean;
  /** The nodes under the pointer, deepest first. */
  over: readonly DisplayNode[];
}

interface Drag {
  readonly node: DisplayNode;
  readonly touchId: number;
  readonly area: Rect | undefined;
  /** The point at which the pointer grabbed the node, in the parent's space. */
  readonly gripX: number;
  readonly gripY: number;
}

/** Tracks a pointer from press to release, regardless of what is under it and of stopped events. */
export interface PointerFollower {
  onPointerMove(x: number, y: number): void;
  onPointerEnd(): void;
}

function chainOf(node: DisplayNode): DisplayNode[] {
  const chain: DisplayNode[] = [];
  for (let at: DisplayNode | null = node; at; at = at.parent) chain.push(at);
  return chain;
}

/** A finger needs buttons of this size, in window points. */
const FINGER = 32;
/** A pressed pointer that moves less is tapping, and not dragging or scrolling. In window points. */
const TREMOR = 8;
/** The mouse's touch id. */
export const MOUSE_ID = 0;

/** A tap is the second one of a double tap if it follows the first this soon, in ms, and this near, in points. */
const DOUBLE_TAP = { time: 350, distance: 40 };

/** Converts the browser's pointer input, in stage points, into node events. */
export class PointerRouter {
  /** If false, a second finger is ignored while the first is down. */
  multiTouch = false;
  /** The stage's frame at the last press or release. */
  lastFrame = -1;
  /** Whether the last press ended the editing of a text, which puts away a phone's keyboard. */
  endsTyping = false;
  /** The last click, with its deepest node. */
  lastTap: { readonly x: number; readonly y: number; readonly time: number; readonly node: DisplayNode } | undefined;

  private readonly touches = new Map<number, Touch>();
  private drags: Drag[] = [];
  private followers: readonly { readonly touchId: number; readonly follower: PointerFollower }[] = [];
  private lastTouch = 0;

  constructor(private readonly stage: Stage) {}

  press(x: number, y: number, touchId = 0): void {
    if (this.isIgnored(touchId)) return;
    this.lastFrame = this.stage.frame;
    const touch = this.track(x, y, touchId);
    touch.startX = x;
    touch.startY = y;
    touch.pressed = touch.over;
    touch.isDrag = false;
    this.bubble(NodeEvent.DOWN, touch.over, touch, touchId);
  }

  move(x: number, y: number, touchId = 0): void {
    if (this.isIgnored(touchId)) return;
    const touch = this.track(x, y, touchId, true);
    for (const drag of this.drags) if (drag.touchId === touchId) this.follow(drag, touch);
    for (const follower of this.followersOf(touchId)) follower.onPointerMove(x, y);
    this.bubble(NodeEvent.MOVE, touch.over, touch, touchId);
  }

  /**
   * Sends UP and CLICK to the nodes that were under the pointer at both press and release. After a drag, or beside the
   * pressed button, only the stage hears of the release. A release without a press is ignored.
   */
  release(x: number, y: number, touchId = 0, time = Number.NaN): void {
    if (!this.touches.get(touchId)?.pressed.length) return;
    this.lastFrame = this.stage.frame;
    const touch = this.track(x, y, touchId);
    const { pressed, over } = touch;
    touch.pressed = [];
    for (const drag of this.drags) if (drag.touchId === touchId) this.stopDrag(drag.node);
    for (const follower of this.followersOf(touchId)) {
      this.removeFollower(follower);
      follower.onPointerEnd();
    }
    const button = buttonOf(pressed[0]!);
    const isTap = !touch.isDrag && (!button || over.includes(button));
    const tapped = isTap ? over.filter((node) => pressed.includes(node)) : [this.stage];
    const node = tapped[0]!;
    const isStray = isTap && node.ignoresSecondTap && this.isSecondTap(x, y, time);
    // Listeners may close the view, which asks for the last tap.
    if (isTap) this.lastTap = isStray ? undefined : { x, y, time, node };
    this.bubble(NodeEvent.UP, tapped, touch, touchId);
    if (isTap && !isStray && !touch.isDrag) this.bubble(NodeEvent.CLICK, tapped, touch, touchId);
  }

  /** The follower is removed when the pointer is released. */
  addFollower(follower: PointerFollower, touchId = 0): void {
    this.removeFollower(follower);
    this.followers = [...this.followers, { touchId, follower }];
  }

  removeFollower(follower: PointerFollower): void {
    this.followers = this.followers.filter((entry) => entry.follower !== follower);
  }

  /** Whether the mouse or any finger is down. */
  get isPressed(): boolean {
    return [...this.touches.values()].some(({ pressed }) => pressed.length > 0);
  }

  /** How far a pressed pointer may move and still tap, in stage points. */
  get tremor(): number {
    return TREMOR / this.stage.canvas.scale;
  }

  /** Whether the pressed pointer may still tap: it has hardly moved, and nothing has called `cancelClick`. */
  isTapping(touchId = 0): boolean {
    const touch = this.touches.get(touchId);
    return touch !== undefined && !touch.isDrag && this.isNearStart(touch, touch.x, touch.y);
  }

  /** Prevents the current press from producing a click. Call it when a drag or scroll starts. */
  cancelClick(touchId = 0): void {
    const touch = this.touches.get(touchId);
    if (touch) touch.isDrag = true;
  }

  /** Called when the pointer leaves the stage or the finger is lifted. */
  leave(touchId = 0): void {
    const touch = this.touches.get(touchId);
    if (!touch) return;
    this.touches.delete(touchId);
    for (const node of touch.over) this.dispatch(NodeEvent.OUT, node, touch, touchId);
  }

  /** Called when the system cancels the touch: releases everything without a click. */
  cancel(touchId = 0): void {
    const touch = this.touches.get(touchId);
    if (!touch) return;
    touch.isDrag = true;
    this.release(touch.x, touch.y, touchId);
    this.leave(touchId);
  }

  /** Called after the two single clicks. */
  doubleClick(x: number, y: number): void {
    const touch = this.track(x, y, 0);
    this.bubble(NodeEvent.DOUBLE_CLICK, touch.over, touch, 0);
  }

  wheel(x: number, y: number, delta: number): void {
    const touch = this.track(x, y, 0);
    this.bubble(NodeEvent.WHEEL, touch.over, touch, 0, delta);
  }

  startDrag(node: DisplayNode, area?: Rect): void {
    this.stopDrag(node);
    const touchId = this.lastTouch;
    const { parent } = node;
    if (!parent) return;
    const at = parent.globalToLocal({ x: this.stage.mouseX, y: this.stage.mouseY });
    this.drags = [...this.drags, { node, touchId, area, gripX: at.x - node.x, gripY: at.y - node.y }];
    this.dispatchDrag(NodeEvent.DRAG_START, node, touchId);
  }

  stopDrag(node: DisplayNode): void {
    const drag = this.drags.find((other) => other.node === node);
    if (!drag) return;
    this.drags = this.drags.filter((other) => other !== drag);
    if (!node.destroyed) this.dispatchDrag(NodeEvent.DRAG_END, node, drag.touchId);
  }

  private follow({ node, touchId, area, gripX, gripY }: Drag, touch: Touch): void {
    const { parent } = node;
    if (!parent || !node.displayedInStage) {
      this.stopDrag(node);
      return;
    }
    const at = parent.globalToLocal(touch);
    const x = at.x - gripX;
    const y = at.y - gripY;
    if (area) node.pos(clamp(x, area.x, area.x + area.width), clamp(y, area.y, area.y + area.height));
    else node.pos(x, y);
    this.dispatchDrag(NodeEvent.DRAG_MOVE, node, touchId);
  }

  /** Whether this tap completes a double tap. Two quick taps that each close a popup do not count. */
  private isSecondTap(x: number, y: number, time: number): boolean {
    const first = this.lastTap;
    if (!first || first.node.ignoresSecondTap) return false;
    return time - first.time < DOUBLE_TAP.time && Math.hypot(x - first.x, y - first.y) < DOUBLE_TAP.distance;
  }

  private followersOf(touchId: number): PointerFollower[] {
    return this.followers.filter((entry) => entry.touchId === touchId).map(({ follower }) => follower);
  }

  private isIgnored(touchId: number): boolean {
    if (this.multiTouch) return false;
    for (const [id, { pressed }] of this.touches) if (id !== touchId && pressed.length > 0) return true;
    return false;
  }

  /** Returns the nodes under the pointer, deepest first. A finger aims only when it is pressed and lifted. */
  private nodesAt(x: number, y: number, touchId: number, isMoving: boolean): readonly DisplayNode[] {
    const { stage } = this;
    const { scale } = stage.canvas;
    if (touchId === MOUSE_ID) return chainOf(hitTest(stage, x, y) ?? stage);
    if (!isMoving) return chainOf(hitTestFinger(stage, x, y, FINGER / scale) ?? stage);
    const touch = this.touches.get(touchId);
    // Once the finger has slid away, `over` is no longer what was pressed.
    const isStill = touch && touch.over === touch.pressed && this.isNearStart(touch, x, y);
    return isStill ? touch.over : chainOf(hitTest(stage, x, y) ?? stage);
  }

  private isNearStart({ startX, startY }: Touch, x: number, y: number): boolean {
    return Math.hypot(x - startX, y - startY) < this.tremor;
  }

  /** Updates the pointer's position and notifies the nodes that it left or entered. */
  private track(x: number, y: number, touchId: number, isMoving = false): Touch {
    const { stage } = this;
    stage.mouseX = x;
    stage.mouseY = y;
    this.lastTouch = touchId;
    const before = this.touches.get(touchId);
    const over = this.nodesAt(x, y, touchId, isMoving);
    const { pressed = [], isDrag = false, startX = x, startY = y } = before ?? {};
    const touch = { x, y, startX, startY, pressed, isDrag, over };
    this.touches.set(touchId, touch);
    for (const node of before?.over ?? []) if (!over.includes(node)) this.dispatch(NodeEvent.OUT, node, touch, touchId);
    for (const node of over) if (!before?.over.includes(node)) this.dispatch(NodeEvent.OVER, node, touch, touchId);
    return touch;
  }

  private bubble(kind: string, chain: readonly DisplayNode[], { x, y }: Touch, touchId: number, delta = 0): void {
    const event = new PointerEvent(kind, chain[0]!, x, y, touchId, delta);
    for (const node of chain) {
      if (event.stopped) return;
      // An earlier listener may have closed the window that the remaining nodes belong to.
      if (!node.displayedInStage) continue;
      event.currentTarget = node;
      node.event(kind, event);
    }
  }

  private dispatch(kind: string, node: DisplayNode, { x, y }: Touch, touchId: number): void {
    if (!node.destroyed) node.event(kind, new PointerEvent(kind, node, x, y, touchId));
  }

  private dispatchDrag(kind: string, node: DisplayNode, touchId: number): void {
    node.event(kind, new PointerEvent(kind, node, this.stage.mouseX, this.stage.mouseY, touchId));
  }
}
