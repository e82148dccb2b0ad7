import type { Id } from '#src/proto';
import { catchSecondTap } from './layers/strayTaps';

/**
 * What is chosen on a page, by its key. The page chooses for the player only when it opens or shows another hero, so a
 * press always acts on what he has chosen, whatever has arrived since.
 */
export class Choice<Key> {
  private chosen: Key | undefined;
  private hid: Id | undefined;

  /** Undefined if there is nothing to choose. */
  get key(): Key | undefined {
    return this.chosen;
  }

  /** Call it when the page opens. */
  reset(): void {
    this.chosen = undefined;
  }

  choose(key: Key | undefined): void {
    this.chosen = key;
  }

  /**
   * Call it at each redraw, with the keys that can be chosen now, the one that a page which has just opened proposes, and
   * the hero whom it shows, if any. Returns what is chosen.
   */
  keep(keys: readonly Key[], proposal: Key | undefined, hid?: Id): Key | undefined {
    if (hid === this.hid && this.chosen !== undefined) {
      if (keys.includes(this.chosen)) return this.chosen;
      // It is used up. The second tap of a double tap must not spend something on the next one.
      catchSecondTap();
    }
    this.hid = hid;
    this.chosen = proposal;
    return proposal;
  }
}
