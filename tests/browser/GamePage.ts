import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { gmOrderOf } from '#src/config/gmLine';
import type { ReplyTo } from '#src/framework/network/RequestRecord';
import type { Replies, Requests } from '#src/proto';
import { clockAhead, shiftClock } from './noon';
import { holdFramesWhileHidden, setHidden, watchLine } from './phoneLine';
import { recordScreen } from './probe';
import { PATIENCE_MS, StageProbe } from './StageProbe';
import { noteShown } from './shownScenes';

export type { StageProbe };

/**
 * Console messages to ignore: the browser's notes on software rendering and audio, the start-up's log, and the note that
 * a reply takes long, as it does on a busy machine. A run that needs the reply still waits for it.
 */
const HARMLESS = /GPU stall due to ReadPixels|GroupMarkerNotSet|AudioContext was not allowed|subpackage load|请求超时/;

/** A phone's user agent. A desktop browser keeps the stage at 750 × 1334 whatever the window's size. */
export const PHONE = 'Mozilla/5.0 (Linux; Android 14) Mobile';

export interface PageOptions {
  /** Window size. A small window renders faster. */
  readonly size?: readonly [width: number, height: number];
  readonly query?: Readonly<Record<string, string>>;
  /** Whether taps use touch instead of the mouse. */
  readonly touch?: boolean;
  /** The stage only grows to fill a tall window if this names a phone. */
  readonly userAgent?: string;
  /** Frame rate limit, so that several games fit on one machine. */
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
export function skipDrawing(): void {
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
}

/** A browser window running the game. */
export class GamePage {
  readonly stage: StageProbe;
  /** The errors that the page has logged or thrown. */
  readonly errors: string[] = [];
  /** The files of the scenes that it has shown. */
  readonly scenes = new Set<string>();

  private constructor(readonly page: Page) {
    this.stage = new StageProbe(page);
    page.on('pageerror', (error) => this.errors.push(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error' && !HARMLESS.test(message.text())) {
        this.errors.push(`${message.text()} (${message.location().url})`);
      }
    });
  }

  /** Opened in a context, the page has its window and its touch screen, and finds what earlier pages there have stored. */
  static async open(
    browser: Browser | BrowserContext,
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
    const device = { viewport: { width, height }, hasTouch: touch, userAgent };
    const page = await ('newContext' in browser ? browser.newPage(device) : browser.newPage());
    page.setDefaultTimeout(PATIENCE_MS);
    // The compiler that runs the tools wraps functions with a helper that the page doesn't have.
    await page.addInitScript({ content: 'globalThis.__name = (value) => value' });
    await page.addInitScript(watchLine);
    await page.addInitScript(shiftClock, clockAhead());
    if (framesPerSecond) await page.addInitScript(drawSeldom, 1000 / framesPerSecond);
    await page.addInitScript(holdFramesWhileHidden);
    if (framesPerSecond) await page.addInitScript(recordScreen);
    if (!fillsPixels) await page.addInitScript(skipDrawing);
    const game = new GamePage(page);
    await page.exposeFunction('reportScene', (file: string) => game.scenes.add(file) && noteShown(file));
    const url = new URL(address);
    for (const [name, value] of Object.entries(query)) url.searchParams.set(name, value);
    await page.goto(url.href);
    return game;
  }

  /** Waits until the game renders and has removed the splash screen. */
  async ready(): Promise<this> {
    await this.page.locator('.splash').waitFor({ state: 'detached' });
    return this;
  }

  /** Sends a GM command line such as "get_item 200102 5" as the player who is logged in. */
  async gm(line: string): Promise<void> {
    const order = JSON.stringify(gmOrderOf(line));
    const result = await this.page.evaluate(`m.YMain.SendGMOrderProto(${order}).then(({ res }) => res.result)`);
    if (result !== 1) throw new Error(`the server refused "${line}" with ${result}`);
  }

  /** Sends a request to the game server as the player who is logged in. */
  ask<Id extends keyof Requests & keyof Replies>(id: Id, body: Requests[Id]): Promise<ReplyTo<Id>> {
    const send = ([id, body]: readonly [Id, Requests[Id]]) =>
      new Promise<ReplyTo<Id>>((done) => m.netMgr.request(id, body, ({ data }) => done(data)));
    return this.page.evaluate(send as never, [id, body]);
  }

  /** From now on every frame takes this long, in each direction. With `Infinity` the line is dead without being closed. */
  async slowLine(milliseconds: number): Promise<void> {
    await this.page.evaluate((delay) => void Object.assign(globalThis.gameLine, { delay }), milliseconds);
  }

  /** Switches to another app and comes back after this time. */
  async lookAway(milliseconds: number): Promise<void> {
    await this.page.evaluate(setHidden, true);
    await sleep(milliseconds);
    await this.page.evaluate(setHidden, false);
  }

  /** Closes the connection to the game server. Requests that `slowLine` still delays are lost. */
  async cutLine(): Promise<void> {
    await this.page.evaluate(() => globalThis.gameLine.socket?.close());
  }

  /** Lets two frames fill pixels, if the page leaves that out. */
  async fillPixels(): Promise<void> {
    await this.page.evaluate(async () => {
      if (!globalThis.skipsDrawing) return;
      skipsDrawing = false;
      for (let frame = 0; frame < 2; frame++) {
        // Once a run has taken over the frames, nothing else draws.
        if ('runFrame' in globalThis) await runFrame(17, true);
        else await new Promise(requestAnimationFrame);
      }
      skipsDrawing = true;
    });
  }

  async shot(file: string): Promise<void> {
    mkdirSync(dirname(file), { recursive: true });
    // The canvas keeps the last frame that filled pixels, so the game runs on at its full speed during the screenshot.
    await this.fillPixels();
    await this.page.screenshot({ path: file, timeout: 90_000 });
  }
}
