import type { Shape } from './Content';
import { boundsOf, type Point, type Rect, union } from './geometry';

type Color = string | null | undefined;

const style = (fill: Color, line: Color, lineWidth: number) => ({
  ...(fill && { fill }),
  ...(line && lineWidth > 0 && { line, lineWidth }),
});

const pairs = (numbers: readonly number[]): Point[] =>
  Array.from({ length: numbers.length >> 1 }, (_, i) => ({ x: numbers[i * 2]!, y: numbers[i * 2 + 1]! }));

function shapeBounds(shape: Shape): Rect {
  if (shape.kind === 'poly') return boundsOf(pairs(shape.points));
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

  drawRoundRect(
    x: number,
    y: number,
    width: number,
    height: number,
    radius: number,
    fill: Color,
    line?: Color,
    lineWidth = 1,
  ): this {
    return this.draw({ kind: 'rect', x, y, width, height, radius, ...style(fill, line, lineWidth) });
  }

  drawCircle(x: number, y: number, radius: number, fill: Color, line?: Color, lineWidth = 1): this {
    return this.draw({ kind: 'circle', x, y, radius, ...style(fill, line, lineWidth) });
  }

  drawLine(fromX: number, fromY: number, toX: number, toY: number, line: string, lineWidth = 1): this {
    return this.draw({ kind: 'poly', points: [fromX, fromY, toX, toY], closed: false, line, lineWidth });
  }

  /** `points` are x0, y0, x1, y1 … relative to (x, y). */
  drawPoly(x: number, y: number, points: readonly number[], fill: Color, line?: Color, lineWidth = 1): this {
    const moved = points.map((value, i) => value + (i % 2 ? y : x));
    return this.draw({ kind: 'poly', points: moved, closed: true, ...style(fill, line, lineWidth) });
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
    this.shapes = [...this.shapes, shape];
    this.onChange();
    return this;
  }
}
