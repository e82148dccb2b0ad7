import type { Game } from '#server/game/Game';
import { handlerOf } from '#server/game/handlers';
import { logout } from '#server/game/moments';
import type { Client, Player } from '#server/game/Player';
import { Code, Refusal } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { GmMsg, isRequestId, LoginMsg, type Replies, type Requests, requestClass, skarnvel_pt } from '#src/proto';
import { type Frame, readFrame, writeFrame } from './frame';
import { ReplyLog } from './ReplyLog';

interface Connection {
  /** The network address that it comes from. A simulated one has none. */
  readonly address?: string;
  send(frame: Uint8Array): void;
  close(): void;
}

/** One connection of a client, from its first frame to its end. */
export class Session implements Client {
  /** Set at login. The account may have no role yet. */
  account: { readonly name: string; readonly world: World } | undefined;
  player: Player | undefined;
  private replies: ReplyLog | undefined;

  constructor(
    readonly game: Game,
    private readonly connection: Connection,
    readonly isTester = false,
    /** Without it, no repeated request is recognised. */
    readonly page?: string,
    /** The release that the page belongs to. */
    readonly release?: string | null,
  ) {}

  /** The requests of this page whose replies can still be sent again. */
  get answered(): number[] {
    return this.replies?.requestIds ?? [];
  }

  get address(): string | undefined {
    return this.connection.address;
  }

  send(frame: Uint8Array): void {
    this.connection.send(frame);
  }

  /** Makes this the player's connection, and closes any older one. */
  enter(player: Player): void {
    if (this.player !== player) this.leave();
    const { client } = player;
    if (client instanceof Session && client !== this) {
      player.push(LoginMsg.AccountDoubleOnlineProto, { res: { result: Code.loggedInElsewhere } });
      client.close();
    }
    this.player = player;
    player.client = this;
    this.replies = this.page ? ReplyLog.of(player, this.page) : undefined;
  }

  leave(): void {
    const { player } = this;
    this.player = undefined;
    this.replies = undefined;
    if (player?.client !== this) return;
    player.client = undefined;
    player.leftAt = this.game.seconds;
    logout.happen(player);
  }

  close(): void {
    this.leave();
    this.connection.close();
  }

  /** Handles an incoming frame. An invalid one is logged and dropped. */
  receive(bytes: Uint8Array): void {
    const frame = readFrame(bytes);
    if (!frame) this.game.log(`dropped a frame of ${bytes.length} bytes`);
    else if (!isRequestId(frame.id)) this.game.log(`dropped a frame with the unknown id ${frame.id}`);
    else this.handle(frame, frame.id);
  }

  private handle(frame: Frame, id: keyof Requests): void {
    const { body, requestId } = frame;
    // The login, the heartbeat and the clock never use a stored reply.
    const replies = handlerOf(id)?.forAll ? undefined : this.replies;
    const earlier = replies?.find(frame);
    if (earlier) {
      this.send(earlier);
      return;
    }
    let request: object;
    try {
      request = requestClass(id).decode(body);
    } catch (error) {
      this.game.log(`dropped a malformed ${id}: ${error}`);
      return;
    }
    const reply = this.judge(id, request);
    if (!hasReply(id) || !reply) return;
    try {
      const bytes = writeFrame({ id, requestId, body: reply });
      replies?.keep(frame, bytes);
      this.send(bytes);
    } catch (error) {
      this.game.log(`no reply to ${id}: ${error}`);
    }
  }

  /** Runs the handler. Returns the reply's fields, or undefined for a message that gets no reply. */
  private judge(id: number, request: object): object | undefined {
    const handler = handlerOf(id);
    try {
      const from = handler?.forAll ? this : this.player;
      if (!from) throw new Refusal(Code.notLoggedIn);
      if (!handler) {
        this.game.log(`no handler for ${id}`);
        // Success would claim that something was done.
        throw new Refusal(Code.notOpen);
      }
      const reply = handler.run(from, request) ?? {};
      return handler.sendsReply ? reply : undefined;
    } catch (error) {
      if (!(error instanceof Refusal)) this.game.log(`failed at ${id}:`, error);
      const { code, params } = error instanceof Refusal ? error : new Refusal(Code.busy);
      // This reply has a plain flag in place of a result code.
      if (id === GmMsg.GMTravel) return { res: false };
      return handler?.sendsReply === false ? undefined : { res: { result: code, param: params } };
    }
  }
}

const hasReply = (id: number): id is keyof Replies => `Sc_${id}` in skarnvel_pt;
