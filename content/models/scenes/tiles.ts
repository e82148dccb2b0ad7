import { Vector3 } from 'three';
import { paint } from '../kit/Paints';
import type { Face } from '../kit/Solid';
import type { Module } from '../textures/trim';
import { tile } from './walls';

type Look = readonly [module: Module, tint: number];

/** Returns a square floor around a point. `lookAt` gets the middle of each tile, relative to that point. */
export function tiledFloor(
  middle: { readonly x: number; readonly z: number },
  reach: number,
  edge: number,
  lookAt: (x: number, z: number) => Look,
): Face[] {
  const faces: Face[] = [];
  for (let x = -reach; x < reach; x += edge) {
    for (let z = -reach; z < reach; z += edge) {
      const [module, tint] = lookAt(x + edge / 2, z + edge / 2);
      const corner = new Vector3(middle.x + x, 0, middle.z + z);
      faces.push(tile(corner, new Vector3(0, 0, edge), new Vector3(edge, 0, 0), module, paint(tint)));
    }
  }
  return faces;
}
