import { timer } from '#engine';
import { ask, tell } from '#src/framework/network/replies';
import { LoginMsg } from '#src/proto';

const EARLIEST = 1.5;
const DEFAULT_MS = 29_000;

/** Sends periodic heartbeats to the server. */
export class Heartbeat {
  /** Interval in milliseconds, set by the reply to the first heartbeat after a login. */
  heartBeatTime = 10_000;

  /** Sends the first heartbeat and starts the loop when its reply arrives. */
  readonly StartHeartBeat = async (): Promise<void> => {
    const { interval } = await ask(LoginMsg.HeartBeatProto, { rand: 1 });
    this.heartBeatTime = interval ? 1000 * (interval + EARLIEST) : DEFAULT_MS;
    ELog.i(`心跳开始：${this.heartBeatTime}`);
    this.loop(false);
  };

  /** Starts a heartbeat loop that ignores the replies. */
  readonly startEmptyHeartBeat = (): void => this.loop(true);

  readonly hearBeatLoop = (isEmpty = false): void => {
    if (isEmpty) tell(LoginMsg.HeartBeatProto, { rand: 1 });
    else void ask(LoginMsg.HeartBeatProto, { rand: 1 });
  };

  stop(): void {
    timer.clear(this, this.hearBeatLoop);
  }

  private loop(isEmpty: boolean): void {
    this.stop();
    timer.loop(this.heartBeatTime, this, this.hearBeatLoop, [isEmpty]);
  }
}
