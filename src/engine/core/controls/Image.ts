import type { Content, View3D } from '../Content';
import { NodeEvent } from '../NodeEvent';
import { drawPicture, readGrid } from './Skin';
import { Skinned } from './Skinned';
import { setting } from './setting';

/** Shows a picture by path. Has the picture's size unless a size is set. */
export class Image extends Skinned {
  /** Nine-slice margins "top,right,bottom,left". A fifth value of 1 tiles the picture instead of stretching it. */
  @setting accessor sizeGrid = '';
  /** Fraction of the width that is drawn, from the left. */
  @setting accessor fill = 1;
  /** Colour that the picture is multiplied with, such as "#ff8080". */
  @setting accessor color = '';
  /** A 3D camera's render texture, shown instead of the skin. */
  @setting accessor texture3d: View3D | null = null;

  redraw(): void {
    this.content = this.draw();
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }

  protected override measureWidth(): number {
    return this.source.picture?.width ?? 0;
  }

  protected override measureHeight(): number {
    return this.source.picture?.height ?? 0;
  }

  protected override showValue(value: string | number | boolean): void {
    this.skin = String(value);
  }

  protected override onPicture(): void {
    if (this.hasWidth && this.hasHeight) this.redraw();
    else this.onSizeChange();
    if (this.source.picture) this.event(NodeEvent.LOADED);
  }

  private draw(): Content | null {
    const { width, height, fill, texture3d, source } = this;
    if (texture3d) return { kind: 'texture3d', draw: texture3d, width, height };
    if (!source.picture || fill <= 0) return null;
    const grid = readGrid(this.sizeGrid);
    return drawPicture(source.picture, {
      width: width * Math.min(1, fill),
      height,
      ...(grid && { grid }),
      ...(this.color && { tint: Number.parseInt(this.color.replace(/^(#|0x)/, ''), 16) }),
      ...(!grid &&
        fill < 1 && { part: { x: 0, y: 0, width: source.picture.width * fill, height: source.picture.height } }),
    });
  }
}
