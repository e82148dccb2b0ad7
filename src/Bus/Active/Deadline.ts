import { DateUtil } from '#src/framework/time/DateUtil';

/** Converts the remaining seconds in a message to an end time, so the countdown continues while no page shows it. */
export class Deadline {
  private readonly end: number;

  constructor(seconds: number) {
    // Uses the device clock, because a message may arrive before the server time is known.
    this.end = Date.now() + seconds * DateUtil.MS_PER_SECOND;
  }

  get secondsLeft(): number {
    return Math.max(0, Math.round((this.end - Date.now()) / DateUtil.MS_PER_SECOND));
  }
}
