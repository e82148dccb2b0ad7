import { type DisplayNode, NodeEvent, timer } from '#engine';

const SLOW_MS = 400;
const SLOW_TIMES = 3;

/** Lets a button go on for as long as it is held, and faster after a while. */
export class HeldButton {
  private isHeld = false;
  private continuteCount = 0;

  constructor(
    private readonly button: DisplayNode,
    private readonly press: () => void,
    private readonly fastMs: number,
  ) {
    button.on(NodeEvent.DOWN, this, this.begin);
    for (const kind of [NodeEvent.UP, NodeEvent.OUT]) button.on(kind, this, this.release);
  }

  /** Presses once more after a while, unless the button is let go or has vanished under the finger. */
  again(): void {
    if (!this.isHeld) return;
    this.continuteCount++;
    timer.once(this.continuteCount > SLOW_TIMES ? this.fastMs : SLOW_MS, this, this.goOn);
  }

  release(): void {
    this.isHeld = false;
    this.continuteCount = 0;
    timer.clearAll(this);
  }

  private goOn(): void {
    if (this.button.visible) this.press();
    else this.release();
  }

  private begin(): void {
    this.isHeld = true;
    this.press();
  }
}
