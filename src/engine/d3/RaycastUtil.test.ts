/*
 * Pins down how ray casts choose among a scene's colliders: between two points the nearest hit
 * wins, while a plain ray cast takes the first in list order. Each test fills a new scene through
 * the collider helper, so no colliders carry over.
 */
import { beforeEach, expect, test } from 'vitest';
import { Ray, Vector3 } from './math';
import { getHitResult, RaycastUtil } from './RaycastUtil';
import { Scene3D } from './Scene3D';
import { type ColliderShape, SimpleCollider } from './SimpleCollider';
import { Sprite3D } from './Sprite3D';

const rays = new RaycastUtil();
let scene: Scene3D;

function collider(name: string, position: [number, number, number], shape: ColliderShape, layer = 0): Sprite3D {
  const sprite = new Sprite3D(name);
  sprite.layer = layer;
  sprite.transform.setLocalPosition(...position);
  sprite.addComponent(SimpleCollider, { shapes: [shape] });
  return scene.addChild(sprite);
}

/**
 * The sizes are half extents: centred at height 2, the box reaches up to 3.
 */
const box: ColliderShape = { type: 'BoxColliderShape', size: [5, 1, 5] };

beforeEach(() => {
  scene = new Scene3D('city');
});

test('the height of the ground is the top of the highest box on the way down', () => {
  collider('low', [0, 0, 0], box);
  collider('high', [0, 2, 0], box);
  collider('middle', [0, 1, 0], box);
  collider('deep', [20, -30, 0], box);
  const result = getHitResult();
  // The ray is 70 long, but the top of the deep box at -29 is 79 away.
  rays.raycastFromTo(scene, new Vector3(20, 50, 0), new Vector3(20, -20, 0), result);
  expect(result.isHit).toBe(false);
  rays.raycastFromTo(scene, new Vector3(1, 50, 1), new Vector3(1, -20, 1), result);
  expect([result.target?.name, result.point.y]).toEqual(['high', 3]);
  rays.raycastFromTo(scene, new Vector3(90, 50, 1), new Vector3(90, -20, 1), result);
  // This cast misses, so the height from the previous one remains.
  expect(result.point.y).toBe(3);
});

test('a ray cast returns the first collider of its group in the list, not the nearest', () => {
  collider('low', [0, 0, 0], box);
  collider('high', [0, 2, 0], box);
  collider('ball', [0, 8, 0], { type: 'SphereColliderShape', radius: 1 }, 4);
  const down = new Ray(new Vector3(0, 20, 0), new Vector3(0, -1, 0));
  const result = getHitResult();
  expect(rays.rayCast(scene, down, result)).toBe(true);
  expect(result.target?.name).toBe('low');
  // The tops of the two boxes are 19 and 17 away, beyond the limit of 10. A new result is needed
  // because the return value is its `isHit`, which the earlier hit set to true.
  expect(rays.rayCast(scene, down, getHitResult(), 10)).toBe(false);
  rays.rayCast(scene, down, result, 100, 4);
  // On layer 4 there is only the ball, whose top is at 8 + 1.
  expect(result.point.y).toBeCloseTo(9);
});

test('a collider moves with its sprite, and leaves the scene with it', () => {
  const cart = collider('cart', [0, 0, 0], box);
  cart.transform.setLocalPosition(100, 0, 0);
  cart.transform.localScale = new Vector3(2, 2, 2);
  // A scale of 2 doubles the half extents to 10, 2 and 10 around x = 100.
  expect(cart.getComponent(SimpleCollider)?.boundingBox).toMatchObject({ min: { x: 90 }, max: { x: 110, y: 2 } });
  cart.removeSelf();
  expect(scene.colliderMap[0]).toEqual([]);
});

test('a collider that gets its shape later is not in the scene’s list, but can be tested directly', () => {
  const hero = scene.addChild(new Sprite3D('hero'));
  const late = hero.addComponent(SimpleCollider);
  late._parse({ shapes: [box] });
  expect(scene.colliderMap).toEqual([]);
  const ray = new Ray(new Vector3(0, 5, 0), new Vector3(0, -1, 0));
  // From height 5 down to the top of the box at 1.
  expect(rays.intersectsRayAndCollider(ray, late, new Vector3())).toBe(4);
});
