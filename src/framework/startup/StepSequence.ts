export type StepFunction = (done: () => void) => void;

export interface Step {
  /** Shown while the step is the current one. */
  readonly label: string;
  /** The next step waits until this one is done. */
  readonly blocked?: boolean;
  /** The step's work. A step without it waits until its `type` is supplied. */
  readonly load?: StepFunction;
  readonly type?: string;
}

/** Runs steps in order. A step counts as done only once, however often it calls back. */
export class StepSequence {
  private upcoming = 0;
  private current = 0;
  private doneCount = 0;
  private isHeld = false;
  private readonly supplied = new Map<string, StepFunction>();

  /** `onChange` is called whenever a step starts or finishes. */
  constructor(
    private readonly steps: readonly Step[],
    private readonly onChange: () => void,
  ) {}

  /** Label of the most recently started step. */
  get label(): string {
    return this.steps[this.current]?.label ?? '';
  }

  /** Fraction of the steps that are done. */
  get progress(): number {
    return this.doneCount / this.steps.length;
  }

  /** Supplies the function of a typed step, and resumes the sequence if it is waiting for that step. */
  supply(type: string, load: StepFunction): void {
    this.supplied.set(type, load);
    if (this.isHeld && this.steps[this.upcoming]?.type === type) this.run();
  }

  run(): void {
    this.isHeld = false;
    while (this.upcoming < this.steps.length) {
      const step = this.steps[this.upcoming]!;
      const load = step.load ?? this.supplied.get(step.type ?? '');
      if (!load) {
        this.isHeld = true;
        return;
      }
      ELog.d(`assinx：${this.upcoming}`);
      ELog.d(step.label);
      this.current = this.upcoming++;
      this.onChange();
      load(this.doneOf(step));
      if (step.blocked) return;
    }
  }

  private doneOf(step: Step): () => void {
    let isDone = false;
    return () => {
      if (isDone) return;
      isDone = true;
      this.doneCount++;
      this.onChange();
      if (step.blocked) this.run();
    };
  }
}
