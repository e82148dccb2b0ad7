const pools = new Map<string, unknown[]>();

/** Object pools by key. */
export const Pool = {
  get<T>(sign: string, factory: () => T): T {
    const waiting = pools.get(sign);
    return waiting?.length ? (waiting.pop() as T) : factory();
  },

  /** Returns an item to the pool, unless it is already there. */
  recover(sign: string, item: unknown): void {
    const waiting = Pool.list(sign);
    if (!waiting.includes(item)) waiting.push(item);
  },

  /** Returns the pool's own array of idle items, not a copy. */
  list(sign: string): unknown[] {
    const waiting = pools.get(sign) ?? [];
    pools.set(sign, waiting);
    return waiting;
  },

  clear(sign: string): void {
    pools.delete(sign);
  },
};
