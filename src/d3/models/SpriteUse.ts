import type { D3SpriteCtrl } from './D3SpriteCtrl';

/** The time from taking a pooled sprite to giving it back. Later it may be in another's hands. */
export class SpriteUse<Ctrl extends D3SpriteCtrl = D3SpriteCtrl> {
  private readonly number: number;

  constructor(readonly sprite: Ctrl) {
    this.number = sprite.uses;
  }

  get isOver(): boolean {
    return !!this.sprite.isInPool || this.sprite.uses !== this.number;
  }

  /** Gives it back, unless that has happened. */
  end(): void {
    if (!this.isOver) this.sprite.remove();
  }
}
