import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Game } from '#server/game/Game';
import { restore, snapshot } from './snapshot';

const codeOf = (error: unknown) => (error as NodeJS.ErrnoException).code;

function isRunning(pid: number): boolean {
  try {
    // A lock with this process's own id is a stale one: containers reuse ids.
    return pid > 0 && pid !== process.pid && process.kill(pid, 0);
  } catch (error) {
    return codeOf(error) === 'EPERM';
  }
}

/** The folder in which one server at a time keeps its game. */
export class SaveFolder {
  private readonly file: string;
  private readonly previous: string;
  private readonly draft: string;
  private readonly lock: string;
  private savedText = '';
  private writing: Promise<void> | undefined;
  private isClosed = false;

  /** Locks the folder and loads its game, if it has one. Throws an error with a message for the user if either fails. */
  constructor(
    private readonly folder: string,
    private readonly game: Game,
  ) {
    this.file = join(folder, 'game.json');
    this.previous = join(folder, 'game.previous.json');
    this.draft = join(folder, 'game.draft.json');
    this.lock = join(folder, 'lock');
    this.open();
    this.load();
  }

  /** Saves in the background if anything has changed. Calls during a write join that write. */
  async save(): Promise<void> {
    if (this.isClosed) return;
    this.writing ??= this.write().finally(() => {
      this.writing = undefined;
    });
    await this.writing;
  }

  /** Saves for the last time. That write is synchronous, so no request is handled between it and the exit. */
  async close(): Promise<void> {
    this.isClosed = true;
    await Promise.allSettled([this.writing]);
    this.open();
    writeFileSync(this.draft, snapshot(this.game), { flush: true });
    this.commit();
    rmSync(this.lock, { force: true });
  }

  private async write(): Promise<void> {
    const { game } = this;
    // Building the text costs far more than this check, and a server is often left running without players.
    if (!game.mayHaveChanged) return;
    game.mayHaveChanged = false;
    try {
      const text = snapshot(game);
      if (text === this.savedText && existsSync(this.file)) return;
      this.open();
      await writeFile(this.draft, text, { flush: true });
      this.commit();
      this.savedText = text;
    } catch (error) {
      game.mayHaveChanged = true;
      throw error;
    }
  }

  private commit(): void {
    if (existsSync(this.file)) renameSync(this.file, this.previous);
    renameSync(this.draft, this.file);
  }

  /** Makes the folder and its lock, also again after somebody has deleted them. */
  private open(): void {
    mkdirSync(this.folder, { recursive: true });
    const isOwn = existsSync(this.lock) && readFileSync(this.lock, 'utf8') === String(process.pid);
    if (!isOwn) this.takeLock();
  }

  private takeLock(): void {
    if (existsSync(this.lock)) {
      const pid = Number(readFileSync(this.lock, 'utf8'));
      if (isRunning(pid)) {
        throw new Error(
          `Another server (process ${pid}) uses ${this.folder}. Stop it, or start with --data DIR or --memory. ` +
            `If that process is no game server, delete ${this.lock}.`,
        );
      }
      rmSync(this.lock, { force: true });
    }
    writeFileSync(this.lock, String(process.pid), { flag: 'wx' });
  }

  private load(): void {
    // A kill between the two renames of a commit leaves only the previous copy.
    const file = [this.file, this.previous].find((one) => existsSync(one));
    if (!file) return;
    try {
      restore(this.game, readFileSync(file, 'utf8'));
    } catch (cause) {
      rmSync(this.lock, { force: true });
      const next = file === this.file && existsSync(this.previous) ? 'go on from the previous copy' : 'start anew';
      throw new Error(
        `The saved game ${file} cannot be loaded: ${(cause as Error).message}. It is unchanged; move it away to ${next}.`,
        { cause },
      );
    }
  }
}
