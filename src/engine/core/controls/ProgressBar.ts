/*
 * Stacks two pictures of the same set size and shows the front one only up to the current
 * fraction. Setting the value updates that fill and then emits CHANGE, while a new skin, size or
 * loaded bar picture lays both pictures out again.
 */
import { DisplayNode } from '../DisplayNode';
import { NodeEvent } from '../NodeEvent';
import { Image } from './Image';
import { setting } from './setting';

/** A bar filled to a fraction of its length. Emits CHANGE. */
export class ProgressBar extends DisplayNode {
  /** Nine-slice margins of both pictures. */
  @setting accessor sizeGrid = '';

  private readonly back = this.addChild(new Image());
  private readonly bar = this.addChild(new Image());
  private share = 1;

  constructor() {
    super();
    this.bar.on(NodeEvent.LOADED, this, this.redraw);
  }

  /** Picture of the full bar. */
  get skin(): string {
    return this.bar.skin;
  }
  set skin(path: string) {
    this.bar.skin = path;
    this.redraw();
  }

  /** Picture behind the bar. */
  get backSkin(): string {
    return this.back.skin;
  }
  set backSkin(path: string) {
    this.back.skin = path;
    this.redraw();
  }

  /** Progress from 0 to 1. */
  get value(): number {
    return this.share;
  }
  set value(value: number) {
    const share = Math.min(1, Math.max(0, value));
    // NaN passes through the clamping above, so it is dropped here and the last valid progress
    // stays.
    if (share === this.share || Number.isNaN(share)) return;
    this.share = share;
    this.bar.fill = share;
    this.event(NodeEvent.CHANGE, share);
  }

  redraw(): void {
    this.onSizeChange();
  }

  protected override onSizeChange(): void {
    for (const image of [this.back, this.bar]) {
      image.sizeGrid = this.sizeGrid;
      // NaN leaves a dimension unset, so the picture's own size applies and `measureWidth` and
      // `measureHeight` can read it back.
      image.size(this.hasWidth ? this.width : Number.NaN, this.hasHeight ? this.height : Number.NaN);
    }
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return Math.max(this.back.width, this.bar.width);
  }

  protected override measureHeight(): number {
    return Math.max(this.back.height, this.bar.height);
  }

  protected override showValue(value: string | number | boolean): void {
    // Text such as '0.4' becomes 0.4; text that is no number becomes NaN, which the setter
    // ignores.
    this.value = Number(value);
  }
}
