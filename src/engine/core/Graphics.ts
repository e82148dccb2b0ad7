/*
 * Collects shapes for a node and reports each change through the callback given to the
 * constructor. The draw methods build plain shape records and pass them to one private method,
 * which stores them and then notifies. Readers take the list from `commands` or ask for the
 * rectangle around it.
 */
import type { Shape } from './Content';
import { boundsOf, type Rect, union } from './geometry';

type Color = string | null | undefined;

/**
 * Leaves out the keys of an absent colour. A line needs both a colour and a width above 0.
 */
const style = (fill: Color, line: Color, lineWidth: number) => ({
  ...(fill && { fill }),
  ...(line && lineWidth > 0 && { line, lineWidth }),
});

function shapeBounds(shape: Shape): Rect {
  if (shape.kind === 'line') return boundsOf([shape.from, shape.to]);
  // Rectangles and pictures already have the fields of a `Rect`. Line widths are not counted for
  // any shape.
  if (shape.kind !== 'circle') return shape;
  const { x, y, radius } = shape;
  return { x: x - radius, y: y - radius, width: radius * 2, height: radius * 2 };
}

/** A node's vector drawing: a list of shapes in drawing order. */
export class Graphics {
  private shapes: readonly Shape[] = [];

  constructor(private readonly onChange: () => void) {}

  get commands(): readonly Shape[] {
    return this.shapes;
  }

  drawRect(x: number, y: number, width: number, height: number, fill: Color, line?: Color, lineWidth = 1): this {
    return this.draw({ kind: 'rect', x, y, width, height, ...style(fill, line, lineWidth) });
  }

  drawCircle(x: number, y: number, radius: number, fill: Color, line?: Color, lineWidth = 1): this {
    return this.draw({ kind: 'circle', x, y, radius, ...style(fill, line, lineWidth) });
  }

  drawLine(fromX: number, fromY: number, toX: number, toY: number, line: string, lineWidth = 1): this {
    return this.draw({ kind: 'line', from: { x: fromX, y: fromY }, to: { x: toX, y: toY }, line, lineWidth });
  }

  drawPicture(path: string, x: number, y: number, width: number, height: number): this {
    return this.draw({ kind: 'picture', path, x, y, width, height });
  }

  clear(): this {
    if (this.shapes.length > 0) {
      this.shapes = [];
      this.onChange();
    }
    return this;
  }

  getBounds(): Rect {
    return this.shapes.map(shapeBounds).reduce(union, { x: 0, y: 0, width: 0, height: 0 });
  }

  private draw(shape: Shape): this {
    // Replaces the array, so a list read earlier from `commands` stays unchanged. It is stored
    // before the callback runs.
    this.shapes = [...this.shapes, shape];
    this.onChange();
    return this;
  }
}
