import { isEqual } from 'es-toolkit';
import { type DisplayNode, NodeEvent, timer } from '#engine';

const SLOW_MS = 400;
const SLOW_TIMES = 3;

/**
 * Repeats an action while a finger is down, faster after a while. Each repeat waits for `again`, so the action can
 * continue after the server replies. For a fixed interval, add the `ButtonLongPress` script to the scene instead.
 */
export class Hold {
  private action: (() => void) | undefined;
  private continuteCount = 0;

  constructor(private readonly fastMs = 200) {}

  /**
   * Creates a hold that starts when the button is pressed and ends when it is released or hidden, or when `choice`
   * returns something else: what the player has chosen for the action, such as a hero and a material.
   */
  static of(button: DisplayNode, action: () => void, choice: () => unknown, fastMs?: number): Hold {
    const hold = new Hold(fastMs);
    button.on(NodeEvent.DOWN, hold, () => {
      const heldFor = choice();
      hold.begin(() => (button.visible && isEqual(choice(), heldFor) ? action() : hold.release()));
    });
    for (const kind of [NodeEvent.UP, NodeEvent.OUT]) button.on(kind, hold, hold.release);
    return hold;
  }

  begin(action: () => void): void {
    this.release();
    this.action = action;
    action();
  }

  /** Schedules one more run of the action, unless the hold ends first. */
  again(): void {
    if (!this.action) return;
    this.continuteCount++;
    timer.once(this.continuteCount > SLOW_TIMES ? this.fastMs : SLOW_MS, this, this.action);
  }

  release(): void {
    this.action = undefined;
    this.continuteCount = 0;
    timer.clearAll(this);
  }
}
