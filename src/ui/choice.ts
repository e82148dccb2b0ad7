import type { Id } from '#src/proto';
import { catchSecondTap } from './layers/strayTaps';

/**
 * What is chosen on a page, by its key. The page chooses for the player only when it opens or shows another hero, so a
 * press always acts on what he has chosen, whatever has arrived since.
 */
export class Choice<Key> {
  private chosen: Key | undefined;
  private hid: Id | undefined;

  /** `onOther` runs when something else gets chosen, except by `moveOn`. A held button ends there. */
  constructor(private readonly onOther: () => void = () => {}) {}

  /** Undefined if there is nothing to choose. */
  get key(): Key | undefined {
    return this.chosen;
  }

  /** Call it when the page opens. */
  reset(): void {
    this.set(undefined);
  }

  /** Call it when the player taps something. */
  choose(key: Key): void {
    this.set(key);
  }

  /** Call it when a success leads on to the next one, if what was pressed is still chosen. A held button goes on. */
  moveOn(key: Key | undefined): void {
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
    this.set(proposal, hid);
    return proposal;
  }

  private set(key: Key | undefined, hid = this.hid): void {
    const isOther = key !== this.chosen || hid !== this.hid;
    this.chosen = key;
    this.hid = hid;
    if (isOther) this.onOther();
  }
}
