import type { Id } from './int64';

/** A message body in which any field may be omitted. */
export type Draft<Body> = Body extends Id | string | boolean | null
  ? Body
  : Body extends readonly (infer Entry)[]
    ? readonly Draft<Entry>[]
    : { readonly [Name in keyof Body]?: Draft<Body[Name]> };

/** A class of the message package. Its instances read absent fields as their defaults. */
export interface MessageClass<Body, Decoded = Body> {
  new (fields?: Draft<Body>): Body;
  create(fields?: Draft<Body>): Body;
  /** Returns an error message, or null if the body is valid. */
  verify(body: unknown): string | null;
  /** Expects a verified body. An invalid one may throw or produce wrong bytes. */
  encode(body: Body | Draft<Body>): Uint8Array;
  /** Throws if the bytes are malformed or lack a required field. */
  decode(bytes: Uint8Array): Decoded;
}
