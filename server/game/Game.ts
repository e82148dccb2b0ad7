import { randomUUID } from 'node:crypto';
import { nextGameDay } from '#src/config/gameDay';
import { makeLookups } from '#src/config/lookups/lookups';
import type { Pair } from '#src/config/rows/Row';
import type { TableSet } from '#src/config/tableSet';
import type { MapFile } from '#src/map/MapFile';
import { leadOver } from './lead';
import { isOpen, servers } from './servers';
import { World } from './World';

export interface GameServices {
  readonly tables: TableSet;
  readonly maps: (id: number) => MapFile | undefined;
  readonly log: (...words: unknown[]) => void;
  /** Milliseconds since 1970. */
  readonly now?: () => number;
  /** Returns a number from 0 to 1. */
  readonly random?: () => number;
  /** Whether the game has a key with which clients may send GM commands. */
  readonly allowsGm?: boolean;
  /** Where the ids of a new game begin. Browsers remember things by the id of the role, also those of earlier games. */
  readonly firstId?: number;
  /** Replaces the items that a new player begins with. */
  readonly startingBag?: readonly Pair[] | undefined;
  /** Reads the release of the page that players load now. Without it, pages of every release may play. */
  readonly servedRelease?: () => string | undefined;
}

/** The game's own part of a save. */
export interface GameCounters {
  /** Seconds since 1970. */
  readonly openedAt: number;
  /** Milliseconds by which GM commands have moved the clock forward. */
  clockAhead: number;
  lastId: number;
  /** The latest time that anything was dated with, in milliseconds since 1970. */
  reached: number;
  /** Milliseconds by which the game is ahead since the machine's clock was set back. */
  lead: number;
}

/** Saves a game. */
interface Keeper {
  /** Calls back once all that has happened so far would outlast the end of the process. */
  whenSaved(tell: () => void): void;
  /** Resolves once it would outlast a power cut, too. */
  saveNow(): Promise<void>;
}

/** A longer pause than this, in milliseconds, is a chance to get closer to the machine's clock. */
const PAUSE = 60_000;

/** The server's whole state: one world for each server of the list. */
export class Game {
  /** The same table lookups that the client uses. */
  readonly st;
  readonly tables: TableSet;
  readonly maps: GameServices['maps'];
  readonly log: GameServices['log'];
  private readonly machineTime: () => number;
  private frozenAt: number | undefined;
  readonly random: () => number;
  /** Whoever connects with it may send GM commands. Undefined if nobody may. */
  readonly gmKey: string | undefined;
  readonly startingBag: GameServices['startingBag'];
  readonly servedRelease: GameServices['servedRelease'];
  /** The release whose tables and messages this process uses. Its page's files may be replaced meanwhile. */
  readonly release: string | undefined;
  readonly worlds: ReadonlyMap<number, World>;
  counters: GameCounters;
  /** Undefined for a game that is kept only in memory. */
  keeper: Keeper | undefined;

  constructor({
    tables,
    maps,
    log,
    now = Date.now,
    random = Math.random,
    allowsGm = false,
    firstId = 1_000_000,
    startingBag,
    servedRelease,
  }: GameServices) {
    this.st = makeLookups(() => tables, { error: log, currentRank: () => 1 });
    this.tables = tables;
    this.maps = maps;
    this.log = log;
    this.machineTime = now;
    this.gmKey = allowsGm ? randomUUID() : undefined;
    this.startingBag = startingBag;
    this.servedRelease = servedRelease;
    this.release = servedRelease?.();
    this.random = random;
    this.counters = { openedAt: Math.floor(now() / 1000), clockAhead: 0, lastId: firstId, reached: 0, lead: 0 };
    this.worlds = new Map(servers.filter(isOpen).map((info) => [info.id, new World(this, info)]));
  }

  /**
   * Milliseconds since 1970. This time never goes back, whatever happens to the machine's clock: nearly every feature
   * keeps dates, and would wait until the latest of them.
   */
  now(): number {
    if (this.frozenAt !== undefined) return this.frozenAt;
    const { counters } = this;
    const time = this.machineTime() + counters.clockAhead;
    const isBack = time + counters.lead < counters.reached;
    if (isBack) counters.lead = leadOver(time, counters.reached);
    else if (counters.lead > 0 && time + counters.lead > counters.reached + PAUSE) {
      // The next day must not be one that the players have already had.
      counters.lead = Math.min(counters.lead, leadOver(time, nextGameDay(counters.reached)));
    }
    counters.reached = time + counters.lead;
    return counters.reached;
  }

  /** Runs something as of an earlier time. */
  asOf(time: number, run: () => void): void {
    this.frozenAt = time;
    try {
      run();
    } finally {
      this.frozenAt = undefined;
    }
  }

  /** Seconds since 1970. */
  get seconds(): number {
    return Math.floor(this.now() / 1000);
  }

  get openedAt(): number {
    return this.counters.openedAt;
  }

  moveClock(milliseconds: number): void {
    this.counters.clockAhead += milliseconds;
  }

  /** Tells a player something, but nothing that the game could still forget. */
  tell(send: () => void): void {
    if (this.keeper) this.keeper.whenSaved(send);
    else send();
  }

  /** For what must not be lost even by a power cut, such as a payment. Replies wait for it by themselves. */
  async saveNow(): Promise<void> {
    await this.keeper?.saveNow();
  }

  /** Returns an id that is unique among players, heroes and items. */
  nextId(): number {
    return ++this.counters.lastId;
  }
}
