import { timer } from '#engine';
import type { EffectSprite } from '../models/EffectSprite';
import { SpriteUse } from '../models/SpriteUse';

/** The effects that one call has started. */
export class Playback {
  private readonly uses: readonly SpriteUse[];
  private awaitsEnd = false;

  constructor(effects: readonly EffectSprite[]) {
    this.uses = effects.map((effect) => new SpriteUse(effect));
  }

  /** Whether nothing is left to stop. */
  get isOver(): boolean {
    return !this.awaitsEnd && this.uses.every((use) => use.isOver);
  }

  callAtEnd(milliseconds: number, onEnd: () => void): void {
    this.awaitsEnd = true;
    timer.once(milliseconds, this, () => {
      this.awaitsEnd = false;
      onEnd();
    });
  }

  /** Stops the effects that are still playing and cancels the end callback. */
  stop(): void {
    this.awaitsEnd = false;
    timer.clearAll(this);
    for (const use of this.uses) use.end();
  }
}
