/** Listeners that start and stop together, such as those for the pushes of one fight. */
export class Listeners {
  private stops: readonly (() => void)[] = [];

  /** Replaces the current listeners. Each one is the function that removes it, as `onPush` returns it. */
  set(...stops: readonly (() => void)[]): void {
    this.stop();
    this.stops = stops;
  }

  stop(): void {
    for (const stop of this.stops) stop();
    this.stops = [];
  }
}
