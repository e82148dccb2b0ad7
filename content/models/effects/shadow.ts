import { PlaneGeometry } from 'three';
import { packPrefab } from '../../../src/engine/d3/format';

/** The soft dark spot under whom the camera follows. */
export function shadow(): string {
  const spot = new PlaneGeometry(1.5, 1.5).rotateX(-Math.PI / 2).translate(0, 0.03, 0);
  return packPrefab({
    name: 'shadow',
    geometry: spot,
    material: { type: 'ShadowRec', values: { _Color: [0.03, 0.05, 0.1, 0.62], _ShadowShape: 1 } },
  });
}
