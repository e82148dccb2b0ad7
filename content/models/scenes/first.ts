/*
 * Packs a minimal scene with one camera and one grey ground slab that has a box collider, under
 * fixed ambient and directional light.
 */
import { BoxGeometry, Float32BufferAttribute } from 'three';
import { packScene } from '../../../src/engine/d3/format';

export function firstCity(): string {
  const ground = new BoxGeometry(60, 1, 80).translate(-30, -0.45, 40);
  const { count } = ground.attributes.position!;
  ground.deleteAttribute('uv');
  // A box has 24 vertices, four for each of its six sides, so this writes 72 floats: the same grey
  // for each vertex. The length has to match the position count.
  ground.setAttribute('color', new Float32BufferAttribute(Array(count).fill([0.5, 0.54, 0.6]).flat(), 3));
  return packScene(
    {
      name: 'maincity',
      children: [
        {
          name: 'MainCamera',
          pos: [-43, 14, 12],
          rot: [-35, 225, 0],
          camera: { fieldOfView: 32, near: 0.5, far: 400, clearColor: [0.62, 0.74, 0.86] },
        },
        {
          name: 'ground',
          geometry: ground,
          material: { type: 'Lit' },
          components: [
            {
              type: 'PhysicsCollider',
              shapes: [{ type: 'BoxColliderShape', center: [-30, -0.45, 40], size: [45, 0.5, 55] }],
            },
          ],
        },
      ],
    },
    { ambient: [0.75, 0.78, 0.85], light: { color: [0.5, 0.45, 0.38], direction: [0.5, -0.8, 0.3] } },
  );
}
