/*
 * Replays a list of commands into one pixi `Graphics`, which is cleared and drawn anew on each
 * `show`. A picture that is not loaded yet is left out; once it arrives, the whole list is shown
 * again, so that the picture keeps its place in the order of the shapes.
 */
import { Graphics } from 'pixi.js';
import { type Shape, services } from '#engine';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** Draws the rectangles, circles, lines and pictures of a `Graphics`. */
export class ShapesDrawing implements Drawing {
  readonly display = new Graphics();
  private shown: readonly Shape[] = [];

  constructor(private readonly tools: Tools) {}

  show({ commands }: ContentOf<'shapes'>): void {
    this.shown = commands;
    this.display.clear();
    for (const shape of commands) this.draw(shape);
  }

  destroy(): void {
    this.shown = [];
    this.display.destroy();
  }

  private draw(shape: Shape): void {
    const { display } = this;
    if (shape.kind === 'picture') {
      this.drawPicture(shape);
      return;
    }
    if (shape.kind === 'circle') display.circle(shape.x, shape.y, shape.radius);
    else if (shape.kind === 'line') display.moveTo(shape.from.x, shape.from.y).lineTo(shape.to.x, shape.to.y);
    else display.rect(shape.x, shape.y, shape.width, shape.height);
    if (shape.fill) display.fill(shape.fill);
    // The stroke comes after the fill and so lies on top of it.
    if (shape.line) display.stroke({ color: shape.line, width: shape.lineWidth ?? 1 });
  }

  private drawPicture({ path, x, y, width, height }: Extract<Shape, { kind: 'picture' }>): void {
    const picture = services.pictures.get(path);
    if (picture) {
      this.display.texture(this.tools.textures.of(picture), 0xffffff, x, y, width, height);
      return;
    }
    const { shown } = this;
    services.pictures.load(path, (loaded) => {
      // Lists are compared by identity: if `show` got another list in the meantime, or `destroy`
      // put a new empty one here, the late picture draws nothing.
      if (loaded && this.shown === shown) this.show({ kind: 'shapes', commands: shown });
    });
  }
}
