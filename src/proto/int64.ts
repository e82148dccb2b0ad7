import protobuf from 'protobufjs/light';

/** An id that may be 64 bits wide. It is compared, used as a key and sent back, but never used in arithmetic. */
export type Id = number | bigint;

const { LongBits } = protobuf.util;
const fromPlain = LongBits.from;
const toPlain = LongBits.prototype.toNumber;

// By default, 64-bit fields are objects in Node and inexact numbers in the browser. This must run before the first
// message class is built.
Object.assign(protobuf.util, {
  Long: undefined,
  isInteger: (value: unknown) => typeof value === 'bigint' || Number.isInteger(value),
});
protobuf.configure();

Object.assign(LongBits, {
  from: (value: Id) =>
    typeof value === 'bigint'
      ? new LongBits(Number(value & 0xffffffffn), Number((value >> 32n) & 0xffffffffn))
      : fromPlain(value),
});

Object.assign(LongBits.prototype, {
  toNumber(this: protobuf.util.LongBits, unsigned?: boolean): Id {
    const isExact = !unsigned || this.hi < 0x200000;
    return isExact ? toPlain.call(this, unsigned) : (BigInt(this.hi) << 32n) | BigInt(this.lo);
  },
});

/**
 * Amounts that are never negative. They are always numbers, while `uint64` reads large values as bigints. The schema
 * calls them "sint64", which no message uses otherwise and which is the only other type with this encoding.
 */
const { uint64: readId } = protobuf.Reader.prototype;
const { uint64: writeId } = protobuf.Writer.prototype;
Object.assign(protobuf.Reader.prototype, {
  sint64(this: protobuf.Reader): number {
    return Number(readId.call(this));
  },
});
Object.assign(protobuf.Writer.prototype, { sint64: writeId });
