/*
 * Checks when a particle mesh is visible and when it is culled. The first test calls the
 * component's hooks by hand, so it controls the time exactly.
 */
import { BoxGeometry } from 'three';
import { expect, test, vi } from 'vitest';
import { Camera3D } from './Camera3D';
import { Mesh3D } from './Mesh3D';
import { LitMaterial } from './materials/builtin';
import { ParticleSystem } from './ParticleSystem';
import { Renderer } from './Renderer';
import { withoutCulling } from './Renderer3D';
import { Scene3D } from './Scene3D';
import { Sprite3D } from './Sprite3D';

test('a particle system is only drawn while it has particles', () => {
  const sprite = new Sprite3D();
  const smoke = sprite.addComponent(ParticleSystem, { material: new LitMaterial(), burst: 3, life: 1, looping: false });
  const isDrawnAfter = (milliseconds: number): boolean => {
    smoke.onUpdate(milliseconds);
    smoke.onPreRender(new Camera3D());
    return sprite.renderer!.object.visible;
  };
  smoke.play();
  // play only notes that 3 particles are due. They are created in the next update, so nothing is
  // visible yet.
  smoke.onPreRender(new Camera3D());
  expect(sprite.renderer!.object.visible).toBe(false);
  // The burst appears at 100 ms with age 0. The particles are 0.5 s old after the second step and
  // 1.1 s after the third, which exceeds their life of 1 s.
  expect([isDrawnAfter(100), isDrawnAfter(500), isDrawnAfter(600)]).toEqual([true, true, false]);
  smoke.play();
  expect(isDrawnAfter(100)).toBe(true);
});

test('a scene that was drawn without culling culls its meshes again, but no particles, which leave their mesh', () => {
  const scene = new Scene3D();
  const fire = scene.addChild(new Sprite3D('fire'));
  fire.addComponent(ParticleSystem, { material: new LitMaterial() });
  const wall = scene.addChild(new Sprite3D('wall'));
  wall.renderer = new Renderer(new Mesh3D(new BoxGeometry()), new LitMaterial());
  const culled = () => [fire, wall].map(({ renderer }) => renderer!.object.frustumCulled);
  const drawn = vi.fn(culled);
  withoutCulling(scene, drawn);
  // The first row is recorded inside the callback, the second after it.
  expect([drawn.mock.results[0]!.value, culled()]).toEqual([
    [false, false],
    [false, true],
  ]);
});
