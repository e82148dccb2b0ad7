import { memoize } from 'es-toolkit';
import { BufferAttribute, BufferGeometry, Color, Vector3 } from 'three';
import type { NodeSource } from '#src/engine/d3/format/index';
import { type Module, placeOf, trimPath } from '../textures/trim';
import { cornerNormals, fan } from './normals';
import { openness, Rays } from './Rays';
import { type Face, middleOf, type Point, type Solid } from './Solid';

export interface Lamp {
  readonly at: Point;
  readonly color: number;
  /** Range of the light. */
  readonly reach: number;
  readonly strength?: number;
}

export interface Daylight {
  /** Direction towards the sun. */
  readonly sun: Point;
  readonly sunColor: Point;
  readonly skyColor: Point;
  /** Colour of the light that bounces up from the ground. */
  readonly groundColor: Point;
}

/** Maps a part of the trim sheet onto every face. A face's first corner is the lower left one. */
export const textured = (solid: Solid, module: Module): Solid => {
  const [left, bottom, right, top] = placeOf(module);
  const corners = [
    [left, bottom],
    [right, bottom],
    [right, top],
    [left, top],
  ] as const;
  return solid.with((face) => (face.corners.length === 4 ? { ...face, uv: corners } : face));
};

const plain = ((): readonly [number, number] => {
  const [left, bottom, right, top] = placeOf('plain');
  return [(left + right) / 2, (bottom + top) / 2];
})();

/** Light is sampled slightly inside a face, because other objects often stand right on its corners. */
const INSET = 0.3;
/** Light is also sampled slightly above a face, because few faces are exactly flat. */
const ABOVE = 0.05;

/** Range of ambient occlusion. */
const REACH = 2.6;

const colorOf = memoize((color: number) => new Color(color));

const rounded = ({ x, y, z }: Vector3): string =>
  `${Math.round(x * 500)},${Math.round(y * 500)},${Math.round(z * 500)}`;

/** Minimum ambient light. Without it, enclosed leaves and earth would be black. */
const DIMMEST = 0.24;

/** The static geometry of a scene, with lighting baked at build time. */
export class Scenery {
  private readonly solids: Solid[] = [];
  readonly lamps: Lamp[] = [];
  private rays = new Rays([]);

  constructor(readonly light: Daylight) {}

  add(...solids: readonly Solid[]): void {
    this.solids.push(...solids);
  }

  /** Builds the occluders for lighting. Call it after adding everything that casts shadows. */
  settle(): void {
    const faces = this.solids.flatMap((solid) => solid.faces).filter(({ paint }) => !paint.glow);
    this.rays = new Rays(faces.map(({ corners }) => corners));
  }

  /** Returns the light at a point, as RGB multipliers. */
  lightAt(place: Vector3, normal: Vector3): Point {
    const lit = this.sunAt(place, normal);
    const { sunColor } = this.light;
    return this.softLight(place, normal).map((part, at) => part + sunColor[at]! * lit) as [number, number, number];
  }

  /** How much of the sun reaches a surface. */
  sunAt({ x, y, z }: Vector3, normal: Vector3): number {
    const [sx, sy, sz] = this.light.sun;
    const facing = normal.x * sx + normal.y * sy + normal.z * sz;
    if (facing <= 0) return 0;
    const lift = 0.02;
    const blocked =
      this.rays.cast(x + normal.x * lift, y + normal.y * lift, z + normal.z * lift, sx, sy, sz, 160, true) < 160;
    return blocked ? 0 : facing;
  }

  /** Returns the light from the sky, the ground and lamps. */
  softLight(place: Vector3, normal: Vector3, rays = 12, reach = REACH): Point {
    const { skyColor, groundColor } = this.light;
    const seen = openness(this.rays, place, normal, reach, rays) ** (normal.y > 0.5 ? 1.2 : 0.8);
    const open = (DIMMEST + (1 - DIMMEST) * seen) * this.daylightAt(place);
    const up = normal.y * 0.5 + 0.5;
    const sum = [0, 1, 2].map((part) => (skyColor[part]! * up + groundColor[part]! * (1 - up)) * open);
    for (const { at, color, reach: far, strength = 1 } of this.lamps) {
      const [dx, dy, dz] = [at[0] - place.x, at[1] - place.y, at[2] - place.z];
      const distance = Math.hypot(dx, dy, dz);
      if (distance > far) continue;
      const towards = Math.max(0, (normal.x * dx + normal.y * dy + normal.z * dz) / distance) * 0.8 + 0.2;
      const power = strength * (1 - distance / far) ** 2 * towards;
      const shine = colorOf(color);
      sum[0]! += shine.r * power;
      sum[1]! += shine.g * power;
      sum[2]! += shine.b * power;
    }
    return sum as [number, number, number];
  }

  /** Returns the share of the sky's light at a place. Scenes with dark corners override it. */
  protected daylightAt(_place: Vector3): number {
    return 1;
  }

  /** Returns the scenery as a few meshes, split by position so that those off screen are culled. */
  nodes(part: number): NodeSource[] {
    const groups = new Map<string, Solid[]>();
    for (const solid of this.solids) {
      const { x, z } = middle(solid.faces);
      const key = `${Math.floor(x / part)},${Math.floor(z / part)}`;
      groups.set(key, [...(groups.get(key) ?? []), solid]);
    }
    return [...groups.values()].map((solids, index) => ({
      name: `part${index + 1}`,
      geometry: this.geometry(solids),
      material: trimMaterial,
    }));
  }

  /** Returns the scenery as one mesh, for objects that move as a whole. */
  whole(): BufferGeometry {
    return this.geometry(this.solids);
  }

  private geometry(solids: readonly Solid[]): BufferGeometry {
    const channels = { position: [] as number[], normal: [] as number[], uv: [] as number[], color: [] as number[] };
    const index: number[] = [];
    const known = new Map<string, number>();
    for (const solid of solids) {
      const normals = cornerNormals(solid);
      solid.faces.forEach(({ corners, paint, lift, uv }, face) => {
        const base = new Color(paint.color);
        const inside = middleOf({ corners });
        const vertices = corners.map((corner, at) => {
          const normal = normals[face]![at]!;
          const place = uv?.[at] ?? plain;
          const key = `${rounded(corner)},${rounded(normal)}/${place[0]},${place[1]}/${paint.color}/${lift}`;
          const before = known.get(key);
          if (before !== undefined) return before;
          const light = paint.glow
            ? ([1, 1, 1] as const)
            : this.lightAt(corner.clone().lerp(inside, INSET).addScaledVector(normal, ABOVE), normal);
          // The shader darkens faces that point down. This compensates, so that glowing signs stay bright.
          const even = (1 + lift) / (0.85 + 0.15 * normal.y);
          channels.position.push(...corner.toArray());
          channels.normal.push(...normal.toArray());
          channels.uv.push(...place);
          channels.color.push(...[base.r, base.g, base.b].map((value, which) => soft(value * light[which]! * even)));
          const vertex = channels.position.length / 3 - 1;
          known.set(key, vertex);
          return vertex;
        });
        for (const triangle of fan(vertices.length)) index.push(...triangle.map((at) => vertices[at]!));
      });
    }
    const geometry = new BufferGeometry();
    for (const [name, size] of Object.entries({ position: 3, normal: 3, uv: 2, color: 3 })) {
      geometry.setAttribute(
        name,
        new BufferAttribute(Float32Array.from(channels[name as keyof typeof channels]), size),
      );
    }
    geometry.setIndex(index);
    return geometry;
  }
}

/** Bright light fades into white instead of being cut off. */
export const soft = (value: number): number => (value < 0.8 ? value : 0.8 + 0.2 * (1 - Math.exp(-(value - 0.8) / 0.2)));

export const trimMaterial = { type: 'Lit', values: { _MainTex: { path: trimPath } } } as const;

function middle(faces: readonly Face[]): Vector3 {
  const sum = new Vector3();
  for (const { corners } of faces) sum.add(corners[0]!);
  return sum.divideScalar(faces.length);
}
