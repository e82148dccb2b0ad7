interface Slot<A extends unknown[]> {
  readonly listener: (...args: A) => void;
  readonly caller: unknown;
  readonly once: boolean;
}

/**
 * A list of listeners that hear each dispatch at once, in the order of adding.
 * A listener may add, remove or clear listeners meanwhile: that counts from the next dispatch on.
 */
export class Signal<A extends unknown[] = []> {
  private slots: Slot<A>[] = [];

  get size(): number {
    return this.slots.length;
  }

  /** Adding the same listener of the same caller again changes nothing. */
  add(listener: (...args: A) => void, caller?: unknown): void {
    this.insert({ listener, caller, once: false });
  }

  addOnce(listener: (...args: A) => void, caller?: unknown): void {
    this.insert({ listener, caller, once: true });
  }

  remove(listener: (...args: A) => void, caller?: unknown): void {
    this.slots = this.slots.filter((slot) => slot.listener !== listener || slot.caller !== caller);
  }

  removeAll(): void {
    this.slots = [];
  }

  has(listener: (...args: A) => void, caller?: unknown): boolean {
    return this.slots.some((slot) => slot.listener === listener && slot.caller === caller);
  }

  dispatch(...args: A): void {
    // The list is replaced at every change, never altered, so this walks the one of the start.
    for (const slot of this.slots) {
      if (slot.once) this.remove(slot.listener, slot.caller);
      slot.listener.apply(slot.caller, args);
    }
  }

  private insert(slot: Slot<A>): void {
    if (!this.has(slot.listener, slot.caller)) this.slots = [...this.slots, slot];
  }
}
