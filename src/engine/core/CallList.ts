import type { Listener } from './Dispatcher';

export interface Call {
  readonly caller: unknown;
  readonly method: Listener;
  args: readonly unknown[];
  /** The call was removed, but may still be in a list that is being iterated. */
  dead: boolean;
}

/** Pending calls in the order of scheduling, identified by caller and method. */
export class CallList<T extends Call> {
  private calls: T[] = [];
  private readonly byCaller = new Map<unknown, T[]>();

  /** Iterate only up to the initial length: calls added during the iteration are appended. */
  get all(): readonly T[] {
    return this.calls;
  }

  add(call: T): void {
    this.calls.push(call);
    const own = this.byCaller.get(call.caller);
    if (own) own.push(call);
    else this.byCaller.set(call.caller, [call]);
  }

  find(caller: unknown, method: Listener): T | undefined {
    return this.byCaller.get(caller)?.find((call) => call.method === method);
  }

  drop(call: T): void {
    call.dead = true;
    const own = this.byCaller.get(call.caller);
    if (!own) return;
    const index = own.indexOf(call);
    if (index >= 0) own.splice(index, 1);
    if (own.length === 0) this.byCaller.delete(call.caller);
  }

  dropOf(caller: unknown, method: Listener): void {
    for (let call = this.find(caller, method); call; call = this.find(caller, method)) this.drop(call);
  }

  dropAll(caller: unknown): void {
    for (const call of this.byCaller.get(caller) ?? []) call.dead = true;
    this.byCaller.delete(caller);
  }

  /** Removes dead calls from the list. */
  tidy(): void {
    if (this.calls.some((call) => call.dead)) this.calls = this.calls.filter((call) => !call.dead);
  }
}
