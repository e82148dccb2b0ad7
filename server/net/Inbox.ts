import { setImmediate as nextTurn, setTimeout as sleep } from 'node:timers/promises';
import type { WebSocket } from 'ws';
import { Pace } from '#server/game/Pace';
import type { Player } from '#server/game/Player';

/** While more bytes than this wait to be sent, a client's requests wait, too: it could not read their replies anyway. */
const ENOUGH_UNREAD = 256 * 1024;
const LOOK_MS = 20;
/** More than a page has in flight at once. Beyond it the server stops reading from the connection. */
const MOST_WAITING = 128;
/** Milliseconds for each request of which others hear, in the long run. A flood of news would freeze their pages. */
const HEARD_MS = 20;
/** Far more in a row than any page sends. */
const pace = new Pace(HEARD_MS, 300);

/**
 * Handles what a connection receives, in order and one piece at a time. The other connections get their turn in between,
 * however much one client sends at once.
 */
export class Inbox {
  private readonly waiting: (() => void)[] = [];
  private isBusy = false;

  constructor(
    private readonly connection: WebSocket,
    /** The bytes that still have to be sent to the client. */
    private readonly unread: () => number,
    /** The player whose pace counts, if any. */
    private readonly player: () => Player | undefined,
    /** How many frames the other connections have got so far. */
    private readonly heard: () => number,
  ) {}

  add(work: () => void): void {
    this.waiting.push(work);
    if (this.waiting.length > MOST_WAITING) this.connection.pause();
    if (!this.isBusy) void this.handleAll();
  }

  private async handleAll(): Promise<void> {
    this.isBusy = true;
    for (let work = this.waiting.shift(); work; work = this.waiting.shift()) {
      const [start, heard] = [performance.now(), this.heard()];
      work();
      const isHeard = this.heard() > heard;
      await this.rest(performance.now() - start);
      if (isHeard) await this.keepPace();
    }
    this.isBusy = false;
    this.connection.resume();
  }

  private async rest(worked: number): Promise<void> {
    await nextTurn();
    // Whoever has more to do leaves the others as much time as he takes.
    if (this.waiting.length > 0 && worked >= 1) await sleep(worked);
    const { connection } = this;
    while (connection.readyState === connection.OPEN && this.unread() > ENOUGH_UNREAD) await sleep(LOOK_MS);
  }

  private async keepPace(): Promise<void> {
    const player = this.player();
    if (!player) return;
    pace.count(player);
    if (pace.isTooFast(player)) await sleep(HEARD_MS);
  }
}
