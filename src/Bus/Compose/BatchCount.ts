import { type Button, NodeEvent, type TextInput } from '#engine';

const MOST = 99;

interface BatchNodes {
  readonly _sub: Button;
  readonly _add: Button;
  readonly _max: Button;
  readonly _num: TextInput;
}

/** The input for how many to compose at once, by buttons or typing. */
export class BatchCount {
  private count = 1;
  private timesSet = 0;

  constructor(
    private readonly nodes: BatchNodes,
    private readonly recipe: () => Tables['cfg_compound'] | undefined,
    private readonly changed: () => void,
  ) {
    const { _sub, _add, _max, _num } = nodes;
    _sub.on(NodeEvent.CLICK, this, () => this.set(this.count - 1));
    _add.on(NodeEvent.CLICK, this, () => this.set(Math.min(this.count + 1, Math.max(this.count, this.possible))));
    _max.on(NodeEvent.CLICK, this, () => this.set(this.possible));
    _num.on(NodeEvent.BLUR, this, () => this.set(Math.floor(Number(_num.text)) || 1));
  }

  get value(): number {
    return this.count;
  }

  /** Returns what sets the count back to 1, unless the player has chosen one since this call. */
  resetLater(): () => void {
    const { timesSet } = this;
    return () => {
      // He may be typing the next count.
      if (timesSet === this.timesSet && !this.nodes._num.focus) this.set(1);
    };
  }

  set(count: number): void {
    this.timesSet++;
    this.count = Math.max(1, Math.min(count, MOST));
    this.nodes._num.text = String(this.count);
    this.changed();
  }

  /** How many the materials are enough for, but at least one. */
  private get possible(): number {
    const counts = (this.recipe()?.props ?? []).map(([id, need]) => Math.floor(m.bag_m.getNumByTabId(id) / need) || 0);
    return Math.max(1, Math.min(MOST, ...counts));
  }
}
