/*
 * Keeps one handler and one reply for each route in two maps. A request runs its route's handler,
 * and the default one looks the reply up only when its delay ends, so a reply set in the meantime
 * is the one delivered.
 */
import type { NetCallback, RequestRecord } from './RequestRecord';

type MockHandler = (record: RequestRecord) => void;

/** Serves canned replies, so that a screen can be tried before its server side exists. */
export class NetMock {
  private readonly handlers = new Map<string, MockHandler>();
  private readonly replies = new Map<string, unknown>();

  setReply(route: string, reply: unknown): void {
    this.replies.set(route, reply);
  }

  getReply(route: string): unknown {
    return this.replies.get(route);
  }

  setRequest(route: string, reply: unknown, delay: number, handler?: MockHandler): void {
    this.setReply(route, reply);
    const sendReply: MockHandler = (record) => void setTimeout(() => this.reply(record, this.getReply(route)), delay);
    this.handlers.set(route, handler ?? sendReply);
  }

  /**
   * A route without a handler is ignored and its callback never runs, even if `setReply` gave it a
   * reply.
   */
  request(record: RequestRecord): void {
    this.handlers.get(record.route)?.(record);
  }

  reply({ isHttp, route, cb }: RequestRecord, data: unknown, error?: string): void {
    (cb as NetCallback | undefined)?.({ isHttp, route, data }, error);
  }
}
