import { once } from 'node:events';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { Code } from '#server/game/Refusal';
import {
  type Draft,
  encodeReply,
  type Replies,
  type Requests,
  replyClass,
  requestClass,
  requestGuards,
} from '#src/proto';

type RepliedId = keyof Requests & keyof Replies;
type Request = [id: number, body: object];

const refusalOf = (id: RepliedId): Uint8Array =>
  encodeReply(id, { res: { result: Code.busy } } as Draft<Replies[RepliedId]>);

const HEADER_BYTES = 8;
const MOST_ROUNDS = 100;

/** The socket between a test's client and its server. It records requests and can delay them or stub their replies. */
export class TestLine {
  /** The requests since the login or the last `forget`. Bodies hold only the fields that were sent. */
  readonly sent: Request[] = [];
  /** Stands in for the browser's `WebSocket`. */
  readonly Socket: new (
    address: string,
  ) => WebSocket;

  /** If true, whatever spends, claims or starts something is refused without reaching the server. */
  isRefusing = false;

  private socket: WebSocket | undefined;
  private frames = 0;
  private held: (() => void)[] = [];
  private isHolding = false;
  /** What the server has sent since `delay`. */
  private delayed: (() => void)[] | undefined;
  private readonly canned = new Map<number, () => Uint8Array>();

  /** `gmKey` is what the page's address would carry. */
  constructor(gmKey?: string) {
    const line = this;
    this.Socket = class extends WebSocket {
      constructor(address: string) {
        // As in a browser, promises run on between two messages.
        super(`${address}${address.includes('?') ? '&' : '/?'}gm=${gmKey}`, { allowSynchronousEvents: false });
      }

      override send(frame: Uint8Array): void {
        line.onSend(this, Buffer.from(frame), () => super.send(frame));
      }

      override emit(event: string | symbol, ...args: unknown[]): boolean {
        const arrive = (): boolean => super.emit(event, ...args);
        if (event !== 'message' || !line.delayed) return arrive();
        line.delayed.push(arrive);
        return true;
      }
    };
  }

  /** Returns the bodies of the recorded requests with this id. */
  bodies<Id extends keyof Requests>(id: Id): Requests[Id][] {
    return this.sent.filter(([sent]) => sent === id).map(([, body]) => body as Requests[Id]);
  }

  forget(): void {
    this.sent.length = 0;
  }

  /** Holds requests back until `release`, like a slow connection. */
  hold(): void {
    this.isHolding = true;
  }

  /** Holds back only the requests that `send` sends at once. */
  holdThose<Result>(send: () => Result): Result {
    const { isHolding } = this;
    this.isHolding = true;
    try {
      return send();
    } finally {
      this.isHolding = isHolding;
    }
  }

  async release(): Promise<void> {
    const { held } = this;
    this.held = [];
    this.isHolding = false;
    for (const deliver of held) deliver();
    await this.idle();
  }

  /** From now on the server still acts at once, but the client hears of it only with `deliver`. */
  delay(): void {
    this.delayed ??= [];
  }

  /** Delivers what was delayed. On a real line, the client draws between a push and the reply after it. */
  async deliver(draw: () => void): Promise<void> {
    const delayed = this.delayed ?? [];
    await this.idle();
    while (delayed.length > 0) {
      delayed.shift()!();
      await nextTurn();
      draw();
      // What the client asks for now is answered after what has been delayed.
      if (delayed.length === 0) await this.idle();
    }
    this.delayed = undefined;
  }

  /**
   * Stubs the reply to a request with a successful body or a result code. Omit `reply` to remove the stub. Use it only
   * for replies that the local server cannot be made to send.
   */
  stubReply<Id extends RepliedId>(id: Id, reply?: Draft<Replies[Id]> | number): void {
    const body = typeof reply === 'number' ? { res: { result: reply } } : { res: { result: 1 }, ...reply };
    if (reply === undefined) this.canned.delete(id);
    else this.canned.set(id, () => replyClass(id).encode(body as Draft<Replies[Id]>));
  }

  /** The server replies in order, so its pong follows the replies to everything that was sent before the ping. */
  async idle(): Promise<void> {
    for (let round = 0; round < MOST_ROUNDS; round++) {
      const before = this.frames;
      await nextTurn();
      if (this.socket?.readyState === WebSocket.OPEN) {
        this.socket.ping();
        await once(this.socket, 'pong');
      }
      await nextTurn();
      if (this.frames === before) return;
    }
    throw new Error(`The client keeps sending ${this.sent.at(-1)?.[0]}.`);
  }

  /** Cuts the connection, as a network failure does. */
  cut(): void {
    this.socket?.terminate();
  }

  /** Closes the connection without notifying the client. */
  close(): void {
    if (this.socket) this.socket.onclose = this.socket.onmessage = null;
    this.cut();
  }

  private onSend(socket: WebSocket, frame: Buffer, toServer: () => void): void {
    this.socket = socket;
    this.frames++;
    const id = frame.readUInt32LE(0) as keyof Requests;
    this.sent.push([id, { ...requestClass(id).decode(frame.subarray(HEADER_BYTES)) }]);
    const deliver = (): void => {
      const reply = this.isRefusing && requestGuards[id] ? refusalOf(id as RepliedId) : this.canned.get(id)?.();
      if (!reply) toServer();
      else if (frame.readUInt32LE(4) !== 0) {
        const bytes = new Uint8Array([...frame.subarray(0, HEADER_BYTES), ...reply]);
        queueMicrotask(() => socket.emit('message', bytes.buffer, true));
      }
    };
    if (this.isHolding) this.held.push(deliver);
    else deliver();
  }
}
