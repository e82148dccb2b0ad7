import type { View3D } from '../Content';
import { DisplayNode } from '../DisplayNode';

/** Shows a 3D view among the 2D nodes: its render texture if the node has a size, otherwise the scene itself. */
export class D3View extends DisplayNode {
  private shown: View3D | null = null;

  get view(): View3D | null {
    return this.shown;
  }
  set view(view: View3D | null) {
    this.shown = view;
    this.redraw();
  }

  redraw(): void {
    const { shown: draw, width, height } = this;
    if (!draw) this.content = null;
    else if (this.hasWidth && this.hasHeight) this.content = { kind: 'texture3d', draw, width, height };
    else this.content = { kind: 'scene3d', draw };
  }

  protected override onSizeChange(): void {
    this.redraw();
    super.onSizeChange();
  }
}
