import type { BufferGeometry } from 'three';
import { pack } from './packing';
import type { TextureFile } from './types';

/** Width of each colour in texels, so that neighbouring colours do not bleed in. */
const columnWidth = 4;
const shades = 8;
const maxColors = 200;

type Rgb = readonly [number, number, number];

/** Darker shades shift towards blue and lighter ones towards yellow, as in daylight. */
const shadeOf = ([red, green, blue]: Rgb, light: number): Rgb => {
  const by = 0.55 + light * 0.75;
  const warm = (light - 0.5) * 0.12;
  return [red * (by + warm), green * by, blue * (by - warm)];
};

/**
 * Bakes the vertex colours of meshes into one small texture, since most of the game's materials ignore vertex colours.
 * Each colour gets lighter towards the top; a mesh's `shade` channel picks the row (0 dark, 0.5 unchanged, 1 light).
 */
export class Palette {
  private readonly columns = new Map<string, Rgb>();

  get isEmpty(): boolean {
    return this.columns.size === 0;
  }

  /** Returns texture coordinates that replace the mesh's colours. Each triangle should have a single colour. */
  coordinates(geometry: BufferGeometry): Float32Array {
    const { color, shade } = geometry.attributes;
    const uv = new Float32Array((color?.count ?? 0) * 2);
    for (let vertex = 0; vertex < uv.length / 2; vertex++) {
      const at = this.column([color!.getX(vertex), color!.getY(vertex), color!.getZ(vertex)]);
      uv[vertex * 2] = (at + 0.5) / maxColors;
      uv[vertex * 2 + 1] = (0.5 + (shade ? shade.getX(vertex) : 0.5) * (shades - 1)) / shades;
    }
    return uv;
  }

  toFile(): TextureFile {
    const width = this.columns.size * columnWidth;
    const texels: number[] = [];
    for (let row = 0; row < shades; row++) {
      for (const color of this.columns.values()) {
        const texel = [...shadeOf(color, row / (shades - 1)).map((part) => Math.min(255, Math.round(part * 255))), 255];
        for (let copy = 0; copy < columnWidth; copy++) texels.push(...texel);
      }
    }
    return { width, height: shades, texels: pack('u8', texels) };
  }

  /** Rescales coordinates to the final width, since they are handed out before the number of colours is known. */
  fit(uv: Float32Array): Float32Array {
    return uv.map((value, index) => (index % 2 === 0 ? (value * maxColors) / this.columns.size : value));
  }

  private column(color: Rgb): number {
    const key = color.map((part) => Math.round(part * 255)).join();
    if (!this.columns.has(key)) this.columns.set(key, color);
    if (this.columns.size > maxColors) throw new Error('Too many vertex colours for a palette: use a texture');
    return [...this.columns.keys()].indexOf(key);
  }
}
