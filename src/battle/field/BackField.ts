import { timer } from '#engine';
import { ask } from '#src/framework/network/replies';
import type { Pt_hangup_bout } from '#src/proto';
import { PT_ID_FINISH_ONE_BOUT } from '../battleTypes';

const WAITED_OUT = 1;

/** The background field fight: it waits for each wave's duration, then asks the server for the next. */
export class BackField {
  /** Run counter, used to ignore replies that belong to an earlier run. */
  private run = 0;

  start(wave: Pt_hangup_bout): void {
    this.stop();
    this.waitFor(wave);
  }

  stop(): void {
    this.run++;
    timer.clear(this, this.askNext);
  }

  private waitFor({ run_time, fight_time }: Pt_hangup_bout): void {
    timer.once(run_time + fight_time, this, this.askNext);
  }

  private async askNext(): Promise<void> {
    const { run } = this;
    const reply = await ask(PT_ID_FINISH_ONE_BOUT, { type: WAITED_OUT });
    if (run !== this.run) return;
    if (reply?.hb) this.waitFor(reply.hb);
    else ELog.e('请求挂机数据有误', reply);
  }
}
