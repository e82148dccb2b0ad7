/** Red, green and blue from 0 to 255. */
export type Rgb = readonly [number, number, number];

export const rgb = (hex: string): Rgb => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as never;

export const hex = (color: Rgb): string =>
  `#${color
    .map((value) =>
      Math.round(Math.min(255, Math.max(0, value)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

export const mix = (a: Rgb, b: Rgb, share: number): Rgb =>
  a.map((value, i) => value + (b[i]! - value) * share) as never;

const shadow = rgb('#131b33');
const sun = rgb('#fff1cf');

/**
 * Shades a colour for the maps' evening sun. `light` is 1 for flat ground, lower in the shade and higher facing the
 * sun.
 */
export function lit(color: Rgb, light: number): string {
  return hex(light < 1 ? mix(shadow, color, Math.max(0, light) ** 0.8) : mix(color, sun, Math.min(0.6, light - 1)));
}

export const clamp = (value: number): number => Math.min(1, Math.max(0, value));
export const smooth = (from: number, to: number, value: number): number => {
  const at = clamp((value - from) / (to - from));
  return at * at * (3 - 2 * at);
};
