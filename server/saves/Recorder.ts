import '#server/features/index';
import type { Game, GameCounters } from '#server/game/Game';
import { type AskedFor, askedFor, keptStates } from '#server/game/keptState';
import { Player } from '#server/game/Player';
import { World } from '#server/game/World';
import { isRow, nodeOf, type Value, type Writer, writeValue } from './graph';

/** The id of the root in every save. */
export const ROOT = 0;

/** What everything else hangs on. */
export interface Root {
  readonly game: Game;
  counters: Omit<GameCounters, 'lead' | 'reached'> & Partial<GameCounters>;
  readonly worlds: (readonly [World, Player[]])[];
  /** The online players and the game's time in milliseconds. Undefined if nobody is online. */
  online: { readonly players: readonly Player[]; readonly at: number } | undefined;
}

interface Entry {
  readonly id: number;
  /** The state in which the object was found. */
  readonly origin: string;
  /** The object as it was last written, without its states. */
  text: string;
  /** How many states were last written with it. A state itself is never replaced. */
  states: number;
  /** When the object was last compared. */
  round: number;
  /** Whether it waits to be written to the present copy. */
  isLate: boolean;
}

/** Many enough to copy a large game within minutes, and few enough to take a millisecond. */
const LATE_ONES = 500;

/**
 * Finds what has changed in a game since it was last asked. Each object is written under an id of its own, so a change
 * costs as much as the states that were asked for meanwhile, not as the whole game.
 */
export class Recorder implements Writer {
  /** What the present copy has. */
  private written = new Map<object, Entry>();
  /** What only the copy before it has. */
  private older = new Map<object, Entry>();
  private readonly asked: AskedFor = new Map();
  private readonly root: Root;
  private readonly online = { players: [] as Player[], at: 0 };
  private lastId = ROOT;
  private round = 0;
  private changes: string[] = [];
  /** Objects to compare in this round. */
  private now: object[] = [];
  /** Objects that the present copy lacks. */
  private late: object[] = [];
  /** The name of the state that is being written. */
  private origin = '';
  /** Whether what the object refers to may have changed with it. */
  private isWithinReach = false;

  constructor(
    readonly game: Game,
    private readonly report: (message: string) => void,
  ) {
    this.root = { game, counters: game.counters, worlds: [], online: undefined };
    askedFor.add(this.asked);
  }

  close(): void {
    askedFor.delete(this.asked);
  }

  /** Whether the present copy lacks nothing, so that older ones are no longer needed. */
  get isComplete(): boolean {
    return this.late.length === 0;
  }

  /** Begins a new copy, to which everything is written anew, little by little. The last one must be complete. */
  beginCopy(): void {
    this.older = this.written;
    this.written = new Map();
    this.defer(this.root, this.older.get(this.root)!);
  }

  /** Returns the whole game. All later changes build on it. */
  takeAll(): string {
    this.older = new Map();
    this.written = new Map();
    this.late = [];
    this.lastId = ROOT;
    this.add(this.root, ROOT);
    return this.takeChanges(Number.POSITIVE_INFINITY);
  }

  /**
   * Returns what has changed, as a JSON list of ids and objects, or an empty text. Objects that the present copy lacks are
   * added, `most` of them at a time.
   */
  takeChanges(most = LATE_ONES): string {
    if (this.asked.size === 0 && this.isComplete && this.written.size > 1) return '';
    this.round++;
    this.changes = [];
    this.updateRoot();
    for (const [owner, names] of this.asked) {
      // An owner without an entry hangs on a state that will be written whole, or nobody needs it.
      const entry = this.entryOf(owner);
      if (!entry) continue;
      this.compareSoon(owner, entry);
      for (const name of names) {
        const state = keptStates.get(owner)?.get(name);
        if (typeof state !== 'object' || !state) continue;
        this.origin = name;
        this.compareSoon(state, this.entryOf(state) ?? this.add(state, ++this.lastId));
      }
    }
    this.asked.clear();
    this.compareAll();
    for (let count = 0; count < most && this.late.length > 0; count++) {
      const object = this.late.pop()!;
      const entry = this.entryOf(object)!;
      entry.isLate = false;
      if (this.written.has(object)) continue;
      this.write(object, entry, false);
      this.compareAll();
    }
    if (this.isComplete && this.older.size > 0) this.older = new Map();
    return this.changes.length > 0 ? `[${this.changes.join(',')}]` : '';
  }

  private compareAll(): void {
    // The list grows while it is walked.
    for (const object of this.now) this.write(object, this.entryOf(object)!, true);
    this.now = [];
  }

  private updateRoot(): void {
    const { root, game, online } = this;
    root.counters = game.counters;
    online.players.length = 0;
    for (const world of game.worlds.values()) {
      const { players } = world;
      if (players.length === 0) continue;
      let members = root.worlds.find(([one]) => one === world)?.[1];
      if (!members) {
        members = [];
        root.worlds.push([world, members]);
      }
      // Nobody ever leaves a world.
      members.push(...players.slice(members.length));
      for (const player of players) if (player.isOnline) online.players.push(player);
    }
    online.at = game.counters.reached;
    root.online = online.players.length > 0 ? online : undefined;
    this.compareSoon(root, this.entryOf(root)!);
  }

  private add(object: object, id: number): Entry {
    const entry = { id, origin: this.origin, text: '', states: 0, round: 0, isLate: false };
    this.written.set(object, entry);
    return entry;
  }

  private entryOf(object: object): Entry | undefined {
    return this.written.get(object) ?? this.older.get(object);
  }

  private compareSoon(object: object, entry: Entry): void {
    if (entry.round === this.round) return;
    entry.round = this.round;
    this.now.push(object);
  }

  private defer(object: object, entry: Entry): void {
    if (entry.isLate) return;
    entry.isLate = true;
    this.late.push(object);
  }

  /** Sees to it that the present copy gets the object as it is now. */
  idOf(object: object): number {
    const written = this.written.get(object);
    const known = written ?? this.older.get(object);
    const entry = known ?? this.add(object, ++this.lastId);
    if (!known || (this.isWithinReach && !this.isApart(object))) this.compareSoon(object, entry);
    else if (!written) this.defer(object, entry);
    return entry.id;
  }

  /** Whether an object changes only when its own states are asked for, or never. */
  private isApart(object: object): boolean {
    return object instanceof Player || object instanceof World || object === this.game || isRow(this.game, object);
  }

  complain(what: string): void {
    this.report(`the kept state "${this.origin}" holds ${what}, which cannot be saved`);
  }

  private write(object: object, entry: Entry, isWithinReach: boolean): void {
    this.isWithinReach = isWithinReach;
    this.origin = entry.origin;
    const node = nodeOf(object, this);
    const states = keptStates.get(object);
    const isOld = entry.text === '' || !this.written.has(object);
    const hasNewStates = states !== undefined && (isOld || states.size !== entry.states);
    if (hasNewStates) {
      entry.states = states.size;
      node.push(this.referTo(states));
    }
    const text = JSON.stringify(node);
    if (!isOld && !hasNewStates && text === entry.text) return;
    entry.text = hasNewStates ? JSON.stringify(node.slice(0, 2)) : text;
    if (isOld) this.written.set(object, entry);
    this.changes.push(`[${entry.id},${text}]`);
  }

  private referTo(states: ReadonlyMap<string, unknown>): Record<string, Value> {
    // The states that were asked for are compared on their own.
    this.isWithinReach = false;
    const fields: Record<string, Value> = {};
    for (const [name, state] of states) {
      this.origin = name;
      fields[name] = writeValue(state, this);
    }
    return fields;
  }
}
