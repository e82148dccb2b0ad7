import { RenderContainer } from 'pixi.js';
import { View3D } from '#d3';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** Draws a 3D scene between 2D nodes. Masks, filters and caches of its parents do not apply to it. */
export class Scene3DDrawing implements Drawing {
  readonly display = new RenderContainer({ render: () => this.render() });
  private view: View3D | null = null;

  constructor(private readonly tools: Tools) {}

  show({ draw }: ContentOf<'scene3d'>): void {
    this.view = draw instanceof View3D ? draw : null;
  }

  destroy(): void {
    this.view = null;
    this.display.destroy();
  }

  private render(): void {
    const { view } = this;
    if (view) this.tools.canvas.interleave3D(() => this.tools.solid.draw(view));
  }
}
