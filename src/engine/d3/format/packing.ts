import type { Packed } from './types';

const kinds = { f32: Float32Array, i8: Int8Array, u8: Uint8Array, u16: Uint16Array, u32: Uint32Array };

export type Numbers = InstanceType<(typeof kinds)[keyof typeof kinds]>;

export function unpack([kind, bytes]: Packed): Numbers {
  return new kinds[kind]((Uint8Array.fromBase64?.(bytes) ?? decode(bytes)).buffer);
}

/** For older browsers. A scene has millions of bytes: a plain loop is twenty times as fast as `Uint8Array.from`. */
function decode(base64: string): Uint8Array<ArrayBuffer> {
  const text = atob(base64);
  const data = new Uint8Array(text.length);
  for (let i = 0; i < data.length; i++) data[i] = text.charCodeAt(i);
  return data;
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
