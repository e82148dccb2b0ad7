import { timer } from '#engine';

const LENGTH = 1000;

/** A short cooldown that keeps the redraw after an empty reply from sending the same request again. */
export class Pause {
  private until = Number.NEGATIVE_INFINITY;

  get isOver(): boolean {
    return timer.currTimer >= this.until;
  }

  begin(): void {
    this.until = timer.currTimer + LENGTH;
  }
}
