import { guarded, type Handler } from '#engine';

/** An alarm's id encodes its second and its index within that second. */
const IDS_PER_SECOND = 10_000;

/** Callbacks that run once, each at a whole second of a clock that may jump. */
export class Alarms {
  private readonly bySecond = new Map<number, Handler[]>();

  constructor(private last: number) {}

  /** Returns the alarm's id, or 0 if this callback is already set for that second. */
  arm(second: number, callback: Handler): number {
    const armed = this.bySecond.get(second) ?? [];
    if (armed.includes(callback)) return 0;
    armed.push(callback);
    this.bySecond.set(second, armed);
    return second * IDS_PER_SECOND + armed.length - 1;
  }

  disarm(id: number): void {
    const place = id % IDS_PER_SECOND;
    this.bySecond.get((id - place) / IDS_PER_SECOND)?.splice(place, 1);
  }

  /**
   * Runs the alarms that became due since the last call, in order. If the clock jumps back, those seconds can fire
   * again.
   */
  advance(now: number): void {
    for (let second = this.next(now); second !== undefined; second = this.next(now)) {
      this.last = second;
      const armed = this.bySecond.get(second)!;
      // Delete them before they run: an alarm that re-arms itself for its own second is too late for it.
      this.bySecond.delete(second);
      for (const callback of armed.reverse()) guarded(() => callback.run());
    }
    this.last = now;
  }

  /** Returns the next due second that has alarms. */
  private next(now: number): number | undefined {
    let next: number | undefined;
    for (const second of this.bySecond.keys()) {
      if (second > this.last && second <= now && (next === undefined || second < next)) next = second;
    }
    return next;
  }
}
