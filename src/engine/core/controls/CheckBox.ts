import { NodeEvent } from '../NodeEvent';
import { Button } from './Button';
import type { Label } from './Label';

const GAP = 10;

/** A check mark with a label to its right; both are clickable. A click toggles it and emits CHANGE. */
export class CheckBox extends Button {
  protected override click(): void {
    this.selected = !this.selected;
    this.event(NodeEvent.CHANGE, this.selected);
    super.click();
  }

  protected override placeCaption(caption: Label): void {
    caption.pos(this.pictureSize.width + GAP, (this.height - caption.height) / 2);
  }

  /** The mark keeps its aspect ratio when a height is set. */
  protected override get pictureSize(): { width: number; height: number } {
    const { height } = this;
    const natural = super.measureHeight();
    return { width: natural > 0 ? (super.measureWidth() * height) / natural : 0, height };
  }

  protected override measureWidth(): number {
    const { caption } = this;
    return this.pictureSize.width + (caption?.text ? GAP + caption.width : 0);
  }

  protected override childChanged(): void {
    if (!this.hasWidth) super.onSizeChange();
  }

  protected override showValue(value: string | number | boolean): void {
    if (typeof value === 'boolean') this.selected = value;
    else super.showValue(value);
  }
}

/** A radio button: a click selects it, and only selecting another one deselects it. */
export class Radio extends CheckBox {
  protected override click(): void {
    if (!this.selected) super.click();
  }
}
