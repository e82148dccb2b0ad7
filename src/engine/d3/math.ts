import { ColorManagement, type Euler, MathUtils, Vector3 as ThreeVector3 } from 'three';

// Colours are used as they are stored, so that 3D looks the same on the screen and in a texture.
ColorManagement.enabled = false;

export { Box3, Color, Matrix4, Plane, Quaternion, Ray, Sphere, Vector2, Vector4 } from 'three';

/** Every operation changes the vector in place and returns it. */
export class Vector3 extends ThreeVector3 {
  subtract(vector: ThreeVector3): this {
    return this.sub(vector);
  }

  scale(factor: number): this {
    return this.multiplyScalar(factor);
  }
}

/** Yaw comes first, so that the y angle of an upright object is its heading over the full circle. */
export const eulerOrder = 'YXZ';

export const toDegrees = ({ x, y, z }: Euler): Vector3 =>
  new Vector3(x * MathUtils.RAD2DEG, y * MathUtils.RAD2DEG, z * MathUtils.RAD2DEG);

export const toRadians = (degrees: number): number => degrees * MathUtils.DEG2RAD;
