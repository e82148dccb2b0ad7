import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import type { Frame } from './frame';

/** More than a page has in flight at once, even right after its login. */
const MOST_REPLIES = 128;
const MOST_PAGES = 4;

/** The pages of a player by their names, the one that logged in last at the end. */
const pagesOf = stateOf((_: Player) => new Map<string, ReplyLog>());

/** The last replies to one page. A request that it repeats after a reconnect gets its first reply and does nothing. */
export class ReplyLog {
  private readonly replies = new Map<string, Uint8Array>();

  static of(player: Player, page: string): ReplyLog {
    const pages = pagesOf(player);
    const log = pages.get(page) ?? new ReplyLog();
    setLatest(pages, page, log, MOST_PAGES);
    return log;
  }

  find(request: Frame): Uint8Array | undefined {
    return this.replies.get(keyOf(request));
  }

  /** Requests that expect no reply all have the id 0 and are never repeated. */
  keep(request: Frame, reply: Uint8Array): void {
    if (request.requestId !== 0) setLatest(this.replies, keyOf(request), reply, MOST_REPLIES);
  }
}

const keyOf = ({ id, requestId }: Frame): string => `${id}/${requestId}`;

/** Puts an entry at the end of the map and removes the oldest ones beyond `most`. */
function setLatest<Value>(map: Map<string, Value>, key: string, value: Value, most: number): void {
  map.delete(key);
  map.set(key, value);
  for (const oldest of map.keys()) {
    if (map.size <= most) return;
    map.delete(oldest);
  }
}
