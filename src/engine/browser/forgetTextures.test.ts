/*
 * Fills and clears one pixi batch three times, with a new texture source each round, to show that
 * the replaced `clear` leaves no entry behind.
 */
import { expect, test, vi } from 'vitest';

test('a batch that has drawn many textures remembers none', async () => {
  // The modules are imported dynamically so that they load after this stub is in place.
  vi.stubGlobal('navigator', { userAgent: '' });
  const { BatchTextureArray, TextureSource } = await import('pixi.js');
  const { forgetTextures } = await import('./forgetTextures');
  forgetTextures();
  const batch = new BatchTextureArray();
  for (let count = 0; count < 3; count++) {
    const source = new TextureSource();
    batch.ids[source.uid] = batch.count;
    batch.textures[batch.count++] = source;
    batch.clear();
  }
  expect([Object.keys(batch.ids), batch.textures, batch.count]).toEqual([[], [], 0]);
});
