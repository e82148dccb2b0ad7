import { D3SpriteCtrl } from './D3SpriteCtrl';

/** An effect. It sleeps until its user has placed it. */
export class EffectSprite extends D3SpriteCtrl {
  override onGet(): void {
    super.onGet();
    this.active = false;
    // The last user may have turned it.
    this.sp.transform.setLocalEuler(0, 0, 0);
  }

  override onFree(): void {
    super.onFree();
    this.active = false;
  }

  /** For all below its sprite, not for the sprite itself. */
  setEffectLayer(layer: number): void {
    this.sp.walk((sprite) => {
      if (sprite !== this.sp) sprite.layer = layer;
    });
  }
}
