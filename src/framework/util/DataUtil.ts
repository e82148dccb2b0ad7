/**
 * Stateless helpers that sort and reshape lists and pack small numbers into bits, bytes and words.
 * The bit operators work on signed 32-bit integers, so a result with bit 31 set is negative.
 */
interface WithId {
  readonly id: number | bigint;
}

/**
 * Compares instead of subtracting, so bigint ids work too and the result is a plain number.
 */
const compareIds = (a: WithId, b: WithId): number => Number(a.id > b.id) - Number(a.id < b.id);

/** Helpers for arrays, bits and words. */
export const DataUtil = {
  addZero: (value: string | number, width = 5): string => String(value).padStart(width, '0'),

  dataToNumberOnArray: <T, K extends keyof T>(list: readonly T[], field: K): T[K][] =>
    list.map((entry) => entry[field]),
  fitListData: <T>(list: readonly (T | null | undefined)[]): T[] =>
    list.filter((entry) => entry !== undefined && entry !== null),
  changeToList: <T>(fields: Readonly<Record<string, T>>): T[] => Object.values(fields),

  sortAsc: compareIds,
  sortDes: (a: WithId, b: WithId): number => compareIds(b, a),

  getBitValue: (value: number, bit: number): boolean => (value & (1 << bit)) !== 0,
  setBitValue: (value: number, bit: number, on: boolean): number => (on ? value | (1 << bit) : value & ~(1 << bit)),

  /** The result is a signed 32-bit integer. */
  MakeLong: (low: number, high: number): number => (low & 0xffff) | (high << 16),
  MakeWord: (low: number, high: number): number => (low & 0xff) | ((high & 0xff) << 8),
  LoWord: (value: number): number => value & 0xffff,
  // The shift copies the sign bit downwards; the mask removes those copies, giving 0x8000 rather
  // than −0x8000.
  HiWord: (value: number): number => (value >> 16) & 0xffff,
  LoByte: (value: number): number => value & 0xff,
  HiByte: (value: number): number => (value >> 8) & 0xff,
};
