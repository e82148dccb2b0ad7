import { PlaneGeometry } from 'three';
import type { NodeSource } from '#src/engine/d3/format/index';

/** A round shadow on the ground that fades towards its edge. */
export const softSpot = (name: string, width: number, strength: number, length = width): NodeSource => ({
  name,
  geometry: new PlaneGeometry(width, length).rotateX(-Math.PI / 2).translate(0, 0.03, 0),
  material: { type: 'ShadowRec', values: { _Color: [0.03, 0.05, 0.1, strength], _ShadowShape: 1 } },
});
