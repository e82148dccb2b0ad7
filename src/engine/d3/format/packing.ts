import type { Packed } from './types';

const kinds = { f32: Float32Array, i8: Int8Array, u8: Uint8Array, u16: Uint16Array, u32: Uint32Array };

export type Numbers = InstanceType<(typeof kinds)[keyof typeof kinds]>;

export function unpack([kind, bytes]: Packed): Numbers {
  const text = atob(bytes);
  const data = new Uint8Array(text.length);
  // A scene has millions of these; `from` would take a second for them.
  for (let i = 0; i < data.length; i++) data[i] = text.charCodeAt(i);
  return new kinds[kind](data.buffer);
}

export function pack(kind: Packed[0], values: ArrayLike<number>): Packed {
  const numbers = kinds[kind].from(values);
  const bytes = new Uint8Array(numbers.buffer);
  let text = '';
  for (const byte of bytes) text += String.fromCharCode(byte);
  return [kind, btoa(text)];
}

/** −1..1 in one byte. */
export const packSigned = (values: ArrayLike<number>): Packed =>
  pack(
    'i8',
    Array.from(values, (value) => Math.round(value * 127)),
  );

/** 0..1 in one byte. */
export const packShares = (values: ArrayLike<number>): Packed =>
  pack(
    'u8',
    Array.from(values, (value) => Math.round(Math.min(1, Math.max(0, value)) * 255)),
  );
