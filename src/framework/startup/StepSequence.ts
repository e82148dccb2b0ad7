export type StepFunction = (done: () => void) => void;

export interface Step {
  /** Shown while the step is the current one. */
  readonly label: string;
  /** The next step waits until this one is done. */
  readonly blocked?: boolean;
  /** What the step does; a step without it waits until its `type` is supplied. */
  readonly load?: StepFunction;
  readonly type?: string;
}

/** Runs steps one after the other. Each counts as done once, however often it says so. */
export class StepSequence {
  private upcoming = 0;
  private current = 0;
  private doneCount = 0;
  private isHeld = false;
  private readonly supplied = new Map<string, StepFunction>();

  /** `onChange` hears of each step that starts or is done. */
  constructor(
    private readonly steps: readonly Step[],
    private readonly onChange: () => void,
  ) {}

  /** Of the step that started last. */
  get label(): string {
    return this.steps[this.current]?.label ?? '';
  }

  /** Share of the steps that are done. */
  get progress(): number {
    return this.doneCount / this.steps.length;
  }

  /** Gives a typed step its function. If the sequence waits there, it goes on. */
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
