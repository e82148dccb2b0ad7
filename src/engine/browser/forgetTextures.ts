import { BatchTextureArray } from 'pixi.js';

/**
 * Makes pixi's pooled batches forget the textures that they no longer draw. They keep an entry for each, and every new
 * text has a texture of its own, so the page would grow for as long as it is open.
 */
export function forgetTextures(): void {
  BatchTextureArray.prototype.clear = function () {
    for (const { uid } of this.textures) delete this.ids[uid];
    this.textures.length = 0;
    this.count = 0;
  };
}
