type Log = (...words: unknown[]) => void;

const MOST_LINES = 200;
const MINUTE_MS = 60_000;

/** Leaves lines out once there are too many in a minute, so that no client can fill the disk with complaints about it. */
export function limitedLog(log: Log, now = Date.now): Log {
  let minute = 0;
  let lines = 0;
  return (...words) => {
    const current = Math.floor(now() / MINUTE_MS);
    if (current !== minute) lines = 0;
    minute = current;
    lines++;
    if (lines < MOST_LINES) log(...words);
    else if (lines === MOST_LINES) log('too many messages: the rest of this minute is left out');
  };
}
