import type { Id } from './int64';

/** A body as it is written down: absent fields may be left out. */
export type Draft<Body> = Body extends Id | string | boolean | null
  ? Body
  : Body extends readonly (infer Entry)[]
    ? readonly Draft<Entry>[]
    : { readonly [Name in keyof Body]?: Draft<Body[Name]> };

/** A class of the message package. Its instances read absent fields as their defaults. */
export interface MessageClass<Body, Decoded = Body> {
  new (fields?: Draft<Body>): Body;
  create(fields?: Draft<Body>): Body;
  /** What is wrong with the body, or null. */
  verify(body: unknown): string | null;
  /** Takes a verified body: a faulty one may throw or give wrong bytes. */
  encode(body: Body | Draft<Body>): Uint8Array;
  /** Throws where the bytes are malformed or lack a required field. */
  decode(bytes: Uint8Array): Decoded;
}
