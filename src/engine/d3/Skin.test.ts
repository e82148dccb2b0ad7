/*
 * Builds 200 skinned sprites in one scene, fills the shared bone texture once, and reads matrices
 * back from its array. With two bones each they need 400 slots, more than the 256 that the texture
 * starts with, so the texture has to grow midway.
 */
import { BufferGeometry, Matrix4, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { Avatar } from './Avatar';
import { Mesh3D } from './Mesh3D';
import { LitMaterial } from './materials/builtin';
import { Renderer } from './Renderer';
import { Scene3D } from './Scene3D';
import { boneTexture } from './Skin';
import { Sprite3D } from './Sprite3D';

test('each of 200 meshes finds its bones in the shared texture', () => {
  const scene = new Scene3D();
  const mesh = new Mesh3D(new BufferGeometry());
  const skins = Array.from({ length: 200 }, (_, i) => {
    const avatar = new Avatar({ name: 'hips', pos: [0, 1, 0], children: [{ name: 'head', pos: [0, 1, 0] }] });
    const skin = avatar.skin(['hips', 'head']);
    const body = scene.addChild(new Sprite3D());
    body.transform.setLocalPosition(i, 5, 0);
    body.renderer = new Renderer(mesh, new LitMaterial(), skin);
    body.object.add(avatar.root);
    avatar.bones.get('head')!.position.x = i;
    return skin;
  });
  // Skins read the bones' world matrices as they are, so these must be current first.
  scene.object.updateMatrixWorld();
  boneTexture.clear();
  for (const skin of skins) skin.update();

  const carried = (bone: number) =>
    new Vector3(0, 2, 0).applyMatrix4(new Matrix4().fromArray(boneTexture.values, bone * 16)).toArray();
  // Skin 0 was written before the texture grew, skin 199 after. For the head, the rest pose takes
  // (0, 2, 0) to the origin, and its world position is (2i, 7, 0).
  for (const i of [0, 199]) {
    const { first } = skins[i]!;
    expect([carried(first), carried(first + 1)]).toEqual([
      [i, 7, 0],
      [i * 2, 7, 0],
    ]);
  }
});
