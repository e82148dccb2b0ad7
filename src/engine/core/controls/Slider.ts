/*
 * Turns a pointer position into a stepped value and a value into a knob position. A press makes
 * the slider follow that touch, and each move is converted to local space, then to a fraction of
 * the track, then to a value. The value setter is the single place that rounds, clamps, moves the
 * knob and notifies listeners. The two subclasses supply the conversion between fraction and
 * position, and their two methods must stay inverse to each other.
 */
import { DisplayNode } from '../DisplayNode';
import { type Callback, runCallback } from '../Handler';
import { NodeEvent, type PointerEvent } from '../NodeEvent';
import type { PointerFollower } from '../PointerRouter';
import { stage } from '../Stage';
import { Image } from './Image';
import { lasting } from './lasting';
import { setting } from './setting';

/** Selects a value with a knob on a track. Emits CHANGE at every step and DRAG_END on release. */
abstract class Slider extends DisplayNode implements PointerFollower {
  @setting accessor min = 0;
  @setting accessor max = 100;
  /** Step between values, counted from `min`. */
  @setting accessor step = 1;
  /** Nine-slice margins of the track's pictures. */
  @setting accessor sizeGrid = '';

  protected readonly track = this.addChild(new Image());
  protected readonly filled = this.addChild(new Image());
  protected readonly knob = this.addChild(new Image());
  private current = 0;
  private onChange: Callback;

  constructor() {
    super();
    this.on(NodeEvent.DOWN, this, this.press);
    // Whatever listens to clicks can also be reached by a finger beside it.
    this.on(NodeEvent.CLICK, this, (event: PointerEvent) => event.stopPropagation());
    this.on(NodeEvent.UNDISPLAY, this, () => stage.pointer.removeFollower(this));
    for (const image of [this.track, this.knob]) image.on(NodeEvent.LOADED, this, this.redraw);
  }

  /** Picture of the track. */
  get skin(): string {
    return this.track.skin;
  }
  set skin(path: string) {
    this.track.skin = path;
  }

  /** Picture of the track up to the knob. */
  get fillSkin(): string {
    return this.filled.skin;
  }
  set fillSkin(path: string) {
    this.filled.skin = path;
  }

  get knobSkin(): string {
    return this.knob.skin;
  }
  set knobSkin(path: string) {
    this.knob.skin = path;
  }

  get value(): number {
    return this.current;
  }
  set value(value: number) {
    const { min, max, step } = this;
    const stepped = step > 0 ? min + Math.round((value - min) / step) * step : value;
    // Clamped after rounding, so `max` can be reached even if it is not a whole number of steps
    // away. With min 0, max 10 and step 4, the value 10 rounds to 12 and is cut back to 10.
    const next = Math.max(min, Math.min(max, stepped));
    if (next === this.current || Number.isNaN(next)) return;
    this.current = next;
    // The value is stored and the knob moved before anyone is notified, so listeners see the new
    // state.
    this.placeKnob();
    this.event(NodeEvent.CHANGE, next);
    runCallback(this.onChange, next);
  }

  /** Called with every new value. */
  get changeHandler(): Callback {
    return this.onChange;
  }
  set changeHandler(handler: Callback) {
    this.onChange = lasting(handler);
  }

  redraw(): void {
    this.onSizeChange();
    // Fits the value to a changed range or step: 80 becomes 50, with a CHANGE, once `max` is 50.
    // An unchanged value returns early in the setter, so the knob relies on the layout above.
    this.value = this.current;
  }

  protected override onSizeChange(): void {
    for (const image of [this.track, this.filled]) {
      image.sizeGrid = this.sizeGrid;
      image.size(this.hasWidth ? this.width : Number.NaN, this.hasHeight ? this.height : Number.NaN);
    }
    // Must follow the sizing, because a slider without a set size is measured from its track.
    this.placeKnob();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.track.width;
  }

  protected override measureHeight(): number {
    return this.track.height;
  }

  protected get share(): number {
    return this.max > this.min ? (this.current - this.min) / (this.max - this.min) : 0;
  }

  protected abstract placeKnob(): void;
  /** Returns the fraction of the track at a point in the slider's space. */
  protected abstract shareAt(x: number, y: number): number;

  onPointerMove(stageX: number, stageY: number): void {
    const { x, y } = this.globalToLocal({ x: stageX, y: stageY });
    this.value = this.min + Math.min(1, Math.max(0, this.shareAt(x, y))) * (this.max - this.min);
  }

  onPointerEnd(): void {
    this.event(NodeEvent.DRAG_END);
  }

  private press(event: PointerEvent): void {
    // Keeps the press from a surrounding panel, whose scroll bar would otherwise start following
    // the same touch.
    event.stopPropagation();
    stage.pointer.addFollower(this, event.touchId);
    this.onPointerMove(event.stageX, event.stageY);
  }
}

export class HSlider extends Slider {
  protected placeKnob(): void {
    const { width, height, knob, share } = this;
    // The knob stays within the track: with width 200 and a knob of 20, a share of 0.5 puts it at
    // 90.
    knob.pos(share * (width - knob.width), (height - knob.height) / 2);
    this.filled.fill = share;
  }

  protected shareAt(x: number): number {
    const { width, knob } = this;
    // Half the knob is subtracted so that its centre lands under the pointer. The 1 avoids a
    // division by zero when the knob is as wide as the track.
    return (x - knob.width / 2) / (width - knob.width || 1);
  }
}

/** A vertical slider with its maximum at the top. */
export class VSlider extends Slider {
  protected placeKnob(): void {
    const { width, height, knob, share } = this;
    knob.pos((width - knob.width) / 2, (1 - share) * (height - knob.height));
  }

  protected shareAt(_x: number, y: number): number {
    const { height, knob } = this;
    // Inverse of `placeKnob`: with height 200 and a knob of 20, y = 145 gives 1 - 135 / 180 =
    // 0.25.
    return 1 - (y - knob.height / 2) / (height - knob.height || 1);
  }
}
