import { DateUtil } from './DateUtil';

/** Converts the remaining seconds in a message to an end time, so the countdown continues while no page shows it. */
export class Deadline {
  private readonly end: number;

  constructor(seconds: number) {
    // A message may arrive before the server time is known.
    this.end = DateUtil.steadyTime + seconds * DateUtil.MS_PER_SECOND;
  }

  get secondsLeft(): number {
    return Math.max(0, Math.round((this.end - DateUtil.steadyTime) / DateUtil.MS_PER_SECOND));
  }
}
