import type { Content, Picture, View3D } from '../Content';
import type { Rect } from '../geometry';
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
  /** Cuts a picture that is too high for the node, instead of squeezing it. 0 keeps its top, 1 its bottom. */
  @setting accessor crop: number | undefined = undefined;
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
      ...(!grid && (fill < 1 || this.crop !== undefined) && { part: this.shownPart(source.picture) }),
    });
  }

  private shownPart(picture: Picture): Rect {
    const { width, height, fill, crop } = this;
    const shown = crop === undefined ? picture.height : Math.min(picture.height, (picture.width * height) / width);
    return { x: 0, y: (picture.height - shown) * (crop ?? 0), width: picture.width * fill, height: shown };
  }
}
