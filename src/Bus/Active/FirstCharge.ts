import { DateUtil } from '#src/framework/time/DateUtil';

const DAYS = 3;
/** Hour at which the next day's gift unlocks. */
const MORNING = 5;

/** The first-recharge gift. It spans three days, and each later day unlocks the next morning. */
export class FirstCharge {
  hasCharged = false;
  /** Current gift day; 1 on the day of the recharge. */
  curDay = 1;
  /** Bit mask of the claimed days. */
  private claimed = 0;

  readonly setHasGotNum = (days = 0): void => {
    this.claimed = days;
  };

  /** `index` is the zero-based day. */
  readonly getHasGot = (index: number): boolean => (this.claimed & (1 << index)) !== 0;

  readonly setHasGot = (index: number, isClaimed: boolean): void => {
    const bit = 1 << index;
    this.claimed = isClaimed ? this.claimed | bit : this.claimed & ~bit;
  };

  get canGetOne(): boolean {
    return Array.from({ length: DAYS }, (_, index) => index).some((index) => {
      if (this.getHasGot(index)) return false;
      const isAhead = this.curDay <= 2 && index >= this.curDay;
      return !isAhead || (index === this.curDay && this.getActRestTime(index) <= 0);
    });
  }

  /** Returns the seconds until a day can be claimed. */
  readonly getActRestTime = (index: number): number => {
    if (index < 1) return 0;
    const later = (index - this.curDay) * DateUtil.MS_PER_DAY;
    return Math.floor((DateUtil.getTimeTo(MORNING) + later) / 1000);
  };
}
