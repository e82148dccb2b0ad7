import { timer } from '#engine';
import type { EffectSprite } from '../models/EffectSprite';
import { SpriteUse } from '../models/SpriteUse';

/** The effects that one call has started. */
export class Playback {
  private readonly uses: readonly SpriteUse[];

  constructor(effects: readonly EffectSprite[]) {
    this.uses = effects.map((effect) => new SpriteUse(effect));
  }

  /** Those that still play for it; what was to come later is off. */
  stop(): void {
    timer.clearAll(this);
    for (const use of this.uses) use.end();
  }
}
