/** Helpers passed to the steps of a run. */
export interface Run {
  /**
   * Waits for a promise, or for a callback: `await wait((done) => play(done))`. If the run is cancelled meanwhile, it
   * ends here, even if the callback never comes.
   */
  readonly wait: <T = void>(work: PromiseLike<T> | ((done: (value: T) => void) => unknown) | undefined) => Promise<T>;
  /** Registers what undoes a step. A cancelled run calls these at once, the latest first. */
  readonly onCancel: (undo: () => void) => void;
}

const cancelled = Symbol('cancelled');

/** Runs asynchronous steps, such as the start of a fight, one run at a time. A run can be cancelled at any `wait`. */
export class SingleRun {
  /** The undo functions of the run in progress. */
  private current: (() => void)[] | undefined;

  get isRunning(): boolean {
    return this.current !== undefined;
  }

  /** Returns what the steps return, or undefined if another run is in progress or this one is cancelled. */
  async run<T>(steps: (run: Run) => Promise<T>): Promise<T | undefined> {
    if (this.current) return undefined;
    const undos: (() => void)[] = [];
    const interruption = new Promise<void>((interrupt) => undos.push(interrupt));
    this.current = undos;
    const check = (): void => {
      if (this.current !== undos) throw cancelled;
    };
    const wait: Run['wait'] = async (work) => {
      check();
      const value = await Promise.race([typeof work === 'function' ? new Promise(work) : work, interruption]);
      check();
      return value as never;
    };
    try {
      return await steps({ wait, onCancel: (undo) => undos.unshift(undo) });
    } catch (error) {
      if (error === cancelled) return undefined;
      throw error;
    } finally {
      if (this.current === undos) this.current = undefined;
    }
  }

  /** Cancels the run in progress, if any. The next one can begin at once. */
  cancel(): void {
    const undos = this.current ?? [];
    this.current = undefined;
    for (const undo of undos) undo();
  }
}
