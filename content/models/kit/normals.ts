/*
 * Computes shading normals and areas for polygon faces, and splits faces into triangles. A first
 * pass gathers the normals and areas of the faces that meet at each position. A second pass sums,
 * for each corner, those that lie within the crease angle of its own face.
 */
import { MathUtils, Vector3 } from 'three';
import { normalOf, type Solid } from './Solid';

/**
 * Rounds to steps of 0.0002, so that 0.1 and 0.10001 both give 500 and tiny differences don't
 * split a corner.
 */
const keyOf = ({ x, y, z }: Vector3): string =>
  `${Math.round(x * 5000)},${Math.round(y * 5000)},${Math.round(z * 5000)}`;

/** Returns the vertex normals of each face: smooth across shallow angles and hard at creases. */
export function cornerNormals({ faces, crease }: Solid): Vector3[][] {
  const limit = Math.cos(MathUtils.degToRad(crease));
  const flat = faces.map(({ corners }) => normalOf(corners));
  const meeting = new Map<string, { normal: Vector3; weight: number }[]>();
  faces.forEach(({ corners }, index) => {
    const weight = areaOf(corners);
    for (const corner of corners) {
      const key = keyOf(corner);
      const list = meeting.get(key) ?? [];
      if (list.length === 0) meeting.set(key, list);
      list.push({ normal: flat[index]!, weight });
    }
  });
  return faces.map(({ corners }, index) =>
    corners.map((corner) => {
      const sum = new Vector3();
      for (const { normal, weight } of meeting.get(keyOf(corner))!) {
        if (normal.dot(flat[index]!) >= limit) sum.addScaledVector(normal, weight);
      }
      // Opposite normals can cancel out, and a zero vector has no direction.
      return sum.lengthSq() > 0 ? sum.normalize() : flat[index]!.clone();
    }),
  );
}

/**
 * Scratch vectors that `areaOf` overwrites for each triangle.
 */
const [one, other] = [new Vector3(), new Vector3()];

export function areaOf(corners: readonly Vector3[]): number {
  let area = 0;
  for (let at = 2; at < corners.length; at++) {
    one.subVectors(corners[at - 1]!, corners[0]!);
    other.subVectors(corners[at]!, corners[0]!);
    area += one.cross(other).length() / 2;
  }
  return area;
}

/** Triangulates a face as a fan of corner indexes. */
export const fan = (count: number): (readonly [number, number, number])[] =>
  Array.from({ length: count - 2 }, (_, at) => [0, at + 1, at + 2] as const);
