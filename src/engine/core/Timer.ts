import { type Call, CallList } from './CallList';
import { callWith, type Listener } from './Dispatcher';
import { guarded } from './services';

interface Task extends Call {
  readonly interval: number;
  readonly loops: boolean;
  readonly clock: 'currTimer' | 'currFrame';
  /** Clock value at which the task runs next. */
  due: number;
}

type Args = readonly unknown[];

/** Limit per frame, in case late calls schedule each other endlessly. The rest runs in the next frame. */
const MOST_LATERS = 100_000;

/**
 * Schedules calls by time or by frame, identified by caller and method. `scale` changes its speed. A loop that missed
 * several periods runs once and keeps its phase.
 */
export class Timer {
  scale = 1;
  /** Scaled milliseconds of this frame. */
  delta = 0;
  currTimer = 0;
  currFrame = 0;
  /**
   * The number of periods that the running loop makes up for: more than 1 after a long frame, such as the first one after
   * the page was hidden or the device asleep. Whoever counts the runs adds it up.
   */
  periods = 1;
  private isHeld = false;

  private readonly tasks = new CallList<Task>();
  private readonly laters = new CallList<Call>();

  /** While paused, the timer's time and frames stop, and so do tweens. Late calls still run. */
  get paused(): boolean {
    return this.isHeld;
  }

  /** The number of waiting calls. The leak benchmark reads it. */
  get size(): number {
    return this.tasks.all.filter((task) => !task.dead).length;
  }

  pause(): void {
    this.isHeld = true;
  }

  resume(): void {
    this.isHeld = false;
  }

  once(ms: number, caller: unknown, method: Listener, args?: Args, coverBefore?: boolean): void {
    this.add('currTimer', ms, false, caller, method, args, coverBefore);
  }

  loop(ms: number, caller: unknown, method: Listener, args?: Args, coverBefore?: boolean): void {
    this.add('currTimer', ms, true, caller, method, args, coverBefore);
  }

  frameOnce(frames: number, caller: unknown, method: Listener, args?: Args, coverBefore?: boolean): void {
    this.add('currFrame', frames, false, caller, method, args, coverBefore);
  }

  frameLoop(frames: number, caller: unknown, method: Listener, args?: Args, coverBefore?: boolean): void {
    this.add('currFrame', frames, true, caller, method, args, coverBefore);
  }

  /** Runs the method once at the end of this frame, with the arguments of the latest call. */
  callLater(caller: unknown, method: Listener, args: Args = []): void {
    const waiting = this.laters.find(caller, method);
    if (waiting) waiting.args = args;
    else this.laters.add({ caller, method, args, dead: false });
  }

  /** Runs a waiting late call now. */
  runCallLater(caller: unknown, method: Listener): void {
    const later = this.laters.find(caller, method);
    if (later) this.runLater(later);
  }

  has(caller: unknown, method: Listener): boolean {
    return this.tasks.find(caller, method) !== undefined;
  }

  clear(caller: unknown, method: Listener): void {
    this.tasks.dropOf(caller, method);
    this.laters.dropOf(caller, method);
  }

  clearAll(caller: unknown): void {
    this.tasks.dropAll(caller);
    this.laters.dropAll(caller);
  }

  /** Advances by one frame of `ms` real milliseconds. Tasks added meanwhile wait for the next frame. */
  update(ms: number): void {
    this.delta = this.isHeld ? 0 : ms * this.scale;
    if (this.isHeld) return;
    this.currTimer += this.delta;
    this.currFrame++;
    const { all } = this.tasks;
    for (let i = 0, count = all.length; i < count; i++) {
      const task = all[i]!;
      if (!task.dead && this[task.clock] >= task.due) this.run(task);
    }
    this.tasks.tidy();
  }

  /** Runs the late calls at the end of a frame, including those that they schedule. */
  runLaters(): void {
    const { all } = this.laters;
    for (let i = 0; i < all.length && i < MOST_LATERS; i++) {
      const later = all[i]!;
      if (!later.dead) guarded(() => this.runLater(later));
    }
    this.laters.tidy();
  }

  private runLater(later: Call): void {
    this.laters.drop(later);
    callWith(later.caller, later.method, later.args);
  }

  private run(task: Task): void {
    if (task.loops) {
      this.periods = Math.floor((this[task.clock] - task.due) / task.interval) + 1;
      task.due += this.periods * task.interval;
    } else {
      this.tasks.drop(task);
    }
    guarded(() => callWith(task.caller, task.method, task.args));
    this.periods = 1;
  }

  private add(
    clock: Task['clock'],
    wait: number,
    loops: boolean,
    caller: unknown,
    method: Listener,
    args: Args = [],
    coverBefore = true,
  ): void {
    if (coverBefore) this.tasks.dropOf(caller, method);
    const interval = Math.max(1, wait);
    this.tasks.add({ caller, method, args, interval, loops, clock, due: this[clock] + interval, dead: false });
  }
}

export const timer = new Timer();
