import { type DisplayNode, Ease, type Image } from '#engine';
import { DateUtil } from '#src/framework/time/DateUtil';
import { digitSkin } from './imageDigits';
import { swell } from './swell';

export interface FightClockParts {
  /** The box that is visible during the countdown, and the digit in it. */
  readonly ready: DisplayNode;
  readonly digit: Image;
  /** The box that is visible during the fight. */
  readonly clock: DisplayNode;
  readonly showTime: (secondsLeft: number) => void;
  /** Replaces the default pulse animation of each digit. */
  readonly pulse?: (digit: Image) => void;
}

/** The "3, 2, 1" before a fight and the clock during it. Both stop with `timer.clearAll(owner)`. */
export class FightClock {
  constructor(
    private readonly owner: object,
    private readonly parts: FightClockParts,
  ) {}

  /** Counts down to 0, then calls `onStart`. */
  countIn(seconds: number, onStart: () => void, onSecond?: (left: number) => void): void {
    const { ready, digit, pulse = usualPulse } = this.parts;
    ready.visible = true;
    DateUtil.countdown(this.owner, seconds, (left) => {
      digit.skin = digitSkin(left);
      pulse(digit);
      onSecond?.(left);
      if (left > 0) return;
      ready.visible = false;
      onStart();
    });
  }

  /** Shows the clock and counts it down. */
  run(seconds: number, onTimeUp: () => void): void {
    const { clock, showTime } = this.parts;
    clock.visible = true;
    DateUtil.countdown(this.owner, seconds, (left) => {
      showTime(left);
      if (left === 0) onTimeUp();
    });
  }

  hide(): void {
    this.parts.ready.visible = false;
    this.parts.clock.visible = false;
  }
}

const usualPulse = (digit: Image): void => swell(digit, 1.5, 300, 100, Ease.circOut);
