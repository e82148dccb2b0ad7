import { callWith, type Listener } from './Dispatcher';

/** A callback with its caller and arguments. With `once`, it is cleared after its first run. */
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

  /** Runs with the payload appended to the fixed arguments. An array payload is spread. */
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

  /** Releases the handler; running it afterwards does nothing. */
  recover(): void {
    this.clear();
  }
}

/** The callback type that most of the engine accepts. */
export type Callback = Handler | Listener | null | undefined;

export function runCallback(callback: Callback, data?: unknown): void {
  if (callback instanceof Handler) callback.runWith(data);
  else if (callback) callWith(undefined, callback, [], data);
}
