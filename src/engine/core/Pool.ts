const pools = new Map<string, unknown[]>();

/** Objects that wait for their next use, by a sign. */
export const Pool = {
  get<T>(sign: string, factory: () => T): T {
    const waiting = pools.get(sign);
    return waiting?.length ? (waiting.pop() as T) : factory();
  },

  /** One that already waits is not added twice. */
  recover(sign: string, item: unknown): void {
    const waiting = Pool.list(sign);
    if (!waiting.includes(item)) waiting.push(item);
  },

  /** Those that wait: the pool's own list. */
  list(sign: string): unknown[] {
    const waiting = pools.get(sign) ?? [];
    pools.set(sign, waiting);
    return waiting;
  },

  clear(sign: string): void {
    pools.delete(sign);
  },
};
