/*
 * Wraps three.js geometries as ready-to-use sprites: each exported function builds a geometry and
 * hands it to one helper, which adds the mesh, the unlit material and the renderer.
 */
import { BoxGeometry, type BufferGeometry, PlaneGeometry, SphereGeometry } from 'three';
import { Mesh3D } from './Mesh3D';
import { unlit } from './materials/builtin';
import { Renderer } from './Renderer';
import { Sprite3D } from './Sprite3D';

function drawn(name: string, geometry: BufferGeometry): Sprite3D {
  const sprite = new Sprite3D(name);
  sprite.renderer = new Renderer(new Mesh3D(geometry), unlit());
  return sprite;
}

export const createBox = (width: number, height: number, depth: number): Sprite3D =>
  drawn('box', new BoxGeometry(width, height, depth));

export const createSphere = (radius: number, slices = 16, stacks = 12): Sprite3D =>
  drawn('sphere', new SphereGeometry(radius, slices, stacks));

/** Creates an upright quad that faces +z. */
export const createQuad = (width: number, height: number): Sprite3D => drawn('quad', new PlaneGeometry(width, height));

/** Creates a horizontal plane that faces up. Its texture coordinates grow with x and z. */
export function createPlane(width: number, depth: number): Sprite3D {
  const geometry = new PlaneGeometry(width, depth).rotateX(-Math.PI / 2);
  const { uv } = geometry.attributes;
  // After the rotation the edge with v = 1 lies at z = -depth / 2, so v would fall as z grows. The
  // flip makes it run from 0 there to 1 at +depth / 2.
  for (let corner = 0; corner < uv!.count; corner++) uv!.setY(corner, 1 - uv!.getY(corner));
  return drawn('plane', geometry);
}
