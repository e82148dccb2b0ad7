interface Slot<A extends unknown[]> {
  readonly listener: (...args: A) => void;
  readonly caller: unknown;
  readonly once: boolean;
}

/**
 * Calls its listeners synchronously, in the order of adding. Changes to the listeners during a dispatch take effect
 * from the next one.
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
    // The list is copied on every change, so listeners can be added or removed during this loop.
    for (const slot of this.slots) {
      if (slot.once) this.remove(slot.listener, slot.caller);
      slot.listener.apply(slot.caller, args);
    }
  }

  private insert(slot: Slot<A>): void {
    if (!this.has(slot.listener, slot.caller)) this.slots = [...this.slots, slot];
  }
}
