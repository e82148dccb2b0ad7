/*
 * Plays a usual day while saving after each request and second, and checks that these small saves
 * add up to the whole game. After every ten moves, everything is written anew. An object whose
 * text then differs from the one last saved has changed without the recorder being asked for it.
 */
import { chunk } from 'es-toolkit';
import { expect, test } from 'vitest';
import { develop } from '#server/features/gm/developed';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { usualDay } from '#server/simulation/routines';
import { SimulatedPlayer } from '#server/simulation/SimulatedPlayer';
import type { Draft, Requests } from '#src/proto';
import { Recorder } from './Recorder';

/** Saves after every request and every second. */
class SavedPlayer extends SimulatedPlayer {
  /** Each object as it was last saved, by id. */
  readonly saved = new Map<number, string>();
  /**
   * Until beginToSave sets it, sending and waiting save nothing.
   */
  private recorder: Recorder | undefined;

  beginToSave(): void {
    this.recorder = new Recorder(this.game, this.game.log);
    this.keep(this.recorder.takeAll());
  }

  /** Writes everything anew, and returns what that changes. */
  get unnoticed(): string[] {
    // Takes in what is still due, so that the new copy differs only by what the recorder missed.
    this.save();
    const before = new Map(this.saved);
    this.recorder!.beginCopy();
    this.save(Number.POSITIVE_INFINITY);
    return [...this.saved].flatMap(([id, text]) => (before.get(id) === text ? [] : `${before.get(id)} became ${text}`));
  }

  override send<Id extends keyof Requests>(id: Id, body: Draft<Requests[Id]>): void {
    super.send(id, body);
    this.save();
  }

  override wait(duration: number): void {
    // A wait of 2.5 becomes waits of 1, 1 and 0.5, with a save after each.
    for (let left = duration; left > 0; left--) {
      super.wait(Math.min(1, left));
      this.save();
    }
  }

  private save(most = 0): void {
    this.keep(this.recorder?.takeChanges(most));
  }

  private keep(changes: string | undefined): void {
    // States come along only when they are written anew. Under the negative id, those of object 7
    // at -7, they outlast later changes that bring the object alone.
    for (const [id, [kind, content, states]] of changes ? JSON.parse(changes) : []) {
      this.saved.set(id, JSON.stringify([kind, content]));
      if (states) this.saved.set(-id, JSON.stringify(states));
    }
  }
}

test('a save after each request and second holds every change of a whole day', () => {
  // Makes the test fail as soon as the recorder complains of something that cannot be saved.
  const log = (...words: unknown[]): never => {
    throw new Error(words.join(' '), { cause: words.at(-1) });
  };
  const now = () => new Date(2026, 0, 5, 9).getTime();
  const me = new SavedPlayer(new Game({ ...readContent('public'), log, now, random: () => 0.3 }), 1);
  develop(me.player);
  me.beginToSave();
  for (const moves of chunk(Object.entries(usualDay), 10)) {
    for (const [, move] of moves) move(me);
    const names = moves.map(([name]) => name).join(', ');
    expect(me.unnoticed, `left out after ${names}: is a state kept from an earlier request?`).toEqual([]);
  }
});
