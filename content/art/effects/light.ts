import { Canvas, type Drawing } from '../Canvas';
import { randomOf } from '../random';

// Drawing helpers for the interface's frame animations.

/** Colours of a glow, from its bright core to its fading edge. */
export interface Glow {
  core: string;
  light: string;
  color: string;
}

export const glows = {
  gold: { core: '#fffdf0', light: '#ffe39a', color: '#ffae2b' },
  white: { core: '#ffffff', light: '#e6f2ff', color: '#9fc0e0' },
  green: { core: '#f6ffe8', light: '#b8ff8a', color: '#3fd14a' },
  blue: { core: '#f2fcff', light: '#9fe4ff', color: '#2f9cf5' },
  purple: { core: '#fcf5ff', light: '#d9b0ff', color: '#8f4df5' },
  orange: { core: '#fffaf0', light: '#ffc27a', color: '#ff7a1c' },
  red: { core: '#fff4ee', light: '#ffa08a', color: '#f03a2c' },
} satisfies Record<string, Glow>;

export type Frames = Record<string, Drawing>;
/** Draws one frame; `at` runs from 0 to 1. */
type Draw = (canvas: Canvas, at: number) => void;

function frames(count: number, width: number, height: number, draw: Draw, last: number): Frames {
  const drawn = Array.from({ length: count }, (_, i) => {
    const canvas = new Canvas(width, height);
    draw(canvas, i / last);
    return [String(i).padStart(2, '0'), canvas.drawing];
  });
  return Object.fromEntries(drawn);
}

/** A one-shot animation. Its last frame is drawn with `at` = 1. */
export const once = (count: number, width: number, height: number, draw: Draw): Frames =>
  frames(count, width, height, draw, count - 1);

/** A looping animation. `at` = 1 is left out, because it equals the first frame. */
export const round = (count: number, width: number, height: number, draw: Draw): Frames =>
  frames(count, width, height, draw, count);

export const fastFirst = (at: number): number => 1 - (1 - at) ** 3;
/** Rises from 0 to 1 at the midpoint, then falls back to 0. */
export const hill = (at: number): number => Math.sin(Math.min(1, Math.max(0, at)) * Math.PI);

const polar = (x: number, y: number, angle: number, radius: number): [number, number] => [
  x + Math.cos(angle) * radius,
  y + Math.sin(angle) * radius,
];

/** A soft spot of light. */
export function spot(canvas: Canvas, x: number, y: number, radius: number, { core, light, color }: Glow, opacity = 1) {
  const fill = canvas.radial([core, [0.22, light], [0.5, `${color}88`], [1, `${color}00`]]);
  canvas.circle(x, y, radius, { fill, opacity });
}

/** A bright line with a halo around it. */
export function beam(canvas: Canvas, path: string, width: number, { core, light, color }: Glow, opacity = 1): void {
  if (width <= 0 || opacity <= 0) return;
  canvas.path(path, {
    stroke: color,
    strokeWidth: width * 3,
    opacity: opacity * 0.55,
    filter: canvas.blur(width * 1.3),
  });
  canvas.path(path, { stroke: light, strokeWidth: width * 1.4, opacity });
  canvas.path(path, { stroke: core, strokeWidth: width * 0.6, opacity });
}

export const circlePath = (x: number, y: number, radius: number): string =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`;

/** The glow without its white core, so that it fades to its colour instead of grey. */
export const embers = ({ light, color }: Glow): Glow => ({ core: light, light: color, color });

/** A star with four long points. */
export function star(canvas: Canvas, x: number, y: number, size: number, glow: Glow, opacity = 1, turn = 0): void {
  const waist = size * 0.09;
  const points = Array.from({ length: 8 }, (_, i) =>
    polar(x, y, turn + (i * Math.PI) / 4, i % 2 ? waist : size * (i % 4 ? 0.62 : 1)),
  );
  spot(canvas, x, y, size * 0.62, glow, opacity * 0.8);
  canvas.path(`M${points.map((point) => point.join(' ')).join('L')}Z`, { fill: glow.core, opacity });
}

/** Rays around a point, thin at both ends. */
export function rays(
  canvas: Canvas,
  [x, y]: readonly [number, number],
  {
    count,
    from,
    to,
    turn = 0,
    width = 0.1,
  }: { count: number; from: number; to: number; turn?: number; width?: number },
  { core, light, color }: Glow,
  opacity = 1,
): void {
  const fill = canvas.radial([[0.15, core], [0.45, light], [0.75, `${color}99`], `${color}00`]);
  const path = Array.from({ length: count }, (_, i) => {
    const angle = turn + (i / count) * Math.PI * 2;
    const length = i % 2 ? from + (to - from) * 0.72 : to;
    const points = [
      polar(x, y, angle, from),
      polar(x, y, angle - width, from + (length - from) * 0.35),
      polar(x, y, angle, length),
      polar(x, y, angle + width, from + (length - from) * 0.35),
    ];
    return `M${points.map((point) => point.join(' ')).join('L')}Z`;
  }).join('');
  canvas.path(path, { fill, opacity: opacity * 0.7, filter: canvas.blur(3.5) });
  canvas.path(path, { fill, opacity });
}

/** Sparks that fly out of a point and slow down. */
export function sparks(canvas: Canvas, x: number, y: number, radius: number, at: number, glow: Glow, count = 16): void {
  const pick = randomOf(count * 7 + 3);
  for (let i = 0; i < count; i++) {
    const angle = (i / count) * Math.PI * 2 + pick(-0.2, 0.2);
    const reach = radius * pick(0.55, 1);
    const life = pick(0.7, 1);
    const size = pick(3, 6.5);
    if (at >= life) continue;
    const far = reach * fastFirst(at / life);
    const fade = 1 - at / life;
    const [headX, headY] = polar(x, y, angle, far);
    const [tailX, tailY] = polar(x, y, angle, far * (0.72 + 0.28 * (at / life)));
    beam(canvas, `M${tailX} ${tailY}L${headX} ${headY}`, size * 0.32 * fade, glow, fade);
    spot(canvas, headX, headY, size * 1.6, glow, fade);
  }
}
