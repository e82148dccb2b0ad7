/** Waits for the bag to report a change of an item. A new wait replaces the previous one. */
export class BagWait {
  private itemId = 0;
  private run: (() => void) | undefined;

  /** Changes are ignored while `isUp` returns false. */
  constructor(private readonly isUp: () => boolean) {}

  until(itemId: number, run: () => void): void {
    this.itemId = itemId;
    this.run = run;
    m.bag_m.item_num_change.add(this.onChange, this);
  }

  stop(): void {
    m.bag_m.item_num_change.remove(this.onChange, this);
  }

  private onChange([itemIds]: readonly [readonly number[]]): void {
    if (!itemIds.includes(this.itemId) || !this.isUp()) return;
    this.stop();
    this.run?.();
  }
}
