/*
 * Follows one masked image through being shown, changed, hidden and shown again, while `users`
 * counts the references held on each atlas. Each step builds on the counts left by the one before.
 */
import { expect, test } from 'vitest';
import { atlases, openAssets } from '#assets';
import { Image, Sprite } from '#engine';
import { setManagers } from '#src/framework/testManagers';
import { LSkinMgr } from './LSkinMgr';

test('a displayed image keeps its atlas in use, and has its picture again when it is shown again', async () => {
  openAssets({
    text: async () => JSON.stringify({ 'bag.atlas': ['bag/a.png'], 'shop.atlas': ['shop/b.png'] }),
    bytes: async () => new ArrayBuffer(1),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  await new Promise((done) => atlases.enable('skins.json', done));
  const users: Record<string, number> = {};
  const count = (change: number) => (atlas: string) => {
    users[atlas] = (users[atlas] ?? 0) + change;
  };
  setManagers({ resMgr: { retainRes: count(1), releaseRes: count(-1) } });

  const skins = new LSkinMgr();
  const image = Object.assign(new Image(), { skin: 'bag/a.png' });
  const mask = new Sprite();
  mask.addChild(Object.assign(new Image(), { skin: 'shop/b.png' }));
  image.mask = mask;
  skins.onDisplay(image);
  // Showing a node twice must not retain twice, since one hide releases only once.
  skins.onDisplay(image);
  expect(users).toEqual({ 'bag.atlas': 1, 'shop.atlas': 1 });

  // Called before the assignment: the bag atlas drops to 0, and shop rises to 2 because the mask's
  // picture already holds one.
  skins.onChangeSkin(image, 'shop/b.png');
  image.skin = 'shop/b.png';
  expect(users).toEqual({ 'bag.atlas': 0, 'shop.atlas': 2 });

  skins.onUnDisplay(image);
  expect([users, image.skin]).toEqual([{ 'bag.atlas': 0, 'shop.atlas': 0 }, '']);
  // The skin is now empty, so the remembered one is restored and retained, again alongside the
  // mask's.
  skins.onDisplay(image);
  expect([users['shop.atlas'], image.skin]).toEqual([2, 'shop/b.png']);
});
