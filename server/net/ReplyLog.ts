import { uniq } from 'es-toolkit';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import type { Frame } from './frame';

/** More than a page has in flight at once, even right after its login. */
const MOST_REPLIES = 128;
/** Reports of fights are long. The latest replies are kept up to this size, and the last one in any case. */
const MOST_BYTES = 2 << 20;
const MOST_PAGES = 4;
/** Only the last short replies are saved, since reports of fights and long lists would swell the saved game. */
const SAVED = { replies: 16, bytes: 512 };

/** A player's reply logs by page name, with the latest login last. */
const pagesOf = stateOf((_: Player) => new Map<string, ReplyLog>());

/** Saved replies in base64, for a page that stays open while the server restarts. */
const savedRepliesOf = keptState('net.replies', (_: Player) => new Map<string, string>());

/** The last replies to one page. A request repeated after a reconnect gets its first reply and is not run again. */
export class ReplyLog {
  private readonly replies = new Map<string, Uint8Array>();
  private bytes = 0;

  private constructor(
    private readonly page: string,
    private readonly player: Player,
  ) {}

  private get saved(): Map<string, string> {
    return savedRepliesOf(this.player);
  }

  static of(player: Player, page: string): ReplyLog {
    const pages = pagesOf(player);
    const log = pages.get(page) ?? new ReplyLog(page, player);
    setLatest(pages, page, log, MOST_PAGES);
    return log;
  }

  /** The ids of the requests whose replies are kept. */
  get requestIds(): number[] {
    const keys = [...this.replies.keys(), ...this.saved.keys()].filter((key) => key.startsWith(`${this.page}/`));
    return uniq(keys.map((key) => Number(key.split('/').at(-1))));
  }

  find(request: Frame): Uint8Array | undefined {
    const key = this.keyOf(request);
    const saved = this.saved.get(key);
    return saved === undefined ? this.replies.get(key) : Buffer.from(saved, 'base64');
  }

  /** Requests that expect no reply all have the id 0 and are never repeated. */
  keep(request: Frame, reply: Uint8Array): void {
    if (request.requestId === 0) return;
    const key = this.keyOf(request);
    this.bytes += reply.length - (this.replies.get(key)?.length ?? 0);
    this.replies.delete(key);
    this.replies.set(key, reply);
    for (const [oldest, { length }] of this.replies) {
      if (oldest === key || (this.replies.size <= MOST_REPLIES && this.bytes <= MOST_BYTES)) break;
      this.replies.delete(oldest);
      this.bytes -= length;
    }
    if (reply.length <= SAVED.bytes) setLatest(this.saved, key, Buffer.from(reply).toString('base64'), SAVED.replies);
  }

  private keyOf({ id, requestId }: Frame): string {
    return `${this.page}/${id}/${requestId}`;
  }
}

/** Puts an entry at the end of the map and removes the oldest ones beyond `most`. */
function setLatest<Value>(map: Map<string, Value>, key: string, value: Value, most: number): void {
  map.delete(key);
  map.set(key, value);
  for (const oldest of map.keys()) {
    if (map.size <= most) return;
    map.delete(oldest);
  }
}
