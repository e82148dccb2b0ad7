import { Sprite, type Texture } from 'pixi.js';
import type { ContentOf, Drawing, Tools } from './Drawing';

/** Draws a picture at its natural size or stretched. */
export class PictureDrawing implements Drawing {
  readonly display = new Sprite();
  /** Texture created for the visible part, if only a part is shown. */
  private part: Texture | null = null;

  constructor(private readonly tools: Tools) {}

  show({ picture, part, width, height, tint }: ContentOf<'picture'>): void {
    const { display } = this;
    const texture = this.tools.textures.of(picture, part);
    display.texture = texture;
    display.setSize(width, height);
    display.tint = tint ?? 0xffffff;
    this.part?.destroy();
    this.part = part ? texture : null;
  }

  destroy(): void {
    this.part?.destroy();
    this.display.destroy();
  }
}
