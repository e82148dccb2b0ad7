/*
 * Turns flat faces into one ground mesh and bakes the light that falls on it into a picture. The
 * two halves meet in the area: the mesh derives its second texture coordinates from it, and the
 * baking spreads its texels over it. Both therefore need the same area, or shadows shift against
 * the ground.
 */
import { BufferAttribute, BufferGeometry, Color, Vector3 } from 'three';
import type { NodeSource } from '#src/engine/d3/format/index';
import { type Scenery, trimMaterial } from './Scenery';
import type { Face } from './Solid';

/** Red, green and blue of each texel, from the upper row down. */
export interface RawPicture {
  readonly width: number;
  readonly height: number;
  /**
   * Three bytes per texel without alpha, so the length is width * height * 3.
   */
  readonly data: Uint8Array;
}

export interface Area {
  /**
   * The corner with the least x and z, not the centre. With x at -10 and a size of 20, a point at
   * x = 0 gets the light map coordinate 0.5.
   */
  readonly x: number;
  readonly z: number;
  /** Edge length in metres. */
  readonly size: number;
  /** Length along z, if the area is not square. */
  readonly depth?: number;
}

/** Flat ground that is lit by a light map, so that shadows on it are sharp. */
export function groundNode(name: string, faces: readonly Face[], area: Area): NodeSource {
  const channels = {
    position: [] as number[],
    normal: [] as number[],
    uv: [] as number[],
    uv1: [] as number[],
    color: [] as number[],
  };
  const index: number[] = [];
  for (const { corners, paint, uv } of faces) {
    // The number of vertices so far. Faces share no vertices, as each brings its own colour and
    // texture coordinates.
    const first = channels.position.length / 3;
    const { r, g, b } = new Color(paint.color);
    corners.forEach((corner, at) => {
      channels.position.push(...corner.toArray());
      channels.normal.push(0, 1, 0);
      channels.uv.push(...(uv?.[at] ?? [0, 0]));
      channels.uv1.push((corner.x - area.x) / area.size, (corner.z - area.z) / (area.depth ?? area.size));
      channels.color.push(r, g, b);
    });
    // Cuts the face into a fan around its first corner, so it must be convex. Four corners give
    // the triangles 0, 1, 2 and 0, 2, 3.
    for (let corner = 2; corner < corners.length; corner++) index.push(first, first + corner - 1, first + corner);
  }
  const geometry = new BufferGeometry();
  for (const [channel, size] of Object.entries({ position: 3, normal: 3, uv: 2, uv1: 2, color: 3 })) {
    geometry.setAttribute(
      channel,
      new BufferAttribute(Float32Array.from(channels[channel as keyof typeof channels]), size),
    );
  }
  geometry.setIndex(index);
  return { name, geometry, material: trimMaterial, lightMap: 0, lightMapPart: [1, 1, 0, 0] };
}

const up = new Vector3(0, 1, 0);

/** Bakes the ground's light map at `detail` texels per metre. Soft light is sampled at every fourth texel. */
export function bakeGround(
  scenery: Scenery,
  { x, z, size, depth = size }: Area,
  detail: number,
  height = 0.03,
): RawPicture {
  const edge = Math.round(size * detail);
  const rows = Math.round(depth * detail);
  // The extra column lets the blending below read the right neighbour of the last sample. An edge
  // of 160 texels gives 41 samples, and texel 159 reads samples 39 and 40.
  const coarse = Math.ceil(edge / 4) + 1;
  const coarseRows = Math.ceil(rows / 4) + 1;
  const place = new Vector3();
  const sky = new Float32Array(coarse * coarseRows * 3);
  for (let row = 0; row < coarseRows; row++) {
    for (let column = 0; column < coarse; column++) {
      place.set(x + ((column * 4) / edge) * size, height, z + ((row * 4) / rows) * depth);
      sky.set(scenery.softLight(place, up, 16, 5), (row * coarse + column) * 3);
    }
  }
  const data = new Uint8Array(edge * rows * 3);
  // Sunlight is kept apart until all texels are known, because the blur needs the neighbours on
  // each side.
  const sun = new Float32Array(edge * rows);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < edge; column++) {
      place.set(x + ((column + 0.5) / edge) * size, height, z + ((row + 0.5) / rows) * depth);
      sun[row * edge + column] = scenery.sunAt(place, up);
    }
  }
  // Positions outside the picture repeat its border texel, so the blur doesn't darken the edges.
  const sunAt = (row: number, column: number): number =>
    sun[Math.min(Math.max(row, 0), rows - 1) * edge + Math.min(Math.max(column, 0), edge - 1)]!;
  const skyAt = (row: number, column: number, part: number): number => sky[(row * coarse + column) * 3 + part]!;
  const { sunColor } = scenery.light;
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < edge; column++) {
      let lit = 0;
      // Weights of 1, 2, 1 in both directions add up to 16. A dark texel beside a fully lit column
      // gets 4 / 16 = 0.25, which softens the shadow's edge.
      for (let down = -1; down <= 1; down++)
        for (let right = -1; right <= 1; right++)
          lit += sunAt(row + down, column + right) * (2 - Math.abs(down)) * (2 - Math.abs(right));
      lit /= 16;
      const [top, left] = [Math.floor(row / 4), Math.floor(column / 4)];
      // Fractions of the way to the next coarse sample. Column 10 lies halfway between samples 2
      // and 3.
      const [down, right] = [row / 4 - top, column / 4 - left];
      for (let part = 0; part < 3; part++) {
        const soft =
          (skyAt(top, left, part) * (1 - right) + skyAt(top, left + 1, part) * right) * (1 - down) +
          (skyAt(top + 1, left, part) * (1 - right) + skyAt(top + 1, left + 1, part) * right) * down;
        // The picture's bottom row is the area's first row.
        data[((rows - 1 - row) * edge + column) * 3 + part] = Math.min(
          255,
          Math.round((soft + sunColor[part]! * lit) * 255),
        );
      }
    }
  }
  return { width: edge, height: rows, data };
}
