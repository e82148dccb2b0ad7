import { partition } from 'es-toolkit';

/** A picture of the content pack before it is rasterised. */
export interface Drawing {
  readonly width: number;
  readonly height: number;
  readonly svg: string;
}

export type Point = readonly [x: number, y: number];
export type Stop = string | readonly [at: number, color: string];

export interface Paint {
  fill?: string;
  stroke?: string;
  strokeWidth?: number;
  opacity?: number;
  filter?: string;
  transform?: string;
  clip?: string;
  blend?: 'screen' | 'multiply' | 'overlay' | 'soft-light' | 'color-dodge';
}

/** Collects shapes and the gradients and filters they use. Light always falls from above, a little from the left. */
export class Canvas {
  private readonly defs: string[] = [];
  private readonly body: string[] = [];
  private readonly softFilters = new Map<string, { readonly steps: string; readonly reach: number }>();

  constructor(
    readonly width: number,
    readonly height: number,
  ) {}

  /** A gradient over the shape's box: downwards, or turned by `angle` degrees. */
  linear(stops: readonly Stop[], angle = 90): string {
    const turn = `gradientTransform="rotate(${angle} 0.5 0.5)"`;
    return this.define('linearGradient', turn, stopsOf(stops));
  }

  /** Like `linear`, but between two points in canvas coordinates. */
  between([x1, y1]: Point, [x2, y2]: Point, stops: readonly Stop[]): string {
    const line = `gradientUnits="userSpaceOnUse" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"`;
    return this.define('linearGradient', line, stopsOf(stops));
  }

  /** A horizontal gradient that fades out at both ends. `from` is the fraction of the width that each fade takes. */
  fading(color: string, from: number, strength = 'ff'): string {
    const full = color + strength;
    return this.between([0, 0], [this.width, 0], [`${color}00`, [from, full], [1 - from, full], `${color}00`]);
  }

  radial(stops: readonly Stop[], [x, y]: Point = [0.5, 0.5], radius = 0.5): string {
    return this.define('radialGradient', `cx="${x}" cy="${y}" r="${radius}"`, stopsOf(stops));
  }

  blur(deviation: number | string): string {
    const widest = Math.max(...String(deviation).split(' ').map(Number));
    return this.soft(`<feGaussianBlur stdDeviation="${deviation}"/>`, widest * 3);
  }

  shadow(dx: number, dy: number, deviation: number, color: string, opacity = 1): string {
    const drop = `<feDropShadow dx="${dx}" dy="${dy}" stdDeviation="${deviation}" flood-color="${color}" flood-opacity="${opacity}"/>`;
    return this.soft(drop, deviation * 3 + Math.max(Math.abs(dx), Math.abs(dy)));
  }

  filter(steps: string, area = 'x="-20%" y="-20%" width="140%" height="140%"'): string {
    return this.define('filter', area, steps);
  }

  /** Clips to a path. */
  clip(path: string): string {
    return this.define('clipPath', '', `<path d="${path}"/>`);
  }

  path(d: string, paint: Paint): this {
    this.body.push(`<path d="${d}" ${attributes(this.fitted(paint, boxOf(d)))}/>`);
    return this;
  }

  rect(x: number, y: number, width: number, height: number, paint: Paint & { radius?: number }): this {
    const { radius = 0, ...rest } = paint;
    const look = attributes(this.fitted(rest, [x, y, x + width, y + height]));
    this.body.push(`<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" ${look}/>`);
    return this;
  }

  circle(x: number, y: number, radius: number, paint: Paint): this {
    return this.ellipse(x, y, radius, radius, paint);
  }

  ellipse(x: number, y: number, rx: number, ry: number, paint: Paint): this {
    const look = attributes(this.fitted(paint, [x - rx, y - ry, x + rx, y + ry]));
    this.body.push(`<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${look}/>`);
    return this;
  }

  /** Wraps the shapes that `draw` adds in one group. */
  group(paint: Paint, draw: () => void): this {
    const start = this.body.length;
    draw();
    const shapes = this.body.splice(start);
    this.body.push(`<g ${attributes(paint)}>${shapes.join('')}</g>`);
    return this;
  }

  /** Places another drawing, scaled to `width`. */
  place(drawing: Drawing, x: number, y: number, width = drawing.width, paint: Paint = {}): this {
    const scale = width / drawing.width;
    const prefix = `d${this.body.length}${this.defs.length}`;
    const svg = drawing.svg.replaceAll(/(id="|url\(#)/g, `$1${prefix}`);
    this.body.push(`<g ${attributes(paint)}><g transform="translate(${x} ${y}) scale(${scale})">${svg}</g></g>`);
    return this;
  }

  get drawing(): Drawing {
    const svg = `<defs>${this.defs.join('')}</defs>${this.body.join('')}`;
    return { width: this.width, height: this.height, svg };
  }

  /** Defines a filter that changes nothing further than `reach` from a shape. */
  private soft(steps: string, reach: number): string {
    const filter = this.define('filter', 'x="-50%" y="-50%" width="200%" height="200%"', steps);
    this.softFilters.set(filter, { steps, reach });
    return filter;
  }

  /** Fits a soft filter to a large shape: a filter takes time for its whole area, and most reach only a few pixels. */
  private fitted(paint: Paint, box: Box | undefined): Paint {
    const soft = this.softFilters.get(paint.filter ?? '');
    if (!soft || !box) return paint;
    const reach = soft.reach + (paint.strokeWidth ?? 0) / 2 + 1;
    const [left, top, right, bottom] = box;
    const [width, height] = [right - left, bottom - top];
    if (reach > Math.min(width, height) / 3) return paint;
    const area = `x="${left - reach}" y="${top - reach}" width="${width + 2 * reach}" height="${height + 2 * reach}"`;
    return { ...paint, filter: this.define('filter', `filterUnits="userSpaceOnUse" ${area}`, soft.steps) };
  }

  private define(tag: string, settings: string, inner: string): string {
    const id = `g${this.defs.length}`;
    this.defs.push(`<${tag} id="${id}" ${settings}>${inner}</${tag}>`);
    return `url(#${id})`;
  }
}

type Box = readonly [left: number, top: number, right: number, bottom: number];

/** Returns the box around a path's points, unless some of its commands are relative or take more than points. */
function boxOf(d: string): Box | undefined {
  if (/[^MLQCTSZ\d\s.,e-]/.test(d)) return undefined;
  const numbers = d.match(/-?[\d.]+(?:e-?\d+)?/g)?.map(Number) ?? [];
  const [x, y] = partition(numbers, (_, index) => index % 2 === 0);
  return [Math.min(...x), Math.min(...y), Math.max(...x), Math.max(...y)];
}

function stopsOf(stops: readonly Stop[]): string {
  return stops
    .map((stop, i) => (typeof stop === 'string' ? ([i / Math.max(1, stops.length - 1), stop] as const) : stop))
    .map(([at, color]) => {
      const [, rgb = color, alpha] = /^(#[\da-f]{6})([\da-f]{2})$/i.exec(color) ?? [];
      const opacity = alpha ? ` stop-opacity="${(Number.parseInt(alpha, 16) / 255).toFixed(3)}"` : '';
      return `<stop offset="${at}" stop-color="${rgb}"${opacity}/>`;
    })
    .join('');
}

function attributes({ fill = 'none', stroke, strokeWidth, opacity, filter, transform, clip, blend }: Paint): string {
  const values = {
    fill,
    stroke,
    'stroke-width': strokeWidth,
    'stroke-linejoin': stroke && 'round',
    opacity,
    filter,
    transform,
    'clip-path': clip,
    style: blend && `mix-blend-mode:${blend}`,
  };
  const given = Object.entries(values).filter(([, value]) => value !== undefined && value !== '');
  return given.map(([name, value]) => `${name}="${value}"`).join(' ');
}

export const polygon = (points: readonly Point[]): string => `M${points.map(([x, y]) => `${x} ${y}`).join('L')}Z`;

/** A rectangle with its corners cut off; the four cuts run clockwise from the upper left. */
export function cut(x: number, y: number, width: number, height: number, ...cuts: number[]): string {
  const [a = 0, b = a, c = a, d = b] = cuts;
  const [right, bottom] = [x + width, y + height];
  return polygon([
    [x + a, y],
    [right - b, y],
    [right, y + b],
    [right, bottom - c],
    [right - c, bottom],
    [x + d, bottom],
    [x, bottom - d],
    [x, y + a],
  ]);
}
