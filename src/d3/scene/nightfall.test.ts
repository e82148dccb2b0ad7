/*
 * Checks that `setNight` darkens scenery but not characters, and that switching back to day
 * restores the colours.
 */
import { BoxGeometry } from 'three';
import { expect, test } from 'vitest';
import { LitMaterial, Mesh3D, Renderer, Scene3D, Sprite3D, type Vector4 } from '#d3';
import { NIGHT_LIGHTS } from '#src/config/sceneNodes';
import { D3SpriteCtrl } from '../models/D3SpriteCtrl';
import { setNight } from './nightfall';

test('by night the scenery is dark and its lights burn, and by day everything is as before', () => {
  const scene = new Scene3D();
  const add = (name: string) => {
    const sprite = scene.addChild(new Sprite3D(name));
    sprite.renderer = new Renderer(new Mesh3D(new BoxGeometry()), new LitMaterial());
    return sprite;
  };
  const colorOf = (sprite: Sprite3D) => sprite.renderer!.sharedMaterial.get('u_Color');
  const [house, person, lights] = [add('house'), add('person'), scene.addChild(new Sprite3D(NIGHT_LIGHTS))];
  // The controller marks the sprite as a character, which `setNight` skips.
  new D3SpriteCtrl(person, '');
  const fog = scene.fog.color.clone();
  setNight(scene, true);
  // The repeated call must change nothing; darkening twice would give 0.3 × 0.3 = 0.09.
  setNight(scene, true);
  expect((colorOf(house) as Vector4).x).toBeCloseTo(0.3);
  expect([colorOf(person), lights.active]).toEqual([undefined, true]);
  setNight(scene, false);
  // Day divides by the same shares, so red returns from 0.3 to 1.
  expect((colorOf(house) as Vector4).toArray()).toEqual([1, 1, 1, 1]);
  expect([scene.fog.color.r, lights.active]).toEqual([fog.r, false]);
});
