/*
 * Runs the game in WebKit and offers it through the same `Tab` interface that `StageProbe` works
 * with. `openWebKit` starts a virtual screen, then a driver on that screen, then a session in
 * which the page is loaded. From there on every evaluation, key and pointer step is an HTTP
 * request to that session. Code for the page travels as text inside `RUN`, so it sees the page's
 * globals and its one argument, but no variables from here.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { skipDrawing } from './GamePage';
import { PATIENCE_MS, type ShownGame, StageProbe, type Tab } from './StageProbe';

const POLL_MS = 100;
/** How long the driver may take to start. */
const START_MS = 20_000;
/** Keys as the WebDriver protocol names them. */
const CONTROL = '\uE009';

declare global {
  /** In the page: what nothing has caught. */
  var uncaught: string[];
}

/** Runs in the page. */
function noteErrors(): void {
  // A rejection may carry any value, even undefined, so whatever has no stack is turned into a
  // string.
  globalThis.uncaught = [];
  addEventListener('error', ({ message, error }) => uncaught.push(error?.stack ?? message));
  addEventListener('unhandledrejection', ({ reason }) => uncaught.push(reason?.stack ?? String(reason)));
}

/** Runs in the page as the body of a function that gets the code, its argument and a callback. */
const RUN = `
  const [code, argument, done] = arguments;
  (async () => {
    const result = (0, eval)(code);
    return typeof result === 'function' ? result(argument) : result;
  })().then((value) => done({ value }), (error) => done({ error: error.message + '\\n' + error.stack }));`;

/**
 * WebDriver wraps results and errors alike in `value`, so the body is read before the status is
 * checked. Without a body, `JSON.stringify` gives undefined and the request is sent without one.
 */
async function send<Value = never>(url: string, method: string, body?: object): Promise<Value> {
  const response = await fetch(url, { method, body: JSON.stringify(body) });
  const { value } = (await response.json()) as { value: Value };
  if (!response.ok) throw new Error(`${url}: ${JSON.stringify(value)}`);
  return value;
}

/** A window of WebKit, the engine of Safari, driven by the standard WebDriver protocol. */
class WebKitTab implements Tab {
  private constructor(private readonly session: string) {}

  /** Waits for the driver, which takes a moment to start. */
  static async open(driver: string): Promise<WebKitTab> {
    const timeouts = { script: PATIENCE_MS, pageLoad: PATIENCE_MS };
    const wishes = { capabilities: { alwaysMatch: { timeouts } } };
    // Any failure counts as "not started yet", a refused connection included. The next try follows
    // after 100 ms, and once 20 seconds have passed the latest error is thrown.
    for (const start = Date.now(); ; await sleep(POLL_MS)) {
      try {
        const { sessionId } = await send<{ sessionId: string }>(driver, 'POST', wishes);
        return new WebKitTab(`${driver}/${sessionId}`);
      } catch (error) {
        if (Date.now() - start > START_MS) throw error;
      }
    }
  }

  /** Loads a page. What it does before it has loaded is not watched. */
  async goto(url: string): Promise<void> {
    await this.command('url', { url });
    // Functions arrive as text that may call `__name`, so it must exist before the first of them
    // runs. The assignment yields a function, which `RUN` then calls with null and gets null back.
    // Navigation replaces the page's globals, so this and the next two steps must follow it.
    await this.evaluate('globalThis.__name = (value) => value');
    await this.evaluate(noteErrors);
    await this.evaluate(skipDrawing);
  }

  quit(): Promise<void> {
    return send(this.session, 'DELETE');
  }

  private command(name: string, body: object): Promise<never> {
    return send(`${this.session}/${name}`, 'POST', body);
  }

  readonly evaluate: Page['evaluate'] = async (code: unknown, argument?: unknown) => {
    // The parentheses make the text of a function an expression, which `RUN` can call. A string is
    // evaluated as it is.
    const script = typeof code === 'function' ? `(${code})` : code;
    const body = { script: RUN, args: [script, argument ?? null] };
    // Errors in the page come back as ordinary results with an `error` field, and are thrown again
    // here.
    const { value, error }: { value: never; error?: string } = await this.command('execute/async', body);
    if (error) throw new Error(error);
    return value;
  };

  readonly waitForFunction: Page['waitForFunction'] = async (code: never, argument?: never) => {
    for (const start = Date.now(); Date.now() - start < PATIENCE_MS; await sleep(POLL_MS)) {
      // Zero, an empty string and null count as "not yet". An error in the code ends the wait at
      // once.
      const result: never = await this.evaluate(code, argument);
      if (result) return result;
    }
    throw new Error(`not within ${PATIENCE_MS} ms: ${code}`);
  };

  readonly keyboard = {
    /** Knows letters, and "ControlOrMeta+" before them. */
    press: async (keys: string): Promise<void> => {
      // "ControlOrMeta+A" becomes the Control key and "a".
      const letter = keys.at(-1)!.toLowerCase();
      await this.type(keys.startsWith('ControlOrMeta+') ? [CONTROL, letter] : [letter]);
    },
    insertText: async (text: string): Promise<void> => {
      // Goes by code points, so an emoji is one key and is not split into halves.
      for (const letter of text) await this.type([letter]);
    },
  };

  readonly mouse = {
    move: (x: number, y: number) => this.point({ type: 'pointerMove', x: Math.round(x), y: Math.round(y) }),
    down: () => this.point({ type: 'pointerDown', button: 0 }),
    up: () => this.point({ type: 'pointerUp', button: 0 }),
    click: async (x: number, y: number): Promise<void> => {
      await this.mouse.move(x, y);
      await this.mouse.down();
      await this.mouse.up();
    },
  };

  /** Holds the keys down together. */
  private type(keys: readonly string[]): Promise<void> {
    const down = keys.map((value) => ({ type: 'keyDown', value }));
    // Releases in reverse order: Control down, a down, a up, Control up.
    const up = keys.toReversed().map((value) => ({ type: 'keyUp', value }));
    return this.command('actions', { actions: [{ type: 'key', id: 'keyboard', actions: [...down, ...up] }] });
  }

  private point(action: object): Promise<void> {
    // The driver keeps the state of the pointer under its id between requests, so a move, a press
    // and a release may be sent one by one.
    return this.command('actions', { actions: [{ type: 'pointer', id: 'mouse', actions: [action] }] });
  }
}

async function freePort(): Promise<number> {
  // Port 0 lets the system choose a free port, which is known only once the server listens.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** Opens the game in WebKit, on a screen of its own that nobody sees. */
export async function openWebKit(address: string): Promise<ShownGame & { close(): Promise<void> }> {
  // Xvfb picks a free display itself and writes its number to descriptor 3, the fourth entry of
  // `stdio`. Waiting for it also ensures that the driver finds a display.
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '800x1200x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  const [display] = await once(screen.stdio[3]!, 'data');
  const port = await freePort();
  const env = { ...process.env, DISPLAY: `:${String(display).trim()}` };
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], { env, stdio: 'ignore' });
  const host = `http://127.0.0.1:${port}/session`;
  // Quitting needs the driver, so it comes before the kills. If no session was opened, `page` is
  // undefined and only the two processes are ended.
  const close = async (): Promise<void> => {
    await page?.quit();
    driver.kill();
    screen.kill();
  };
  let page: WebKitTab | undefined;
  try {
    page = await WebKitTab.open(host);
    await page.goto(address);
    return { page, stage: new StageProbe(page), close };
  } catch (error) {
    await close();
    throw error;
  }
}
