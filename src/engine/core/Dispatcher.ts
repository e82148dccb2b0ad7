/** Any function; its arguments depend on the event. */
export type Listener = (...args: never[]) => unknown;

interface Slot {
  readonly caller: unknown;
  readonly listener: Listener;
  readonly args: readonly unknown[];
  readonly once: boolean;
}

/** Calls the listener with the fixed arguments followed by the payload. An array payload is spread. */
export function callWith(caller: unknown, listener: Listener, args: readonly unknown[], data?: unknown): unknown {
  const payload: readonly unknown[] = Array.isArray(data) ? data : data === undefined ? [] : [data];
  return listener.apply(caller, [...args, ...payload] as never[]);
}

/** Event emitter. Listeners are called synchronously in the order of adding. Adding one twice registers it twice. */
export class Dispatcher {
  #slots: Map<string, readonly Slot[]> | undefined;

  on(kind: string, caller: unknown, listener: Listener, args: readonly unknown[] = []): this {
    return this.listen(kind, { caller, listener, args, once: false });
  }

  once(kind: string, caller: unknown, listener: Listener, args: readonly unknown[] = []): this {
    return this.listen(kind, { caller, listener, args, once: true });
  }

  /** Removes one registration of this listener. */
  off(kind: string, caller: unknown, listener: Listener): this {
    const slots = this.#slots?.get(kind) ?? [];
    const found = slots.find((slot) => slot.listener === listener && slot.caller === caller);
    if (found) this.#keep(kind, (slot) => slot !== found);
    return this;
  }

  offAll(kind?: string): this {
    if (kind === undefined) this.#slots = undefined;
    else this.#slots?.delete(kind);
    return this;
  }

  offAllCaller(caller: unknown): this {
    for (const kind of [...(this.#slots?.keys() ?? [])]) this.#keep(kind, (slot) => slot.caller !== caller);
    return this;
  }

  has(kind: string): boolean {
    return this.#slots?.has(kind) ?? false;
  }

  /** Emits an event. Returns whether it had any listeners. */
  event(kind: string, data?: unknown): boolean {
    // The list is copied on every change, so listeners can be added or removed during this loop.
    const slots = this.#slots?.get(kind);
    if (!slots) return false;
    for (const slot of slots) {
      if (slot.once) this.#keep(kind, (other) => other !== slot);
      callWith(slot.caller, slot.listener, slot.args, data);
    }
    return true;
  }

  protected listen(kind: string, slot: Slot): this {
    this.#slots ??= new Map();
    this.#slots.set(kind, [...(this.#slots.get(kind) ?? []), slot]);
    return this;
  }

  #keep(kind: string, wanted: (slot: Slot) => boolean): void {
    const rest = this.#slots?.get(kind)?.filter(wanted) ?? [];
    if (rest.length > 0) this.#slots?.set(kind, rest);
    else this.#slots?.delete(kind);
  }
}
