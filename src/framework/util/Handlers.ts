import { guarded, type Handler } from '#engine';

/** A list of callbacks. Changes made during a run take effect from the next run. */
export class Handlers {
  private static readonly pool: Handlers[] = [];

  private list: readonly Handler[] = [];
  private running = 0;

  static create(): Handlers {
    return Handlers.pool.pop() ?? new Handlers();
  }

  /** The callbacks in the order of adding, without duplicates. */
  get handlers(): readonly Handler[] {
    return this.list;
  }

  run(value?: unknown): void {
    this.running++;
    try {
      // The list is copied on every change, so callbacks can be added or removed during this loop.
      for (const handler of this.list) {
        if (handler.once) this.remove(handler);
        guarded(() => handler.runWith(value));
      }
    } finally {
      this.running--;
    }
  }

  add(handler?: Handler | null): void {
    if (handler && !this.list.includes(handler)) this.list = [...this.list, handler];
  }

  /** With `recover`, also clears the handler, unless a run in progress may still need it. */
  remove(handler: Handler, recover = false): void {
    if (!this.list.includes(handler)) return;
    this.list = this.list.filter((other) => other !== handler);
    if (recover && this.running === 0) handler.recover();
  }

  /** With `toPool`, also returns this object to the pool for `create`. */
  clear(toPool = false): void {
    this.list = [];
    if (toPool && !Handlers.pool.includes(this)) Handlers.pool.push(this);
  }
}
