import type { WebSocket } from 'ws';
import { gmOrderOf } from '#src/config/gmLine';
import { GmMsg, LoginMsg, type Replies, type Requests, type ResData, replyClass, requestClass } from '#src/proto';

interface Received {
  readonly id: number;
  readonly requestId: number;
  readonly body: unknown;
}

/** A game client for tests. It uses a real socket and records every message that it receives. */
export class TestClient {
  readonly received: Received[] = [];
  private readonly waiting = new Set<() => void>();
  private requests = 0;

  constructor(readonly socket: WebSocket) {
    socket.on('message', (data: Buffer) => {
      const id = data.readUInt32LE(0) as keyof Replies;
      this.received.push({ id, requestId: data.readUInt32LE(4), body: replyClass(id).decode(data.subarray(8)) });
      for (const look of this.waiting) look();
    });
  }

  /** Resolves once `find` returns a value. It is called again after each incoming frame. */
  until<Found>(find: () => Found | undefined): Promise<Found> {
    return new Promise((done) => {
      const look = () => {
        const found = find();
        if (found === undefined) return;
        this.waiting.delete(look);
        done(found);
      };
      this.waiting.add(look);
      look();
    });
  }

  send<Id extends keyof Requests>(id: Id, body: Requests[Id], requestId = 0): void {
    this.sendRaw(id, requestId, requestClass(id).encode(body));
  }

  sendRaw(id: number, requestId: number, body: Uint8Array): void {
    const header = Buffer.alloc(8);
    header.writeUInt32LE(id, 0);
    header.writeUInt32LE(requestId, 4);
    this.socket.send(Buffer.concat([header, body]));
  }

  async ask<Id extends keyof Requests & keyof Replies>(id: Id, body: Requests[Id]): Promise<Replies[Id]> {
    const requestId = ++this.requests;
    this.send(id, body, requestId);
    const reply = await this.until(() => this.received.find((message) => message.requestId === requestId));
    return reply.body as Replies[Id];
  }

  /** Sends a request and returns the reply's result code, if it has one. */
  async try<Id extends keyof Requests & keyof Replies>(id: Id, body: Requests[Id]): Promise<number | undefined> {
    const { res } = (await this.ask(id, body)) as { readonly res?: ResData };
    return res?.result;
  }

  /** Sends a GM command line such as "get_item 200102 5", and throws if the server refuses it. */
  async gm(line: string): Promise<void> {
    const result = await this.try(GmMsg.GMProto, gmOrderOf(line));
    if (result !== 1) throw new Error(`the server refused "${line}" with ${result}`);
  }

  /** Waits for the latest push with this id that passes the check. */
  pushed<Id extends keyof Replies>(id: Id, passes = (_: Replies[Id]) => true): Promise<Replies[Id]> {
    return this.until(() => {
      const bodies = this.received
        .filter((message) => message.id === id && message.requestId === 0)
        .map(({ body }) => body);
      return (bodies as Replies[Id][]).findLast(passes);
    });
  }

  login(account: string, server = 1) {
    const channel = { server_id: server, node_server_id: server, game_channel_id: 1, channel_id: 1 };
    return this.ask(LoginMsg.LoginProto, { account_id: account, ...channel, equipment_id: '', token: '' });
  }

  create(account: string, nickname: string, hero_id = 1) {
    const channel = { game_channel_id: 1, channel_id: 1, equipment_id: '', token: '' };
    return this.try(LoginMsg.CreateRoleProto, { account_id: account, nickname, hero_id, ...channel });
  }
}
