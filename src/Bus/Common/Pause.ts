import { timer } from '#engine';

const LENGTH = 1000;

/** Keeps a question from being asked again by the redraw that follows its answer, if that has told nothing. */
export class Pause {
  private until = Number.NEGATIVE_INFINITY;

  get isOver(): boolean {
    return timer.currTimer >= this.until;
  }

  begin(): void {
    this.until = timer.currTimer + LENGTH;
  }
}
