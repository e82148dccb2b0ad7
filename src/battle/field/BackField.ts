import { timer } from '#engine';
import { ask } from '#src/framework/network/answers';
import type { Pt_hangup_bout } from '#src/proto';
import { PT_ID_FINISH_ONE_BOUT } from '../battleTypes';

const WAITED_OUT = 1;

/** The fight that nobody sees: each wave takes its time, then the server sends the next. */
export class BackField {
  /** The number of the fight: answers to an earlier one come too late. */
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
