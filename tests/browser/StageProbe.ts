import { setTimeout } from 'node:timers/promises';
import type { Keyboard, Mouse, Page } from 'playwright-core';
import { describeScreen, probe, type Seen, tapIfStill } from './probe';

/** How long a step waits for its state. Only a run that has failed waits that long, even on a busy machine. */
export const PATIENCE_MS = 180_000;
const HURRY_MS = 1000;
const PAUSE_MS = 150;
const FRAME_MS = 50;

/** What the probes need of a page. */
export interface Tab {
  readonly evaluate: Page['evaluate'];
  readonly waitForFunction: Page['waitForFunction'];
  readonly keyboard: Pick<Keyboard, 'press' | 'insertText'>;
  readonly mouse: Pick<Mouse, 'move' | 'down' | 'up' | 'click'>;
}

/** How the game goes on while a step waits, for pages whose frames the run itself drives. */
export interface Pace {
  /** The game's time in milliseconds. */
  readonly now: () => number;
  readonly pass: (milliseconds: number) => Promise<unknown>;
}

/** A game on the screen of any browser. */
export interface ShownGame {
  readonly page: Tab;
  readonly stage: StageProbe;
}

/** The nodes on the engine's stage, as a player sees and touches them. Every step waits for its node. */
export class StageProbe {
  /** Buttons that a waiting step taps whenever they show up, such as the one that skips a guide, or steps that it runs. */
  readonly dismisses = new Set<string | (() => Promise<void>)>();
  /** How long a step waits, unless it says otherwise. */
  patience = PATIENCE_MS;
  /** By default the game runs by itself, in real time. */
  pace: Pace | undefined;
  private isDismissing = false;

  constructor(private readonly page: Tab) {}

  /** Waits until the node is visible, at rest and uncovered, and returns it. */
  find(target: string): Promise<Seen> {
    return this.reach(target, 0);
  }

  async click(target: string): Promise<void> {
    await this.reach(target, 1);
  }

  /** Taps the node until it is gone. For a popup that may close by itself before the tap. */
  async clickAway(target: string): Promise<void> {
    await this.until(`"${target}" does not go away`, async () => {
      await this.clickIfFree(target);
      return !(await this.shows(target));
    });
  }

  /** Two taps without a frame between them. */
  async doubleClick(target: string): Promise<void> {
    await this.reach(target, 2);
  }

  /** Replaces the content of a text field. */
  async type(target: string, text: string): Promise<void> {
    await this.click(target);
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.insertText(text);
  }

  /** Drags from the node's centre by a distance in stage points. */
  async drag(target: string, right: number, down: number): Promise<void> {
    const { x, y, scale } = await this.find(target);
    await this.page.mouse.move(x, y);
    await this.page.mouse.down();
    await this.page.mouse.move(x + right * scale, y + down * scale, { steps: 8 });
    await this.page.mouse.up();
  }

  /** Returns the node's current text, or undefined if it isn't shown. To check a text, wait for it with `reads`. */
  async text(target: string): Promise<string | undefined> {
    return (await this.see(target))?.text;
  }

  /** Waits until the node shows this text, or one that passes the check, and returns it. */
  async reads(target: string, wanted: string | ((text: string) => boolean)): Promise<string> {
    let text: string | undefined;
    await this.until(
      () => `"${target}" reads ${JSON.stringify(text)}, not ${wanted}`,
      async () => {
        text = await this.text(target);
        return text !== undefined && (typeof wanted === 'string' ? text === wanted : wanted(text));
      },
    );
    return text!;
  }

  async shows(target: string): Promise<boolean> {
    return (await this.see(target)) !== null;
  }

  /** Whether the node is shown and nothing covers it. */
  async isFree(target: string): Promise<boolean> {
    return (await this.see(target))?.coveredBy === '';
  }

  /** Waits for a node that may move or be covered. A text counts even if it has come and gone since the last tap. */
  async appears(target: string, patience = this.patience): Promise<void> {
    let hasAppeared = false;
    // The page does the polling, so nothing is missed while this process waits for the processor.
    this.page.waitForFunction(probe, target, { polling: 100, timeout: patience }).then(
      () => {
        hasAppeared = true;
      },
      () => {},
    );
    await this.until(
      `"${target}" is not shown`,
      async () => hasAppeared || (await this.showedText(target)) || this.shows(target),
      patience,
    );
  }

  async gone(target: string): Promise<void> {
    await this.until(`"${target}" is still shown`, async () => !(await this.shows(target)));
  }

  /** Polls until the result is truthy. The error on a timeout includes the complaint and what is on the screen. */
  async until<T>(
    complaint: string | (() => string),
    ask: () => Promise<T>,
    patience = this.patience,
  ): Promise<NonNullable<T>> {
    const { now, pass } = this.pace ?? { now: Date.now, pass: setTimeout };
    for (const start = now(); now() - start < patience; await this.nextFrame()) {
      const result = await ask();
      if (result) return result;
      // A long wait polls less often, which leaves the processor to the game.
      if (now() - start < HURRY_MS) continue;
      await this.dismiss();
      await pass(PAUSE_MS);
    }
    const screen = await this.page.evaluate(describeScreen);
    throw new Error(`${typeof complaint === 'string' ? complaint : complaint()}. On the screen: ${screen}`);
  }

  /** Taps the node if it is shown, lies still and nothing covers it. */
  async clickIfFree(target: string): Promise<void> {
    const before = await this.see(target);
    if (!before || before.coveredBy) return;
    await this.nextFrame();
    await this.tapIfStill(target, before, 1);
    await this.nextFrame();
  }

  private async reach(target: string, taps: number): Promise<Seen> {
    let last: Seen | null = null;
    return this.until(
      () => `"${target}" ${last?.coveredBy ? `is covered by "${last.coveredBy}"` : 'is not shown'}`,
      async () => {
        const { now, isStill } = await this.tapIfStill(target, last, taps);
        last = now;
        return isStill ? now : null;
      },
    );
  }

  private tapIfStill(
    target: string,
    before: Seen | null,
    taps: number,
  ): Promise<{ now: Seen | null; isStill: boolean }> {
    return this.page.evaluate(`{
      const now = (${probe})(${JSON.stringify(target)});
      ({ now, isStill: (${tapIfStill})(now, ${JSON.stringify(before)}, ${taps}) });
    }`);
  }

  private async dismiss(): Promise<void> {
    if (this.isDismissing) return;
    this.isDismissing = true;
    try {
      for (const way of this.dismisses) await (typeof way === 'string' ? this.clickIfFree(way) : way());
    } finally {
      this.isDismissing = false;
    }
  }

  private async showedText(target: string): Promise<boolean | undefined> {
    if (!target.startsWith('text=')) return false;
    return this.page.evaluate((text) => globalThis.textsSinceTap?.has(text), target.slice('text='.length));
  }

  private see(target: string): Promise<Seen | null> {
    return this.page.evaluate(probe, target);
  }

  /** Waits until the game has run a frame, if it has started. */
  private async nextFrame(): Promise<void> {
    if (this.pace) {
      await this.pace.pass(FRAME_MS);
      return;
    }
    await this.page.evaluate(async () => {
      const frame = globalThis.engine?.stage.frame;
      do await new Promise(requestAnimationFrame);
      while (globalThis.engine?.stage.frame === frame && frame !== undefined);
    });
  }
}
