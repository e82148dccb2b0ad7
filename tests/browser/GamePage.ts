import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { probe, type Seen } from './probe';

const PATIENCE_MS = 20_000;
/** Said by the browser itself about drawing without a graphics card, and by the start-up about its way. */
const HARMLESS = /GPU stall due to ReadPixels|GroupMarkerNotSet|AudioContext was not allowed|subpackage load/;

export interface PageOptions {
  /** Of the window. A small one is drawn faster. */
  readonly size?: readonly [width: number, height: number];
  readonly query?: Readonly<Record<string, string>>;
  /** Taps are a finger's in place of the mouse's. */
  readonly touch?: boolean;
  /** Draws no more often than that, so that several games fit on one machine. */
  readonly framesPerSecond?: number;
}

/** Runs in the page. */
function drawSeldom(pause: number): void {
  const draw = requestAnimationFrame;
  globalThis.requestAnimationFrame = (frame) => Number(setTimeout(() => draw(frame), pause));
  globalThis.cancelAnimationFrame = clearTimeout;
}

/** The nodes on the engine's stage, as a player sees and touches them. Every step waits for its node. */
export class StageProbe {
  constructor(private readonly page: Page) {}

  /** The node once it is shown, lies still and nothing covers it. */
  async find(target: string): Promise<Seen> {
    let last: Seen | null = null;
    const seen = await this.until(async () => {
      const now = await this.see(target);
      const ready = now && !now.coveredBy && now.x === last?.x && now.y === last.y;
      last = now;
      return ready ? now : null;
    });
    if (seen) return seen;
    const { coveredBy } = (last as Seen | null) ?? {};
    throw new Error(`"${target}" ${coveredBy ? `is covered by "${coveredBy}"` : 'is not shown'}`);
  }

  async click(target: string): Promise<void> {
    const { x, y } = await this.find(target);
    await this.page.mouse.click(x, y);
  }

  /** Writes into a text field in place of what stands there. */
  async type(target: string, text: string): Promise<void> {
    await this.click(target);
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.insertText(text);
  }

  /** Moves the node, or what lies there, by so many stage points. */
  async drag(target: string, right: number, down: number): Promise<void> {
    const { x, y, scale } = await this.find(target);
    await this.page.mouse.move(x, y);
    await this.page.mouse.down();
    await this.page.mouse.move(x + right * scale, y + down * scale, { steps: 8 });
    await this.page.mouse.up();
  }

  /** What the node says now; nothing when it isn't shown. */
  async text(target: string): Promise<string | undefined> {
    return (await this.see(target))?.text;
  }

  async shows(target: string): Promise<boolean> {
    return (await this.see(target)) !== null;
  }

  async gone(target: string): Promise<void> {
    const isGone = await this.until(async () => !(await this.shows(target)));
    if (!isGone) throw new Error(`"${target}" is still shown`);
  }

  private see(target: string): Promise<Seen | null> {
    return this.page.evaluate(probe, target);
  }

  /** Asks once a frame. */
  private async until<T>(ask: () => Promise<T>): Promise<T | null> {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end; ) {
      const answer = await ask();
      if (answer) return answer;
      await this.page.evaluate(() => new Promise(requestAnimationFrame));
    }
    return null;
  }
}

/** A window with the game. */
export class GamePage {
  readonly stage: StageProbe;
  /** What the page has complained about. */
  readonly errors: string[] = [];

  private constructor(readonly page: Page) {
    this.stage = new StageProbe(page);
    page.on('pageerror', (error) => this.errors.push(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error' && !HARMLESS.test(message.text())) {
        this.errors.push(`${message.text()} (${message.location().url})`);
      }
    });
  }

  static async open(
    browser: Browser,
    address: string,
    { size = [375, 667], query = {}, touch, framesPerSecond }: PageOptions = {},
  ) {
    const [width, height] = size;
    const page = await browser.newPage({ viewport: { width, height }, hasTouch: touch });
    // The compiler that runs the tools wraps functions with a helper that the page doesn't have.
    await page.addInitScript({ content: 'globalThis.__name = (value) => value' });
    if (framesPerSecond) await page.addInitScript(drawSeldom, 1000 / framesPerSecond);
    const game = new GamePage(page);
    await page.goto(`${address}?${new URLSearchParams(query)}`);
    return game;
  }

  /** Until the game draws and has taken the page's own loading picture away. */
  async ready(): Promise<this> {
    await this.page.locator('.splash').waitFor({ state: 'detached' });
    return this;
  }

  async shot(file: string): Promise<void> {
    mkdirSync(dirname(file), { recursive: true });
    await this.page.screenshot({ path: file });
  }
}
