/*
 * Turns the faces of several parts into one indexed geometry with bone weights, and a material
 * whose pictures come from the parts' shared palette. Each corner gets a normal, a shade from its
 * openness and height, and up to four bones. Corners that agree in position, normal, paint and
 * lift become one vertex. The shade isn't stored as a colour: it goes into the texture coordinates
 * through `Paints.uv`.
 */
import { BufferAttribute, BufferGeometry, type Vector3 } from 'three';
import type { MaterialSource, NodeSource } from '#src/engine/d3/format/index';
import { cornerNormals, fan } from './normals';
import { Paints } from './Paints';
import { openness, Rays } from './Rays';
import type { Solid } from './Solid';

/** Weights of up to four bones, summing to 1. */
export type Weights = readonly (readonly [bone: string, share: number])[];

export interface Part {
  readonly solid: Solid;
  /** One bone for the whole part, or a function that returns each vertex's weights. */
  readonly bones: string | ((corner: Vector3) => Weights);
  /** How much ambient occlusion it receives. Faces need little. */
  readonly shadow?: number;
}

/** How far neighbouring parts darken each other, in metres. */
const REACH = 0.3;

interface Look {
  /** Height at which a model has its full brightness. Lower parts are darker. */
  readonly height: number;
  readonly material?: Partial<MaterialSource>;
}

/** Collects a model's palette. */
export const paintsOf = (parts: readonly Part[]): Paints =>
  new Paints(parts.flatMap(({ solid }) => solid.faces.map(({ paint }) => paint)));

/** Merges all parts into one skinned mesh with baked ambient occlusion. */
export function skinned(name: string, parts: readonly Part[], { height, material }: Look): NodeSource {
  const faces = parts.flatMap(({ solid }) => solid.faces);
  const paints = paintsOf(parts);
  // Holds the faces of all parts, so that a part is also darkened by its neighbours.
  const rays = new Rays(faces.map(({ corners }) => corners));
  const bones = new Map<string, number>();
  // Numbers bones in order of first use. `skin` lists the map's keys in the same order, so the
  // numbers in `skinIndex` match it.
  const boneOf = (bone: string): number => {
    if (!bones.has(bone)) bones.set(bone, bones.size);
    return bones.get(bone)!;
  };
  const channels = { position: [], normal: [], uv: [], skinIndex: [], skinWeight: [] } as Record<string, number[]>;
  const index: number[] = [];
  const known = new Map<string, number>();

  for (const { solid, bones: carriers, shadow = 1 } of parts) {
    const normals = cornerNormals(solid);
    solid.faces.forEach(({ corners, paint, lift }, face) => {
      const vertices = corners.map((corner, at) => {
        const normal = normals[face]![at]!;
        // Rounds to steps of 0.0005. The normal is part of the key, so that corners at a crease
        // stay separate and keep their hard edge.
        const key = [...corner.toArray(), ...normal.toArray()].map((part) => Math.round(part * 2000)).join();
        const full = `${key}/${paint.color}/${paint.glow ?? 0}/${paint.metal ?? 0}/${lift}`;
        const before = known.get(full);
        if (before !== undefined) return before;
        // `shadow` scales the darkening: with 0.5, an openness of 0.6 becomes 1 - 0.5 * 0.4 = 0.8.
        const open = 1 - shadow * (1 - openness(rays, corner, normal, REACH));
        // Darkens by 0.1 at height 0, falling to nothing at `height` and above.
        const low = Math.max(0, 1 - corner.y / height) * 0.1;
        const shade = 0.08 + 0.56 * open ** 1.3 - low + lift * open + 0.05 * normal.y;
        const weights = typeof carriers === 'string' ? [[carriers, 1] as const] : carriers(corner);
        channels.position!.push(...corner.toArray());
        channels.normal!.push(...normal.toArray());
        channels.uv!.push(...paints.uv(paint, shade));
        for (let bone = 0; bone < 4; bone++) {
          // Fills unused slots with the first bone at share 0, which adds no bone to the skin. The
          // list must therefore have at least one entry.
          const [carrier, share] = weights[bone] ?? [weights[0]![0], 0];
          channels.skinIndex!.push(boneOf(carrier));
          channels.skinWeight!.push(share);
        }
        // The position has just been added, so the last vertex is the current one.
        const vertex = channels.position!.length / 3 - 1;
        known.set(full, vertex);
        return vertex;
      });
      for (const triangle of fan(vertices.length)) index.push(...triangle.map((at) => vertices[at]!));
    });
  }

  const geometry = new BufferGeometry();
  const sizes = { position: 3, normal: 3, uv: 2, skinIndex: 4, skinWeight: 4 };
  for (const [channel, size] of Object.entries(sizes)) {
    geometry.setAttribute(channel, new BufferAttribute(Float32Array.from(channels[channel]!), size));
  }
  geometry.setIndex(index);
  // `type` and `values` are taken out so that the caller's values are merged with the defaults
  // below and win over them, instead of replacing them all.
  const { type = 'MatCapPBR', values, ...rest } = material ?? {};
  return {
    name,
    geometry,
    skin: [...bones.keys()],
    material: {
      ...rest,
      type,
      values: {
        _MainTex: { picture: paints.colors() },
        _MetalRough: { picture: paints.surfaces() },
        _EmisPower: 0.6,
        ...values,
      },
    },
  };
}
