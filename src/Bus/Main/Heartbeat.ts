import { timer } from '#engine';
import { LoginMsg } from '#src/proto';

const EARLIEST = 1.5;
const DEFAULT_MS = 29_000;

/** Tells the server now and then that the player is still there. */
export class Heartbeat {
  /** Milliseconds; set by the answer to the first beat after a login. */
  heartBeatTime = 10_000;

  /** The beats follow once the first one is answered. */
  readonly StartHeartBeat = (): void => {
    m.netMgr.request(LoginMsg.HeartBeatProto, { rand: 1 }, ({ data }) => {
      this.heartBeatTime = data.interval ? 1000 * (data.interval + EARLIEST) : DEFAULT_MS;
      ELog.i(`心跳开始：${this.heartBeatTime}`);
      this.loop(false);
    });
  };

  /** Without waiting for answers. */
  readonly startEmptyHeartBeat = (): void => this.loop(true);

  readonly hearBeatLoop = (isEmpty = false): void => {
    m.netMgr.request(LoginMsg.HeartBeatProto, { rand: 1 }, isEmpty ? null : () => ELog.i('心跳'));
  };

  stop(): void {
    timer.clear(this, this.hearBeatLoop);
  }

  private loop(isEmpty: boolean): void {
    this.stop();
    timer.loop(this.heartBeatTime, this, this.hearBeatLoop, [isEmpty]);
  }
}
