import { callWith, type Listener } from './Dispatcher';

/** A call to be made later. One made for a single run is empty after it. */
export class Handler {
  constructor(
    public caller: unknown = null,
    public method: Listener | null = null,
    public args: readonly unknown[] = [],
    public once = false,
  ) {}

  static create(caller: unknown, method: Listener | null, args: readonly unknown[] = [], once = true): Handler {
    return new Handler(caller, method, args, once);
  }

  run(): unknown {
    return this.runWith(undefined);
  }

  /** Adds the payload behind the fixed arguments; a list is spread. */
  runWith(data: unknown): unknown {
    const { caller, method, args } = this;
    if (!method) return undefined;
    if (this.once) this.clear();
    return callWith(caller, method, args, data);
  }

  clear(): this {
    this.caller = null;
    this.method = null;
    this.args = [];
    return this;
  }

  /** Gives the handler up; it does nothing from then on. */
  recover(): void {
    this.clear();
  }
}

/** What most calls take as a callback. */
export type Callback = Handler | Listener | null | undefined;

export function runCallback(callback: Callback, data?: unknown): void {
  if (callback instanceof Handler) callback.runWith(data);
  else if (callback) callWith(undefined, callback, [], data);
}
