import { callWith, type Listener } from './Dispatcher';
import { guarded } from './services';

interface Task {
  readonly caller: unknown;
  readonly method: Listener;
  readonly args: readonly unknown[];
  readonly interval: number;
  readonly loops: boolean;
  readonly clock: 'currTimer' | 'currFrame';
  /** Reading of its clock at which it runs next. */
  due: number;
  dead: boolean;
}

interface Later {
  readonly caller: unknown;
  readonly method: Listener;
  args: readonly unknown[];
}

/** Stops a frame whose late calls ask for each other without end; the rest waits for the next one. */
const LATER_ROUNDS = 100;

/**
 * Calls by time and by frame, known by caller and method. Its time can be slowed.
 * A loop that missed several periods runs once and keeps its phase.
 */
export class Timer {
  scale = 1;
  /** Scaled milliseconds of this frame. */
  delta = 0;
  currTimer = 0;
  currFrame = 0;

  private tasks: Task[] = [];
  private readonly byCaller = new Map<unknown, Task[]>();
  private laters: Later[] = [];

  once(ms: number, caller: unknown, method: Listener, args: readonly unknown[] = [], coverBefore = true): void {
    this.add('currTimer', ms, false, caller, method, args, coverBefore);
  }

  loop(ms: number, caller: unknown, method: Listener, args: readonly unknown[] = [], coverBefore = true): void {
    this.add('currTimer', ms, true, caller, method, args, coverBefore);
  }

  frameOnce(
    frames: number,
    caller: unknown,
    method: Listener,
    args: readonly unknown[] = [],
    coverBefore = true,
  ): void {
    this.add('currFrame', frames, false, caller, method, args, coverBefore);
  }

  frameLoop(
    frames: number,
    caller: unknown,
    method: Listener,
    args: readonly unknown[] = [],
    coverBefore = true,
  ): void {
    this.add('currFrame', frames, true, caller, method, args, coverBefore);
  }

  /** Runs once at the end of this frame, however often it is asked for, with the arguments of the last time. */
  callLater(caller: unknown, method: Listener, args: readonly unknown[] = []): void {
    const waiting = this.laters.find((later) => later.caller === caller && later.method === method);
    if (waiting) waiting.args = args;
    else this.laters.push({ caller, method, args });
  }

  /** Runs a waiting late call now. */
  runCallLater(caller: unknown, method: Listener): void {
    const index = this.laters.findIndex((later) => later.caller === caller && later.method === method);
    const [later] = index < 0 ? [] : this.laters.splice(index, 1);
    if (later) callWith(caller, method, later.args);
  }

  has(caller: unknown, method: Listener): boolean {
    return this.byCaller.get(caller)?.some((task) => task.method === method) ?? false;
  }

  clear(caller: unknown, method: Listener): void {
    for (const task of this.byCaller.get(caller) ?? []) if (task.method === method) task.dead = true;
    this.forgetDead(caller);
    if (this.laters.length > 0) {
      this.laters = this.laters.filter((later) => later.caller !== caller || later.method !== method);
    }
  }

  clearAll(caller: unknown): void {
    for (const task of this.byCaller.get(caller) ?? []) task.dead = true;
    this.byCaller.delete(caller);
    if (this.laters.length > 0) this.laters = this.laters.filter((later) => later.caller !== caller);
  }

  /** One frame of `ms` real milliseconds. What is started meanwhile waits for the next one. */
  update(ms: number): void {
    this.delta = ms * this.scale;
    this.currTimer += this.delta;
    this.currFrame++;
    const { tasks } = this;
    const count = tasks.length;
    let dead = 0;
    for (let i = 0; i < count; i++) {
      const task = tasks[i]!;
      if (!task.dead && this[task.clock] >= task.due) this.run(task);
      if (task.dead) dead++;
    }
    if (dead > 0) this.tasks = this.tasks.filter((task) => !task.dead);
  }

  runLaters(): void {
    for (let round = 0; round < LATER_ROUNDS && this.laters.length > 0; round++) {
      const { laters } = this;
      this.laters = [];
      for (const { caller, method, args } of laters) guarded(() => callWith(caller, method, args));
    }
  }

  private run(task: Task): void {
    if (task.loops) {
      const missed = Math.floor((this[task.clock] - task.due) / task.interval);
      task.due += (missed + 1) * task.interval;
    } else {
      task.dead = true;
      this.forgetDead(task.caller);
    }
    guarded(() => callWith(task.caller, task.method, task.args));
  }

  private add(
    clock: Task['clock'],
    wait: number,
    loops: boolean,
    caller: unknown,
    method: Listener,
    args: readonly unknown[],
    coverBefore: boolean,
  ): void {
    if (coverBefore && this.has(caller, method)) {
      for (const task of this.byCaller.get(caller) ?? []) if (task.method === method) task.dead = true;
      this.forgetDead(caller);
    }
    const interval = Math.max(1, wait);
    const task: Task = { caller, method, args, interval, loops, clock, due: this[clock] + interval, dead: false };
    this.tasks.push(task);
    const own = this.byCaller.get(caller);
    if (own) own.push(task);
    else this.byCaller.set(caller, [task]);
  }

  private forgetDead(caller: unknown): void {
    const alive = this.byCaller.get(caller)?.filter((task) => !task.dead);
    if (alive?.length) this.byCaller.set(caller, alive);
    else this.byCaller.delete(caller);
  }
}

export const timer = new Timer();
