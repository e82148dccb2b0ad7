/*
 * Runs 3D files through the whole chain: a source is packed to text, parsed, and read back as a
 * prefab or scene, whose sprites and resources are then inspected. The tests cover what clones
 * share, when resources may be freed, colliders, failed pictures and recolored prefabs. Resources,
 * textures and the loader are global and outlive a test, so the tests filter by URL, use different
 * paths or restore what they replace.
 */
import { BoxGeometry, Float32BufferAttribute } from 'three';
import { expect, onTestFinished, test } from 'vitest';
import { loader } from '#assets';
import { type NodeSource, packPrefab, packRecolored, packScene } from '../format';
import type { File3D } from '../format/types';
import { Resource3D } from '../Resource3D';
import { SimpleCollider } from '../SimpleCollider';
import { Sprite3D } from '../Sprite3D';
import type { Texture3D } from '../Texture3D';
import type { Prefab3D } from './Prefab3D';
import { addReaders3D, readPrefab, readScene } from './readers3D';
import { textures3D } from './textures3D';

/**
 * Weights of 1, 0, 0, 0 on index 0 tie all vertices to the first bone of a skin, which is 'hips'
 * for the hero. Nodes without a skin use the same box.
 */
function redBox() {
  const geometry = new BoxGeometry(1, 2, 1);
  const { count } = geometry.attributes.position!;
  geometry.setAttribute('color', new Float32BufferAttribute(Array(count).fill([1, 0, 0]).flat(), 3));
  geometry.setAttribute('skinIndex', new Float32BufferAttribute(Array(count).fill([0, 0, 0, 0]).flat(), 4));
  geometry.setAttribute('skinWeight', new Float32BufferAttribute(Array(count).fill([1, 0, 0, 0]).flat(), 4));
  return geometry;
}

/**
 * The jump lifts the hips from y = 1 to y = 3 within a second, and the hand hangs 0.5 beside them.
 * The tests below compute with these numbers.
 */
const hero: NodeSource = {
  name: 'hero',
  children: [
    {
      name: 'd3Model',
      animator: {
        bones: { name: 'hips', pos: [0, 1, 0], children: [{ name: 'hand', pos: [0.5, 0, 0] }] },
        clips: [
          { name: 'idle', duration: 2, looping: true, tracks: [] },
          {
            name: 'jump',
            duration: 1,
            tracks: [
              {
                node: 'hips',
                property: 'position',
                keys: [
                  [0, 0, 1, 0],
                  [1, 0, 3, 0],
                ],
              },
            ],
          },
        ],
      },
      children: [{ name: 'body', geometry: redBox(), material: { type: 'Lit' }, skin: ['hips', 'hand'] }],
    },
    { name: 'helpers', children: [{ name: 'head', pos: [0, 2, 0] }] },
  ],
};

const read = (text: string) => JSON.parse(text) as File3D;

test('a packed prefab is read as a sprite tree, and its clones share the mesh but not the animation', async () => {
  const prefab = await readPrefab('d3Res/d3Models/hero.lh', read(packPrefab(hero)));
  const [one, other] = [prefab.clone(), prefab.clone()];
  expect(one.find('helpers/head')?.transform.position.toArray()).toEqual([0, 2, 0]);
  const body = one.find('d3Model/body');
  // `toBe` compares identity: both clones must hold the very same mesh, not equal copies.
  expect(body?.renderer?.mesh).toBe(other.find('d3Model/body')?.renderer?.mesh);
  expect(body?.renderer?.skinned).toBe(true);

  const model = one.find('d3Model')!;
  model.transform.setLocalPosition(1, 0, 0);
  const sword = model.addChild(new Sprite3D('hand'));
  expect(model.animator?.linkSprite('hand', sword)).toBe(true);
  model.animator?.play('jump', 0, 1);
  // At the end of the jump, x is 1 from the model plus 0.5 from the hand, and y is 3 from the
  // hips.
  expect(sword.transform.position.toArray()).toEqual([1.5, 3, 0]);
  // The other clone has an avatar of its own, so its hips still rest at y = 1.
  expect(other.find('d3Model')!.animator!.avatar!.bones.get('hips')!.position.y).toBe(1);
  model.animator?.unlinkSprite(sword);
  // Without the link, the sword falls back to the origin of its model.
  expect(sword.transform.position.toArray()).toEqual([1, 0, 0]);
});

test('destroyUnused frees the resources of a file only after its prefab is destroyed', async () => {
  // `Resource3D.all` also holds what other tests have loaded, so both the sweep and the count are
  // limited to this URL.
  const ofHero = (url: string) => url === 'd3Res/swept.lh';
  const left = () => [...Resource3D.all].filter(({ url }) => ofHero(url)).length;
  const prefab = await readPrefab(
    'd3Res/swept.lh',
    read(packPrefab({ name: 'a', geometry: redBox(), material: { type: 'Lit' } })),
  );
  const before = left();
  // Its later clones need them all the same.
  prefab.renderer = null;
  Resource3D.destroyUnused(ofHero);
  expect(left()).toBe(before);
  prefab.destroy();
  Resource3D.destroyUnused(ofHero);
  // The two are the mesh and the material. Until `destroy`, the prefab's own hold kept them, even
  // with its renderer gone.
  expect(left()).toBe(before - 2);
});

test('the colliders of a scene file are listed by layer', async () => {
  const ground = {
    type: 'PhysicsCollider',
    shapes: [{ type: 'BoxColliderShape', center: [0, -0.5, 0], size: [10, 0.5, 10] }],
  };
  const file = packScene({
    name: 'city',
    children: [
      { name: 'ground', layer: 3, components: [ground] },
      { name: 'cam', camera: {} },
    ],
  });
  const scene = await readScene('d3Res/d3Scenes/city.ls', read(file));
  // The index 3 is the layer of the ground node.
  expect(scene.colliderMap[3]?.[0]).toBeInstanceOf(SimpleCollider);
  expect(scene.getCamera()?.name).toBe('cam');
});

test('a file whose picture is missing fails, and loads with it once the line is back', async () => {
  const { decode } = textures3D;
  // `textures3D` is shared by all tests, so its decoder is put back even if this one fails.
  onTestFinished(() => void Object.assign(textures3D, { decode }));
  const values = { _MainTex: { path: 'd3Res/floor.png' } };
  const floor = read(packPrefab({ name: 'floor', geometry: redBox(), material: { type: 'Unlit', values } }));
  textures3D.decode = async () => {
    throw new Error('no line');
  };
  await expect(readPrefab('floor.lh', floor)).rejects.toThrow('no line');
  // The second attempt reaches this decoder only because a rejected load is removed from the
  // cache. Otherwise the old error would come back.
  textures3D.decode = async () => ({ element: { width: 2, height: 2 }, pixels: undefined });
  const { material } = (await readPrefab('floor.lh', floor)).renderer!;
  // The picture keeps its own path as URL instead of taking that of the prefab.
  expect(Reflect.get(material, '_MainTex')).toMatchObject({ url: 'd3Res/floor.png' });
});

test('a recolored prefab has its own name and textures', async () => {
  const picture = (red: number) => ({ width: 1, height: 1, texels: [red, 0, 0, 255] });
  const boxOf = (red: number): NodeSource => ({
    name: 'red',
    children: [
      { name: 'box', geometry: redBox(), material: { type: 'Unlit', values: { _MainTex: { picture: picture(red) } } } },
    ],
  });
  const files: Record<string, string> = {
    'red.lh': packPrefab(boxOf(255)),
    'dark.lh': packRecolored({ name: 'dark', like: 'red.lh', pictures: [picture(90)] }),
  };
  addReaders3D(loader);
  // Only `text` matters here, as the pictures are embedded in the prefabs.
  loader.host = {
    text: async (url) => files[url]!,
    bytes: async () => new ArrayBuffer(0),
    image: async () => ({ width: 0, height: 0 }),
    freeImage: () => {},
  };
  const [red, dark] = await Promise.all(['red.lh', 'dark.lh'].map((path) => loader.need(path) as Promise<Prefab3D>));
  const textureOf = (prefab: Prefab3D) => Reflect.get(prefab.find('box')!.renderer!.material, '_MainTex') as Texture3D;
  // The name comes from 'dark.lh' and also reaches clones, while the child is taken from 'red.lh'.
  expect([dark!.name, dark!.clone().name, dark!.children.length]).toEqual(['dark', 'dark', 1]);
  const imageOf = (prefab: Prefab3D) => textureOf(prefab).texture.image as { readonly data: Uint8Array };
  // The first byte is the red channel of the only texel.
  expect([red, dark].map((prefab) => imageOf(prefab!).data[0])).toEqual([255, 90]);
});
