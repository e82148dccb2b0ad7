import { Dispatcher } from './Dispatcher';
import type { DisplayNode } from './DisplayNode';
import type { Point, Rect } from './geometry';
import { NodeEvent } from './NodeEvent';

/** Bit flags for `changes`, which tell the renderer what to update for a node. */
export const Change = {
  /** Scale, size and pivot, as well as position and rotation. */
  place: 1,
  /** Visibility, alpha, grey, mask, clip, caching. */
  look: 2,
  content: 4,
  children: 8,
  /** The node was destroyed. */
  gone: 16,
  /** The node is in the `changed` list. */
  listed: 32,
  /** Only position and rotation. */
  move: 64,
} as const;

/** Nodes that have changed since the renderer last emptied this list. */
export const changed: DisplayNode[] = [];

const edges = ['top', 'bottom', 'left', 'right', 'centerX', 'centerY'] as const;
type Edges = Partial<Record<(typeof edges)[number], number>>;
type Distance = number | undefined;

/** A node's shares of its parent's spare height, and the points that they have added to its `y` and `height`. */
interface Stretch {
  sink: number;
  grow: number;
  sunk: number;
  grown: number;
}

const RADIANS = Math.PI / 180;

/** A node's placement in its parent: position, size, scale, rotation and distances to the parent's edges. */
export abstract class Placement extends Dispatcher {
  abstract readonly parent: DisplayNode | null;
  /** Bits of `Change`. */
  changes: number = Change.place | Change.look | Change.content | Change.children;

  /** The height that the children were designed for. They share any extra height: see `sink` and `grow`. */
  layoutHeight: number | undefined = undefined;
  /** The least size of a node that fills its parent. A larger node hangs over the edges: centre it. */
  minWidth = 0;
  minHeight = 0;

  #placeX = 0;
  #placeY = 0;
  #ownWidth = Number.NaN;
  #ownHeight = Number.NaN;
  #factorX = 1;
  #factorY = 1;
  #degrees = 0;
  #pointX = 0;
  #pointY = 0;
  #shareX: Distance;
  #shareY: Distance;
  #edges: Edges | null = null;
  #clip: Rect | null = null;
  #stretch: Stretch | null = null;

  /** Adds the node to the `changed` list. */
  abstract mark(change: number): void;

  get x(): number {
    return this.#placeX;
  }
  set x(x: number) {
    if (x === this.#placeX) return;
    this.#placeX = x;
    this.mark(Change.move);
  }

  get y(): number {
    return this.#placeY;
  }
  set y(y: number) {
    if (y === this.#placeY) return;
    this.#placeY = y;
    this.mark(Change.move);
  }

  /** The explicit width, or the content's if none is set. Setting NaN restores the content's width. */
  get width(): number {
    return Number.isNaN(this.#ownWidth) ? this.measureWidth() : this.#ownWidth;
  }
  set width(width: number) {
    if (Object.is(width, this.#ownWidth)) return;
    this.#ownWidth = width;
    this.onSizeChange();
  }

  get height(): number {
    return Number.isNaN(this.#ownHeight) ? this.measureHeight() : this.#ownHeight;
  }
  set height(height: number) {
    if (Object.is(height, this.#ownHeight)) return;
    this.#ownHeight = height;
    this.onSizeChange();
  }

  /** Whether an explicit width overrides the content's. */
  get hasWidth(): boolean {
    return !Number.isNaN(this.#ownWidth);
  }
  get hasHeight(): boolean {
    return !Number.isNaN(this.#ownHeight);
  }

  get scaleX(): number {
    return this.#factorX;
  }
  set scaleX(scale: number) {
    if (scale === this.#factorX) return;
    this.#factorX = scale;
    this.#replace();
  }

  get scaleY(): number {
    return this.#factorY;
  }
  set scaleY(scale: number) {
    if (scale === this.#factorY) return;
    this.#factorY = scale;
    this.#replace();
  }

  /** Degrees, clockwise. */
  get rotation(): number {
    return this.#degrees;
  }
  set rotation(degrees: number) {
    if (degrees === this.#degrees) return;
    this.#degrees = degrees;
    this.mark(Change.move);
  }

  /** The point of the node that is placed at `x`, `y` and that it rotates around. */
  get pivotX(): number {
    return this.#shareX === undefined ? this.#pointX : this.#shareX * this.width;
  }
  set pivotX(x: number) {
    if (x === this.#pointX) return;
    this.#pointX = x;
    this.#replace();
  }

  get pivotY(): number {
    return this.#shareY === undefined ? this.#pointY : this.#shareY * this.height;
  }
  set pivotY(y: number) {
    if (y === this.#pointY) return;
    this.#pointY = y;
    this.#replace();
  }

  /** The pivot as a fraction of the size. Overrides the pivot in points. */
  get anchorX(): Distance {
    return this.#shareX;
  }
  set anchorX(share: Distance) {
    this.#shareX = given(share);
    this.#replace();
  }

  get anchorY(): Distance {
    return this.#shareY;
  }
  set anchorY(share: Distance) {
    this.#shareY = given(share);
    this.#replace();
  }

  get top(): Distance {
    return this.#edges?.top;
  }
  set top(distance: Distance) {
    this.#setEdge('top', distance);
  }

  get bottom(): Distance {
    return this.#edges?.bottom;
  }
  set bottom(distance: Distance) {
    this.#setEdge('bottom', distance);
  }

  get left(): Distance {
    return this.#edges?.left;
  }
  set left(distance: Distance) {
    this.#setEdge('left', distance);
  }

  get right(): Distance {
    return this.#edges?.right;
  }
  set right(distance: Distance) {
    this.#setEdge('right', distance);
  }

  get centerX(): Distance {
    return this.#edges?.centerX;
  }
  set centerX(distance: Distance) {
    this.#setEdge('centerX', distance);
  }

  get centerY(): Distance {
    return this.#edges?.centerY;
  }
  set centerY(distance: Distance) {
    this.#setEdge('centerY', distance);
  }

  /** The share of the parent's spare height, from 0 to 1, by which the node moves down. */
  get sink(): number {
    return this.#stretch?.sink ?? 0;
  }
  set sink(sink: number) {
    this.#setStretch({ sink });
  }

  /**
   * The share of the parent's spare height by which the node grows. This becomes the spare height for its own children.
   */
  get grow(): number {
    return this.#stretch?.grow ?? 0;
  }
  set grow(grow: number) {
    this.#setStretch({ grow });
  }

  /** Points by which the node is taller than its designed height. */
  get spareHeight(): number {
    if (this.layoutHeight === undefined) return this.#stretch?.grown ?? 0;
    return Math.max(0, this.height - this.layoutHeight);
  }

  /** Clip rectangle in the node's space. The content is shifted so that the rectangle starts at the node's origin. */
  get scrollRect(): Rect | null {
    return this.#clip;
  }
  set scrollRect(rect: Rect | null) {
    this.#clip = rect;
    this.mark(Change.look | Change.place);
  }

  pos(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }

  size(width: number, height: number): this {
    if (Object.is(width, this.#ownWidth) && Object.is(height, this.#ownHeight)) return this;
    this.#ownWidth = width;
    this.#ownHeight = height;
    this.onSizeChange();
    return this;
  }

  scale(x: number, y = x): this {
    this.scaleX = x;
    this.scaleY = y;
    return this;
  }

  /** Converts a point from the node's space to its parent's. */
  toParent({ x, y }: Point): Point {
    const right = (x - this.pivotX - (this.#clip?.x ?? 0)) * this.#factorX;
    const down = (y - this.pivotY - (this.#clip?.y ?? 0)) * this.#factorY;
    if (this.#degrees === 0) return { x: this.#placeX + right, y: this.#placeY + down };
    const sin = Math.sin(this.#degrees * RADIANS);
    const cos = Math.cos(this.#degrees * RADIANS);
    return { x: this.#placeX + right * cos - down * sin, y: this.#placeY + right * sin + down * cos };
  }

  fromParent({ x, y }: Point): Point {
    let right = x - this.#placeX;
    let down = y - this.#placeY;
    if (this.#degrees !== 0) {
      const sin = Math.sin(this.#degrees * RADIANS);
      const cos = Math.cos(this.#degrees * RADIANS);
      [right, down] = [right * cos + down * sin, down * cos - right * sin];
    }
    return {
      x: right / (this.#factorX || Number.MIN_VALUE) + this.pivotX + (this.#clip?.x ?? 0),
      y: down / (this.#factorY || Number.MIN_VALUE) + this.pivotY + (this.#clip?.y ?? 0),
    };
  }

  /** Positions the node according to its distances to the parent's edges. */
  place(): void {
    const edges = this.#edges;
    const { parent } = this;
    if (this.#stretch && parent) this.#takeShare(this.#stretch, parent.spareHeight);
    if (!edges || !parent) return;
    const { top, bottom, left, right, centerX, centerY } = edges;
    if (left !== undefined && right !== undefined) {
      this.width = Math.max(this.minWidth, (parent.width - left - right) / (this.#factorX || 1));
    }
    if (top !== undefined && bottom !== undefined) {
      this.height = Math.max(this.minHeight, (parent.height - top - bottom) / (this.#factorY || 1));
    }
    const x = along(parent.width, this.width * this.#factorX, left, right, centerX);
    const y = along(parent.height, this.height * this.#factorY, top, bottom, centerY);
    if (x !== undefined) this.x = x + this.pivotX * this.#factorX;
    if (y !== undefined) this.y = y + this.pivotY * this.#factorY;
  }

  /** Returns the content's size, which is used if no size is set. */
  protected measureWidth(): number {
    return 0;
  }

  protected measureHeight(): number {
    return 0;
  }

  /** Subclasses must also call this when their measured size changes. */
  protected onSizeChange(): void {
    this.mark(Change.place | Change.content);
    this.place();
    this.event(NodeEvent.RESIZE);
  }

  #replace(): void {
    this.mark(Change.place);
    this.place();
  }

  #setStretch(shares: Partial<Stretch>): void {
    this.#stretch = { sink: 0, grow: 0, sunk: 0, grown: 0, ...this.#stretch, ...shares };
    this.place();
  }

  #takeShare(stretch: Stretch, spare: number): void {
    const down = Math.round(spare * stretch.sink) - stretch.sunk;
    const taller = Math.round(spare * stretch.grow) - stretch.grown;
    // Recorded first, because a new height places the node again.
    stretch.sunk += down;
    stretch.grown += taller;
    this.y += down;
    if (taller !== 0) this.height += taller;
  }

  #setEdge(edge: keyof Edges, distance: Distance): void {
    this.#edges = { ...this.#edges, [edge]: given(distance) };
    this.place();
  }
}

/** Scene files and older callers use NaN or null for "not set". */
const given = (value: number | null | undefined): Distance =>
  value === null || Number.isNaN(value) ? undefined : value;

function along(room: number, size: number, start: Distance, end: Distance, center: Distance): Distance {
  if (center !== undefined) return (room - size) / 2 + center;
  if (start !== undefined) return start;
  return end === undefined ? undefined : room - size - end;
}
