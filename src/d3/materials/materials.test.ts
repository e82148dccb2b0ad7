import { readFileSync } from 'node:fs';
import { beforeAll, expect, test } from 'vitest';
import { loader } from '#assets';
import { Camera3D, createBox, materialTypes, Scene3D, Sprite3D, Texture3D, Vector4 } from '#d3';
import { stage } from '#engine';
import * as materials from './index';

const sources: Record<string, string[]> = {
  Material_PBR: ['MatCapPBR_Pass1', 'MatCapPBR_Pass2'],
  Material_PBRTransparent: ['MatCapPBR_Pass1', 'MatCapPBR_Pass2'],
  Material_MatCapPBR_UIEffectChange: ['MatCapPBR_UIEffectChange'],
  Material_TwoCap: ['MatCapPBR_Pass1', 'MatCap_TwoCap'],
  Material_Metal_NoMask: ['Metal_NoMask'],
  Material_Metal: ['Metal'],
  Material_Unlit_CutOut: ['Unlit_CutOut'],
  Material_AdditiveEffect: ['AdditiveEffect'],
  Material_AlphaBlendEffect: ['AlphaBlendEffect'],
  Material_AlphaBlend_Mask: ['AlphaBlendEffect'],
  Material_Additive_Mask: ['Additive_Mask'],
  Material_ImageSequenceAnimation: ['ImageSequenceAnimation'],
  Material_UVSmokeEffect: ['UVSmokeEffect'],
  Material_AlphaBlend_Fresnel: ['AlphaBlend_Fresnel'],
};

beforeAll(async () => {
  loader.host = {
    text: async (url) => readFileSync(`content/${url}`, 'utf8'),
    bytes: async () => new ArrayBuffer(0),
    image: async () => ({ width: 0, height: 0 }),
    freeImage: () => {},
  };
  for (const [name, files] of Object.entries(sources)) {
    const paths = files.map((file) => `shaders/${file}.glsl`);
    await Promise.all(paths.map((path) => loader.need(path)));
    const type = Reflect.get(materials, name) as { init(...paths: string[]): void };
    type.init(...paths);
  }
});

type Writes = readonly (readonly [property: string, value: unknown])[];

/** Each case gives the value that a uniform holds after the writes. */
test.each<[type: string, writes: Writes, uniform: string, stored: unknown]>([
  ['MatCapPBR', [], 'u_HitFlash', 0.01],
  ['MatCapPBR', [['_HitFlash', 5]], 'u_HitFlash', 5],
  ['MatCapPBR', [['_HitFlash', 7]], 'u_HitFlash', 3],
  [
    'MatCapPBR',
    [
      ['_EmisPower', 2],
      ['_EmisPower', Number.NaN],
    ],
    'u_EmisPower',
    2,
  ],
  ['MatCapPBR_Transparent', [['_Cutoff', 0.5]], 'u_Cutoff', 0],
  ['Metal_Distance', [['_HLightDir', [1, 2, 3, 4]]], 'u_HLightDir', [-1, 2, 3, 4]],
  ['Unlit_CutOut', [['_ColorR', 1]], 'u_Color', [1, 0, 0, 0]],
  [
    'Unlit_CutOut',
    [
      ['_Color', [0.2, 0.2, 0.2, 1]],
      ['_ColorG', 1],
    ],
    'u_Color',
    [0, 1, 0, 0],
  ],
  ['Additive_Mask', [['_MaskTex_STX', 2]], 'u_MaskTex_ST', [2, 1, 0, 0]],
  ['AlphaBlend_Mask', [['_MaskTex_STX', 2]], 'u_MaskTex_ST', [2, 0, 0, 0]],
  ['ImageSequenceAnimation', [['_MainTex_STX', 0.25]], 'u_MainTex_ST', [0.25, 1, 0, 0]],
  ['ImageSequenceAnimation', [['_SrcBlend', 5]], 's_BlendSrc', 770],
  ['ImageSequenceAnimation', [['_SrcBlend', 11]], 's_BlendSrc', 1],
  ['ImageSequenceAnimation', [['_DstBlend', 10]], 's_BlendDst', 771],
  ['ImageSequenceAnimation', [['_DstBlend', 11]], 's_BlendDst', 0],
  ['ImageSequenceAnimation', [['blendDst', 769]], 's_BlendDst', 769],
  ['UVSmokeEffect', [['_ScrollX', 0.5]], 'u_ScrollX', -0.5],
])('%s %j stores under %s: %j', (type, writes, uniform, stored) => {
  const material = new (materialTypes.get(type)!)();
  for (const [property, value] of writes) Reflect.set(material, property, value);
  const value = material.get(uniform);
  expect(value instanceof Vector4 ? value.toArray() : value).toEqual(stored);
});

test.each<[type: string, writes: Writes, on: string[]]>([
  ['MatCapPBR', [['_MainTex', null]], ['MAINTEX']],
  ['MatCapPBR_Transparent', [['_MainTex', null]], ['MAINTEX', 'TRANSPARENT']],
  ['MatCapPBR_UIEffectChange', [['_MetalRough2', null]], []],
  [
    'Metal',
    [
      ['_UseCutoff', true],
      ['_UseCutoff', false],
    ],
    ['USE_CUTOFF'],
  ],
  ['AlphaBlend_Fresnel', [['_MainTex', null]], []],
  ['AlphaBlend_Fresnel', [['_MainTex_ST', [1, 1, 0, 0]]], ['MAINTEX']],
  ['AlphaBlendEffect', [['_FlowDir', [1, 0, 0, 0]]], ['_USETIME']],
  ['AdditiveEffect', [['_FlowDir', [1, 0, 0, 0]]], []],
  ['Additive_Mask', [['_MaskTex', null]], ['_MASKTEX']],
])('%s %j switches on %j', (type, writes, on) => {
  const material = new (materialTypes.get(type)!)();
  for (const [property, value] of writes) Reflect.set(material, property, value);
  expect([...material.defines]).toEqual(on);
});

test('only the opaque material draws the hit flash', () => {
  const drawn = (type: string) => 'u_HitFlash' in new (materialTypes.get(type)!)().passes[1]!.uniforms;
  expect([drawn('MatCapPBR'), drawn('MatCapPBR_Transparent')]).toEqual([true, false]);
});

test('a mask rectangle limits an effect material until it is removed', () => {
  const material = new materials.Material_AdditiveEffect();
  const { width, height } = stage;
  material.uiMask({ x: width * 0.1, y: height * 0.1, width: width * 0.5, height: height * 0.5 });
  expect(material.defines.has('_UIMASK')).toBe(true);
  material.uiMask(null);
  expect(material.defines.has('_UIMASK')).toBe(false);
  const mask = (material.get('u_UIMask') as Vector4).toArray();
  [0.1, 0.1, 0.6, 0.6].forEach((edge, index) => {
    expect(mask[index]).toBeCloseTo(edge);
  });
});

test('a material references its textures only while a renderer uses it', () => {
  const texture = Texture3D.fromTexels(1, 1, new Uint8Array(4));
  const material = new materials.Material_PBR();
  material._MainTex = texture;
  expect(texture.referenceCount).toBe(0);
  const box = createBox(1, 1, 1);
  box.renderer!.material = material;
  expect(texture.referenceCount).toBe(1);
  box.destroy();
  expect(texture.referenceCount).toBe(0);
});

test.each([0, 1, 2])('a projection with %i children works as far as it has a camera and a screen', (count) => {
  const owner = new Sprite3D('projection');
  const [camera, screen] = [new Camera3D(), createBox(1, 1, 1)];
  screen.renderer!.material = new materials.Material_AdditiveEffect();
  for (const child of [camera, screen].slice(0, count)) owner.addChild(child);
  new Scene3D().addChild(owner);
  owner.addComponent(materials.Projection);
  expect(camera.renderTarget?.width).toBe(count > 0 ? 1024 : undefined);
  if (count > 0) expect([camera.cullingMask, camera.renderingOrder]).toEqual([1 << 8, -1]);
  expect(screen.renderer!.material.get('u_MainTex')).toBe(count > 1 ? camera.renderTarget : undefined);
  const { renderTarget } = camera;
  owner.destroy();
  expect(renderTarget?.destroyed).toBe(count > 0 ? true : undefined);
});
