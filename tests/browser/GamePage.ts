import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { gmOrderOf } from '#src/config/gmLine';
import { recordTexts } from './probe';
import { PATIENCE_MS, StageProbe } from './StageProbe';

export type { StageProbe };

/** Said by the browser itself about drawing without a graphics card, and by the start-up about its way. */
const HARMLESS = /GPU stall due to ReadPixels|GroupMarkerNotSet|AudioContext was not allowed|subpackage load/;

export interface PageOptions {
  /** Of the window. A small one is drawn faster. */
  readonly size?: readonly [width: number, height: number];
  readonly query?: Readonly<Record<string, string>>;
  /** Taps are a finger's in place of the mouse's. */
  readonly touch?: boolean;
  /** The game lets its stage grow to a tall window only where this names a phone. */
  readonly userAgent?: string;
  /** Draws no more often than that, so that several games fit on one machine. */
  readonly framesPerSecond?: number;
  /**
   * Whether every frame fills pixels, and not only those of `shot`. Shaders are compiled and checked either way.
   * By default only a page without a frame limit does.
   */
  readonly fillsPixels?: boolean;
}

/** Runs in the page. */
function drawSeldom(pause: number): void {
  const draw = requestAnimationFrame;
  globalThis.requestAnimationFrame = (frame) => Number(setTimeout(() => draw(frame), pause));
  globalThis.cancelAnimationFrame = clearTimeout;
}

/** Runs in the page. Without a graphics card, filling pixels costs several times as much as all the rest of a frame. */
function skipDrawing(): void {
  globalThis.skipsDrawing = true;
  const calls = [
    'clear',
    'drawArrays',
    'drawElements',
    'drawArraysInstanced',
    'drawElementsInstanced',
    'blitFramebuffer',
  ];
  for (const name of calls) {
    const call = Reflect.get(WebGL2RenderingContext.prototype, name);
    Reflect.set(WebGL2RenderingContext.prototype, name, function (this: unknown, ...args: unknown[]) {
      if (!skipsDrawing) call.apply(this, args);
    });
  }
}

declare global {
  /** In the page: set while frames run without filling pixels. */
  var skipsDrawing: boolean | undefined;
  /** In the page: its connection to the game server, and the delay of its requests in milliseconds. */
  var gameLine: { socket?: WebSocket; delay: number };
}

/** Runs in the page. Vite's own socket has a protocol and is left alone. */
function watchLine(): void {
  globalThis.gameLine = { delay: 0 };
  const { send } = WebSocket.prototype;
  WebSocket.prototype.send = function (frame) {
    if (!this.protocol) gameLine.socket = this;
    if (this.protocol || gameLine.delay === 0) send.call(this, frame);
    else setTimeout(() => this.readyState === WebSocket.OPEN && send.call(this, frame), gameLine.delay);
  };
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
    {
      size = [375, 667],
      query = {},
      touch,
      userAgent,
      framesPerSecond,
      fillsPixels = !framesPerSecond,
    }: PageOptions = {},
  ) {
    const [width, height] = size;
    const page = await browser.newPage({ viewport: { width, height }, hasTouch: touch, userAgent });
    page.setDefaultTimeout(PATIENCE_MS);
    // The compiler that runs the tools wraps functions with a helper that the page doesn't have.
    await page.addInitScript({ content: 'globalThis.__name = (value) => value' });
    await page.addInitScript(watchLine);
    if (framesPerSecond) await page.addInitScript(drawSeldom, 1000 / framesPerSecond);
    if (framesPerSecond) await page.addInitScript(recordTexts);
    if (!fillsPixels) await page.addInitScript(skipDrawing);
    const game = new GamePage(page);
    await page.goto(`${address}?${new URLSearchParams(query)}`);
    return game;
  }

  /** Until the game draws and has taken the page's own loading picture away. */
  async ready(): Promise<this> {
    await this.page.locator('.splash').waitFor({ state: 'detached' });
    return this;
  }

  /** Sends a GM command line such as "get_item 200102 5" as the player who is logged in. */
  async gm(line: string): Promise<void> {
    const order = JSON.stringify(gmOrderOf(line));
    const result = await this.page.evaluate(
      `new Promise((done) => m.YMain.SendGMOrderProto(${order}, ({ res }) => done(res.result)))`,
    );
    if (result !== 1) throw new Error(`the server refused "${line}" with ${result}`);
  }

  /** Delays every request from now on; 0 ends that. */
  async slowLine(milliseconds: number): Promise<void> {
    await this.page.evaluate((delay) => void Object.assign(globalThis.gameLine, { delay }), milliseconds);
  }

  /** Closes the connection to the game server. Requests that a slow line still holds are lost. */
  async cutLine(): Promise<void> {
    await this.page.evaluate(() => globalThis.gameLine.socket?.close());
  }

  async shot(file: string): Promise<void> {
    mkdirSync(dirname(file), { recursive: true });
    // The canvas keeps the last frame that filled pixels, so the game runs on at its full speed during the screenshot.
    await this.page.evaluate(async () => {
      if (!globalThis.skipsDrawing) return;
      skipsDrawing = false;
      for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
      skipsDrawing = true;
    });
    await this.page.screenshot({ path: file, timeout: 90_000 });
  }
}
