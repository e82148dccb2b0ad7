import { totalPower } from '#server/features/heroes/attributes';
import { highestLevel } from '#server/features/heroes/Hero';
import { clearedStages } from '#server/features/stageProgress';
import { currentTask } from '#server/features/tasks/mainLine';
import type { SimulatedPlayer } from './SimulatedPlayer';

/** The player's progress at one moment. */
export interface Mark {
  /** Seconds online. */
  readonly played: number;
  readonly day: number;
  readonly task: number;
  readonly stages: number;
  readonly level: number;
  readonly heroes: number;
  readonly power: number;
}

/** Records when a simulated player reached each milestone. */
export class Journal {
  /** By the number of stages won. */
  readonly stages = new Map<number, Mark>();
  /** By the level of the best hero. */
  readonly levels = new Map<number, Mark>();
  /** By the row of `cfg_functionopen`. */
  readonly functions = new Map<number, Mark>();
  /** Each hold-up lasts from a failed attempt at the main line to the next success. */
  readonly holdUps: { readonly from: Mark; readonly seconds: number }[] = [];
  private heldSince: Mark | undefined;

  constructor(private readonly me: SimulatedPlayer) {
    this.update();
  }

  get now(): Mark {
    const { player, played, day, heroes } = this.me;
    return {
      played,
      day,
      task: currentTask(player),
      stages: clearedStages(player),
      level: highestLevel(player),
      heroes: heroes.length,
      power: totalPower(player),
    };
  }

  /** Notes what is new, and returns the number of functions that have opened. */
  update(): number {
    const { me, now, stages, levels, functions } = this;
    while (stages.size < now.stages) stages.set(stages.size + 1, now);
    while (levels.size < now.level) levels.set(levels.size + 1, now);
    const opened = me.rows('cfg_functionopen').filter(({ id }) => !functions.has(id) && me.isOpen(id));
    for (const { id } of opened) functions.set(id, now);
    return opened.length;
  }

  /** Seconds since the main line last moved on, 0 while it does. */
  get heldFor(): number {
    return this.me.played - (this.heldSince ?? this.me).played;
  }

  holdUp(since: number): void {
    this.heldSince ??= { ...this.now, played: since };
  }

  moveOn(): void {
    const { heldSince: from, me } = this;
    if (from) this.holdUps.push({ from, seconds: me.played - from.played });
    this.heldSince = undefined;
  }
}
