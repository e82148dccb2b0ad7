/** Calls `step` repeatedly with the elapsed milliseconds. Returns a function that stops it. */
export type Clock = (step: (passed: number) => void) => () => void;

export const LETTER_MS = 50;

/** Keeps running while the engine's timer is paused. */
const hostClock: Clock = (step) => {
  const start = performance.now();
  const id = setInterval(() => step(performance.now() - start), LETTER_MS);
  return () => clearInterval(id);
};

/** Reveals a line letter by letter, based on the elapsed time. */
export class Typewriter {
  private text = '';
  private stopClock: (() => void) | undefined;

  constructor(
    private readonly show: (text: string) => void,
    private readonly clock = hostClock,
  ) {}

  get isWriting(): boolean {
    return this.stopClock !== undefined;
  }

  write(text: string): void {
    this.stop();
    this.text = text;
    this.stopClock = this.clock((passed) => this.showUntil(passed));
    this.showUntil(0);
  }

  /** Shows the whole line immediately. */
  finish(): void {
    this.stop();
    this.show(this.text);
  }

  stop(): void {
    this.stopClock?.();
    this.stopClock = undefined;
  }

  private showUntil(passed: number): void {
    const length = 1 + Math.floor(passed / LETTER_MS);
    if (length < this.text.length) this.show(this.text.slice(0, length));
    else this.finish();
  }
}
