/*
 * Converts between the bytes of a WebSocket message and its ids and body. Reading leaves the body
 * encoded, for the session to decode once it knows the id; writing encodes the reply's fields
 * itself.
 */
import { type Draft, encodeReply, type Replies } from '#src/proto';

/** Message id and request id, both unsigned and little-endian. */
const HEADER_BYTES = 8;

export interface Frame {
  readonly id: number;
  /** Echoed by the reply; 0 in a push. */
  readonly requestId: number;
  /**
   * After `readFrame` this is a view of the received bytes, not a copy.
   */
  readonly body: Uint8Array;
}

export function readFrame(bytes: Uint8Array): Frame | undefined {
  // Exactly 8 bytes are valid and give an empty body.
  if (bytes.length < HEADER_BYTES) return undefined;
  // The bytes may be part of a larger buffer, so the view must start at their offset.
  const header = new DataView(bytes.buffer, bytes.byteOffset);
  return {
    id: header.getUint32(0, true),
    requestId: header.getUint32(4, true),
    body: bytes.subarray(HEADER_BYTES),
  };
}

export interface Outgoing<Key extends keyof Replies> {
  readonly id: Key;
  readonly requestId?: number;
  /** Omitted fields get their defaults. */
  readonly body: Draft<Replies[Key]>;
}

export function writeFrame<Key extends keyof Replies>({ id, requestId = 0, body }: Outgoing<Key>): Uint8Array {
  const bytes = encodeReply(id, body);
  const frame = new Uint8Array(HEADER_BYTES + bytes.length);
  const header = new DataView(frame.buffer);
  header.setUint32(0, id, true);
  header.setUint32(4, requestId, true);
  frame.set(bytes, HEADER_BYTES);
  return frame;
}
