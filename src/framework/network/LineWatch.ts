import { LoginMsg } from '#src/proto';
import { wakingTimeout } from '../util/wakingTimeout';
import type { LWSNet } from './LWSNet';
import { SocketEventType } from './WebSkNet';

/** How long a connection may be silent before it is tested with a heartbeat. */
const SILENCE_MS = 5000;
/** How long that test may take. A long battle report on a slow line arrives in one piece, and the reply only after it. */
const TEST_MS = 10_000;

/**
 * Closes a connection that died without being closed, as in a tunnel. A silent one is tested with a heartbeat, because
 * the server answers that even if it has no reply to the request that was sent.
 */
export class LineWatch {
  private endSilence: (() => void) | undefined;

  constructor(
    private readonly net: LWSNet,
    private readonly awaitsReply: () => boolean,
  ) {
    net.onSkEvent(SocketEventType.ON_MSG, this.onFrame, false, this);
  }

  /** Call when a request that expects a reply has been sent. */
  start(): void {
    this.endSilence ??= wakingTimeout(SILENCE_MS, () => this.test());
  }

  stop(): void {
    this.endSilence?.();
    this.endSilence = undefined;
  }

  private onFrame(): void {
    this.stop();
    if (this.awaitsReply()) this.start();
  }

  private test(): void {
    if (this.net.isConnected) this.net.request(LoginMsg.HeartBeatProto, { rand: 1 });
    this.endSilence = wakingTimeout(TEST_MS, () => this.net.disconnect());
  }
}
