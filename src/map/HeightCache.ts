const MAX_ENTRIES = 20_000;

/** Measured heights by place. Moving figures ask for ever new places, so it starts anew when it is full. */
export class HeightCache {
  private readonly heights = new Map<string, number>();

  get(key: string, measure: () => number | undefined): number | undefined {
    const known = this.heights.get(key);
    if (known !== undefined) return known;
    const height = measure();
    if (height === undefined) return undefined;
    if (this.heights.size >= MAX_ENTRIES) this.heights.clear();
    this.heights.set(key, height);
    return height;
  }
}
