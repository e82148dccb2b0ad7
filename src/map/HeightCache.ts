const MAX_ENTRIES = 1000;

/**
 * Caches ground heights by position. Only the fixed points of a map are asked for again; moving entities keep adding
 * new positions, so it is cleared when full.
 */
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
