import type { D3SpriteCtrl } from './D3SpriteCtrl';

/** One use of a pooled sprite, from taking it to returning it. Afterwards someone else may be using the sprite. */
export class SpriteUse<Ctrl extends D3SpriteCtrl = D3SpriteCtrl> {
  private readonly number: number;

  constructor(readonly sprite: Ctrl) {
    this.number = sprite.uses;
  }

  get isOver(): boolean {
    return !!this.sprite.isInPool || this.sprite.uses !== this.number;
  }

  /** Returns the sprite to its pool, unless this use is already over. */
  end(): void {
    if (!this.isOver) this.sprite.remove();
  }
}
