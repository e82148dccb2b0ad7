import type { Packed } from './types';

const kinds = { f32: Float32Array, i8: Int8Array, u8: Uint8Array, u16: Uint16Array, u32: Uint32Array };

export type Numbers = InstanceType<(typeof kinds)[keyof typeof kinds]>;

/** Newer browsers decode by themselves. */
const { fromBase64 = decode }: typeof Uint8Array & { fromBase64?: typeof decode } = Uint8Array;

export function unpack([kind, bytes, records]: Packed): Numbers {
  const numbers = new kinds[kind](fromBase64(bytes).buffer);
  if (!records) return numbers;
  const { size, from, step } = records;
  for (let i = size; i < numbers.length; i++) numbers[i]! += numbers[i - size]!;
  if (!from || !step) return numbers;
  const fractions = new Float32Array(numbers.length);
  for (let place = 0; place < size; place++) {
    const [start, width] = [from[place]!, step[place]!];
    for (let i = place; i < numbers.length; i += size) fractions[i] = start + numbers[i]! * width;
  }
  return fractions;
}

/**
 * Fallback for older browsers. A scene has millions of bytes, and a plain loop is twenty times as fast as
 * `Uint8Array.from`.
 */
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

/** Delta-encodes numbers that come in records of `size`, such as vertices or keys. */
export function packRecords(kind: Packed[0], values: ArrayLike<number>, size: number): Packed {
  const numbers = kinds[kind].from(values);
  for (let i = numbers.length - 1; i >= size; i--) numbers[i] = numbers[i]! - numbers[i - size]!;
  return [kind, pack(kind, numbers)[1], { size }];
}

type Range = readonly [from: number, to: number];

function rangeOf(values: ArrayLike<number>, place: number, size: number): Range {
  let [from, to] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (let i = place; i < values.length; i += size) {
    from = Math.min(from, values[i]!);
    to = Math.max(to, values[i]!);
  }
  return [from, to];
}

/**
 * Quantizes to 16 bits, about half a millimetre for a street and far less for a character. `range` defaults to that of
 * the values.
 */
export function packFractions(values: ArrayLike<number>, size: number, range?: Range): Packed {
  const ranges = Array.from({ length: size }, (_, place) => range ?? rangeOf(values, place, size));
  const from = ranges.map(([least]) => least);
  const step = ranges.map(([least, most]) => (most - least) / 65535);
  const numbers = Array.from(values, (value, i) => {
    const width = step[i % size]!;
    return width && Math.round((value - from[i % size]!) / width);
  });
  const [kind, bytes] = packRecords('u16', numbers, size);
  return [kind, bytes, { size, from, step }];
}

/** Packs values in −1..1 into one byte each. */
export const packSigned = (values: ArrayLike<number>, size: number): Packed =>
  packRecords(
    'i8',
    Array.from(values, (value) => Math.round(value * 127)),
    size,
  );

/** Packs values in 0..1 into one byte each. */
export const packShares = (values: ArrayLike<number>, size: number): Packed =>
  packRecords(
    'u8',
    Array.from(values, (value) => Math.round(Math.min(1, Math.max(0, value)) * 255)),
    size,
  );
