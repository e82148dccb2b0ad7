import { DateUtil } from '#src/framework/time/DateUtil';

/** Turns the seconds that a message has left into a moment, so that they run on while no page shows them. */
export class Deadline {
  private readonly end: number;

  constructor(seconds: number) {
    // The device's clock, since a message may arrive before the server's time is known.
    this.end = Date.now() + seconds * DateUtil.MS_PER_SECOND;
  }

  get secondsLeft(): number {
    return Math.max(0, Math.round((this.end - Date.now()) / DateUtil.MS_PER_SECOND));
  }
}
