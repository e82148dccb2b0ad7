/**
 * Puts a level filter and a tag format in front of the console. The constructor keeps the
 * console's original functions and replaces them by ones that call `write`, so the methods of
 * `Log` and direct console calls share one path: `write` compares the level with the threshold,
 * composes the first word and picks an original function for the output. `withoutSecrets` stands
 * apart from this path: `write` does not call it, so callers apply it to their data before
 * logging.
 */
declare global {
  /** The client's log. */
  var ELog: Log;
}

/** A line is written if its level is at least `logLv`. */
export enum LOG_LEVEL {
  NONE,
  INFO,
  WARN,
  ERROR,
  NOLOG,
}

type Output = 'log' | 'trace' | 'warn' | 'error' | 'info' | 'debug';
export type LogConsole = Record<Output, (...words: unknown[]) => void>;

interface Line {
  readonly level: LOG_LEVEL;
  readonly letter?: string;
  readonly color?: string;
  /** Includes a stack trace. */
  readonly stack?: boolean;
}

const redirected: Readonly<Record<Output, Line>> = {
  log: { level: LOG_LEVEL.INFO },
  info: { level: LOG_LEVEL.INFO },
  debug: { level: LOG_LEVEL.INFO },
  trace: { level: LOG_LEVEL.INFO, stack: true },
  warn: { level: LOG_LEVEL.WARN },
  error: { level: LOG_LEVEL.ERROR },
};

/** Writes tagged log lines. Once constructed, it also filters the console's own output by the same threshold. */
export class Log {
  private threshold = LOG_LEVEL.NONE;
  private readonly own: LogConsole;

  constructor(out: LogConsole = console) {
    // The originals must be taken before the loop below replaces them; otherwise `write` would
    // call itself without end. A console without `trace` uses `log` instead.
    const { log, trace = log, warn, error, info, debug } = out;
    this.own = { log, trace, warn, error, info, debug };
    for (const name of Object.keys(redirected) as Output[]) {
      out[name] = (...words) => this.write(redirected[name], '', words);
    }
  }

  set logLv(level: LOG_LEVEL) {
    this.threshold = level;
  }

  get enable(): boolean {
    return this.threshold < LOG_LEVEL.NOLOG;
  }

  e(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'E', color: 'red', level: LOG_LEVEL.ERROR }, message, words);
  }

  w(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'W', color: '#FFA500', level: LOG_LEVEL.WARN }, message, words);
  }

  i(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'I', color: 'green', level: LOG_LEVEL.INFO }, message, words);
  }

  it(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'I', color: 'green', level: LOG_LEVEL.INFO, stack: true }, message, words);
  }

  d(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'D', color: '#6666ff', level: LOG_LEVEL.INFO }, message, words);
  }

  dt(message?: unknown, ...words: unknown[]): void {
    this.write({ letter: 'D', color: '#000000', level: LOG_LEVEL.INFO, stack: true }, message, words);
  }

  private write({ level, letter, color, stack }: Line, message: unknown, words: readonly unknown[]): void {
    // With the threshold at WARN (2), an INFO line (1) is dropped and an ERROR line (3) is
    // written.
    if (!this.enable || level < this.threshold) return;
    const tag = letter ? `【--TAG:${letter}--】:` : '';
    const first = `${color ? '%c' : ''} ${tag} ${message ?? ''}`;
    // Consumed by the `%c` in the first word, so it must be the very next argument.
    const style = color ? [`color:${color}`] : [];
    this.outputOf(level, stack)(first, ...style, ...words);
  }

  private outputOf(level: LOG_LEVEL, stack?: boolean): LogConsole[Output] {
    if (level === LOG_LEVEL.ERROR) return this.own.error;
    if (level === LOG_LEVEL.WARN) return this.own.warn;
    return stack ? this.own.trace : this.own.log;
  }
}

const secret = /^(token|tokenvro)$/;

/** Returns a copy of a request or reply with login tokens masked, for logging. Also accepts JSON strings. */
export function withoutSecrets<T>(value: T): T {
  // `$1` keeps the key and its spacing: `"token": "abc"` becomes `"token": "***"`.
  if (typeof value === 'string') return value.replace(/("(?:token|tokenvro)"\s*:\s*)"[^"]*"/g, '$1"***"') as T;
  if (Array.isArray(value)) return value.map(withoutSecrets) as T;
  // Maps and binary views are returned as they are, since rebuilding them from their entries would
  // turn them into plain objects.
  if (typeof value !== 'object' || value === null || value instanceof Map || ArrayBuffer.isView(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, part]) => [key, secret.test(key) && part ? '***' : withoutSecrets(part)]),
  ) as T;
}
