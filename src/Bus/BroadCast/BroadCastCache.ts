/*
 * Hands out announcements in order of arrival, undefined when none is left; `RollMsgUI` recovers
 * each after use.
 */
import { RollMsg } from './RollMsg';

/** The queue of pending announcements. */
export class BroadCastCache {
  private readonly queue: RollMsg[] = [];

  addRollMsg(...message: Parameters<typeof RollMsg.create>): void {
    this.queue.push(RollMsg.create(...message));
  }

  nextRollMsg(): RollMsg | undefined {
    return this.queue.shift();
  }
}
