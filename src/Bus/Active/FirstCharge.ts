import { DateUtil } from '#src/framework/time/DateUtil';

const DAYS = 3;
/** Hour at which the next day's gift opens. */
const MORNING = 5;

/** The gift for the first recharge: three days, of which each opens in the morning after the one before. */
export class FirstCharge {
  hasCharged = false;
  /** 1 on the day of the recharge. */
  curDay = 1;
  /** Claimed days as bits. */
  private claimed = 0;

  readonly setHasGotNum = (days = 0): void => {
    this.claimed = days;
  };

  /** Days count from 0 here. */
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

  /** Seconds until a day can be claimed. */
  readonly getActRestTime = (index: number): number => {
    if (index < 1) return 0;
    const later = (index - this.curDay) * DateUtil.MS_PER_DAY;
    return Math.floor((DateUtil.getTimeTo(MORNING) + later) / 1000);
  };
}
