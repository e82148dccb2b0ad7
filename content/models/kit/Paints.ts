import { Color } from 'three';
import type { PictureSource } from '#src/engine/d3/format/index';
import type { Point2 } from './Solid';

export interface Paint {
  readonly color: number;
  /** Metalness, from 0 (cloth, skin) to 1 (bare metal). */
  readonly metal?: number;
  /** Roughness, from 0 (polished) to 1 (dull). */
  readonly rough?: number;
  /** Emissive strength, from 0 to 1. */
  readonly glow?: number;
}

export const paint = (color: number, rest: Omit<Paint, 'color'> = {}): Paint => ({ color, ...rest });

/** Returns an emissive paint. */
export const glowing = (color: number): Paint => paint(color, { glow: 1 });

/** Texels per colour, enough to keep its neighbours from bleeding in. */
const COLUMN = 4;
const SHADES = 8;

/** Shifts shadows towards blue and highlights towards yellow, as under an open sky. */
function shaded(color: Color, light: number): number[] {
  const by = 0.42 + light * 0.98;
  const warm = (light - 0.55) * 0.13;
  // Dark parts keep their saturation, because grey shadows look dirty.
  const grey = color.r * 0.3 + color.g * 0.59 + color.b * 0.11;
  const rich = (part: number): number => grey + (part - grey) * (1.16 - light * 0.22);
  return [rich(color.r) * (by + warm), rich(color.g) * by, rich(color.b) * (by - warm)];
}

const byte = (part: number): number => Math.max(0, Math.min(255, Math.round(part * 255)));

/** A model's palette as two small textures: the colour at each light level, and the surface properties. */
export class Paints {
  private readonly columns: readonly Paint[];

  constructor(paints: Iterable<Paint>) {
    this.columns = [...new Set(paints)];
  }

  /** `shade` runs from 0 (dark) to 1 (light). */
  uv(paint: Paint, shade: number): Point2 {
    const column = this.columns.indexOf(paint);
    return [(column + 0.5) / this.columns.length, (0.5 + Math.min(Math.max(shade, 0), 1) * (SHADES - 1)) / SHADES];
  }

  colors(): PictureSource {
    return this.picture(({ color, glow = 0 }, light) => {
      const base = new Color(color);
      const even = [base.r, base.g, base.b];
      return shaded(base, light).map((part, at) => part * (1 - glow) + even[at]! * glow);
    });
  }

  /** Red is metalness, green is roughness and blue is glow. */
  surfaces(): PictureSource {
    return this.picture(({ metal = 0, rough = metal ? 0.35 : 0.85, glow = 0 }) => [metal, rough, glow]);
  }

  private picture(texel: (paint: Paint, light: number) => readonly number[]): PictureSource {
    const texels: number[] = [];
    for (let row = 0; row < SHADES; row++) {
      for (const paint of this.columns) {
        const one = [...texel(paint, row / (SHADES - 1)).map(byte), 255];
        for (let copy = 0; copy < COLUMN; copy++) texels.push(...one);
      }
    }
    return { width: this.columns.length * COLUMN, height: SHADES, texels };
  }
}
