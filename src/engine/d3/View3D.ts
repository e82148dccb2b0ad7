import type { Scene3D } from './Scene3D';
import type { RenderTexture } from './Texture3D';

/**
 * What the browser side draws of a scene: without a texture, its cameras straight on the screen, as one step among
 * the 2D steps; with one, the picture that the scene's camera with this render target draws.
 */
export class View3D {
  constructor(
    readonly scene: Scene3D,
    readonly texture: RenderTexture | null = null,
  ) {}

  /** Right before it is drawn among the 2D steps. False leaves it out. */
  begin(): boolean {
    return true;
  }
}
