import { closeSync, existsSync, fdatasync, fdatasyncSync, mkdirSync, openSync, rmSync, writeFileSync } from 'node:fs';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { promisify } from 'node:util';
import type { Game } from '#server/game/Game';
import { load, partPath, partsIn, retireOldFiles } from './load';
import { demandNoOlderServer, lockFolder } from './lock';
import { Recorder } from './Recorder';
import { beginning } from './snapshot';

/** How long changes are appended to one file before a new copy of the game begins. */
const COPY_MS = 600_000;
/** A file that has grown by this much is replaced sooner, however much the players change. */
const MOST_CHANGES = 64 << 20;

/**
 * The folder in which one server at a time keeps its game. Each write appends a line with what has changed to the latest
 * file. Now and then a new file begins, which gets a whole copy little by little and then replaces the older ones.
 */
export class SaveFolder {
  private readonly recorder: Recorder;
  /** The number of the latest file. */
  private part: number;
  /** Undefined after a failed write, which may have left half a line. */
  private file: number | undefined;
  private nextCopyAt = 0;
  /** The length of the changes in the latest file. */
  private written = 0;
  private waiting: (() => void)[] = [];
  private isWriting = false;
  private isUrgent = false;
  private mayRetry = true;
  private isFailing = false;
  private isOnDisk = true;
  private flushed: Promise<void> = Promise.resolve();

  /** Locks the folder and loads its game, if it has one. Throws an error with a message for the user if either fails. */
  static async open(folder: string, game: Game, copyMs = COPY_MS): Promise<SaveFolder> {
    mkdirSync(folder, { recursive: true });
    const unlock = await lockFolder(folder);
    if (!unlock) throw new Error(`Another server uses ${folder}. Stop it, or start with --data DIR or --memory.`);
    try {
      demandNoOlderServer(folder);
      load(folder, game);
      const saves = new SaveFolder(folder, game, unlock, copyMs);
      retireOldFiles(folder);
      return saves;
    } catch (error) {
      unlock();
      throw error;
    }
  }

  private constructor(
    private readonly folder: string,
    private readonly game: Game,
    private readonly unlock: () => void,
    private readonly copyMs: number,
  ) {
    this.part = Math.max(0, ...partsIn(folder));
    this.recorder = new Recorder(game, game.log);
    this.writeWhole();
    game.keeper = this;
  }

  whenSaved(tell: () => void): void {
    this.waiting.push(tell);
    if (!this.isWriting) void this.write();
  }

  async saveNow(): Promise<void> {
    this.isUrgent = true;
    await new Promise<void>((done) => this.whenSaved(done));
  }

  /** Saves what no player has been told. Called every second, it bounds what a power cut can take. */
  async save(): Promise<void> {
    this.mayRetry = true;
    // Somebody may have deleted the folder.
    if (!existsSync(this.path)) this.abandonFile();
    await new Promise<void>((done) => this.whenSaved(done));
    await this.flush().catch(() => this.abandonFile());
  }

  /** Saves for the last time. It is synchronous, so no request is handled between it and the exit. */
  close(): void {
    this.game.keeper = undefined;
    try {
      this.writeWhole();
    } finally {
      this.recorder.close();
      this.unlock();
    }
    for (const tell of this.waiting.splice(0)) tell();
  }

  private get path(): string {
    return partPath(this.folder, this.part);
  }

  /** Writes as long as somebody waits for it. If that fails, the players go on playing. */
  private async write(): Promise<void> {
    this.isWriting = true;
    while (this.waiting.length > 0) {
      // All requests that have arrived together share a write.
      await nextTurn();
      const waiting = this.waiting.splice(0);
      try {
        await this.writeChanges();
      } catch (error) {
        this.abandonFile();
        if (!this.isFailing) this.game.log(`the game cannot be saved: ${(error as Error).message}`);
        this.isFailing = true;
      }
      for (const tell of waiting) tell();
    }
    this.isWriting = false;
  }

  private async writeChanges(): Promise<void> {
    const { recorder } = this;
    if (this.file === undefined) {
      if (!this.mayRetry) return;
      this.mayRetry = false;
      this.writeWhole();
      if (this.isFailing) this.game.log('the game is saved again');
      this.isFailing = false;
      return;
    }
    if (recorder.isComplete && (performance.now() > this.nextCopyAt || this.written > MOST_CHANGES)) {
      await this.flush();
      this.beginFile();
      writeFileSync(this.file, `${beginning()}\n`);
      recorder.beginCopy();
    }
    const wasComplete = recorder.isComplete;
    const changes = recorder.takeChanges();
    if (changes) {
      writeFileSync(this.file, `${changes}\n`);
      this.written += changes.length;
      this.isOnDisk = false;
    }
    const isNewCopy = recorder.isComplete && !wasComplete;
    if (isNewCopy || this.isUrgent) {
      this.isUrgent = false;
      await this.flush();
    }
    if (isNewCopy) {
      this.written = 0;
      this.removeOlder();
    }
  }

  /** Begins a file with the whole game in its first line. */
  private writeWhole(): void {
    this.beginFile();
    try {
      writeFileSync(this.file!, `${beginning(this.recorder.takeAll())}\n`);
      fdatasyncSync(this.file!);
    } catch (error) {
      // On a full disk, the beginnings of all attempts would take whatever space becomes free.
      rmSync(this.path, { force: true });
      throw error;
    }
    this.removeOlder();
  }

  private beginFile(): void {
    mkdirSync(this.folder, { recursive: true });
    if (this.file !== undefined) closeSync(this.file);
    this.file = undefined;
    this.part++;
    this.written = 0;
    this.file = openSync(this.path, 'ax');
    this.nextCopyAt = performance.now() + this.copyMs;
  }

  private abandonFile(): void {
    const { file } = this;
    this.file = undefined;
    if (file !== undefined) void this.flushed.catch(() => {}).then(() => closeSync(file));
    this.flushed = Promise.resolve();
  }

  private removeOlder(): void {
    for (const part of partsIn(this.folder)) if (part < this.part) rmSync(partPath(this.folder, part), { force: true });
  }

  /** Waits until everything written has reached the disk. */
  private flush(): Promise<void> {
    const { file } = this;
    if (!this.isOnDisk && file !== undefined) {
      this.isOnDisk = true;
      this.flushed = this.flushed.then(() => promisify(fdatasync)(file));
    }
    return this.flushed;
  }
}
