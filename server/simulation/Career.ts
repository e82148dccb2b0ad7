import { totalPower } from '#server/features/heroes/attributes';
import { isPoolFull } from '#server/features/heroes/experience';
import { clearedStages } from '#server/features/stageProgress';
import { currentTask, isTaskDone } from '#server/features/tasks/mainLine';
import { Game, type GameServices } from '#server/game/Game';
import { Deed } from '#src/config/deeds';
import { Journal } from './Journal';
import { levelUp } from './moves/heroes';
import { collectIdle } from './moves/income';
import { exhaust } from './moves/Move';
import { winStage } from './moves/stages';
import { followTask, isCrafting } from './moves/tasks';
import { dailyModes, grow } from './routines';
import { SimulatedPlayer } from './SimulatedPlayer';
import { seconds } from './seconds';

export type Pack = Pick<GameServices, 'tables' | 'maps'>;

export const [MINUTE, HOUR, DAY] = [60, 3600, 86_400];
/** A Monday morning, so that the first sitting stays within one game day. */
const START = new Date(2026, 0, 5, 9).getTime();
/** After a defeat, a player tries again once the power has grown by this factor, or after this many seconds. */
const RETRY = { growth: 1.04, after: 4 * MINUTE };
/** Seconds of earning between two rounds of upgrades. */
const EARNING = 2 * MINUTE;

/** Returns a seeded generator of random numbers from 0 to 1. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

/** A new player on a new server, who follows the main tasks and grows whenever they are too hard. */
export class Career {
  readonly me: SimulatedPlayer;
  readonly journal: Journal;
  afterSuccess: ((me: SimulatedPlayer) => void) | undefined;
  /** What the player does beyond the day's time. */
  atDayEnd: ((me: SimulatedPlayer) => void) | undefined;
  /** The modes that have not failed yet since the player last moved on. */
  private modes = [...dailyModes];
  private lastFailure: { readonly power: number; readonly at: number } | undefined;

  constructor(pack: Pack, classId: number, seed = classId) {
    const log = (...words: unknown[]): never => {
      throw new Error(words.join(' '), { cause: words.at(-1) });
    };
    this.me = new SimulatedPlayer(new Game({ ...pack, log, now: () => START, random: seeded(seed) }), classId);
    this.journal = new Journal(this.me);
  }

  get stages(): number {
    return clearedStages(this.me.player);
  }

  /** Whether the story is told and all stages are won. The tasks after that take weeks. */
  get isFinished(): boolean {
    const { player, game } = this.me;
    const lastTalk = this.me.rows('cfg_mission').findLast(({ target1_type }) => target1_type === Deed.talk)!;
    return isTaskDone(player, lastTalk.mis_id) && this.stages === game.st.getMainline_arr().length;
  }

  /** Seconds of the longest hold-up at a task that asks for anything but a stage. */
  get longestTaskHoldUp(): number {
    const isStage = (task: number) => this.me.game.st.getMissonItem(task)?.target1_type === Deed.stage;
    return Math.max(0, ...this.journal.holdUps.filter(({ from }) => !isStage(from.task)).map(({ seconds }) => seconds));
  }

  /** Plays without a break for a number of seconds, or until the goal is reached. Returns whether it was. */
  play(duration: number, isReached = (): boolean => this.isFinished): boolean {
    const end = this.me.played + duration;
    while (!isReached() && this.me.played < end) {
      this.step();
      if (this.journal.update() > 0) this.me.wait(seconds.novelty);
    }
    return isReached();
  }

  /** Plays half an hour on each of the next days, until the goal is reached. Returns whether it was. */
  playDaily(days: number, isReached = (): boolean => this.isFinished): boolean {
    for (let day = 0; day < days && !isReached(); day++) {
      this.atDayEnd?.(this.me);
      const end = this.me.played + 30 * MINUTE;
      this.comeBackTomorrow();
      this.play(end - this.me.played, isReached);
    }
    return isReached();
  }

  comeBackTomorrow(): void {
    const { me } = this;
    exhaust(me, levelUp);
    collectIdle(me);
    me.stayAway(DAY - ((me.game.seconds - START / 1000) % DAY));
    this.modes = [...dailyModes];
    grow(me);
  }

  private step(): void {
    const { me } = this;
    if (isPoolFull(me.player)) exhaust(me, levelUp);
    if (!this.isWorthTrying()) {
      this.earn();
      this.spend();
      return;
    }
    const wasHeldUp = this.lastFailure !== undefined;
    const at = me.played;
    if (currentTask(me.player) === 0 ? winStage(me) : followTask(me)) {
      if (wasHeldUp) this.modes = [...dailyModes];
      this.lastFailure = undefined;
      this.journal.moveOn();
      this.afterSuccess?.(me);
      return;
    }
    this.journal.holdUp(at);
    this.lastFailure = { power: totalPower(me.player), at };
    if (!wasHeldUp) this.spend();
  }

  /** Spends everything on upgrades, unless the task needs materials: a player saves up for those. */
  private spend(): void {
    if (isCrafting(this.me)) collectIdle(this.me);
    else grow(this.me);
  }

  private isWorthTrying(): boolean {
    const { me, lastFailure } = this;
    if (!lastFailure) return true;
    return totalPower(me.player) >= lastFailure.power * RETRY.growth || me.played >= lastFailure.at + RETRY.after;
  }

  /** Plays the daily modes for a while. When none is left, the player watches the idle fight. */
  private earn(): void {
    const { me } = this;
    const end = me.played + EARNING;
    while (me.played < end && !isPoolFull(me.player)) {
      const [mode] = this.modes;
      me.openScreen();
      if (!mode) me.wait(end - me.played);
      else if (!mode(me)) this.modes.shift();
    }
    if (me.played < end) me.wait(seconds.screen);
  }
}

/** Describes where the player is stuck. */
export function whereIs({ me, journal }: Career): string {
  const { task, stages, level } = journal.now;
  return `task ${task} (${me.game.st.getMissonItem(task)?.mis_goal}), ${stages} stages, level ${level}`;
}
