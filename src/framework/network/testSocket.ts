import { bytesToHex } from '@noble/hashes/utils.js';
import { vi } from 'vitest';
import { type Draft, encodeReply, type Replies } from '#src/proto';

/** Stands in for the browser's socket. A test opens and closes it and speaks for the server. */
export class TestSocket {
  static readonly CONNECTING = 0;
  /** In the order in which they were made. */
  static readonly all: TestSocket[] = [];

  static get last(): TestSocket {
    return TestSocket.all.at(-1)!;
  }

  readyState = 0;
  /** Message id, request id and body bytes of what the client has sent. */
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
    this.onerror?.({});
  }

  /** By either side; the browser tells it later in any case. */
  close(): void {
    if (this.readyState === 3) return;
    this.readyState = 3;
    queueMicrotask(() => this.onclose?.({}));
  }

  /** A reply, or a push with the request id 0. */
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

/** From here on the client's sockets are test sockets. */
export function useTestSockets(): void {
  TestSocket.all.length = 0;
  vi.stubGlobal('WebSocket', TestSocket);
}
