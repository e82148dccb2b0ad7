import { guarded, type Handler } from '#engine';

/** Callbacks that may be added and removed while they run: that counts from the next run on. */
export class Handlers {
  private static readonly pool: Handlers[] = [];

  private list: readonly Handler[] = [];
  private running = 0;

  static create(): Handlers {
    return Handlers.pool.pop() ?? new Handlers();
  }

  /** In the order of addition, each once. */
  get handlers(): readonly Handler[] {
    return this.list;
  }

  run(value?: unknown): void {
    this.running++;
    try {
      // The list is replaced at every change, never altered, so this walks the one of the start.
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

  /** With `recover` the callback is emptied as well, unless the list runs and may still need it. */
  remove(handler: Handler, recover = false): void {
    if (!this.list.includes(handler)) return;
    this.list = this.list.filter((other) => other !== handler);
    if (recover && this.running === 0) handler.recover();
  }

  /** With `toPool` the list itself is given up for the next `create`. */
  clear(toPool = false): void {
    this.list = [];
    if (toPool && !Handlers.pool.includes(this)) Handlers.pool.push(this);
  }
}
