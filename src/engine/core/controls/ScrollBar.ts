import { DisplayNode } from '../DisplayNode';
import { Ease } from '../Ease';
import type { Point } from '../geometry';
import { type Callback, runCallback } from '../Handler';
import { NodeEvent, type PointerEvent } from '../NodeEvent';
import type { PointerFollower } from '../PointerRouter';
import { stage } from '../Stage';
import { services } from '../services';
import { timer } from '../Timer';
import { Tween } from '../Tween';
import { Image } from './Image';
import { ScrollMotion } from './ScrollMotion';
import { setting } from './setting';

const SHORTEST_THUMB = 40;
/** A wheel turns in steps. It has come to rest after a pause of this many milliseconds. */
const WHEEL_PAUSE = 150;
/** Extra hit area around the thumb, in points. */
const NEAR = 8;

class Thumb extends Image {
  override hitsSelf(x: number, y: number): boolean {
    return x >= -NEAR && y >= -NEAR && x < this.width + NEAR && y < this.height + NEAR;
  }
}

/**
 * Scrolls its `target` by touch, wheel, thumb or code, and shows the position. Emits CHANGE on every move, DRAG_START,
 * DRAG_END, and SCROLL_END when it comes to rest.
 */
export class ScrollBar extends DisplayNode implements PointerFollower {
  /** Picture of the thumb, whose ends keep their shape. Without one the bar still scrolls. */
  @setting accessor skin = '';
  @setting accessor sizeGrid = '';
  /** Never shows the thumb. */
  @setting accessor hide = false;
  /** Length of the thumb as a fraction of the bar. */
  @setting accessor thumbPercent = 1;
  /** Size of one scroll step, such as a line of a list. */
  scrollSize = 40;
  /** Maximum overscroll in points. */
  elasticDistance = 160;
  /** Whether scrolling continues after the release. */
  inertia = true;
  touchScrollEnable = true;
  mouseWheelEnable = true;

  private static dragged: ScrollBar | null = null;
  private readonly motion = new ScrollMotion(this);
  private readonly thumb = this.addChild(new Thumb());
  private lowest = 0;
  private highest = 0;
  private position = 0;
  private scrolled: DisplayNode | null = null;
  private touchId = 0;
  private held: { x: number; y: number } | null = null;
  /** Offset within the thumb at which the pointer grabbed it, or null. */
  private grip: number | null = null;
  /** True from the start of a drag, or a turn of the wheel, until the movement has stopped. */
  private isScrolling = false;

  constructor(readonly vertical: boolean) {
    super();
    this.mouseThrough = true;
    this.on(NodeEvent.UNDISPLAY, this, this.stopScroll);
    this.thumb.on(NodeEvent.DOWN, this, this.grab);
  }

  /** The node whose touch and wheel events scroll this bar. */
  get target(): DisplayNode | null {
    return this.scrolled;
  }
  set target(target: DisplayNode | null) {
    this.scrolled?.off(NodeEvent.DOWN, this, this.press).off(NodeEvent.WHEEL, this, this.turn);
    this.scrolled = target;
    target?.on(NodeEvent.DOWN, this, this.press).on(NodeEvent.WHEEL, this, this.turn);
  }

  get min(): number {
    return this.lowest;
  }
  set min(min: number) {
    this.lowest = min;
    this.keepInRange();
  }

  get max(): number {
    return this.highest;
  }
  set max(max: number) {
    this.highest = max;
    this.keepInRange();
  }

  /** Clamped to the range; only dragging can overscroll. */
  get value(): number {
    return this.position;
  }
  set value(value: number) {
    this.moveTo(Math.max(this.lowest, Math.min(this.highest, value)));
  }

  /** Like `value`, but not clamped. */
  get freeValue(): number {
    return this.position;
  }
  set freeValue(value: number) {
    this.moveTo(value);
  }

  get isDragging(): boolean {
    return ScrollBar.dragged === this;
  }

  /** Aligns the bar with the edge of `target`, which must be its parent, and scrolls that node. */
  serve(target: DisplayNode): this {
    this.target = target;
    this.right = 0;
    this.bottom = 0;
    if (this.vertical) this.top = 0;
    else this.left = 0;
    return this;
  }

  /** Sets the range and the thumb size from the content length and the visible length. */
  fit(length: number, shown: number): void {
    this.thumbPercent = length > 0 ? Math.min(1, shown / length) : 1;
    this.max = Math.max(0, length - shown);
  }

  /** Scrolls smoothly from the current position. */
  tweenTo(value: number, ms: number, done?: Callback): void {
    this.halt();
    const end = Math.max(this.lowest, Math.min(this.highest, value));
    Tween.to(this, { freeValue: end }, ms, Ease.quadOut, () => {
      // The range may have become shorter meanwhile.
      this.value = this.position;
      runCallback(done);
    });
  }

  /** Stops all movement, including a drag. */
  stopScroll(): void {
    this.halt();
    this.value = this.position;
  }

  private halt(): void {
    timer.clear(this, this.glide);
    timer.clear(this, this.rest);
    Tween.clearAll(this);
    this.motion.stop();
    this.held = null;
    this.grip = null;
    this.isScrolling = false;
    stage.pointer.removeFollower(this);
    if (this.isDragging) ScrollBar.dragged = null;
  }

  redraw(): void {
    const { thumb, vertical } = this;
    thumb.visible = !this.hide && this.skin !== '' && this.highest > this.lowest;
    if (!thumb.visible) return;
    const room = vertical ? this.height : this.width;
    const length = Math.min(room, Math.max(SHORTEST_THUMB, room * this.thumbPercent));
    const share = Math.min(1, Math.max(0, (this.position - this.lowest) / (this.highest - this.lowest)));
    const at = (room - length) * share;
    thumb.skin = this.skin;
    thumb.sizeGrid = this.sizeGrid || this.endsOf(thumb);
    thumb.pos(vertical ? 0 : at, vertical ? at : 0);
    thumb.size(vertical ? Number.NaN : length, vertical ? length : Number.NaN);
  }

  onPointerMove(x: number, y: number): void {
    const { scrolled, held, grip } = this;
    if (grip !== null) this.value = this.valueAt(this.along({ x, y }) - grip);
    if (!scrolled || !held) return;
    const at = scrolled.globalToLocal({ x, y });
    const along = this.vertical ? held.y - at.y : held.x - at.x;
    if (!this.isDragging) {
      const across = this.vertical ? at.x - held.x : at.y - held.y;
      if (Math.hypot(along, across) < stage.pointer.tremor) return;
      // Ignore a drag across this bar, or one that an inner bar has already taken.
      if (Math.abs(across) > Math.abs(along) || ScrollBar.dragged) {
        this.onPointerEnd();
        return;
      }
      ScrollBar.dragged = this;
      this.isScrolling = true;
      Tween.clearAll(this);
      stage.pointer.cancelClick(this.touchId);
      this.event(NodeEvent.DRAG_START);
    }
    this.held = at;
    this.moveTo(this.motion.drag(this.position, along));
  }

  onPointerEnd(): void {
    stage.pointer.removeFollower(this);
    this.held = null;
    this.grip = null;
    this.motion.release();
    if (!this.isDragging) return;
    ScrollBar.dragged = null;
    this.event(NodeEvent.DRAG_END);
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.thumb.width;
  }

  protected override measureHeight(): number {
    return this.thumb.height;
  }

  /** The bar is as thick as its thumb. */
  protected override childChanged(): void {
    this.place();
  }

  private endsOf(thumb: Image): string {
    const { width = 0, height = 0 } = services.pictures.get(thumb.skin) ?? {};
    const end = Math.max(0, Math.floor(((this.vertical ? height : width) - 1) / 2));
    return this.vertical ? `${end},0,${end},0` : `0,${end},0,${end}`;
  }

  private keepInRange(): void {
    if (!this.held && !this.motion.isMoving) this.value = this.position;
    this.redraw();
  }

  private moveTo(value: number): void {
    if (value === this.position || Number.isNaN(value)) return;
    this.position = value;
    this.redraw();
    this.event(NodeEvent.CHANGE, value);
  }

  private press(event: PointerEvent): void {
    if (!this.touchScrollEnable || this.highest <= this.lowest || !this.scrolled || this.grip !== null) return;
    // A touch that stops a gliding list must not click what is under the finger, unless it has nearly come to rest.
    if (this.isScrolling && this.motion.distanceLeft(this.position) > stage.pointer.tremor) {
      stage.pointer.cancelClick(event.touchId);
    }
    this.touchId = event.touchId;
    this.held = this.scrolled.globalToLocal({ x: event.stageX, y: event.stageY });
    this.follow(event.touchId);
  }

  private grab({ stageX, stageY, touchId }: PointerEvent): void {
    this.stopScroll();
    const { thumb, vertical } = this;
    this.grip = this.along({ x: stageX, y: stageY }) - (vertical ? thumb.y : thumb.x);
    ScrollBar.dragged = this;
    this.isScrolling = true;
    stage.pointer.cancelClick(touchId);
    this.follow(touchId);
    this.event(NodeEvent.DRAG_START);
  }

  private follow(touchId: number): void {
    this.motion.hold();
    timer.clear(this, this.rest);
    stage.pointer.addFollower(this, touchId);
    timer.frameLoop(1, this, this.glide);
  }

  /** Converts a stage point to a distance along the bar. */
  private along(point: Point): number {
    const { x, y } = this.globalToLocal(point);
    return this.vertical ? y : x;
  }

  /** Returns the value that puts the thumb's start at this distance. */
  private valueAt(start: number): number {
    const { thumb, vertical, lowest, highest } = this;
    const room = vertical ? this.height - thumb.height : this.width - thumb.width;
    return lowest + (start / (room || 1)) * (highest - lowest);
  }

  private turn(event: PointerEvent): void {
    if (!this.mouseWheelEnable || this.highest <= this.lowest) return;
    event.stopPropagation();
    this.stopScroll();
    this.value += event.delta;
    this.isScrolling = true;
    timer.once(WHEEL_PAUSE, this, this.rest);
  }

  private rest(): void {
    this.isScrolling = false;
    this.event(NodeEvent.SCROLL_END);
  }

  private glide(): void {
    this.moveTo(this.motion.step(this.position, stage.frameTime));
    if (this.held || this.motion.isMoving) return;
    timer.clear(this, this.glide);
    if (this.isScrolling) this.rest();
  }
}

export class VScrollBar extends ScrollBar {
  constructor() {
    super(true);
  }
}

export class HScrollBar extends ScrollBar {
  constructor() {
    super(false);
  }
}
