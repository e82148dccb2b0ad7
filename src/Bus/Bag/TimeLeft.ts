import { timer } from '#engine';
import { secondsNow } from './ItemStore';

/** Formats the time as "1天1小时1分1秒后过期". */
function textOf(seconds: number): string {
  const days = Math.floor(seconds / 86_400);
  const hours = Math.floor(seconds / 3600) % 24;
  const minutes = Math.floor(seconds / 60) % 60;
  return `${days ? `${days}天` : ''}${hours}小时${minutes}分${seconds % 60}秒后过期`;
}

/** Counts down to an item's expiry. Starting it again replaces the end time. */
export class TimeLeft {
  private end = 0;

  constructor(
    private readonly show: (text: string) => void,
    private readonly onEnd: () => void,
  ) {}

  /** `end` is a server time in seconds. */
  countTo(end: number): void {
    this.end = end;
    timer.loop(1000, this, this.tick);
    this.tick();
  }

  stop(): void {
    timer.clear(this, this.tick);
  }

  private tick(): void {
    const left = this.end - secondsNow();
    if (left > 0) {
      this.show(textOf(left));
      return;
    }
    this.stop();
    this.show('已过期');
    this.onEnd();
  }
}
