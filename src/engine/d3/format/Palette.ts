import type { BufferGeometry } from 'three';
import { pack } from './packing';
import type { TextureFile } from './types';

/** Texels that each colour takes, so that no neighbour shows in it. */
const columnWidth = 4;
const shades = 8;
const maxColors = 200;

type Rgb = readonly [number, number, number];

/** Darker shades turn to blue, lighter ones to yellow, as under an open sky. */
const shadeOf = ([red, green, blue]: Rgb, light: number): Rgb => {
  const by = 0.55 + light * 0.75;
  const warm = (light - 0.5) * 0.12;
  return [red * (by + warm), green * by, blue * (by - warm)];
};

/**
 * Turns the vertex colours of meshes into one small texture, since most materials of the game read no vertex colours.
 * Upwards in it each colour grows lighter: a mesh's `shade` channel (0 dark, 0.5 as given, 1 light) chooses.
 */
export class Palette {
  private readonly columns = new Map<string, Rgb>();

  get isEmpty(): boolean {
    return this.columns.size === 0;
  }

  /** Texture coordinates in place of the mesh's colours. Each triangle should have one colour. */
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

  /** Coordinates are given out before the number of colours is known: this makes them fit the final width. */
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
