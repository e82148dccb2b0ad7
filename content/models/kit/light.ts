/*
 * Builds ringed shapes of light and the additive material that displays them. Each ring's
 * brightness is multiplied into its vertex colours, so a ring of brightness 0 adds nothing and the
 * light fades towards it.
 */
import { BufferAttribute, BufferGeometry, Color } from 'three';
import type { MaterialSource } from '#src/engine/d3/format/index';

/** An additive material that uses vertex colours. */
export const shining = (picture?: string): MaterialSource => ({
  type: 'AdditiveEffect',
  values: { _Use_VertexColor: true, ...(picture && { _MainTex: { path: picture } }) },
});

/** A round volume of light, given the radius, height and brightness of each ring. */
export function beam(
  rings: readonly (readonly [radius: number, y: number, bright: number])[],
  color: number,
  sides = 24,
): BufferGeometry {
  const base = new Color(color);
  const [positions, colors, uv, index]: [number[], number[], number[], number[]] = [[], [], [], []];
  rings.forEach(([radius, y, bright], row) => {
    // Includes `sides` itself, which doubles the vertices at the seam so that u can end at 4
    // there.
    for (let side = 0; side <= sides; side++) {
      const angle = (side / sides) * Math.PI * 2;
      positions.push(Math.sin(angle) * radius, y, Math.cos(angle) * radius);
      colors.push(base.r * bright, base.g * bright, base.b * bright);
      uv.push((side / sides) * 4, row / (rings.length - 1));
      if (row === 0 || side === sides) continue;
      const at = row * (sides + 1) + side;
      // With 24 sides a row holds 25 vertices: vertex 25 starts row 1, and the one below it is 25
      // - 24 - 1 = 0.
      const below = at - sides - 1;
      index.push(below, below + 1, at, at, below + 1, at + 1);
    }
  });
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(Float32Array.from(positions), 3));
  geometry.setAttribute('color', new BufferAttribute(Float32Array.from(colors), 3));
  geometry.setAttribute('uv', new BufferAttribute(Float32Array.from(uv), 2));
  geometry.setIndex(index);
  return geometry;
}
