import { bytesToHex } from '@noble/hashes/utils.js';
import { vi } from 'vitest';
import { type Draft, encodeReply, type Replies } from '#src/proto';

/** A fake WebSocket. A test opens and closes it and supplies the server's messages. */
export class TestSocket {
  static readonly CONNECTING = 0;
  static readonly CLOSING = 2;
  /** All sockets in the order of creation. */
  static readonly all: TestSocket[] = [];

  static get last(): TestSocket {
    return TestSocket.all.at(-1)!;
  }

  readonly OPEN = 1;
  readyState = 0;
  /** Message id, request id and body bytes of each frame that the client has sent. */
  readonly sent: { readonly id: number; readonly reqId: number; readonly body: string }[] = [];
  onopen: ((event: object) => void) | null = null;
  onmessage: ((event: { data: ArrayBuffer }) => void) | null = null;
  onerror: ((event: object) => void) | null = null;
  onclose: ((event: object) => void) | null = null;

  constructor(readonly url: string) {
    TestSocket.all.push(this);
  }

  send(frame: Uint8Array<ArrayBuffer>): void {
    const view = new DataView(frame.buffer);
    const body = bytesToHex(frame.subarray(8));
    this.sent.push({ id: view.getUint32(0, true), reqId: view.getUint32(4, true), body });
  }

  open(): this {
    this.readyState = 1;
    this.onopen?.({});
    return this;
  }

  fail(): void {
    this.readyState = TestSocket.CLOSING;
    this.onerror?.({});
  }

  /** Closes from either side. As in a browser, the close event is asynchronous. */
  close(): void {
    if (this.readyState === 3) return;
    this.readyState = 3;
    queueMicrotask(() => this.onclose?.({}));
  }

  /** Delivers a reply, or a push if the request id is 0. */
  receive<Id extends keyof Replies>(id: Id, reqId: number, fields: Draft<Replies[Id]>): void {
    this.receiveFrame(id, reqId, encodeReply(id, fields));
  }

  receiveFrame(id: number, reqId: number, body: Uint8Array): void {
    const frame = new Uint8Array(8 + body.length);
    const header = new DataView(frame.buffer);
    header.setUint32(0, id, true);
    header.setUint32(4, reqId, true);
    frame.set(body, 8);
    this.onmessage?.({ data: frame.buffer });
  }
}

/** Replaces the global WebSocket with `TestSocket`. */
export function useTestSockets(): void {
  TestSocket.all.length = 0;
  vi.stubGlobal('WebSocket', TestSocket);
}
