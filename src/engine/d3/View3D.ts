import type { Scene3D } from './Scene3D';
import type { RenderTexture } from './Texture3D';

/**
 * A view of a scene for the browser package to draw. Without a texture, the scene's cameras draw straight to the
 * screen, between the 2D nodes. With one, the view shows what a camera renders into that texture.
 */
export class View3D {
  /** Set while an opaque background covers the view. Its scene runs on, but is not drawn. */
  isCovered = false;

  constructor(
    readonly scene: Scene3D,
    readonly texture: RenderTexture | null = null,
  ) {}

  /** Called just before the view is drawn between the 2D nodes. Return false to skip it. */
  begin(): boolean {
    return true;
  }
}
