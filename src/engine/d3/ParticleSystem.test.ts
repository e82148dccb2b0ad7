import { expect, test } from 'vitest';
import { Camera3D } from './Camera3D';
import { LitMaterial } from './materials/builtin';
import { ParticleSystem } from './ParticleSystem';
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
  smoke.onPreRender(new Camera3D());
  expect(sprite.renderer!.object.visible).toBe(false);
  expect([isDrawnAfter(100), isDrawnAfter(500), isDrawnAfter(600)]).toEqual([true, true, false]);
  smoke.play();
  expect(isDrawnAfter(100)).toBe(true);
});
