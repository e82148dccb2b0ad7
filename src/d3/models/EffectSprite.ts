import { D3SpriteCtrl } from './D3SpriteCtrl';

/** A pooled effect. It stays inactive until the caller has positioned it. */
export class EffectSprite extends D3SpriteCtrl {
  override onGet(): void {
    super.onGet();
    this.active = false;
    // The previous user may have rotated it.
    this.sp.transform.setLocalEuler(0, 0, 0);
  }

  override onFree(): void {
    super.onFree();
    this.active = false;
  }

  /** Sets the layer of all descendants, but not of the sprite itself. */
  setEffectLayer(layer: number): void {
    this.sp.walk((sprite) => {
      if (sprite !== this.sp) sprite.layer = layer;
    });
  }
}
